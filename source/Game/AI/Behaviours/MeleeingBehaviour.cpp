/*
 * Starts a strike as soon as meleeing is enabled, no strike or other ability is running and the
 * target is in reach. Since each frame tries again, strikes follow one another until meleeing is
 * disabled or a condition fails. The task kept in _strike is what links the frames, because
 * IsMeleeing() reads it.
 */
#include "Game/AI/Behaviours/MeleeingBehaviour.h"

#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/Target.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::MeleeingBehaviour, engine::Component,
                               Tessarin::MeleeingBehaviourFields>;

namespace Tessarin {

void MeleeingBehaviour::validate() {
  LinkRequired(*this, _hero, "_hero");
  LinkRequired(*this, _targetingBehaviour, "_targetingBehaviour");
  LinkRequired(*this, _abilityBehaviour, "_abilityBehaviour");
}

bool MeleeingBehaviour::TryMeleeing() {
  if (!_isMeleeingEnabled || IsMeleeing() || !_hero->GetAbilitiesController() ||
      _abilityBehaviour->IsUsingAbility())
    return false;
  const AbilityDataPtr& ability = _hero->GetAbilitiesController()->GetMeleeAbility();
  if (!ability || !IsTargetInReach()) return false;
  // A task is replaced only once it is done, since IsMeleeing() has returned early otherwise. The
  // ability needn't check the range because IsTargetInReach() just did.
  Catch(_strike.emplace(_abilityBehaviour->UseAbilityInstantlyAsync(ability, /*shouldShowForeshadow=*/true,
                                                                    /*isCheckingForRange=*/false)));
  return true;
}

bool MeleeingBehaviour::IsTargetInReach() const {
  if (!_targetingBehaviour->HasTarget()) return false;
  const Vec2 way =
      MathUtils::XZ(_targetingBehaviour->GetTarget()->transform().position() - transform().position());
  // Both distances are squared, which saves a root: with a maximum of 1.5, a target 1.2 away
  // passes as 1.44 <= 2.25.
  return way.squaredLength() <= GetMaxDistanceSQR() &&
         angleBetween(MathUtils::XZ(transform().forward()), way) <= MaxDegreeAngle &&
         _hero->IsTargetInLineOfSight();
}

}  // namespace Tessarin
