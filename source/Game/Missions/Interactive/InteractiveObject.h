#pragma once
#include "Game/Missions/Interactive/InteractiveObjectServices.h"
#include "Game/Missions/Interactive/InteractiveObjectState.h"
#include "Utilities/Assets/IPrepareForBuild.h"
#include "engine/maths/Curve.h"

namespace engine {
class Animator;
class Picture;
}  // namespace engine

namespace Tessarin {

class ActionModeDataLoader;
class ActionModeInputProcessor;
class Hero;
class InteractPromptBase;
class InteractiveObjectAbilityBehaviour;
class InteractiveObjectSpawner;
class TargetingBehaviour;
class Trackable;
struct PopupData;

struct InteractiveObjectFields {
  List<InteractiveObjectStateFields> _states;  // The first one is the default state.
  int _currentStateIndex = 0;
  List<Ref<SceneObject>> _objectsToActivateOnReset, _objectsToDeactivateOnReset;

  Ref<InteractPromptBase> _interactPromptPrefab;
  Ref<Transform> _interactPromptAnchor;

  Ref<InteractiveObjectSpawner> _rewardSpawner;  // Contains the rewards that this object drops.
  Ref<Picture> _rewardImage;
  Curve _collectionSpeedCurve;  // Metres per frame, over the seconds of the flight to the hero.
  Curve _dropCurve;             // The height over the seconds of the drop, which ends at the last key.
  float _maxCollectionTime = 5;

  // If true, PrepareForBuild() sets the references below.
  bool _isUsingPrefabsUpdater = true;
  Ref<Animator> _animator;
  Ref<Trackable> _trackableComponent;
  Ref<Body> _rigidbody;
  Ref<InteractiveObjectAbilityBehaviour> _abilityBehaviour;
  Ref<TargetingBehaviour> _targetingBehaviour;
};

// An interactive object in a room: a crate, a gate, something to search or to collect. It is a small state
// machine, whose transitions cause everything that it does. For example an object that can be collected:
//
//   "InteractiveObject": {"_states": [{"_name": "Lying", "_triggerZoneEnteredTransitions": [
//     {"_triggerZone": "#Zone", "_settings": {"IsGivingRewards": true, "IsDestroyingObject": true}}]}]}
//
// The current state is active only while the object is enabled, and restarts at each activation.
class InteractiveObject : public TriggerableObject,
                          public IPrepareForBuild,
                          protected InteractiveObjectFields {
 public:
  // Passes the old and the new state; either may be null.
  Event<InteractiveObjectState*, InteractiveObjectState*> OnStateChanged;
  std::optional<std::int32_t> WaveId;  // The wave whose mobs have dropped it.
  bool IsMissionGoal = false;          // Its use counts for a main objective, and may end the mission.

  // Connects it to the mission. If a reward is a collection, the crate rewards are its contents.
  virtual void Initialize(const InteractiveObjectServices& services,
                          Shared<ClaimableReward> claimableReward = {},
                          List<ClaimableReward> crateRewards = {});

  // ---- States
  const std::vector<std::unique_ptr<InteractiveObjectState>>& GetStates();
  InteractiveObjectState* GetState(int index);  // Returns null for an invalid index.
  InteractiveObjectState* GetCurrentState() { return GetState(_currentStateIndex); }
  void Trigger() override;  // Triggers the transition that the current state has defined for this.
  void ResetToDefaultState();

  // ---- Actions for transitions and spawners
  bool ContainsRewards() const { return _claimableReward || !_crateRewards.empty(); }
  void ClaimRewards();
  void DropRewards();
  void StartCollectingRewards();
  void StartDropRewardAnimation(Vec3 startLocation, Vec3 dropLocation);
  void SetIsTracking(bool isTracking);

  // ---- Parts of the object and services of the mission. Any of them may be null.
  const Ref<Animator>& GetAnimator() const { return _animator; }
  const Ref<Body>& GetRigidbody() const { return _rigidbody; }
  const Ref<InteractiveObjectAbilityBehaviour>& GetAbilityBehaviour() const { return _abilityBehaviour; }
  const Ref<Transform>& GetInteractPromptAnchor() const { return _interactPromptAnchor; }
  const Ref<InteractiveObjectSpawner>& GetRewardSpawner() const { return _rewardSpawner; }
  const Ref<InteractPromptBase>& GetPrompt() const { return _prompt; }
  const Ref<CharactersController>& GetCharactersController() const { return _services.Characters; }
  const Ref<ActionModeInputProcessor>& GetInputProcessor() const { return _inputProcessor; }
  const ActionModeDataLoader* GetActionModeDataLoader() const;
  Hero* GetHero() const;

  // The popup that the user of the object should show. The object itself shows none.
  virtual std::shared_ptr<PopupData> GetPopupData() const { return _popupData; }
  virtual void SetPopupData(std::shared_ptr<PopupData> popupData) { _popupData = std::move(popupData); }

  // Loads the effects of the transitions. The objects that they activate are shown for one frame, so that
  // they are loaded too.
  Task<> PreloadVFXAsync();

  bool PrepareForBuild() override;
  SceneObject& GetSceneObject() const override { return object(); }

 protected:
  // Without a build step, the preparation is done when the object is loaded.
  void validate() override { PrepareForBuild(); }
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;
  void onDestroyed() override;

  const Shared<ClaimableReward>& GetClaimableReward() const { return _claimableReward; }

 private:
  void SetCurrentState(int stateIndex);
  void Enter(InteractiveObjectState* state);
  void Exit(InteractiveObjectState* state);
  std::vector<const StateTransitionSettings*> GetAllSettings();
  std::vector<Text> GetAllAbilityIds();
  Steps FlyToHero();
  Steps Drop(Vec3 startLocation, Vec3 dropLocation);

  // Created from _states at the first use.
  std::vector<std::unique_ptr<InteractiveObjectState>> _runningStates;
  InteractiveObjectServices _services;
  Ref<ActionModeInputProcessor> _inputProcessor;
  Ref<InteractPromptBase> _prompt;
  Shared<ClaimableReward> _claimableReward;
  List<ClaimableReward> _crateRewards;
  std::shared_ptr<PopupData> _popupData;
  std::shared_ptr<Routine> _collectionRoutine, _dropRoutine;
};

struct DNAInteractiveObjectFields {
  Ref<Picture> _rewardBackgroundImage;
};

// An object to collect that also shows the background of a DNA reward's icon.
class DNAInteractiveObject : public InteractiveObject, DNAInteractiveObjectFields {
 public:
  void Initialize(const InteractiveObjectServices& services, Shared<ClaimableReward> claimableReward = {},
                  List<ClaimableReward> crateRewards = {}) override;
};

}  // namespace Tessarin
