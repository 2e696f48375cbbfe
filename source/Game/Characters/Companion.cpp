/*
 * Takes a summoned fighter through repeated stays in the fight. Initialize() fills in its data
 * once and hides it, and SpawnAsync() lets the hero's passive abilities reach it before the base
 * class brings it in. When its health runs out, through an effect or through Kill(), it is marked
 * as leaving the screen. Despawn() then removes what the stay has left on it, so that the next
 * summon starts without old effects.
 */
#include "Game/Characters/Companion.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/CameraUtils.h"
#include "engine/text/Format.h"
#include "engine/trees/TreeRunner.h"

template struct reflect::Class<Tessarin::Companion, Tessarin::AICharacter, Tessarin::CompanionFields>;

namespace Tessarin {

void Companion::onCreated() {
  AICharacter::onCreated();
  // The preloading is not awaited, so creation does not wait for it.
  if (_onDespawnFX) forget(FxHelper::PreloadFXAsync(*_onDespawnFX));
}

void Companion::Initialize(Ref<Camera> camera, int summonIndex, std::string_view companionDataId) {
  SetMainCamera(std::move(camera));
  _summonIndex = summonIndex;
  GetBehaviorTree()->resetsOnRestart = true;
  GetBehaviorTree()->saveValues();  // Now, because by the first start effects may have added to them.
  const auto data = GetCharactersController()->GetActionModeDataLoader().LoadCompanionData(companionDataId);
  if (!data) throw NotFoundError(format("the content has no companion \"{0}\"", companionDataId));
  _companionData = *data;
  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().IdCompanions, std::string(companionDataId),
                             &GetAnimationBehaviour()->GetSoundEmitter());
  // IsSpawned() reads this flag, so from here on IsAlive() is false until the object is activated
  // again.
  object().setActive(false);
}

Task<> Companion::SpawnAsync(std::optional<Vec3> position) {
  // It is a target only for this moment, so that the hero's abilities can strengthen it before it arrives.
  SetOwnTargetValidity(true);
  // Without a living hero no passive ability is triggered, but the companion still arrives.
  if (const Ref<Hero> hero = GetCharactersController()->GetHero(); hero && hero->IsAlive())
    hero->GetAbilityBehaviour()->TriggerPassiveAbility(AbilityTrigger::OnCompanionSpawn);
  SetOwnTargetValidity(false);
  // This is no coroutine: the steps above have run by the time the caller receives the task, even
  // if it does not await it yet.
  return AICharacter::SpawnAsync(position);
}

void Companion::Despawn() {
  // Cleared first, so that the mark from this stay is not carried into the next one.
  SetIsLeavingScreen(false);
  GetEffectsController()->ClearEffects();
  GetAbilityBehaviour()->ClearPermanentProjectilesOnSelf();
  if (_onDespawnFX) FxHelper::TriggerFX(*_onDespawnFX, &transform(), transform().position());
  AICharacter::Despawn();
}

// Also without health: the loss of health over time and other effects continue until it is despawned.
void Companion::onUpdate() { UpdateAbilitiesAndEffects(); }

void Companion::HandleHealthModifyingEffectReceived(const EffectDataPtr& effect) {
  // The report comes first because it has to be made for each effect, also when the companion
  // stays alive. IsAlive() is false for a hidden companion too, hence the additional question
  // whether it is active.
  if (ReportHealthChange(effect) && IsActive() && !IsAlive()) SetIsLeavingScreen(true);
}

void Companion::Kill() {
  Interrupt();
  GetCharacterData()->SetCurrentHealth(0);
  SetIsLeavingScreen(true);
}

void Companion::EvaluateSettingAttackerAsTarget(CharacterBase& attacker) {
  TargetingBehaviour& targeting = *GetTargetingBehaviour();
  // An attacker does not replace a target that the companion already has, nor does it break a
  // lock.
  if (targeting.HasTarget() || targeting.IsLocked() || !GetMainCamera()) return;
  if (!CameraUtils::IsPositionWithinVisibleBounds(*GetMainCamera(), attacker.transform().position(), 0, 1, 0,
                                                  1))
    return;
  targeting.SetTarget(&attacker.transform(), TargetAcquisitionType::Natural);
  // Comes after the target is set, so that the tree decides with the new target.
  NotifyBehaviorTreeReevaluationRequested();
}

}  // namespace Tessarin
