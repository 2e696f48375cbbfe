/*
 * Ties the behaviours of a character together and takes it through loading, spawning, activity and
 * destruction. LoadCharacterData creates the data and the controllers for effects and abilities,
 * then hands them to the behaviours, which rely on them. When the spawn animation reports its end,
 * the character waits until its setup is completed and only then becomes active. From then on its
 * updates advance abilities and effects and track whether it is in view of the camera. Target
 * widgets depend on several of these states at once, and speech bubbles run on a timer of their
 * own.
 */
#include "Game/Characters/CharacterBase.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/AnimationRiggingBehaviour.h"
#include "Game/AI/Behaviours/EffectTagVisual.h"
#include "Game/AI/Behaviours/LightReactionBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Behaviours/StanceBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/SpeechBubbleBehaviour.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeCharacterGameStatistics.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/BarksController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/CharacterUIMap.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/EmissiveFeedback.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "GameData/Characters.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Body.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::CharacterBase, Tessarin::DamageableBase,
                               Tessarin::CharacterBaseFields>;
template struct reflect::Class<Tessarin::CharacterPrefabLinker, engine::Component>;

namespace Tessarin {
namespace {

constexpr const char* kUnawareTag = "Unaware";
constexpr const char* kAlertedTag = "Alerted";

// The effect does nothing but carry its tag, and stays until it is removed. IsUnaware and
// IsAlerted look for these tags, so awareness has no field of its own.
EffectDataPtr MakeAwarenessEffect(const char* tag) {
  return std::make_shared<ActionModeEffectData>(
      ActionModeEffectData{.EffectId = tag,
                           .Mode = EffectMode::AddTag,
                           .MaxStack = 1,
                           .Cycles = 1,
                           .Duration = ActionModeEffectData::kInfiniteDuration,
                           .StringValue = tag});
}

}  // namespace

CharacterBase::CharacterBase()
    : _invincibilityEffectData(std::make_shared<ActionModeEffectData>(
          ActionModeEffectData{.EffectId = "Invincibility",
                               .Mode = EffectMode::ModifyAttribute,
                               .AffectedAttribute = AttributeType::IsInvincible,
                               .Value = 1})),
      _killEffectData(std::make_shared<ActionModeEffectData>(ActionModeEffectData{
          .EffectId = "Kill", .Mode = EffectMode::DirectDamage, .Value = kKillEffectValue})),
      _unawareEffectData(MakeAwarenessEffect(kUnawareTag)),
      _alertedEffectData(MakeAwarenessEffect(kAlertedTag)) {}

CharacterBase::~CharacterBase() = default;

// The required links are used almost everywhere below without a null check. The optional ones may
// stay null, so code that uses them has to check first.
void CharacterBase::validate() {
  DamageableBase::validate();
  LinkRequired(*this, _rigidbody, "_rigidbody");
  LinkRequired(*this, _ownTarget, "_ownTarget");
  LinkRequired(*this, _abilityBehaviour, "_abilityBehaviour");
  LinkRequired(*this, _movementBehaviour, "_movementBehaviour");
  LinkRequired(*this, _orientationBehaviour, "_orientationBehaviour");
  LinkRequired(*this, _animationBehaviour, "_animationBehaviour");
  LinkRequired(*this, _targetingBehaviour, "_targetingBehaviour");
  LinkIfPresent(*this, _characterVisual);
  LinkIfPresent(*this, _effectTagVisual);
  LinkIfPresent(*this, _animationRiggingBehaviour);
  LinkIfPresent(*this, _lightReactionBehaviour);
  LinkIfPresent(*this, _stanceBehaviour);
  LinkIfPresent(*this, _speechBubbleBehaviour);
  LinkIfPresent(*this, _evadeEmissiveFeedback);
}

void CharacterBase::onCreated() {
  DamageableBase::onCreated();
  // Loaded ahead of time, so that the first critical hit doesn't have to wait for its effect.
  forget(FxHelper::PreloadFXAsync(_onBeingHitCriticallyFX));
  if (_onSpawnFX) forget(FxHelper::PreloadFXAsync(_onSpawnFX->Data));
}

void CharacterBase::onEnabled() {
  DamageableBase::onEnabled();
  // Subscribed only while enabled; onDisabled takes it back. A spawn animation that ends while the
  // object is disabled is therefore not noticed here.
  _animationBehaviour->OnSpawningCompleted.add(this, &CharacterBase::HandleSpawningCompleted);
  _targetWidgets.SetActive(true);
  ApplyWeatherRimLight();
}

void CharacterBase::onDisabled() {
  DamageableBase::onDisabled();
  // The behaviour may already be gone when the whole object is being destroyed.
  if (_animationBehaviour) _animationBehaviour->OnSpawningCompleted.remove(this);
  _targetWidgets.SetActive(false);
}

void CharacterBase::onDestroyed() {
  DamageableBase::onDestroyed();
  // A character can be destroyed without ever having been loaded, so the statistics, the data and
  // the controllers may all be null here.
  if (_characterGameStats) _characterGameStats->Dispose();
  if (_characterData) _characterData->OnIsCriticallyHitChanged.remove(this);
  if (!_effectsController) return;
  // Disposing removes all effects, and the behaviours that would react to that are being destroyed as well.
  _effectsController->OnEffectApplied.remove(this);
  _effectsController->OnEffectRemoved.remove(this);
  _effectsController->Dispose();
}

// ---- Loading

void CharacterBase::LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                                      const CharacterSurroundings& surroundings,
                                      std::span<const AnimationClipSelector> spawningClips) {
  _surroundings = surroundings;
  const ActionModeDataLoader& loader = surroundings.CharactersController->GetActionModeDataLoader();
  // The data and both controllers come from one call and must be in place before the Initialize
  // calls below, which receive them or values from them.
  auto loaded = loader.LoadCharacterData(this, loadingParameters);
  _characterData = std::move(loaded.Data);
  _effectsController = std::move(loaded.EffectsController);
  _abilitiesController = std::move(loaded.AbilitiesController);
  // Cleared because the character may be loaded again after it has left the screen; its widgets
  // would otherwise stay hidden.
  _isLeavingScreen = false;

  _characterData->OnIsCriticallyHitChanged.add(this, &CharacterBase::HandleIsCriticallyHitChanged);
  _effectsController->OnEffectApplied.add(this, &CharacterBase::HandleEffectApplied);
  _effectsController->OnEffectRemoved.add(this, &CharacterBase::HandleEffectRemoved);
  const EffectDataPtr& critReactEffect = _effectsController->GetCritReactEffectData();
  // A critical reaction acts on the character that was hit, so its result is pointed at this
  // character's own data. That data was just replaced, so this has to be done on each load.
  if (critReactEffect) critReactEffect->Result.TargetCharacterData = _characterData.get();

  _movementBehaviour->Initialize();
  _orientationBehaviour->SetBaseMaxRotationSpeed(_characterData->OrientationSpeedInDegreesPerSecond);
  _abilityBehaviour->Initialize(_targetingBehaviour, surroundings.CharactersController, _abilitiesController,
                                &loadingParameters);
  // Not awaited, so the method returns while the animations may still be loading. The clips are
  // copied, because the caller's span need not live that long.
  forget(_animationBehaviour->InitializeAsync(&loader.GetDatabases(),
                                              loadingParameters.IsPlayingSpawnAnimation, critReactEffect,
                                              {spawningClips.begin(), spawningClips.end()}));
  _ownTarget->Initialize(_characterData->Threat, *this);
  InitializeTargetWidgets();
  if (_lightReactionBehaviour) _lightReactionBehaviour->Initialize(*_effectsController);

  // Set on this character's own sound emitter, so other characters keep their own sounds.
  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().CharacterSoundsModifier,
                             _characterSoundsModifierSwitchName, &_animationBehaviour->GetSoundEmitter());
  _characterGameStats = std::make_unique<ActionModeCharacterGameStatistics>(*this, OnHitReceived);
  InitializeVisual();
}

