#pragma once
#include "Data/Animation/AnimationClipInfo.h"
#include "Game/AI/Behaviours/EquippedClips.h"
#include "Game/Characters/CharacterAnimatorState.h"
#include "Game/Combat/CombatTypes.h"

namespace engine {
class Animator;
}

namespace Tessarin {

class CharacterBase;
class VFXPlayer;
struct AnimationTemplate;
struct Databases;
struct FXEventData;

// The first three links are looked for on and below the same object when they are left out. A template whose name
// begins with "Base" is only there to be used by others, and needs no clips.
struct AnimationBehaviourFields {
  Ref<Animator> _animator;
  Ref<CharacterBase> _character;
  Ref<VFXPlayer> _vfxPlayer;
  Ref<AnimationTemplate> _animationTemplate;

  // Which movement clip counts as playing. Walking at full speed is 0.5, running 1 and sprinting 1.5; turning is 1.
  float _idleToWalkThreshold = 0.25f;
  float _walkToRunThreshold = 0.75f;
  float _runToSprintThreshold = 1.25f;
  float _idleToRotateThreshold = 0.5f;
  float _runToRunRotateThreshold = 0.5f;
  // How long each value takes to change by 1.
  float _moveTransitionTimeInSeconds = 0.3f;
  float _stanceTransitionTimeInSeconds = 0.25f;
  float _rotationTransitionTimeInSeconds = 0.5f;
  float _minRotationDegreeAngle = 0.1f;  // Less than this in one frame doesn't count as turning.

  Ref<FXEventData> _enterIdleFX, _exitIdleFX;
};

// Drives a character's animator. All characters share one graph, whose states play placeholder clips; this class
// puts the character's own clips in their place, sets the parameters, and plays the sequences of spawning,
// interacting and being knocked out. CharacterAnimatorState reports back what the animator is playing.
//
// What triggers an animation returns the clip that was chosen for the present stance, or null when the character has
// none. A duration above 0 speeds the clip up or slows it down to last so many seconds.
class AnimationBehaviour : public Component, AnimationBehaviourFields {
 public:
  Event<> OnSpawningCompleted;
  Event<> OnKnockedOutCompleted;  // Once for each knock-out, when its clip has played.
  Event<const AnimationClipInfo*> OnCurrentlyPlayedClipChanged;

  bool IsPlayingSpawnAnimation = false;
  std::vector<AnimationClipSelector> SelectedSpawningClips;  // Played in order; without any, the default one.
  bool CanTriggerDamaged = true;
  // The animator's states write these two.
  bool IsTakingControlOfLowerBody = false;
  StateInfo CurrentStateInfo;

  // Waits until somebody has loaded the template's clips, then equips them and starts the animator. The effect,
  // which may be null, is made to last as long as the character's clip for a critical hit.
  Task<> InitializeAsync(Ref<const Databases> databases, bool isPlayingSpawnAnimation,
                         EffectDataPtr critReactEffect, std::vector<AnimationClipSelector> spawningClips);

  const Ref<Animator>& GetAnimator() const { return _animator; }
  const Ref<AnimationTemplate>& GetAnimationTemplate() const { return _animationTemplate; }
  const Ref<CharacterBase>& GetCharacter() const { return _character; }
  const Ref<VFXPlayer>& GetVFXPlayer() const { return _vfxPlayer; }
  SceneObject& GetSoundEmitter() const;  // The object on which the character's sounds are posted.
  bool HasSelectedSpawningClips() const { return !SelectedSpawningClips.empty(); }

  // ---- What is playing
  const AnimationClipInfo* GetCurrentClipInfo() const { return _currentClipInfo; }
  void SetCurrentClipInfo(const AnimationClipInfo* clipInfo);
  AnimationClip* GetCurrentClip() const { return _currentClipInfo ? _currentClipInfo->Clip.get() : nullptr; }
  std::int32_t GetCurrentStateId() const { return CurrentStateInfo.nameHash; }
  std::string_view GetCurrentStateName() const;  // Empty for a state that characters don't have.
  float GetCurrentClipDuration() const { return CurrentStateInfo.length; }
  float GetCurrentClipElapsedTime() const;
  bool IsInterrupted() const {
    return _isStunned || _isPushed || _isCriticallyHit || _isDashing || _isFeared;
  }

  // ---- The animator's parameters
  bool AreAnimationsChained() const;  // While they are, the state "Ability" waits for the next clip.
  void SetAreAnimationsChained(bool areChained);
  bool IsClipLooped() const;
  void SetIsClipLooped(bool isLooped);
  AnimationClipInfo::PlayClipMode GetCurrentClipPlayMode() const;
  void SetCurrentClipPlayMode(AnimationClipInfo::PlayClipMode playMode);
  void SetNormalizedMovementSpeed(Vec2 speed);  // x is to the character's right, y is forward.
  void SetNormalizedRotationSpeed(float speed);
  void SetClipSpeedMultiplier(const AnimationClipInfo* clipInfo, float overrideDuration);

  // ---- Single animations. An ability that the database lacks has none.
  const AnimationClipInfo* TriggerAbility(AnimationClipSelector selector,
                                          AnimationClipPhase phase = AnimationClipPhase::None,
                                          float overrideDuration = 0);
  const AnimationClipInfo* TriggerAbility(const Text& abilityId,
                                          AnimationClipPhase phase = AnimationClipPhase::None,
                                          float overrideDuration = 0);
  const AnimationClipInfo* TriggerOptionalAction(AnimationClipSelector selector, float overrideDuration = 0);
  const AnimationClipInfo* TriggerOptionalAction(const Text& abilityId, float overrideDuration = 0);
  const AnimationClipInfo* TriggerDamaged();
  // One of the three above; other types do nothing.
  const AnimationClipInfo* TriggerAnimation(AnimationClipType type, AnimationClipSelector selector,
                                            AnimationClipPhase phase, float overrideDuration);
  void TriggerIdleBreak();

