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
  List<InteractiveObjectStateFields> _states;  // The first is the default state.
  int _currentStateIndex = 0;
  List<Ref<SceneObject>> _objectsToActivateOnReset, _objectsToDeactivateOnReset;

  Ref<InteractPromptBase> _interactPromptPrefab;
  Ref<Transform> _interactPromptAnchor;

  Ref<InteractiveObjectSpawner> _rewardSpawner;  // Holds the rewards that this object drops.
  Ref<Picture> _rewardImage;
  Curve _collectionSpeedCurve;  // Metres a frame, over the seconds of the flight to the hero.
  Curve _dropCurve;             // The height over the seconds of the drop, which ends at its last key.
  float _maxCollectionTime = 5;

  // PrepareForBuild() fills the links below, unless this is false.
  bool _isUsingPrefabsUpdater = true;
  Ref<Animator> _animator;
  Ref<Trackable> _trackableComponent;
  Ref<Body> _rigidbody;
  Ref<InteractiveObjectAbilityBehaviour> _abilityBehaviour;
  Ref<TargetingBehaviour> _targetingBehaviour;
};

// A scripted prop of a room: a crate, a gate, something to search or to pick up. It is a small state machine whose
// transitions do all that it does. A pick-up, for one:
//
//   "InteractiveObject": {"_states": [{"_name": "Lying", "_triggerZoneEnteredTransitions": [
//     {"_triggerZone": "#Zone", "_settings": {"IsGivingRewards": true, "IsDestroyingObject": true}}]}]}
//
// Its current state runs only while it is enabled, and begins anew each time that it is switched on.
class InteractiveObject : public TriggerableObject,
                          public IPrepareForBuild,
                          protected InteractiveObjectFields {
 public:
  // The old and the new; either may be null.
  Event<InteractiveObjectState*, InteractiveObjectState*> OnStateChanged;
  std::optional<std::int32_t> WaveId;  // The wave that has dropped it.

  // Binds it to the mission. The crate rewards are the contents of a reward that is a collection.
  virtual void Initialize(const InteractiveObjectServices& services,
                          Shared<ClaimableReward> claimableReward = {},
                          List<ClaimableReward> crateRewards = {});

  // ---- States
  const std::vector<std::unique_ptr<InteractiveObjectState>>& GetStates();
  InteractiveObjectState* GetState(int index);  // Null outside the list.
  InteractiveObjectState* GetCurrentState() { return GetState(_currentStateIndex); }
  void Trigger() override;  // Fires the transition that the current state has named for it.
  void ResetToDefaultState();

  // ---- What transitions and spawners let it do
  bool ContainsRewards() const { return _claimableReward || !_crateRewards.empty(); }
  void ClaimRewards();
  void DropRewards();
  void StartCollectingRewards();
  void StartDropRewardAnimation(Vec3 startLocation, Vec3 dropLocation);
  void SetIsTracking(bool isTracking);

  // ---- Its parts and its mission; any may be null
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

  // Kept for whoever uses the object; it shows no popup itself.
  virtual std::shared_ptr<PopupData> GetPopupData() const { return _popupData; }
  virtual void SetPopupData(std::shared_ptr<PopupData> popupData) { _popupData = std::move(popupData); }

  // Loads the transitions' effects. What they switch on is shown for one frame, so that it is ready too, and then hidden.
  Task<> PreloadVFXAsync();

  bool PrepareForBuild() override;
  SceneObject& GetSceneObject() const override { return object(); }

 protected:
  void validate() override { PrepareForBuild(); }  // There is no build step, so it is done at loading.
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;
  void onDestroyed() override;

  const InteractiveObjectServices& GetServices() const { return _services; }
  const Shared<ClaimableReward>& GetClaimableReward() const { return _claimableReward; }

 private:
  void SetCurrentState(int stateIndex);
  void Enter(InteractiveObjectState* state);
  void Exit(InteractiveObjectState* state);
  std::vector<const StateTransitionSettings*> GetAllSettings();
  std::vector<Text> GetAllAbilityIds();
  Steps FlyToHero();
  Steps Drop(Vec3 startLocation, Vec3 dropLocation);

  std::vector<std::unique_ptr<InteractiveObjectState>> _runningStates;  // Made from _states at the first use.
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

// A pick-up that also shows what stands behind a DNA reward's icon.
class DNAInteractiveObject : public InteractiveObject, DNAInteractiveObjectFields {
 public:
  void Initialize(const InteractiveObjectServices& services, Shared<ClaimableReward> claimableReward = {},
                  List<ClaimableReward> crateRewards = {}) override;
};

}  // namespace Tessarin