void CharacterBase::InitializeVisual() {
  if (_characterVisual) {
    _characterVisual->Initialize();
    // XRay is the look to start with. It lasts until a visibility update chooses another shader.
    _characterVisual->ApplyShader(CharacterVisual::ShaderType::XRay);
    ApplyWeatherRimLight();
  }
  // Each load comes through here. Without the removal, a second load would subscribe the handler
  // twice.
  OnModelVisibilityUpdated.remove(this, &CharacterBase::HandleModelVisibilityUpdated);
  OnModelVisibilityUpdated.add(this, &CharacterBase::HandleModelVisibilityUpdated);
}

void CharacterBase::ApplyWeatherRimLight() {
  // onEnabled can run before loading, when there is no controller to ask for the weather.
  // InitializeVisual calls this again once there is one.
  if (_characterVisual && GetCharactersController())
    _characterVisual->SetCharacterRimLightIntensity(
        GetCharactersController()->GetCurrentWeatherScenario().get());
}

void CharacterBase::InitializeTargetWidgets() {
  // The member is emptied before the old widgets are cleaned up. If there is no UI map, the
  // character is left without widgets rather than with old ones.
  std::exchange(_targetWidgets, {}).Clean();
  const CharacterUIMap* map =
      GetLayoutController() ? GetLayoutController()->GetCharacterUIMap().get() : nullptr;
  if (!map) return;
  _targetWidgets =
      map->InstantiateTargetWidgets(this, GetCharactersController()->GetSpritesContainer().get(),
                                    *GetLayoutController()->GetCommonRoomContainer()->GetFloorUITransform());
  if (_targetWidgets.OwnUnderfootWidget) _targetWidgets.OwnUnderfootWidget->SetTarget(&transform());
  if (_targetWidgets.TargetUnderfootWidget)
    _targetingBehaviour->SetUnderfootWidget(_targetWidgets.TargetUnderfootWidget);
  if (_targetWidgets.TargetOverheadWidget)
    _targetingBehaviour->SetOverheadWidget(_targetWidgets.TargetOverheadWidget);
  // The widgets didn't exist yet if onEnabled ran before loading, so they take over the object's
  // state here.
  _targetWidgets.SetActive(object().activeSelf());
}

