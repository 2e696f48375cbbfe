#pragma once
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"

namespace engine {
class Body;
}

namespace Tessarin {

// The abilities of a crate, trap or machine on the same object. They have no cooldowns and act only through their
// projectiles, which belong to no attacker and can hit anybody.
class InteractiveObjectAbilityBehaviour : public AbilityBehaviourBase {
 public:
  // Before Initialize: the body that its own projectiles pass through, and the abilities that the object may fire.
  void SetInteractiveObject(Ref<Body> rigidbody, std::vector<Text> abilityIds);

  void ApplyAbilityEffects(CharacterBase&, const ActionModeAbilityData&,
                           const ActionModeEffectData*) override {}

 protected:
  void TriggerAbilityFX(const ActionModeAbilityData& abilityData) override;
  void PoolAbilitiesProjectiles() override;
  void OnProjectileInitialized(AttackBase& projectile) override;

 private:
  Ref<Body> _rigidbody;
  std::vector<Text> _abilityIds;
};

}  // namespace Tessarin
