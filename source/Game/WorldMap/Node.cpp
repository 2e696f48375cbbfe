/*
 * Shows a mission on the map in one of three looks and plays the clips that lead from one state to
 * the next. Setup, UpdateNode and the transitions go through UpdateState, which poses the clip and
 * switches the looks. DoPlayTransitionAsync plays what belongs to the current state and, where
 * another follows, moves on to it. Teardown raises _useCount, by which a transition that is still
 * waiting notices that its node is no longer in the same use.
 */
#include "Game/WorldMap/Node.h"

#include "Game/Presentation/FxHelper.h"
#include "Game/WorldMap/NodeStates.h"
#include "GameData/Chapters.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::Node, engine::Component, Tessarin::NodeFields>;

namespace Tessarin {

static bool IsLasting(Node::State state) {
  return state == Node::State::Locked || state == Node::State::Unlocked || state == Node::State::Completed;
}

void Node::onCreated() {
  for (const Ref<Button>& button : {_backgroundButton, _lockedButton})
    if (button) button->onClicked.add(this, [this] { OnTapped(*this); });
}

void Node::Setup(const DataModels::Mission& mission, State state,
                 Ref<const ILocalizationProvider> localization, const Text& requirementsLocalizationKey) {
  // Only the address is kept, so the mission has to outlive the node's use of it.
  _mission = &mission;
  _localization = std::move(localization);
  _requirementsKey = requirementsLocalizationKey;
  // The later lines win: over beats preview, and preview beats the key passed in. Both flags have
  // to be set before Setup.
  if (isBlank(_requirementsKey)) _requirementsKey = "lockedRequirement_mission";
  if (IsEventPreview) _requirementsKey = "lockedRequirement_event_mission";
  if (IsEventOver) _requirementsKey = "lockedRequirement_event_over";
  _lockedNode->OnRequirementsTextFadedOut.add(this, &Node::HandleRequirementsTextFadedOut);
  _unlockedNode->ToggleFocus(false);
  UpdateState(state, IsLasting(state));
  OnUXIdSubstringUpdated(mission.identifier);
}

void Node::SetupCustomizableIcon(CustomizableNodeIcon::Sources sources) {
  _customizableIcon->SetupIcon(*_mission, std::move(sources));
}

void Node::SetLocation(Vec3 location) {
  transform().setLocalPosition({location.x, location.y, 0});
  // Read after the move, so that a point that moves with the node is up to date.
  _centerPoint = _cameraCenterPoint->position();
}

void Node::Teardown() {
  // Stopping the animation ends the wait of a running transition; the new count then keeps it from
  // changing the state.
  ++_useCount;
  _transitionAnimation->stop();
  _customizableIcon->ClearImages();
  _unlockedNode->ToggleFocus(false);
  _lockedNode->OnRequirementsTextFadedOut.remove(this);
  OnUXIdSubstringCleared();
}

std::optional<Text> Node::TryGetUXIdSubstring() const {
  return _mission ? std::optional<Text>(_mission->identifier) : std::nullopt;
}

// ---- The state

void Node::UpdateNode(State state) { UpdateState(state, IsLasting(state)); }

void Node::UpdateState(State state, bool shouldUseDefaultInAnimations) {
  _nodeState = state;
  NodeStateBehaviour* const looks[] = {_unlockedNode.get(), _completedNode.get(), _lockedNode.get()};
  // Done before the looks are switched below, so that a look has its setting when it becomes
  // active.
  for (NodeStateBehaviour* look : looks) look->SetDefaultInAnimationEnabled(shouldUseDefaultInAnimations);
  SetAnimationState(state);

  // Unlocked, PartialCompleting and Completing share this look, while Unlocking still shows the
  // locked one until its clip has ended.
  const NodeStateBehaviour* shown = _unlockedNode.get();
  if (state == State::Locked || state == State::Unlocking) shown = _lockedNode.get();
  if (state == State::Completed) shown = _completedNode.get();
  for (NodeStateBehaviour* look : looks) look->object().setActive(look == shown);
}

// Where the transition that may come next begins.
void Node::SetAnimationState(State state) {
  switch (state) {
    case State::Locked:
    case State::Unlocking: return ForceAnimationFrame(_unlockingAnimationClipName, 0);
    case State::Unlocked: return ForceAnimationFrame(_enterMissionAnimationClipName, 0);
    // This state has no clip: the pose stays, and DoPlayTransitionAsync goes straight to Unlocked.
    case State::PartialCompleting: return;
    case State::Completing: return ForceAnimationFrame(_completingAnimationClipName, 0);
    // 1 is the clip's end, so the node looks as it does after the completing transition.
    case State::Completed: return ForceAnimationFrame(_completingAnimationClipName, 1);
  }
}

void Node::ForceAnimationFrame(const Text& clipName, float normalizedTime) {
  _transitionAnimation->pose(clipName, normalizedTime);
}

Task<> Node::DoPlayAnimationAsync(Text clipName) {
  _transitionAnimation->play(clipName);
  while (_transitionAnimation->playing()) co_await nextFrame();
}

Task<> Node::PlayTransitionToAsync(Text clipName, State nextState) {
  // If Teardown or a change to another state comes during the clip, one of these values differs
  // and nextState is dropped.
  const int use = _useCount;
  const State state = _nodeState;
  co_await DoPlayAnimationAsync(std::move(clipName));
  if (use == _useCount && state == _nodeState) UpdateState(nextState, false);
}

Task<> Node::DoPlayTransitionAsync(bool isEnteringMission) {
  switch (_nodeState) {
    case State::Locked: break;
    case State::Unlocking:
      co_await PlayTransitionToAsync(_unlockingAnimationClipName, State::Unlocked);
      break;
    case State::Unlocked:
      // Only a selected node plays the entry clip, so the selection has to precede this call.
      if (!_isSelected || !_transitionAnimation->hasClip(_enterMissionAnimationClipName)) break;
      // On the way back it plays backwards.
      _transitionAnimation->setSpeed(_enterMissionAnimationClipName, isEnteringMission ? 1.0f : -1.0f);
      _transitionAnimation->setNormalizedTime(_enterMissionAnimationClipName,
                                              isEnteringMission ? 0.0f : 1.0f);
      co_await DoPlayAnimationAsync(_enterMissionAnimationClipName);
      break;
    case State::PartialCompleting: UpdateState(State::Unlocked, false); break;
    // A completed node plays the completion again and ends in the same state.
    case State::Completed: ForceAnimationFrame(_enterMissionAnimationClipName, 0); [[fallthrough]];
    case State::Completing:
      co_await PlayTransitionToAsync(_completingAnimationClipName, State::Completed);
      break;
  }
}

// ---- Selection

void Node::SetIsSelected(bool isSelected) {
  // Compared with the old value, so that selecting a selected node again doesn't repeat the
  // effect.
  if (isSelected && !_isSelected) PlaySelectionEffect();
  if (_nodeState == State::Locked) {
    _lockedNode->SetRequirementsText(_localization->GetText(_requirementsKey, {_mission->identifier}));
    _lockedNode->ToggleRequirementsText(isSelected);
  }
  _isSelected = isSelected;
}

void Node::PlaySelectionEffect() const {
  // Stays null for states other than Unlocked and Locked; an effect that isn't set is an empty
  // optional, hence the two checks.
  const std::optional<FXData>* effect = nullptr;
  if (_nodeState == State::Unlocked) effect = &_onUnlockedMissionSelectedFxs;
  if (_nodeState == State::Locked) effect = &_onLockedMissionSelectedFxs;
  if (effect && *effect) FxHelper::TriggerFX(**effect, &transform(), transform().position());
}

void Node::SetIsFocused(bool isFocused) { _unlockedNode->ToggleFocus(isFocused); }
bool Node::IsFocused() const { return _unlockedNode->IsFocused(); }

}  // namespace Tessarin
