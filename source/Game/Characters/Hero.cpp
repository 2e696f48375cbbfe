/*
 * Connects the player's character with its weapons, its movement input, its abilities and the
 * camera's screen effects. LoadCharacterData() passes the loaded values to the weapon behaviours
 * and the input to the movement controller; Activate() then subscribes to changes of the
 * character's data. Activity, scripted sequences and stuns switch the weapon components directly,
 * without counting their reasons, so the last call decides. Changes of health and of invincibility
 * both end in UpdateScreenHealthEffect(), which reads the current state anew.
 */
#include "Game/Characters/Hero.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/CompanionFormationBehaviour.h"
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/MovementController.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::Hero, Tessarin::CharacterBase, Tessarin::HeroFields>;

namespace Tessarin {

void Hero::validate() {
  CharacterBase::validate();
  // This link is used without a null check in the methods below, so it has to exist; the weapon
  // behaviours are tested before each use.
  LinkRequired(*this, _movementController, "_movementController");
  LinkIfPresent(*this, _shootingBehaviour);
  LinkIfPresent(*this, _meleeingBehaviour);
  LinkIfPresent(*this, _companionFormationBehaviour);
}

void Hero::LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                             const CharacterSurroundings& surroundings,
                             std::span<const AnimationClipSelector> spawningClips) {
  CharacterBase::LoadCharacterData(loadingParameters, surroundings, spawningClips);
  IsKneeingBeforeKnockedOut = false;
  if (_shootingBehaviour) {
    _shootingBehaviour->TargetLockDurationInSeconds =
        ActionModeGameConstants::GetTargetLockDurationInSeconds();
    _shootingBehaviour->SecondsBeforeAutoReload = ActionModeGameConstants::GetSecondsBeforeAutoReload();
  }
  if (_meleeingBehaviour) {
    // Relies on the base call above, which has to provide the character's data first.
    _meleeingBehaviour->SetMaxDistance(GetCharacterData()->MeleeDetectionDistance);
    _meleeingBehaviour->MaxDegreeAngle = GetCharacterData()->MeleeDetectionMaxDegreeAngle;
  }
  // Without a room the controller keeps the input processor that it has, which is none at first.
  if (const CommonRoomContainer* room = GetCommonRoomContainer())
    _movementController->InitializeInputProcessor(room->GetInputProcessor());
  GetAbilitiesController()->OnAbilityCooldownFinished.add(this, &Hero::HandleAbilityCooldownFinished);
}

void Hero::Activate() {
  CharacterBase::Activate();
  GetMovementBehaviour()->SetIsActive(true);
  // Shows the present health at once instead of waiting for the first change.
  UpdateScreenHealthEffect();
  if (const CharacterDataPtr& data = GetCharacterData()) {
    data->OnIsInvincibleChanged.add(this, &Hero::HandleIsInvincibleChanged);
    data->OnIsStunnedChanged.add(this, &Hero::HandleIsStunnedChanged);
  }
}

void Hero::Deactivate() {
  CharacterBase::Deactivate();
  GetMovementBehaviour()->SetIsActive(false);
  if (const CharacterDataPtr& data = GetCharacterData()) {
    GetAbilitiesController()->OnAbilityCooldownFinished.remove(this, &Hero::HandleAbilityCooldownFinished);
    data->OnIsInvincibleChanged.remove(this, &Hero::HandleIsInvincibleChanged);
    data->OnIsStunnedChanged.remove(this, &Hero::HandleIsStunnedChanged);
  }
}

void Hero::SetIsActive(bool isActive) {
  SetWeaponsEnabled(isActive);
  CharacterBase::SetIsActive(isActive);
}

void Hero::SetIsControlledByScriptedSequence(bool isControlled) {
  CharacterBase::SetIsControlledByScriptedSequence(isControlled);
  // Disabling the controller unbinds it from the input. Enabling binds it again and also picks up
  // a stick that is already held.
  _movementController->setEnabled(!isControlled);
  SetWeaponsEnabled(!isControlled);
}

void Hero::SetWeaponsEnabled(bool isEnabled) {
  // Both weapon behaviours are optional, so a hero with one of them, or with neither, is fine
  // here.
  if (_shootingBehaviour) _shootingBehaviour->setEnabled(isEnabled);
  if (_meleeingBehaviour) _meleeingBehaviour->setEnabled(isEnabled);
}

