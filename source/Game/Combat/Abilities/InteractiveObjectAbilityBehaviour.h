#pragma once
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"

namespace engine {
class Body;
}

namespace Tessarin {

// Performs the abilities of a crate, trap or machine on the same object. They have no cooldowns and only fire
// projectiles, which belong to no attacker and can hit anybody.
class InteractiveObjectAbilityBehaviour : public AbilityBehaviourBase {
 public:
  // Call it before Initialize(). Takes the body that the object's own projectiles ignore, and the ids of its
  // abilities.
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