void CharacterBase::SetOwnWidgetsActive(bool isActive) {
  // The ring is switched through its target, while the tracking pointer below is switched as an
  // object.
  if (const auto& ring = _targetWidgets.OwnUnderfootWidget)
    ring->SetTarget(isActive ? &transform() : nullptr);
  if (const auto& pointer = _targetWidgets.OwnTrackingUnderfootWidget) pointer->object().setActive(isActive);
  const CommonRoomContainer* room = GetCommonRoomContainer();
  if (FloatingCombatTextPooler* numbers = room ? room->GetFloatingCombatTextPooler().get() : nullptr)
    isActive ? numbers->RegisterDamageable(*this) : numbers->UnregisterDamageable(*this);
}

// ---- Activity

void CharacterBase::HandleSpawningCompleted() {
  // The effect and the OnSpawn abilities start at once, while activation may take more frames.
  // Such an ability can therefore run on a character that isn't active yet.
  if (_onSpawnFX) FxHelper::TriggerFX(_onSpawnFX->Data, *this);
  _abilityBehaviour->TriggerPassiveAbility(AbilityTrigger::OnSpawn);
  forget(WaitToActivateAsync());
}

Task<> CharacterBase::WaitToActivateAsync() {
  while (!IsSetupCompleted) co_await nextFrame();
  // Activation comes before the first visibility check, because SetVisibilityInCamera shows
  // widgets only for an active character. The check is forced so that OnVisibilityInCameraChanged
  // is called even if the value stays the same.
  Activate();
  _isUICullingEnabled = IsCulledOffScreen();
  UpdateVisibilityInCamera(/*force=*/true);
}

