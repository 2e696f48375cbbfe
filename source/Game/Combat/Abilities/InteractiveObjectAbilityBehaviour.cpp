/*
 * Adapts the shared ability code to an object that is not a character. The body and ability ids
 * stored by SetInteractiveObject() are read later, when projectiles are pooled and initialized,
 * while effects are placed at the object's own transform.
 */
#include "Game/Combat/Abilities/InteractiveObjectAbilityBehaviour.h"

#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/FxHelper.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::InteractiveObjectAbilityBehaviour, Tessarin::AbilityBehaviourBase>;

namespace Tessarin {

void InteractiveObjectAbilityBehaviour::SetInteractiveObject(Ref<Body> rigidbody,
                                                             std::vector<Text> abilityIds) {
  _rigidbody = std::move(rigidbody);
  _abilityIds = std::move(abilityIds);
}

void InteractiveObjectAbilityBehaviour::TriggerAbilityFX(const ActionModeAbilityData& abilityData) {
  if (abilityData.FXData) FxHelper::TriggerFX(*abilityData.FXData, &transform(), transform().position());
}

void InteractiveObjectAbilityBehaviour::PoolAbilitiesProjectiles() {
  const ActionModeDataLoader& loader = GetCharactersController()->GetActionModeDataLoader();
  for (auto id = _abilityIds.begin(); id != _abilityIds.end(); ++id) {
    // The search stops at the first equal id, so a repeated one is skipped: with ids A, B, A, the
    // last A is found at position 0, not 2, and its projectiles are not pooled twice.
    const bool isRepeated = std::find(_abilityIds.begin(), id, *id) != id;
    if (const AbilityDataPtr ability = isRepeated ? nullptr : loader.LoadAbility(*id))
      PoolProjectilesOf(*ability);
  }
}

void InteractiveObjectAbilityBehaviour::OnProjectileInitialized(AttackBase& projectile) {
  if (_rigidbody) projectile.IgnoreRigidbody(*_rigidbody);
}

}  // namespace Tessarin
