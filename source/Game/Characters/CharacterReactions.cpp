// The part of CharacterBase that receives effects and hits, and searches for targets.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/EmissiveFeedback.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

// ---- Effects

bool CharacterBase::TryApplyEffect(const EffectDataPtr& effect, CharacterBase* effectOwner, float elapsed,
                                   int cyclesElapsed, const ActionModeEffectData* contextualEffect) {
  // The controller is null until LoadCharacterData() has run. One kind of validity is enough: a
  // target that is invalid as a whole still takes effects while its critical area is valid.
  if (!_effectsController || (!_ownTarget->IsValid() && !_ownTarget->IsCriticalAreaValid())) return false;
  if (_effectsController->IsCharacterImmuneToEffect(*effect)) return false;

  // These effects pass even during a scripted sequence. True means that the effect was handed
  // over, not that it changed a value.
  if (effect->Mode != EffectMode::AddTag && effect->Mode != EffectMode::Push) {
    _effectsController->ApplyEffect(effect, elapsed, cyclesElapsed, contextualEffect);
    return true;
  }
  // In a scripted sequence effects don't age: a boss would stagger until the end of his speech.
  if (_isControlledByScriptedSequence || !_effectsController->IsEffectTagValid(*effect)) return false;
  _effectsController->ApplyEffectTag(*this, effectOwner, effect, elapsed, cyclesElapsed);
  return true;
}

void CharacterBase::RemoveEffect(const EffectDataPtr& effect) { _effectsController->RemoveEffect(effect); }

// Repeated effects are treated like new ones, so every call with a tag raises its counter, and
// HandleEffectRemoved() must run as often to bring it back.
void CharacterBase::HandleEffectApplied(const EffectDataPtr& effect, bool) {
  if (effect->Mode == EffectMode::Push) StartPushOf(effect);
  if (effect->Mode == EffectMode::AddTag) CountTag(effect->StringValue, +1);
  if (effect->Mode == EffectMode::ModifyAttribute && effect->AffectedAttribute == AttributeType::Speed)
    ReevaluateSpeed();
  HandleHealthModifyingEffectReceived(effect);
}

void CharacterBase::HandleEffectRemoved(const EffectDataPtr& effect, bool) {
  if (effect->AffectedAttribute == AttributeType::Speed) ReevaluateSpeed();
  if (effect->Mode == EffectMode::AddTag) CountTag(effect->StringValue, -1);
  if (effect->Mode == EffectMode::Push) StopPush();
}

void CharacterBase::StartPushOf(const EffectDataPtr& effect) {
  // The controller knows how long the effect has already run, and only the rest is pushed: a
  // duration of 0.5 with 0.2 elapsed gives 0.3. An effect that isn't in the list starts no push.
  const auto running = _effectsController->GetTemporaryEffects();
  const auto entry = std::ranges::find(running, effect, &EffectsController::TemporaryEffect::Effect);
  if (entry != running.end())
    StartPush(MathUtils::XZ(effect->Direction), effect->Value,
              std::max(effect->Duration - entry->Elapsed, 0.f));
}

void CharacterBase::CountTag(const Text& tag, int change) {
  // Counters instead of flags let effects overlap: two stuns raise the counter to 2, and when one
  // ends, 1 remains. Other tags have no counter here.
  ActionModeCharacterData& data = *_characterData;
  if (tag == "Stun") data.SetIsStunnedCounter(data.GetIsStunnedCounter() + change);
  if (tag == "Fear") data.SetIsFearedCounter(data.GetIsFearedCounter() + change);
  if (tag == "CritReact") data.SetIsCriticallyHitCounter(data.GetIsCriticallyHitCounter() + change);
}

void CharacterBase::ReevaluateSpeed() {
  // Passes the whole current speed and not a difference, so repeated calls do no harm. A dead
  // character keeps its last speed.
  if (IsAlive()) _movementBehaviour->SetBaseSpeed(_characterData->BaseSpeed);
}

