#pragma once
#include "Data/Animation/AnimationClipTypes.h"
#include "Data/Animation/AnimationEventData.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/DamageableBase.h"
#include "Game/Combat/IWidgetsAnchors.h"
#include "Game/Presentation/Widgets/CharacterTargetWidgets.h"
#include "engine/navigation/Navigation.h"

namespace engine {
class Camera;
}

namespace Tessarin {

class AbilitiesController;
class ActionModeCharacterGameStatistics;
class AnimationBehaviour;
class AnimationRiggingBehaviour;
class CharacterAbilityBehaviour;
class CharacterVisual;
class CharactersController;
class CommonRoomContainer;
class EffectTagVisual;
class EffectsController;
class EmissiveFeedback;
class LayoutController;
class LightReactionBehaviour;
class MovementBehaviour;
class OrientationBehaviour;
class SpeechBubbleBehaviour;
class StanceBehaviour;
class TargetingBehaviour;
class VFXPlayer;
struct ActionModeCharacterLoadingParameters;

// Selects the range within which targets are searched.
enum class TargetingRange { Detect, Attack, Override };

// The parts of the room that a character needs when it is loaded.
struct CharacterSurroundings {
  Ref<Tessarin::CharactersController> CharactersController;
  Ref<Camera> MainCamera;
  Ref<Tessarin::LayoutController> LayoutController;  // If null, the character has no widgets.
};

// Links that are null are searched on the character's own object.
struct CharacterBaseFields {
  Ref<Transform> _underfootAnchor, _overheadAnchor, _healthBarAnchor, _floatingCombatTextAnchor;

  Ref<Target> _ownTarget;
  Ref<CharacterAbilityBehaviour> _abilityBehaviour;
  Ref<MovementBehaviour> _movementBehaviour;
  Ref<OrientationBehaviour> _orientationBehaviour;
  Ref<AnimationBehaviour> _animationBehaviour;
  Ref<TargetingBehaviour> _targetingBehaviour;

  // These are optional.
  Ref<CharacterVisual> _characterVisual;
  Ref<EffectTagVisual> _effectTagVisual;
  Ref<AnimationRiggingBehaviour> _animationRiggingBehaviour;
  Ref<LightReactionBehaviour> _lightReactionBehaviour;
  Ref<StanceBehaviour> _stanceBehaviour;
  Ref<SpeechBubbleBehaviour> _speechBubbleBehaviour;
  Ref<EmissiveFeedback> _evadeEmissiveFeedback;

  Text _characterSoundsModifierSwitchName;  // For example, gives larger characters deeper footsteps.
  Ref<FXEventData> _onSpawnFX;
  FXData _onBeingHitCriticallyFX;
};

// Base of all characters that fight. It owns the character's data, effects and abilities, and connects the
// behaviours on the same object. A character is used as follows:
//
//   LoadCharacterData()                Called once after its creation. Set IsSetupCompleted afterwards.
//   the spawning animation             Started by other code. The character is invincible meanwhile.
//   Activate()                         Called by itself after the animation, when IsSetupCompleted is set.
//   TryApplyEffect() … KnockOut()      The fight.
//
// A deadly hit raises OnHealthChanged, then OnKilled, and at last OnKnockedOut.
class CharacterBase : public DamageableBase, public IWidgetsAnchors, CharacterBaseFields {
 public:
  static constexpr float kKillEffectValue = 1e9f;

  Event<CharacterBase&, const ActionModeCharacterData*> OnKnockedOut;  // Passes the attacker's data, or null.
  Event<CharacterBase&> OnAllyCollided;
  Event<> OnCriticallyHitReactionBegin, OnCriticallyHitReactionEnd;
  Event<> OnHitReceived, OnInterrupted, OnLeavingScreen;
  // Raised when a character with IsEvacuatedByHelicopter has reached its lowest possible health.
  Event<> OnEvacuationStarted;
  Event<bool> OnVisibilityInCameraChanged, OnIsControlledByScriptedSequenceUpdated;

  bool IsSetupCompleted = false;
  bool IsEvacuatedByHelicopter = false;
  bool IsKneeingBeforeKnockedOut = false;
  bool IsVisibleInCamera = true;
  float LastHitTimestamp = std::numeric_limits<float>::lowest();  // Game time.

  CharacterBase();
  ~CharacterBase() override;

  // ---- Loading and activity
  virtual void LoadCharacterData(const ActionModeCharacterLoadingParameters& loadingParameters,
                                 const CharacterSurroundings& surroundings,
                                 std::span<const AnimationClipSelector> spawningClips);
  virtual void Activate() { SetIsActive(true); }
  virtual void Deactivate() { SetIsActive(false); }
  void SetIsActive(bool isActive) override;

