/*
 * Runs an object of a room as a state machine and carries out what its transitions ask for, such
 * as claiming rewards or flying to the hero. A transition that fires in the current state leads to
 * SetCurrentState(), which changes the index and raises OnStateChanged; the object's own listener
 * then exits the old state and enters the new one. That listener exists only while the object is
 * enabled. The prompt is created with the object but gets its services later, in Initialize(), so
 * code that runs in between must cope with null services.
 */
#include "Game/Missions/Interactive/InteractiveObject.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/InteractiveObjectAbilityBehaviour.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/Widgets/Trackable.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Picture.h"
#include "engine/physics/Body.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::InteractiveObject, Tessarin::TriggerableObject,
                               Tessarin::InteractiveObjectFields>;
template struct reflect::Class<Tessarin::DNAInteractiveObject, Tessarin::InteractiveObject,
                               Tessarin::DNAInteractiveObjectFields>;

namespace Tessarin {
namespace {

// Both functions return whether they have changed anything.
template <class T>
bool FillEmptyLink(Ref<T>& link, T* found) {
  // A link that is already set is kept, so a choice made by hand survives the preparation.
  if (link || !found) return false;
  link = found;
  return true;
}

template <class T>
bool LinkToTheOnlyOne(Ref<T>& link, SceneObject& object) {
  // With none found, one is added; with three, the first is linked and the other two are
  // destroyed. Both cases count as a change.
  const std::vector<T*> all = object.findAll<T>();
  for (T* spare : all | std::views::drop(1)) spare->destroy();
  link = all.empty() ? &object.add<T>() : all.front();
  return all.size() != 1;
}

}  // namespace

void InteractiveObject::Initialize(const InteractiveObjectServices& services,
                                   Shared<ClaimableReward> claimableReward,
                                   List<ClaimableReward> crateRewards) {
  _services = services;
  _claimableReward = std::move(claimableReward);
  _crateRewards = std::move(crateRewards);
  if (services.Layout && services.Layout->GetCommonRoomContainer())
    _inputProcessor = services.Layout->GetCommonRoomContainer()->GetInputProcessor();
  if (_abilityBehaviour && services.Characters) {
    _abilityBehaviour->SetInteractiveObject(_rigidbody, GetAllAbilityIds());
    _abilityBehaviour->Initialize(_targetingBehaviour, services.Characters);
  }
  // The prompt may already have been set up by the first state, since the object can be enabled
  // before this call.
  if (_prompt) _prompt->Initialize(services.Localization, services.Layout);

  if (!_claimableReward) return;
  if (_rewardImage && services.Sprites)
    _rewardImage->setSprite(services.Sprites->GetCurrencySprite(_claimableReward->id));
  // Crate contents are set up only for a reward of the type "collection" that comes with a list,
  // and only if there is a spawner to hold them.
  if (services.InteractiveObjects && _rewardSpawner && _crateRewards.present() &&
      _claimableReward->type == "collection")
    services.InteractiveObjects->SetupInteractiveObjects(_crateRewards, *_rewardSpawner, services.Layout);
}

void DNAInteractiveObject::Initialize(const InteractiveObjectServices& services,
                                      Shared<ClaimableReward> claimableReward,
                                      List<ClaimableReward> crateRewards) {
  InteractiveObject::Initialize(services, std::move(claimableReward), std::move(crateRewards));
  // The argument has been moved away by the call above, so the reward is read back from the base.
  const Shared<ClaimableReward>& reward = GetClaimableReward();
  if (reward && _rewardBackgroundImage && services.Sprites && reward->itemSpecificData.groupId == "DNA")
    _rewardBackgroundImage->setSprite(services.Sprites->GetCurrencyBackgroundSprite(reward->id));
}

const ActionModeDataLoader* InteractiveObject::GetActionModeDataLoader() const {
  return _services.Characters ? &_services.Characters->GetActionModeDataLoader() : nullptr;
}

Hero* InteractiveObject::GetHero() const {
  return _services.Characters ? _services.Characters->GetHero().get() : nullptr;
}

// ---- Setup and updates

void InteractiveObject::onCreated() {
  TriggerableObject::onCreated();
  // Done before onEnabled() enters the first state, so that the state finds the prompt.
  if (_interactPromptPrefab) {
    _prompt = &instantiate(*_interactPromptPrefab);
    _prompt->SetInteractiveObject(this);
  }
  forget(PreloadVFXAsync());
}

void InteractiveObject::onEnabled() {
  TriggerableObject::onEnabled();
  Enter(GetCurrentState());
  if (_prompt) _prompt->object().setActive(true);
  // SetCurrentState() itself neither exits nor enters a state; this listener does both.
  OnStateChanged.add(this, [this](InteractiveObjectState* oldState, InteractiveObjectState* newState) {
    Exit(oldState);
    Enter(newState);
  });
}

void InteractiveObject::onDisabled() {
  TriggerableObject::onDisabled();
  Exit(GetCurrentState());
  if (_prompt) _prompt->object().setActive(false);
  // While the object is disabled, a change of state only moves the index. The next onEnabled()
  // enters whichever state it then points to.
  OnStateChanged.remove(this);
}

void InteractiveObject::onUpdate() {
  if (InteractiveObjectState* state = GetCurrentState()) state->Update();
}

void InteractiveObject::onDestroyed() {
  TriggerableObject::onDestroyed();
  // The prompt is an object of its own, which its Initialize() may attach to the room's widgets,
  // so it wouldn't disappear together with this one.
  if (_prompt) _prompt->object().destroy();
}

Task<> InteractiveObject::PreloadVFXAsync() {
  const auto allSettings = GetAllSettings();  // They are authored, and last as long as this task can.
  for (const StateTransitionSettings* settings : allSettings) {
    co_await FxHelper::PreloadFXAsync(settings->FxToTrigger);
    // These objects stay active while the remaining effects load, and are hidden together at the
    // end.
    GameObjectExtensions::SetAllActive(settings->ObjectsToActivate, true);
  }
  // Gives the objects activated last a frame too, before all are hidden.
  co_await nextFrame();
  for (const StateTransitionSettings* settings : allSettings)
    GameObjectExtensions::SetAllActive(settings->ObjectsToActivate, false);
}

bool InteractiveObject::PrepareForBuild() {
  if (!_isUsingPrefabsUpdater) return false;
  bool hasChanged = FillEmptyLink(_animator, object().findBelow<Animator>());
  hasChanged |= FillEmptyLink(_trackableComponent, object().find<Trackable>());
  hasChanged |= FillEmptyLink(_rigidbody, object().find<Body>());
  // An object whose transitions use no abilities gets neither of the two components. Asking for
  // the ids also creates the running states.
  if (!GetAllAbilityIds().empty()) {
    hasChanged |= LinkToTheOnlyOne(_abilityBehaviour, object());
    hasChanged |= LinkToTheOnlyOne(_targetingBehaviour, object());
  }
  return hasChanged;
}

// ---- States

const std::vector<std::unique_ptr<InteractiveObjectState>>& InteractiveObject::GetStates() {
  // The states are created together and then kept, so pointers to them stay valid as long as the
  // object lives.
  if (_runningStates.empty())
    for (const InteractiveObjectStateFields& fields : _states)
      _runningStates.push_back(std::make_unique<InteractiveObjectState>(*this, fields));
  return _runningStates;
}

InteractiveObjectState* InteractiveObject::GetState(int index) {
  const auto& states = GetStates();
  // With three states, -1 and 3 both give null. A transition whose NextStateIndex is out of range
  // therefore exits the old state and leaves the object without an active one, as Enter() and
  // onUpdate() ignore null.
  return index >= 0 && index < std::ssize(states) ? states[static_cast<std::size_t>(index)].get() : nullptr;
}

std::vector<const StateTransitionSettings*> InteractiveObject::GetAllSettings() {
  std::vector<const StateTransitionSettings*> all;
  for (const auto& state : GetStates())
    for (const auto& transition : state->GetTransitions()) all.push_back(&transition->GetSettings());
  return all;
}

std::vector<Text> InteractiveObject::GetAllAbilityIds() {
  std::vector<Text> ids;
  for (const StateTransitionSettings* settings : GetAllSettings())
    std::ranges::copy(settings->AbilitiesToUse, std::back_inserter(ids));
  return ids;
}

void InteractiveObject::Trigger() {
  const InteractiveObjectState* state = GetCurrentState();
  // Nothing happens if there is no current state or it has no such transition.
  if (auto* transition = state ? state->GetTransitionIfTriggerIsForced() : nullptr) transition->Trigger();
}

void InteractiveObject::ResetToDefaultState() {
  GameObjectExtensions::SetAllActive(_objectsToActivateOnReset, true);
  GameObjectExtensions::SetAllActive(_objectsToDeactivateOnReset, false);
  // Comes after the lists above, so that the default state's entry has the last word on those
  // objects. If state 0 is already current, it isn't restarted.
  SetCurrentState(0);
}

void InteractiveObject::SetCurrentState(int stateIndex) {
  // A transition that leads to its own state ends here: the state is neither exited nor entered
  // again, and no event is raised.
  if (stateIndex == _currentStateIndex) return;
  // Must be read before the index changes, or the old state would be lost to the listeners.
  InteractiveObjectState* oldState = GetCurrentState();
  _currentStateIndex = stateIndex;
  OnStateChanged(oldState, GetCurrentState());
}

void InteractiveObject::Enter(InteractiveObjectState* state) {
  if (!state) return;
  // Listening starts before EnterState(), so a transition that fires during the entry already
  // reaches SetCurrentState().
  state->OnTransitionTriggered.add(this, [this](InteractiveObjectStateTransition& fired) {
    SetCurrentState(fired.GetSettings().NextStateIndex);
  });
  state->EnterState();
}

void InteractiveObject::Exit(InteractiveObjectState* state) {
  if (!state) return;
  // When a transition fires, this runs inside the call of that same event, so the event must allow
  // a listener to be removed meanwhile. Removing it before ExitState() keeps anything fired during
  // the exit from changing the state again.
  state->OnTransitionTriggered.remove(this);
  state->ExitState();
}

// ---- Rewards

void InteractiveObject::ClaimRewards() {
  // The reward stays stored after the claim, so ContainsRewards() remains true.
  if (!_services.Rewards || !_services.InteractiveObjects || !_claimableReward) return;
  _services.Rewards->ClaimReward(_claimableReward, WaveId);
  _services.InteractiveObjects->SendInteractiveObjectPickedUpEvent(
      _claimableReward->id, _claimableReward->itemSpecificData.groupId);
}

void InteractiveObject::DropRewards() {
  if (_rewardSpawner) _rewardSpawner->DropRewards();
}

void InteractiveObject::SetIsTracking(bool isTracking) {
  if (_trackableComponent) _trackableComponent->SetIsTrackingObjectEnabled(isTracking);
}

void InteractiveObject::StartCollectingRewards() {
  // A flight in progress is stopped first, or two routines would move the object in the same frame
  // and double its speed.
  stopRoutine(_collectionRoutine);
  _collectionRoutine = startRoutine(FlyToHero());
}

Steps InteractiveObject::FlyToHero() {
  const float startTime = Loop::gameTime();
  // Ends when the time is up or the hero is gone, not on arrival: an object that arrives early
  // keeps following him. With a limit of 5 s, a flight begun at 12 s runs until 17 s.
  while (GetHero() && Loop::gameTime() < startTime + _maxCollectionTime) {
    // The hero's position is read anew each frame, as he may be moving.
    transform().setPosition(moveTowards(transform().position(), GetHero()->transform().position(),
                                        _collectionSpeedCurve.at(Loop::gameTime() - startTime)));
    co_yield frame;
  }
  // Covers a curve too slow to reach him in time.
  if (GetHero()) transform().setPosition(GetHero()->transform().position());
}

void InteractiveObject::StartDropRewardAnimation(Vec3 startLocation, Vec3 dropLocation) {
  stopRoutine(_dropRoutine);
  _dropRoutine = startRoutine(Drop(startLocation, dropLocation));
}

// The locations are taken by value because the routine goes on after its caller has returned;
// references could dangle.
Steps InteractiveObject::Drop(Vec3 startLocation, Vec3 dropLocation) {
  // Without keys the length is 0, so the loop never runs, nothing is divided by 0 and the object
  // stays where it is.
  const float length = _dropCurve.keys.empty() ? 0 : _dropCurve.keys.back().time;
  for (float time = 0; time < length;) {
    // With a last key at 0.8 s, at 0.2 s the object is a quarter of the way along the straight
    // line, raised by the curve's height at 0.2 s.
    transform().setPosition(lerp(startLocation, dropLocation, time / length) +
                            Vec3::up * _dropCurve.at(time));
    time += Loop::delta();
    co_yield frame;
  }
}

}  // namespace Tessarin