// Switches movement, orientation, targeting and the character's own widgets together. Abilities
// and effects don't depend on it: onUpdate advances them for a living character whether it is
// active or not.
void CharacterBase::SetIsActive(bool isActive) {
  _movementBehaviour->GetAgent()->setEnabled(isActive);
  _orientationBehaviour->setEnabled(isActive);
  _targetingBehaviour->setEnabled(isActive);
  SetOwnWidgetsActive(isActive);
  DamageableBase::SetIsActive(isActive);
}

// Visibility is tracked for dead characters too, since a body can also move out of view.
void CharacterBase::onUpdate() {
  if (IsAlive()) UpdateAbilitiesAndEffects();
  if (_isUICullingEnabled) UpdateVisibilityInCamera(/*force=*/false);
}

void CharacterBase::UpdateAbilitiesAndEffects() {
  // Until loading there are no controllers to update. During a scripted sequence their time stands
  // still, so an effect with 2 seconds left still has 2 seconds afterwards.
  if (!_characterData || _isControlledByScriptedSequence) return;
  _abilitiesController->Update(Loop::delta());
  _effectsController->Update(Loop::delta());
}

void CharacterBase::SetIsControlledByScriptedSequence(bool isControlled) {
  _isControlledByScriptedSequence = isControlled;
  if (isControlled) {
    // Whatever the character is doing is interrupted before its movement is locked for the
    // sequence. The stance behaviour is off for the same time, so it can't change the stance in
    // between.
    Interrupt();
    _movementBehaviour->Lock();
  } else {
    _movementBehaviour->Unlock();
  }
  if (_stanceBehaviour) _stanceBehaviour->setEnabled(!isControlled);
  OnIsControlledByScriptedSequenceUpdated(isControlled);
}

// Sequences may overlap, so takers are counted. With two of them, the first takes control, the
// second only raises the count to 2, and control ends when the count falls from 1 to 0.
void CharacterBase::AddScriptedSequenceTaker() {
  if (++_scriptedSequenceTakers == 1) SetIsControlledByScriptedSequence(true);
}

void CharacterBase::RemoveScriptedSequenceTaker() {
  // A release without a taker is ignored. The count would otherwise leave 0, and the next taker
  // wouldn't bring it to 1 and so would get no control.
  if (_scriptedSequenceTakers == 0) return;
  if (--_scriptedSequenceTakers == 0) SetIsControlledByScriptedSequence(false);
}

void CharacterBase::SetIsLeavingScreen(bool isLeavingScreen) {
  // Only the change from false to true goes on. Setting it to true again does nothing more, and
  // setting it to false just clears the flag without showing the widgets again.
  if (std::exchange(_isLeavingScreen, isLeavingScreen) == isLeavingScreen || !isLeavingScreen) return;
  if (_effectsController) _effectsController->ClearTemporaryEffects();
  _targetWidgets.SetActive(false);
  OnLeavingScreen();
}

// ---- Visibility

void CharacterBase::UpdateVisibilityInCamera(bool force) {
  // Without a camera, or with culling off as for characters whose IsCulledOffScreen returns false,
  // the character counts as visible.
  const Camera* camera = _isUICullingEnabled ? GetMainCamera().get() : nullptr;
  const bool isVisible =
      !camera || CameraUtils::IsPositionWithinVisibleBounds(*camera, transform().position(), 0, 1, 0, 1);
  if (force || isVisible != IsVisibleInCamera) SetVisibilityInCamera(isVisible);
}

void CharacterBase::SetVisibilityInCamera(bool isVisible) {
  IsVisibleInCamera = isVisible;
  // Being in view is not enough: the character must also be active, not be leaving the screen, and
  // have a model visibility that allows widgets.
  _targetWidgets.SetActive(isVisible && IsActive() && !_isLeavingScreen &&
                           GetModelVisibility().AreTargetWidgetsActive);
  OnVisibilityInCameraChanged(IsVisibleInCamera);
}

