#pragma once

namespace Tessarin {

struct GrenadierBehaviourFields {
  bool UseExactTarget = true;
  // A thrown projectile lands within this distance of its target, unless it aims exactly.
  float TargetingRadius = 3;
};

// The accuracy with which a character throws projectiles.
class GrenadierBehaviour : public Component, public GrenadierBehaviourFields {};

}  // namespace Tessarin