void CharacterBase::ModifyInvincibilityCounter(bool isInvincible) {
  // Goes straight to the controller, past the checks of TryApplyEffect(), so an invalid target
  // can't refuse it.
  if (isInvincible)
    _effectsController->ApplyEffect(_invincibilityEffectData);
  else
    RemoveEffect(_invincibilityEffectData);
}

void CharacterBase::SetIsAlerted(bool isAlerted) {
  // The opposite state is removed first, so that the two don't overlap.
  _effectsController->RemoveEffect(isAlerted ? _unawareEffectData : _alertedEffectData);
  _effectsController->ApplyEffect(isAlerted ? _alertedEffectData : _unawareEffectData);
}

// ---- Health

void CharacterBase::HandleHealthModifyingEffectReceived(const EffectDataPtr& effect) {
  // The effect is shared, and those who hear of the hit may apply it again.
  const Ref<ActionModeCharacterData> attackerData = effect->Result.SourceCharacterData;
  if (!ReportHealthChange(effect)) return;

  _animationBehaviour->SetIsAlive(GetHealth() > 0, IsKneeingBeforeKnockedOut);
  // A character at 0 is knocked out even if it is to be evacuated. With a lowest reachable health
  // of 50, every change that leaves it above 0 and at 50 or less raises OnEvacuationStarted.
  if (GetHealth() <= 0)
    KnockOut(attackerData.get(), /*isDeactivating=*/true);
  else if (IsEvacuatedByHelicopter &&
           GetHealth() <= static_cast<float>(_characterData->LowestReachableHealth))
    OnEvacuationStarted();
}

bool CharacterBase::ReportHealthChange(const EffectDataPtr& effect) {
  if (!effect->IsModifyingHealth()) return false;
  // Changes of the maximum and effects applied in every update are reported as initialization.
  // Listeners learn the new value, but no hit is shown, which would otherwise repeat with each
  // update.
  const bool isInitializingHealth = effect->IsModifyingMaxHealth() || effect->Result.IsAppliedEveryUpdate;
  NotifyHealthChanged(isInitializingHealth, effect->Result);
  if (!isInitializingHealth) ApplyEffectFX(effect);
  return true;
}

void CharacterBase::NotifyHealthChanged(bool isInitializingHealth, const EffectResult& result) {
  OnHealthChanged({isInitializingHealth, result});
}

void CharacterBase::ResetHealth() {
  if (!_characterData) return;
  _characterData->SetCurrentHealth(GetMaxHealth());
  NotifyHealthChanged(/*isInitializingHealth=*/true, {.TargetCharacterData = _characterData.get()});
}

// An evaded hit ends at its feedback and triggers no passive ability. Every other result goes on
// to the end of the function.
void CharacterBase::ApplyEffectFX(const EffectDataPtr& effect) {
  if (!effect->IsDamagingEffect()) return;
  const bool isReflected = effect->Mode == EffectMode::ReflectDamage;
  switch (effect->Result.Type) {
    case EffectResultType::Evade:
      if (_evadeEmissiveFeedback) _evadeEmissiveFeedback->ShowEmissiveFeedback();
      return;
    case EffectResultType::Critical: TryApplyCritReactEffect(*effect); break;
    case EffectResultType::Normal:
      // The short reaction would disturb the stronger ones listed here. Being stunned doesn't
      // prevent it.
      if (!IsCriticallyHit() && !IsDashing() && !IsPushed() && !isReflected && !effect->IsTemporaryEffect())
        _animationBehaviour->TriggerDamaged();
      break;
  }
  // Reflected damage triggers no passive abilities, neither here nor in RegisterHit().
  if (!isReflected)
    _abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnReceivedDamage, nullptr, effect);
}

