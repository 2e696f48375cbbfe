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

// If the first three are null, they are searched on the same object and its children. A template whose name
// starts with "Base" needs no clips, because it is only used by other templates.
struct AnimationBehaviourFields {
  Ref<Animator> _animator;
  Ref<CharacterBase> _character;
  Ref<VFXPlayer> _vfxPlayer;
  Ref<AnimationTemplate> _animationTemplate;

  // Speeds from which another movement clip counts as playing: 0.5 is walking at full speed, 1 is running and
  // 1.5 is sprinting. For turning, 1 is the full speed.
  float _idleToWalkThreshold = 0.25f;
  float _walkToRunThreshold = 0.75f;
  float _runToSprintThreshold = 1.25f;
  float _idleToRotateThreshold = 0.5f;
  float _runToRunRotateThreshold = 0.5f;
  // How many seconds each value takes to change by 1.
  float _moveTransitionTimeInSeconds = 0.3f;
  float _stanceTransitionTimeInSeconds = 0.25f;
  float _rotationTransitionTimeInSeconds = 0.5f;
  float _minRotationDegreeAngle = 0.1f;  // Smaller rotations in one frame don't count as turning.

  Ref<FXEventData> _enterIdleFX, _exitIdleFX;
};

// Controls a character's animator. All characters share one animator graph, whose states play placeholder
// clips. This class replaces these by the character's own clips, sets the parameters, and plays the sequences
// for spawning, interacting and being knocked out. CharacterAnimatorState reports what the animator is
// playing.
//
// Functions that trigger an animation return the clip that was chosen for the current stance, or null if the
// character has none. With a duration above 0, the clip's speed is changed so that it takes that many
// seconds.
class AnimationBehaviour : public Component, AnimationBehaviourFields {
 public:
  Event<> OnSpawningCompleted;
  Event<> OnKnockedOutCompleted;  // Raised once for each knock-out, when its clip has ended.
  Event<const AnimationClipInfo*> OnCurrentlyPlayedClipChanged;

  bool IsPlayingSpawnAnimation = false;
  // Played in this order. If it is empty, the default clip is played.
  std::vector<AnimationClipSelector> SelectedSpawningClips;
  bool CanTriggerDamaged = true;
  // These are set by the animator's states.
  bool IsTakingControlOfLowerBody = false;
  StateInfo CurrentStateInfo;

  // Waits until the template's clips are loaded, then equips them and starts the animator. The effect may be
  // null; its duration is set to that of the character's clip for a critical hit.
  Task<> InitializeAsync(Ref<const Databases> databases, bool isPlayingSpawnAnimation,
                         EffectDataPtr critReactEffect, std::vector<AnimationClipSelector> spawningClips);

  const Ref<Animator>& GetAnimator() const { return _animator; }
  const Ref<AnimationTemplate>& GetAnimationTemplate() const { return _animationTemplate; }
  const Ref<CharacterBase>& GetCharacter() const { return _character; }
  const Ref<VFXPlayer>& GetVFXPlayer() const { return _vfxPlayer; }
  SceneObject& GetSoundEmitter() const;  // The object that plays the character's sounds.
  bool HasSelectedSpawningClips() const { return !SelectedSpawningClips.empty(); }

  // ---- The playing clips
  const AnimationClipInfo* GetCurrentClipInfo() const { return _currentClipInfo; }
  void SetCurrentClipInfo(const AnimationClipInfo* clipInfo);
  AnimationClip* GetCurrentClip() const { return _currentClipInfo ? _currentClipInfo->Clip.get() : nullptr; }
  std::int32_t GetCurrentStateId() const { return CurrentStateInfo.nameHash; }
  std::string_view GetCurrentStateName() const;  // Empty for a state that is not in the characters' graph.
  float GetCurrentClipDuration() const { return CurrentStateInfo.length; }
  float GetCurrentClipElapsedTime() const;
  bool IsInterrupted() const {
    return _isStunned || _isPushed || _isCriticallyHit || _isDashing || _isFeared;
  }

  // ---- The animator's parameters
  bool AreAnimationsChained() const;  // While it returns true, the state "Ability" waits for the next clip.
  void SetAreAnimationsChained(bool areChained);
  bool IsClipLooped() const;
  void SetIsClipLooped(bool isLooped);
  AnimationClipInfo::PlayClipMode GetCurrentClipPlayMode() const;
  void SetCurrentClipPlayMode(AnimationClipInfo::PlayClipMode playMode);
  void SetNormalizedMovementSpeed(Vec2 speed);  // x points to the character's right and y forward.
  void SetNormalizedRotationSpeed(float speed);
  void SetClipSpeedMultiplier(const AnimationClipInfo* clipInfo, float overrideDuration);

  // ---- Single animations. They return null for an ability that is not in the database.
  const AnimationClipInfo* TriggerAbility(AnimationClipSelector selector,
                                          AnimationClipPhase phase = AnimationClipPhase::None,
                                          float overrideDuration = 0);
  const AnimationClipInfo* TriggerAbility(const Text& abilityId,
                                          AnimationClipPhase phase = AnimationClipPhase::None,
                                          float overrideDuration = 0);
  const AnimationClipInfo* TriggerOptionalAction(AnimationClipSelector selector, float overrideDuration = 0);
  const AnimationClipInfo* TriggerOptionalAction(const Text& abilityId, float overrideDuration = 0);
  const AnimationClipInfo* TriggerDamaged();
  // Calls one of the three functions above. Other types are ignored.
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

  // ---- Interruptions. The animator stays in the state "Interrupted" while any of these five is active.
  const AnimationClipInfo* SetIsStunned(bool isStunned, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsFeared(bool isFeared, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsDashing(bool isDashing, AnimationClipPhase phase);
  const AnimationClipInfo* SetIsPushed(bool isPushed, bool isBackward, AnimationClipPhase phase);
  void SetIsCriticallyHit(bool isCriticallyHit, bool isBackward);

  // ---- Sequences
  Task<> PlaySpawningSequenceAsync();  // The character is invincible until the task completes.
  // A dead character first kneels if `isKneeing` is set and it has the clips. Humans then sink into the
  // ground and are destroyed.
  void SetIsAlive(bool isAlive, bool isKneeing);
  void SetIsInteracting(bool isInteracting, AnimationClipSelector selector);
  // Switches chaining and looping off for the duration of a scripted sequence, and restores them afterwards.
  void HandleScriptedSequenceActivated();
  void HandleScriptedSequenceDeactivated();

  // ---- The clips in the animator's slots
  // Equips a random clip of that type in both stances, and returns the one for the current stance.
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
  // Appends the clips that an animator state can play on a layer. Returns whether there were any.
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

  // Defined in AnimationLocomotion.cpp:
  Vec2 GetTargetedLocomotion() const;
  void UpdateLocomotion();
  void UpdateTurning();
  void UpdateLayers();
  void UpdateIdling();
  AnimationClipType GetMoveBlendClipType() const;

  // Defined in AnimationSequences.cpp:
  Task<> PlaySpawnClipAsync(AnimationClipSelector selector);
  Task<> InteractAsync(AnimationClipSelector selector);
  Steps KneelDown();
  Steps FallDown();
  Steps Decay();
  std::function<bool()> EndOf(std::int32_t stateId) const;

  Ref<const Databases> _databases;
  EquippedClips _equippedClips;
  // All layers of a state share one entry.
  std::map<std::int32_t, CharacterAnimatorState::Info> _animatorStateInfos;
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
