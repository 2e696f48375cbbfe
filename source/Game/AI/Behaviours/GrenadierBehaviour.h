#pragma once

namespace Tessarin {

struct GrenadierBehaviourFields {
  bool UseExactTarget = true;
  float TargetingRadius =
      3;  // Otherwise a lobbed projectile lands anywhere within this distance of its target.
};

// How well a character aims what it lobs.
class GrenadierBehaviour : public Component, public GrenadierBehaviourFields {};

}  // namespace Tessarin