  bool HasAnimation(AnimationClipType type, AnimationClipSelector selector,
                    CharacterStance stance = CharacterStance::Combat,
                    AnimationClipPhase phase = AnimationClipPhase::None) const;
  bool HasAnimation(AnimationClipType type, const Text& abilityId, CharacterStance stance,
                    AnimationClipPhase phase) const;
  bool HasAbilityAnimation(const Text& abilityId, CharacterStance stance, AnimationClipPhase phase) const;
  bool HasOptionalActionAnimation(const Text& abilityId, CharacterStance stance,
                                  AnimationClipPhase phase) const;

  // ---- Interruptions. The state "Interrupted" lasts as long as any of the five does.
  const AnimationClipInfo* SetIsStunned(bool isStunned, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsFeared(bool isFeared, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsDashing(bool isDashing, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsPushed(bool isPushed, bool isBackward, AnimationClipPhase phase);
  void SetIsCriticallyHit(bool isCriticallyHit, bool isBackward);

  // ---- Sequences
  Task<> PlaySpawningSequenceAsync();  // The character is invincible until it ends.
  // A dead character kneels first, if asked and if it has the clips. A human then sinks away and is destroyed.
  void SetIsAlive(bool isAlive, bool isKneeing);
  void SetIsInteracting(bool isInteracting, AnimationClipSelector selector);
  // Chaining and looping are off during a scripted sequence, and afterwards are as they were before.
  void HandleScriptedSequenceActivated();
  void HandleScriptedSequenceDeactivated();

  // ---- The clips in the animator's slots
  // The first in both stances.
  const AnimationClipInfo* SetRandomAnimationClips(
      AnimationClipType type, AnimationClipSelector selector = AnimationClipSelector::Default,
      AnimationClipPhase phase = AnimationClipPhase::None);
  const AnimationClipInfo* SetRandomAnimationClip(
      AnimationClipType type, CharacterStance stance,
      AnimationClipSelector selector = AnimationClipSelector::Default,
      AnimationClipPhase phase = AnimationClipPhase::None);
  const AnimationClipInfo* TryGetEquippedAnimationClipInfo(AnimationClipType type,
                                                           CharacterStance stance) const {
    return _equippedClips.Get(stance, type);
  }
  // Appends those that an animator state can play on a layer, and returns whether there were any.
  bool FindEquippedAnimationClipInfos(std::int32_t stateId, int layer,
                                      std::vector<const AnimationClipInfo*>& clipInfos) const;
  const AnimationClipInfo* GetCurrentMoveBlendClipInfo(CharacterStance stance) const;

 protected:
  void validate() override;
  void onCreated() override;
  void onEnabled() override;
  void onUpdate() override;
  void onDisabled() override;
  void onDeactivated() override;

 private:
  void EquipInitialClips();
  std::optional<AnimationClipSelector> TryGetSelectorOf(const Text& abilityId) const;
  const AnimationClipInfo* SetIsInterrupted(AnimationClipSelector selector, AnimationClipPhase phase);
  bool IsIn(std::int32_t stateId) const { return GetCurrentStateId() == stateId; }
  bool HasPlayedThrough(std::int32_t stateId) const {
    return IsIn(stateId) && CurrentStateInfo.normalizedTime >= 1;
  }
  void RestartState(std::int32_t stateId);
  void CancelIdleBreak();
  void HandleStanceUpdated(CharacterStance) { CancelIdleBreak(); }

  // These stand in AnimationLocomotion.cpp.
  Vec2 GetTargetedLocomotion() const;
  void UpdateLocomotion();
  void UpdateTurning();
  void UpdateLayers();
  void UpdateIdling();
  AnimationClipType GetMoveBlendClipType() const;

  // These stand in AnimationSequences.cpp.
  Task<> PlaySpawnClipAsync(AnimationClipSelector selector);
  Task<> InteractAsync(AnimationClipSelector selector);
  Steps KneelDown();
  Steps FallDown();
  Steps Decay();
  std::function<bool()> EndOf(std::int32_t stateId) const;

  Ref<const Databases> _databases;
  EquippedClips _equippedClips;
  std::map<std::int32_t, CharacterAnimatorState::Info> _animatorStateInfos;  // A state's layers share one.
  const AnimationClipInfo* _currentClipInfo = nullptr;
  float _previousRotationAngle = 0;
  std::optional<float> _nextIdleBreakTimeStamp;
  std::optional<Task<>> _interactTask;
  std::shared_ptr<Routine> _knockOutRoutine;

  bool _hasIdleBreaks = false, _hasIdleRotateAnimations = false, _hasRunRotateAnimations = false;
  bool _isStunned = false, _isFeared = false, _isPushed = false, _isDashing = false, _isCriticallyHit = false;
  bool _isInteracting = false;
  bool _isInitialized = false;
  int _spawningSequencesStarted = 0;
  bool _isKnockedOutCompletedEventSent = false, _isIdleEnteredEventSent = false;
  bool _wasAnimationsLoopedBeforeScriptedSequence = false,
       _wereAnimationsChainedBeforeScriptedSequence = false;
};

}  // namespace Tessarin