void CharacterBase::TryApplyCritReactEffect(const ActionModeEffectData& effectWithCrit) {
  const EffectDataPtr critReact = _effectsController->GetCritReactEffectData();
  if (!critReact || effectWithCrit.IsTemporaryEffect()) return;

  // The controller's effect is reused for every critical hit. It carries the source and direction
  // of this hit only during the call below, where HandleIsCriticallyHitChanged() can read them,
  // and is cleared so that the next use doesn't find old values.
  critReact->Result.SourceCharacterData = effectWithCrit.Result.SourceCharacterData;
  critReact->Direction = effectWithCrit.Direction;
  if (TryApplyEffect(critReact, this)) FxHelper::TriggerFX(_onBeingHitCriticallyFX, *this);
  critReact->Result.SourceCharacterData = nullptr;
  critReact->Direction = {};
}

void CharacterBase::HandleIsCriticallyHitChanged(bool isCriticallyHit) {
  const EffectDataPtr& critReact = _effectsController->GetCritReactEffectData();
  const Vec2 direction = critReact ? MathUtils::XZ(critReact->Direction) : Vec2{};
  // Facing (0, 1), a hit with direction (0, -1) gives -1 and a backward reaction; (0, 1) comes
  // from behind and gives a forward one. An exactly sideways hit counts as forward, an unknown
  // direction as backward.
  const bool isBackward = direction == Vec2{} || dot(direction, MathUtils::XZ(transform().forward())) < 0;
  _animationBehaviour->SetIsCriticallyHit(isCriticallyHit, isBackward);
  (isCriticallyHit ? OnCriticallyHitReactionBegin : OnCriticallyHitReactionEnd)();
}

void CharacterBase::RegisterHit(CharacterBase* hitSource, const EffectDataPtr& attackingEffect) {
  // Set before the event, so that listeners read the time of this hit. Health isn't changed here;
  // that is the work of the effects.
  LastHitTimestamp = Loop::gameTime();
  OnHitReceived();
  if (attackingEffect->Mode == EffectMode::ReflectDamage) return;
  _abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnReceivedHit, hitSource, attackingEffect);
  // The receiver's abilities have reacted before those of the source, which may be null.
  if (hitSource) hitSource->_abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnHitDealt);
}

// ---- Dying

void CharacterBase::Kill() {
  if (_evadeEmissiveFeedback) _evadeEmissiveFeedback->HideEmissiveFeedback();
  // Zero ends all overlapping invincibility at once, where removing the effect would take back a
  // single one.
  _characterData->SetIsInvincibleCounter(0);
  // The usual checks still hold, so a character whose target is invalid in both ways survives this
  // call.
  TryApplyEffect(_killEffectData, this);
}

void CharacterBase::SendKillEvent(const ActionModeCharacterData* attackerData) {
  DamageableBase::SendKillEvent(attackerData);
  // Comes after the base class has reported the death. Needs the data and the behaviour, which may
  // be missing.
  if (_characterData && _abilityBehaviour) _abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnDeath);
}

void CharacterBase::TellTargetersOfKill(const Target& target, const ActionModeCharacterData* attackerData) {
  // A copy, because the abilities may make their characters choose other targets.
  const std::vector targeters(target.GetTargeters().begin(), target.GetTargeters().end());
  for (const Ref<TargetingBehaviour>& targeter : targeters) {
    CharacterBase* character = targeter ? targeter->GetCharacterBase().get() : nullptr;
    if (!character || !character->IsAliveOrLeavingScreen() || !character->_abilityBehaviour) continue;

    // The attacker is recognized by the identity of its data and must still be targeting the
    // victim. It gets OnKillingBlowDealt first and then, like the other targeters, OnTargetDeath.
    // Without attacker data only the latter is triggered.
    if (attackerData && attackerData == character->_characterData.get()) {
      character->_abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnKillingBlowDealt);
      const Ref<Hero> hero = character->GetCharactersController()->GetHero();
      // A companion's kill also counts for the living hero, whether or not he targets the victim.
      if (dynamic_cast<Companion*>(character) && hero && hero->IsAlive())
        hero->GetAbilityBehaviour()->TriggerPassiveAbility(AbilityTrigger::OnCompanionKillingBlowDealt);
    }
    character->_abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnTargetDeath);
  }
}

