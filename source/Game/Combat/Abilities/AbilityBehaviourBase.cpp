/*
 * Carries out an ability for its owner: it picks the affected characters, plays the effects,
 * creates the projectiles, applies the ability's effects and starts the cooldown. Initialize() has
 * to come first, because it supplies the controllers and the projectile stock. The list of
 * affected characters is shared between these steps, and each call of SetAffectedCharacters()
 * replaces it. As an activation waits in between, a counter of interruptions tells it on return
 * whether it still counts. Foreshadows are loaded in tasks of their own and collected, so that
 * they can be hidden together.
 */
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"

#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/ProjectileStock.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeConditionUtils.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::AbilityBehaviourBase, engine::Component,
                               Tessarin::AbilityBehaviourBaseFields>;

namespace Tessarin {

void AbilityBehaviourBase::Initialize(Ref<TargetingBehaviour> targetingBehaviour,
                                      Ref<CharactersController> charactersController,
                                      std::shared_ptr<AbilitiesController> abilitiesController,
                                      const ActionModeCharacterLoadingParameters* loadingParameters) {
  _targetingBehaviour = std::move(targetingBehaviour);
  _charactersController = std::move(charactersController);
  _abilitiesController = std::move(abilitiesController);
  // A repeated call closes the old stock before the reference to it is replaced.
  if (_stock) _stock->Close();
  // Uses the controller assigned above, so the assignments have to stay in front of this.
  _stock = std::make_shared<ProjectileStock>(_charactersController->GetAssetReferencePoolsController(),
                                             _charactersController->GetDatabases().ProjectileDatabase);
  // The pools are also filled when there are no parameters; just an explicit false in them
  // prevents it.
  if (!loadingParameters || loadingParameters->IsInitializingProjectilePool) PoolAbilitiesProjectiles();
}

// Templates whose name starts with "Base" are incomplete, because other templates are based on them.
void AbilityBehaviourBase::validate() {
  if (!_projectileOrigin && !object().name().starts_with("Base"))
    logWarning("\"" + object().name() + "\" has no projectile origin; its own position is used.", this);
}

void AbilityBehaviourBase::onDestroyed() {
  // Runs over a copy, so that the loop stays valid if ExitBurst() changes the list.
  for (const RunningBurst& running : std::vector(_burstTaskDatas)) ExitBurst(running);
  if (_stock) _stock->Close();
}

Transform& AbilityBehaviourBase::GetProjectileOrigin() const {
  return _projectileOrigin ? *_projectileOrigin : transform();
}

Transform& AbilityBehaviourBase::GetMeleeAttackOrigin() const {
  // Falls back in two steps: first to the projectile origin, then to the component's own
  // transform.
  return _meleeAttackOrigin ? *_meleeAttackOrigin : GetProjectileOrigin();
}

Target* AbilityBehaviourBase::GetTarget() const {
  // Null means either that there is no targeting behaviour or that it has no target.
  return _targetingBehaviour ? _targetingBehaviour->GetTarget().get() : nullptr;
}

Transform* AbilityBehaviourBase::GetTargetTransform() const {
  const Target* target = GetTarget();
  return target ? &target->transform() : nullptr;
}

// ---- Using an ability

Task<bool> AbilityBehaviourBase::ActivateAbilityAsync(AbilityDataPtr abilityData,
                                                      AbilityActivation activation) {
  // Without an ability, or before Initialize(), the result is false and no cooldown starts.
  if (!abilityData || !_stock) co_return false;
  // The characters are chosen before the projectiles are awaited, so the range is checked against
  // their positions at the start.
  SetAffectedCharacters(*abilityData, activation.IsCheckingForRange, activation.ContextualTarget.get());
  // InterruptAbility() raises the counter. If it was 3 here and is 4 after the wait, this
  // activation has been interrupted.
  const int interruptions = _interruptions;
  // Runs on each way out, also after an exception. An interrupted activation leaves the flag
  // alone, because it may by then belong to a newer one.
  const OnExit end{[&] {
    if (!IsReplaced(interruptions)) SetIsUsingAbility(false);
  }};
  SetIsUsingAbility(true);

  TriggerAbilityFX(*abilityData);
  co_await CreateAbilityProjectiles(abilityData, activation.ShouldShowProjectileForeshadow, interruptions);
  // An interruption during the wait cancels the effects, but not the cooldown below.
  if (!IsReplaced(interruptions))
    ApplyEffectsToAffectedCharacters(*abilityData, activation.ContextualEffect.get());
  // The cooldown starts when the projectiles are done, not when the ability is activated.
  StartAbilityCooldown(abilityData);
  // True means that the ability was used, even if it was interrupted before its effects.
  co_return true;
}

Task<bool> AbilityBehaviourBase::UseAbilityInstantlyAsync(AbilityDataPtr abilityData,
                                                          bool shouldShowForeshadow,
                                                          bool isCheckingForRange) {
  // No contextual target is passed on, so an ability with contextual targeting affects nobody when
  // used this way.
  return ActivateAbilityAsync(std::move(abilityData), {.ShouldShowAbilityForeshadow = shouldShowForeshadow,
                                                       .IsCheckingForRange = isCheckingForRange});
}

void AbilityBehaviourBase::InterruptAbility() {
  HideAllForeshadows();
  // Raised before the flag is cleared, because that calls listeners: an ability started by one of
  // them must take the new count, or it would be mistaken for the interrupted one.
  ++_interruptions;
  SetIsUsingAbility(false);
}

// An activation also ends when the component is destroyed. In that case no event is raised, as the listeners
// are on the same object.
void AbilityBehaviourBase::SetIsUsingAbility(bool isUsingAbility) {
  // The exchange lets the event through on real changes alone; setting the same value again is
  // silent.
  if (std::exchange(_isUsingAbility, isUsingAbility) != isUsingAbility && alive())
    OnIsUsingAbilityChanged(isUsingAbility);
}

void AbilityBehaviourBase::StartAbilityCooldown(const AbilityDataPtr& abilityData) {
  if (_abilitiesController) _abilitiesController->SetAbilityOnCooldown(abilityData);
  for (const ProjectileDataPtr& projectile : abilityData->ProjectilesData) {
    // Bursts are reset for the next use, for the ability's projectiles as well as their direct
    // sub-projectiles.
    projectile->ResetBursts();
    for (const ProjectileDataPtr& subProjectile : projectile->SubProjectiles) subProjectile->ResetBursts();
  }
}

// ---- Affected characters

void AbilityBehaviourBase::SetAffectedCharacters(const ActionModeAbilityData& abilityData,
                                                 bool isCheckingForRange, CharacterBase* contextualTarget) {
  // Cleared before the conditions are checked, so that a failed check leaves nobody from an
  // earlier use in the list.
  _affectedCharacters.clear();
  if (!AreConditionsMet(abilityData.Conditions, nullptr)) return;

  const float minRange = abilityData.MinimumAttackRange, maxRange = abilityData.MaximumAttackRange;
  const auto addIfWithinReach = [&](CharacterBase* character) {
    // Accepts null, so the callers below can pass on what they found without testing it.
    if (!character || !character->IsActive()) return;
    // The limits are squared to match the squared distance, and the height is left out.
    if (!isCheckingForRange || IsTargetInAbilityRange(minRange * minRange, maxRange * maxRange,
                                                      MathUtils::XZ(transform().position()),
                                                      MathUtils::XZ(character->transform().position())))
      _affectedCharacters.emplace_back(character);
  };

  switch (abilityData.Targeting) {
    // The owner is added without a check of range or activity.
    case AbilityTargeting::Self:
      if (CharacterBase* self = GetOwnCharacter()) _affectedCharacters.emplace_back(self);
      break;
    case AbilityTargeting::Contextual: addIfWithinReach(contextualTarget); break;
    case AbilityTargeting::Target:
      // The target may be an object that is not a character; nothing is found on it then, and
      // nobody is added.
      if (const Target* target = GetTarget()) addIfWithinReach(target->object().find<CharacterBase>());
      break;
    // The remaining modes address groups, so all characters are tested one by one. A mode that
    // IsAmongTargeted() does not know selects nobody.
    default:
      for (const Ref<CharacterBase>& character : _charactersController->GetAllCharacters())
        if (character && IsAmongTargeted(*character, abilityData.Targeting))
          addIfWithinReach(character.get());
  }
}

// An owner that is not a character has neither allies nor enemies.
bool AbilityBehaviourBase::IsAmongTargeted(const CharacterBase& candidate, AbilityTargeting targeting) const {
  const CharacterBase* self = GetOwnCharacter();
  const bool isAlly = self && FactionUtils::IsAllyOf(candidate.GetFaction(), self->GetFaction());
  switch (targeting) {
    case AbilityTargeting::AllAllies: return isAlly;
    case AbilityTargeting::AllAlliesExcludingSelf: return isAlly && &candidate != self;
    case AbilityTargeting::AllCharacters: return true;
    // Without an owning character the comparison is with null, so everyone is included.
    case AbilityTargeting::AllCharactersExcludingSelf: return &candidate != self;
    case AbilityTargeting::AllEnemies:
      return self && FactionUtils::IsEnemyOf(candidate.GetFaction(), self->GetFaction());
    default: return false;
  }
}

bool AbilityBehaviourBase::IsTargetInAbilityRange(float minAttackRangeSQR, float maxAttackRangeSQR,
                                                  Vec2 characterPosition, Vec2 targetPosition) {
  const float squaredDistance = (targetPosition - characterPosition).squaredLength();
  // Both limits count as within range. With a range of 2 to 5 the squares are 4 and 25, so a
  // target 3 to the side and 4 ahead, with a squared distance of 25, is just reached.
  return minAttackRangeSQR <= squaredDistance && squaredDistance <= maxAttackRangeSQR;
}

void AbilityBehaviourBase::ApplyEffectsToAffectedCharacters(const ActionModeAbilityData& abilityData,
                                                            const ActionModeEffectData* contextualEffect) {
  // Returns early to spare the copy of the list that is made below.
  if (abilityData.EffectsToApply.empty()) return;
  // An effect may set off a passive ability, which fills the list anew.
  for (const Ref<CharacterBase>& character : std::vector(_affectedCharacters))
    if (character) ApplyAbilityEffects(*character, abilityData, contextualEffect);
}

// The conditions of an object's abilities get no source and no mission.
bool AbilityBehaviourBase::AreConditionsMet(std::span<const Condition> conditions,
                                            const ActionModeCharacterData* target) const {
  // No conditions count as met, and nothing else is needed to answer that.
  if (conditions.empty()) return true;
  const ActionModeDataLoader& loader = _charactersController->GetActionModeDataLoader();
  const CharacterBase* self = GetOwnCharacter();
  return ActionModeConditionUtils::AreValid(conditions, self ? self->GetCharacterData().get() : nullptr,
                                            target, loader.GetGameContent(),
                                            self ? loader.GetMission() : nullptr);
}

bool AbilityBehaviourBase::IsEligible(const ActionModeProjectileData& projectileData) const {
  // All are asked, because a random condition draws once for each of them.
  const auto meetsConditions = [&](const Ref<CharacterBase>& character) {
    return AreConditionsMet(projectileData.Conditions,
                            character ? character->GetCharacterData().get() : nullptr);
  };
  // With nobody affected, the projectile is eligible without its conditions being asked. Otherwise
  // one character is enough: if one of three meets them, the count is 1.
  return _affectedCharacters.empty() || std::ranges::count_if(_affectedCharacters, meetsConditions) > 0;
}

// ---- Foreshadows

float AbilityBehaviourBase::ShowAbilityForeshadow(const ActionModeAbilityData* abilityData,
                                                  Ref<Transform> origin, Ref<Transform> destination,
                                                  float length) {
  const AbilityDatabase* database = _charactersController->GetDatabases().AbilityDatabase.get();
  // The foreshadow's look comes from the database entry, while its duration comes from the
  // ability's loaded data. Both a missing ability and an unknown id lead to null here.
  const AbilityData* authored =
      abilityData && database ? database->TryGetAbilityData(abilityData->Id) : nullptr;
  // Zero tells the caller that there is no foreshadow to wait for.
  if (!authored || !authored->Foreshadow.AttackForeshadowConfiguration) return 0;

  const float duration = abilityData->ForeshadowDisplayDuration;
  // Without a target or a valid asset nothing is drawn, but the duration is still returned.
  if (authored->Foreshadow.AttackForeshadowAssetReference.valid() && GetTarget())
    forget(ShowForeshadowAsync(authored->Foreshadow, std::move(origin), std::move(destination), {}, duration,
                               length));
  return duration;
}

bool AbilityBehaviourBase::TryShowBurstForeshadow(const ActionModeProjectileData& projectileData,
                                                  const ProjectileTemplate& projectileTemplate) {
  // Foreshadows meant for single projectiles are left out here, as this one stands for the whole
  // burst. The result says whether one was requested.
  if (!projectileTemplate.Foreshadow.AttackForeshadowConfiguration ||
      projectileTemplate.IsForeshadowPerProjectile || !GetTarget())
    return false;
  // Not awaited: it may appear later than this call returns, as its instance has to be fetched
  // first.
  forget(ShowForeshadowAsync(projectileTemplate.Foreshadow, &transform(), GetTargetTransform(), {},
                             projectileData.ForeshadowDisplayDuration, projectileData.Range));
  return true;
}

Task<> AbilityBehaviourBase::ShowForeshadowAsync(ForeshadowData foreshadowData, Ref<Transform> start,
                                                 Ref<Transform> end, std::optional<Vec3> direction,
                                                 float duration, float length) {
  // The data was passed by value because the coroutine goes on after the wait, when a caller's
  // reference might no longer be valid.
  const AssetReference reference = foreshadowData.AttackForeshadowAssetReference;
  const Ref<SceneObject> instance =
      co_await _charactersController->GetAssetReferencePoolsController()->GetInstanceAsync(reference);
  if (!instance) co_return;

  AttackForeshadow* foreshadow = instance->find<AttackForeshadow>();
  if (!foreshadow) {
    // Destroyed before the exception, as nobody else would remove this instance.
    instance->destroy();
    throw NotFoundError("the template \"" + reference.runtimeKey() + "\" has no AttackForeshadow");
  }
  const Ref<const AttackForeshadowConfiguration> configuration = foreshadowData.AttackForeshadowConfiguration;
  // The result is kept so that HideAllForeshadows() can end the display early. A given direction
  // is passed on in addition to start and end.
  _foreshadows.push_back(
      direction ? foreshadow->ShowForeshadow(start, end, *direction, configuration, duration, length)
                : foreshadow->ShowForeshadow(start, end, configuration, duration, length));
}

void AbilityBehaviourBase::HideAllForeshadows() {
  // The list is emptied before the loop, so that a foreshadow added while the others are being
  // hidden is kept for the next call.
  for (const ShownForeshadow& foreshadow : std::exchange(_foreshadows, {})) foreshadow.Hide();
}

}  // namespace Tessarin