  // While a scripted sequence controls the character, its abilities and effects are paused and its movement
  // is locked.
  bool IsControlledByScriptedSequence() const { return _isControlledByScriptedSequence; }
  virtual void SetIsControlledByScriptedSequence(bool isControlled);
  // Sequences may overlap. The control starts with the first and ends with the last of them.
  void AddScriptedSequenceTaker();
  void RemoveScriptedSequenceTaker();

  bool IsLeavingScreen() const { return _isLeavingScreen; }
  void SetIsLeavingScreen(bool isLeavingScreen);
  bool IsAliveOrLeavingScreen() const { return IsAlive() || _isLeavingScreen; }

  void UpdateVisibilityInCamera(bool force);
  void SetVisibilityInCamera(bool isVisible);

  // ---- Set by LoadCharacterData(), and null before
  const CharacterDataPtr& GetCharacterData() const { return _characterData; }
  const std::shared_ptr<EffectsController>& GetEffectsController() const { return _effectsController; }
  const std::shared_ptr<AbilitiesController>& GetAbilitiesController() const { return _abilitiesController; }
  const ActionModeCharacterGameStatistics* GetCharacterGameStats() const { return _characterGameStats.get(); }
  const Ref<CharactersController>& GetCharactersController() const {
    return _surroundings.CharactersController;
  }
  const Ref<LayoutController>& GetLayoutController() const { return _surroundings.LayoutController; }
  const Ref<Camera>& GetMainCamera() const { return _surroundings.MainCamera; }
  const CharacterSurroundings& GetSurroundings() const { return _surroundings; }
  CommonRoomContainer* GetCommonRoomContainer() const;

  // ---- Parts of the character
  Transform* GetUnderfootAnchor() const override { return _underfootAnchor.get(); }
  Transform* GetOverheadAnchor() const override { return _overheadAnchor.get(); }
  Transform* GetHealthBarAnchor() const override { return _healthBarAnchor.get(); }
  Transform* GetFloatingCombatTextAnchor() const override { return _floatingCombatTextAnchor.get(); }
  const Ref<Target>& GetOwnTarget() const { return _ownTarget; }
  const Ref<CharacterAbilityBehaviour>& GetAbilityBehaviour() const { return _abilityBehaviour; }
  const Ref<MovementBehaviour>& GetMovementBehaviour() const { return _movementBehaviour; }
  const Ref<OrientationBehaviour>& GetOrientationBehaviour() const { return _orientationBehaviour; }
  const Ref<AnimationBehaviour>& GetAnimationBehaviour() const { return _animationBehaviour; }
  const Ref<TargetingBehaviour>& GetTargetingBehaviour() const { return _targetingBehaviour; }
  const Ref<CharacterVisual>& GetCharacterVisual() const { return _characterVisual; }
  const Ref<EffectTagVisual>& GetEffectTagVisual() const { return _effectTagVisual; }
  const Ref<AnimationRiggingBehaviour>& GetAnimationRiggingBehaviour() const {
    return _animationRiggingBehaviour;
  }
  const Ref<LightReactionBehaviour>& GetLightReactionBehaviour() const { return _lightReactionBehaviour; }
  const Ref<StanceBehaviour>& GetStanceBehaviour() const { return _stanceBehaviour; }
  VFXPlayer* GetVFXPlayer() const;
  const CharacterTargetWidgets& GetTargetWidgets() const { return _targetWidgets; }

  // ---- State. A character without data has no health and no tags, and nothing restricts it.
  Faction GetFaction() const override;
  float GetHealth() const override { return _characterData ? _characterData->GetCurrentHealth() : 0; }
  float GetMaxHealth() const override { return _characterData ? _characterData->GetMaxHealth() : 0; }
  float GetSpeed() const;
  const NavFilter& GetNavMeshQueryFilter() const;
  CharacterStance GetStance() const;
  bool HasTag(std::string_view tag) const { return _characterData && _characterData->Tags.Contains(tag); }
  bool IsUnaware() const;
  bool IsAlerted() const;
  bool IsStunned() const { return _characterData && _characterData->IsStunned(); }
  bool IsCriticallyHit() const { return _characterData && _characterData->IsCriticallyHit(); }
  bool IsFeared() const { return _characterData && _characterData->IsFeared(); }
  bool IsDashing() const;
  bool IsPushed() const;
  bool IsSprinting() const;
  bool IsIncapacitated() const { return IsStunned() || IsCriticallyHit() || IsDashing() || IsPushed(); }