void Hero::Interrupt() {
  CharacterBase::Interrupt();
  // The shot, the dash and the sprint are ended here in addition to what the base class
  // interrupts.
  if (_shootingBehaviour) _shootingBehaviour->CancelShooting();
  GetMovementBehaviour()->StopDash();
  GetMovementBehaviour()->StopSprinting();
}

void Hero::HandleIsStunnedChanged(bool isStunned) {
  // Melee stays off until the stun ends. The shooting behaviour is not disabled; what it is doing
  // is cancelled below.
  if (_meleeingBehaviour) _meleeingBehaviour->setEnabled(!isStunned);
  if (!isStunned) return;
  // The target is dropped when the stun starts and is not restored when it ends.
  GetTargetingBehaviour()->ClearTarget();
  if (!_shootingBehaviour) return;
  // Just the mode that fires on release has its shot cancelled; the reload below is cancelled in
  // each mode.
  if (_shootingBehaviour->GetShootMode() == ShootingBehaviour::Mode::OnRelease)
    _shootingBehaviour->CancelShooting();
  _shootingBehaviour->CancelReload();
}

// ---- Abilities

void Hero::onUpdate() {
  CharacterBase::onUpdate();
  // Frames before the character's data is there are skipped.
  if (!GetCharacterData()) return;
  if (const AbilityDataPtr& ability = GetAbilitiesController()->GetPlayerActiveAbility()) {
    const float remaining = GetAbilitiesController()->GetAbilityCooldown(ability->Id);
    // With 0.4 seconds left the listeners receive 0.4; at 0 this event is silent, and the end is
    // reported by HandleAbilityCooldownFinished().
    if (remaining > 0) OnAbilityCooldownTickEvent(remaining);
  }
}

void Hero::HandleAbilityCooldownFinished(const AbilityDataPtr& ability) {
  // The controller's event passes the ability that is ready again, so those other than the
  // player's active one are filtered out here.
  if (ability == GetAbilitiesController()->GetPlayerActiveAbility()) OnAbilityCooldownFinishedEvent();
}

bool Hero::IsMainAbilityReady() const {
  // Before there is a controller the answer is false, so this can be asked early.
  return GetAbilitiesController() && GetAbilitiesController()->IsMainAbilityReady();
}

void Hero::SetCurrentAbilityPoints(int points) {
  // With a maximum of 5, a value of 7 is stored as 5 and a value of -2 as 0.
  _currentAbilityPoints = MathUtils::Clamp(points, 0, ActionModeGameConstants::GetMaxAbilityPoints());
}

// Needs loaded character data, which is used without a null check.
void Hero::ResetEndurance() { GetCharacterData()->SetEndurance(GetCharacterData()->GetMaxEndurance()); }

void Hero::TriggerVictory() {
  GetAnimationBehaviour()->TriggerOptionalAction(AnimationClipSelector::Victory);
}

// ---- Effects on the screen

static CameraScreenFX* FindScreenFX(const Hero& hero) {
  const CommonRoomContainer* room = hero.GetCommonRoomContainer();
  // Null without a room, so callers have to test the result.
  return room ? room->GetCameraScreenFX().get() : nullptr;
}

void Hero::HandleHealthChanged(const HealthChangeEventData& healthChange) {
  CharacterBase::HandleHealthChanged(healthChange);
  // Follows the base call, so that the ratio is read after the base class has dealt with the
  // change.
  UpdateScreenHealthEffect();
}

void Hero::RegisterHit(CharacterBase* hitSource, const EffectDataPtr& attackingEffect) {
  CharacterBase::RegisterHit(hitSource, attackingEffect);
  // Played for each registered hit, whether or not it has cost any health.
  if (CameraScreenFX* screen = FindScreenFX(*this)) screen->PlayHitFX();
}

void Hero::UpdateScreenHealthEffect() {
  CameraScreenFX* screen = FindScreenFX(*this);
  // Invincibility is passed along with the ratio, which is why a change of it alone also has to
  // refresh the screen.
  if (screen && GetCharacterData())
    screen->UpdateHealthRatio(GetHealthRatio(), GetCharacterData()->IsInvincible());
}

}  // namespace Tessarin
