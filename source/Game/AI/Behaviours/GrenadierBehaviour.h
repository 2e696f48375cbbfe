#pragma once

namespace Tessarin {

struct GrenadierBehaviourFields {
  bool UseExactTarget = true;
  float TargetingRadius = 3;  // Otherwise a lobbed projectile lands anywhere this near its target.
};

// How well a character aims what it lobs.
class GrenadierBehaviour : public Component, public GrenadierBehaviourFields {};

}  // namespace Tessarin