  // ---- Effects and hits
  // All effects on the character pass through this function. Returns false if the character is no valid
  // target, is immune, or doesn't accept the effect's tag.
  virtual bool TryApplyEffect(const EffectDataPtr& effect, CharacterBase* effectOwner, float elapsed = 0,
                              int cyclesElapsed = 1, const ActionModeEffectData* contextualEffect = nullptr);
  virtual void RemoveEffect(const EffectDataPtr& effect);
  virtual void RegisterHit(CharacterBase* hitSource, const EffectDataPtr& attackingEffect);
  void NotifyHealthChanged(bool isInitializingHealth, const EffectResult& result);
  void ResetHealth();
  void KnockOut(const ActionModeCharacterData* attackerData, bool isDeactivating);
  virtual void Kill();  // Applies a deadly effect, after ending the character's invincibility.
  void SendKillEvent(const ActionModeCharacterData* attackerData) override;
  void ModifyInvincibilityCounter(bool isInvincible);
  void SetIsAlerted(bool isAlerted);
  virtual void Interrupt();
  // A direction of zero pushes the character backwards.
  virtual void StartPush(Vec2 direction, float speed, float duration);
  void StopPush();

  // ---- Targets
  void SetOwnTargetValidity(bool isValid);
  // Returns the current target afterwards, which is the old one if no other was found.
  virtual Target* FindTarget(TargetingRange targetingRange, bool useLineOfSight);
  virtual void EvaluateSettingAttackerAsTarget(CharacterBase& /*attacker*/) {}
  void FixateOn(DamageableBase& enemy) override;
  bool IsTargetInLineOfSight() const;  // Measured from the centre of mass. Returns false without a target.
  bool IsTargetInLineOfSight(Vec3 lineOfSightOrigin) const;

  // ---- Speech. A new line ends the previous one. A negative duration keeps the bubble until it is hidden.
  void PlayBark(const PlayBarkData& playBarkData);
  void StopBark();
  void ActivateSpeechBubble(const Text& locKey, float duration);
  void DeactivateSpeechBubble();

 protected:
  virtual void HandleEffectApplied(const EffectDataPtr& effect, bool isNewEffect);
  virtual void HandleEffectRemoved(const EffectDataPtr& effect, bool exceededStackCount);
  virtual void HandleHealthModifyingEffectReceived(const EffectDataPtr& effect);
  // Raises OnHealthChanged and shows the hit. Returns false if the effect doesn't change the health.
  bool ReportHealthChange(const EffectDataPtr& effect);
  void TellTargetersOfKill(const Target& target, const ActionModeCharacterData* attackerData) override;

  void UpdateAbilitiesAndEffects();
  // Does nothing if no enemy is inside the character's detection cone.
  void TargetClosestEnemyInView(float distance, bool useLineOfSight);
  virtual bool IsCulledOffScreen() const { return GetFaction() != Faction::Player; }
  void SetMainCamera(Ref<Camera> camera) { _surroundings.MainCamera = std::move(camera); }

  void validate() override;
  void onCreated() override;
  void onEnabled() override;
  void onUpdate() override;
  void onDisabled() override;
  void onDestroyed() override;
  void onContactEnter(Collider& other) override;

 private:
  void InitializeVisual();
  void ApplyWeatherRimLight();
  void InitializeTargetWidgets();
  void SetOwnWidgetsActive(bool isActive);
  void HandleModelVisibilityUpdated(DamageableBase& damageable, ModelVisibility modelVisibility);
  void HandleSpawningCompleted();
  Task<> WaitToActivateAsync();
  Steps HideBarkAfter(float duration);

  void StartPushOf(const EffectDataPtr& effect);
  void CountTag(const Text& tag, int change);
  void ReevaluateSpeed();
  void ApplyEffectFX(const EffectDataPtr& effect);
  void TryApplyCritReactEffect(const ActionModeEffectData& effectWithCrit);
  void HandleIsCriticallyHitChanged(bool isCriticallyHit);

  const EffectDataPtr _invincibilityEffectData, _killEffectData, _unawareEffectData, _alertedEffectData;

  CharacterSurroundings _surroundings;
  CharacterTargetWidgets _targetWidgets;
  CharacterDataPtr _characterData;
  std::shared_ptr<EffectsController> _effectsController;
  std::shared_ptr<AbilitiesController> _abilitiesController;
  std::unique_ptr<ActionModeCharacterGameStatistics> _characterGameStats;
  std::shared_ptr<Routine> _playBarkCoroutine;
  int _scriptedSequenceTakers = 0;
  bool _isControlledByScriptedSequence = false;
  bool _isLeavingScreen = false;
  bool _isUICullingEnabled = false;
};

// Marks the root object of a character's template for tools.
class CharacterPrefabLinker : public Component {};

}  // namespace Tessarin