void CharacterBase::KnockOut(const ActionModeCharacterData* attackerData, bool isDeactivating) {
  // From here on the fallen character reports no collisions with allies.
  _rigidbody->reportsContacts = false;
  _targetingBehaviour->ClearTarget();
  if (_evadeEmissiveFeedback) _evadeEmissiveFeedback->HideEmissiveFeedback();
  _abilityBehaviour->InterruptAbility();
  if (isDeactivating) Deactivate();
  // Comes last, so that listeners find a character without target or ability and, if requested,
  // already deactivated.
  OnKnockedOut(*this, attackerData);
}

// ---- Movement

void CharacterBase::Interrupt() {
  _abilityBehaviour->InterruptAbility();
  _movementBehaviour->StopMovement();
  // Raised after both have stopped, so a listener may start something new without it being ended
  // here.
  OnInterrupted();
}

void CharacterBase::StartPush(Vec2 direction, float speed, float duration) {
  if (!IsAlive()) return;
  // Only an exact zero is replaced: a character facing (0, 1) is then pushed towards (0, -1).
  _movementBehaviour->StartPush(direction == Vec2{} ? -MathUtils::XZ(transform().forward()) : direction,
                                speed, duration);
}

void CharacterBase::StopPush() { _movementBehaviour->StopPush(); }

void CharacterBase::onContactEnter(Collider& other) {
  if (!GameObjectExtensions::IsPartOf(other.object(), ShiftedLayerIds::Characters)) return;
  auto* character = other.object().find<CharacterBase>();
  // Raised for this character alone, with the other one as argument. Enemies and objects without a
  // CharacterBase are ignored.
  if (character && FactionUtils::IsAllyOf(GetFaction(), character->GetFaction())) OnAllyCollided(*character);
}

// ---- Targets

void CharacterBase::SetOwnTargetValidity(bool isValid) { _ownTarget->SetIsValid(isValid); }

Target* CharacterBase::FindTarget(TargetingRange targetingRange, bool useLineOfSight) {
  // A locked target, such as one set by FixateOn(), is returned without a new search.
  if (!_targetingBehaviour->IsTargetLocked()) {
    // This class has no distance for Attack and passes 0; derived classes can override the
    // function.
    const float distance = targetingRange == TargetingRange::Detect     ? _characterData->DetectRange
                           : targetingRange == TargetingRange::Override ? _characterData->OverrideRange
                                                                        : 0;
    TargetClosestEnemyInView(distance, useLineOfSight);
  }
  return _targetingBehaviour->GetTarget().get();
}

void CharacterBase::TargetClosestEnemyInView(float distance, bool useLineOfSight) {
  _targetingBehaviour->TargetClosestEnemy(
      SearchArea::FieldOfView{_rigidbody->centerOfMass(), transform().forward(), _detectionMaxDegreeAngle,
                              distance, &_detectionCurve},
      useLineOfSight);
}

void CharacterBase::FixateOn(DamageableBase& enemy) {
  // An earlier fixation is released first, then the new target is locked, so that FindTarget()
  // doesn't replace it.
  _targetingBehaviour->Unlock();
  _targetingBehaviour->SetTarget(&enemy.transform(), TargetAcquisitionType::Natural);
  _targetingBehaviour->Lock();
}

bool CharacterBase::IsTargetInLineOfSight() const {
  return IsTargetInLineOfSight(_rigidbody->centerOfMass());
}

bool CharacterBase::IsTargetInLineOfSight(Vec3 lineOfSightOrigin) const {
  const Ref<Target>& target = _targetingBehaviour->GetTarget();
  // The null test must come first, because the target's transform is read after it.
  return target && _targetingBehaviour->IsTargetInLineOfSight(lineOfSightOrigin, target->transform());
}

}  // namespace Tessarin