void CharacterBase::HandleModelVisibilityUpdated(DamageableBase&, ModelVisibility modelVisibility) {
  if (_characterVisual) {
    using enum CharacterVisual::ShaderType;
    const RenderMode mode = modelVisibility.RenderMode;
    _characterVisual->SetAreVisualRenderersActive(mode != RenderMode::Invisible);
    // Every visible mode other than Opaque gets the XRay shader. For Invisible the shader is left
    // alone, since the renderers are off.
    if (mode != RenderMode::Invisible)
      _characterVisual->ApplyShader(mode == RenderMode::Opaque ? Base : XRay);
  }
  _targetWidgets.SetActive(modelVisibility.AreTargetWidgetsActive);
}

// ---- State

Faction CharacterBase::GetFaction() const {
  // A character without data counts as one of the player's, so ask for the faction only after
  // loading if the difference matters.
  return _characterData ? _characterData->Faction : Faction::Player;
}
VFXPlayer* CharacterBase::GetVFXPlayer() const { return _animationBehaviour->GetVFXPlayer().get(); }
float CharacterBase::GetSpeed() const { return _movementBehaviour->GetSpeedMagnitude(); }
const NavFilter& CharacterBase::GetNavMeshQueryFilter() const {
  return _movementBehaviour->GetNavMeshQueryFilter();
}
bool CharacterBase::IsUnaware() const { return HasTag(kUnawareTag); }
bool CharacterBase::IsAlerted() const { return HasTag(kAlertedTag); }
bool CharacterBase::IsDashing() const { return _movementBehaviour->IsDashing(); }
bool CharacterBase::IsPushed() const { return _movementBehaviour->IsPushed(); }
bool CharacterBase::IsSprinting() const { return _movementBehaviour->IsSprinting(); }

CommonRoomContainer* CharacterBase::GetCommonRoomContainer() const {
  return GetLayoutController() ? GetLayoutController()->GetCommonRoomContainer().get() : nullptr;
}

CharacterStance CharacterBase::GetStance() const {
  // A character without a stance behaviour is always in the combat stance, so of its animator's
  // layers only the even ones are active.
  return _stanceBehaviour ? _stanceBehaviour->GetStance() : CharacterStance::Combat;
}

// ---- Speech

void CharacterBase::PlayBark(const PlayBarkData& playBarkData) {
  // The old bark ends even if no new one follows, because the checks below can still return early.
  StopBark();
  if (!_characterData || !object().active()) return;
  const Bark* bark =
      GetCharactersController()->GetBarksController().TryGetBark(playBarkData, _characterData->CharacterId);
  if (!bark || isBlank(bark->localizationKeyId)) return;

  const float duration = playBarkData.IsDurationOverridden ? playBarkData.OverriddenDuration : bark->duration;
  ActivateSpeechBubble(bark->localizationKeyId, duration);
  // A negative duration sets no timer, so the bubble stays until StopBark or the next bark. A bark
  // of 3 seconds that is overridden with -1 stays, while 0 still sets a timer that hides it.
  if (duration >= 0) _playBarkCoroutine = startRoutine(HideBarkAfter(duration));
}

Steps CharacterBase::HideBarkAfter(float duration) {
  co_yield seconds(duration);
  DeactivateSpeechBubble();
}

void CharacterBase::StopBark() {
  DeactivateSpeechBubble();
  // The old timer must not outlive its bark. If a 5 second bark is replaced after 3 seconds, its
  // timer would hide the new bubble 2 seconds later.
  stopRoutine(std::exchange(_playBarkCoroutine, nullptr));
}

void CharacterBase::ActivateSpeechBubble(const Text& locKey, float duration) {
  // Speech bubbles are optional, so a bark on a character without one passes without showing
  // anything.
  if (_speechBubbleBehaviour) _speechBubbleBehaviour->Show(locKey, duration);
}

void CharacterBase::DeactivateSpeechBubble() {
  if (_speechBubbleBehaviour) _speechBubbleBehaviour->Hide();
}

}  // namespace Tessarin
