/*
 * Adds a repetition count and a countdown to a mission node. Setup and updates both go through
 * UpdateRepetitions(), which clears the timers, starts them again if there is a period to count
 * down, and hands the count to the subclass through UpdateCountDisplay(). When the hidden timer
 * runs out, the node raises OnTimerExpired and shows a count of 0. The grindable kind holds its
 * counter one step back until its transition animates the last step.
 */
#include "Game/WorldMap/RepeatableNode.h"

#include "GameData/Chapters.h"
#include "Utilities/Time/UITimer.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "Utilities/Widgets/MultiCounterWidget.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::RepeatableNode, Tessarin::Node, Tessarin::RepeatableNodeFields>;
template struct reflect::Class<Tessarin::GeneratedNode, Tessarin::RepeatableNode,
                               Tessarin::GeneratedNodeFields>;
template struct reflect::Class<Tessarin::GrindableNode, Tessarin::RepeatableNode,
                               Tessarin::GrindableNodeFields>;
template struct engine::Callable<&Tessarin::GrindableNode::TriggerCounterWidgetAnimation>;

namespace Tessarin {

void RepeatableNode::Setup(const DataModels::Mission& mission, State state, MissionRepetitions repetitions,
                           Ref<const ILocalizationProvider> localization,
                           Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
                           const Text& requirementsLocalizationKey) {
  // The base goes first, because UpdateRepetitions() below reads the mission, and the count
  // display may read the node's state.
  Setup(mission, state, localization, requirementsLocalizationKey);
  _locProvider = std::move(localization);
  _vantorTime = std::move(vantorTime);
  UpdateRepetitions(repetitions);
}

void RepeatableNode::UpdateNode(State state, MissionRepetitions repetitions) {
  UpdateNode(state);
  // UpdateRepetitions() would remove the listener and restart the timers, and the end of the
  // period would never be announced. The timers and the count therefore stay as they are until it
  // has been.
  if (IsExpiryUntold()) return;
  repetitions.IsTimerShown = true;
  UpdateRepetitions(repetitions);
  if (!_locProvider || repetitions.RefreshTime <= 0) return;  // It has no timers.
  _uiTimer->ForceUpdateTimer();
  _hiddenResetTimer->ForceUpdateTimer();
}

void RepeatableNode::Teardown() {
  Node::Teardown();
  StopTimers();
}

// The countdown may have ended while the game was paused. Then it tells of that in the next frame.
bool RepeatableNode::IsExpiryUntold() const {
  // With a deadline of 1000 and a present time of 1003 the rest is -3, so the period is over. The
  // timer is asked first because it is initialised only after Setup() has stored the clock that is
  // dereferenced here.
  return _hiddenResetTimer->IsInitialized() &&
         VantorTimeExtensions::SecondsUntil(
             *_vantorTime, static_cast<double>(_hiddenResetTimer->GetUnixDeadlineSeconds())) <= 0;
}

void RepeatableNode::StopTimers() {
  _uiTimer->ClearTimer();  // One that only stands still would go on showing the time of an earlier mission.
  _hiddenResetTimer->ClearTimer();
  // UpdateRepetitions() adds the listener anew each time it starts the timer, so it has to go
  // here.
  _hiddenResetTimer->OnTimerExpired.remove(this);
}

void RepeatableNode::UpdateRepetitions(MissionRepetitions repetitions) {
  // A node set up through the base's Setup() alone has no localization, and shows neither count
  // nor timer.
  if (!_locProvider) return;
  StopTimers();
  const bool isTimerShown = repetitions.RefreshTime > 0 && repetitions.IsTimerShown;
  for (const Ref<SceneObject>& object : _objToEnable)
    if (object) object->setActive(isTimerShown);
  if (isTimerShown) {
    _uiTimer->Initialize(repetitions.RefreshTime, _locProvider, _vantorTime, {},
                         LocalizationUtils::kTwoUnits);
    _hiddenResetTimer->Initialize(repetitions.RefreshTime, _vantorTime);
    _hiddenResetTimer->OnTimerExpired.add(this, &RepeatableNode::HandleTimerExpired);
  }
  _repetitionCount = repetitions.Count;
  UpdateCountDisplay(repetitions.Count, GetMission()->maxRepetitions);
}

void RepeatableNode::HandleTimerExpired() {
  OnTimerExpired(*this);
  // The listeners have run by now and may have torn the node down, so the mission is looked up
  // afresh.
  if (GetMission()) UpdateCountDisplay(0, GetMission()->maxRepetitions);
}

// ---- The kinds

void GeneratedNode::UpdateCountDisplay(std::int32_t repetitionCount, std::int32_t) {
  _countText->setText(GetLocalization().GetInt(repetitionCount));
}

void GrindableNode::Setup(const DataModels::Mission& mission, State state, MissionRepetitions repetitions,
                          Ref<const ILocalizationProvider> localization,
                          Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
                          const Text& requirementsLocalizationKey) {
  // Comes before the base's Setup(), which ends by setting a value on this widget. The
  // localization is still needed there, so it is moved only in the second call.
  _counterWidget->Setup(localization);
  RepeatableNode::Setup(mission, state, repetitions, std::move(localization), std::move(vantorTime),
                        requirementsLocalizationKey);
}

void GrindableNode::Teardown() {
  RepeatableNode::Teardown();
  _counterWidget->Teardown();
}

bool GrindableNode::IsCounterAnimated() const {
  return GetNodeState() == State::PartialCompleting ||
         (GetNodeState() == State::Completing && _shouldAnimateCounterOnFullCompletion);
}

// The last repetition is counted by the animation.
void GrindableNode::UpdateCountDisplay(std::int32_t repetitionCount, std::int32_t maxRepetitions) {
  // After the third of five runs a PartialCompleting node shows 2, and
  // TriggerCounterWidgetAnimation() then counts from 2 to 3. An Unlocked node shows 3 at once.
  _counterWidget->SetValue(IsCounterAnimated() ? repetitionCount - 1 : repetitionCount, maxRepetitions);
}

void GrindableNode::TriggerCounterWidgetAnimation() {
  const std::int32_t maxRepetitions = GetMission() ? GetMission()->maxRepetitions : 0;
  if (!IsCounterAnimated() || maxRepetitions <= 0 || !_counterWidget) return;
  startRoutine(
      _counterWidget->AnimateToValue(GetRepetitionCount() - 1, GetRepetitionCount(), maxRepetitions));
}

void GrindableNode::SetAnimationState(State state) {
  // Holds the first frame of the clip that DoPlayTransitionAsync() will play, so that the node
  // doesn't jump when it starts.
  if (state == State::PartialCompleting) return ForceAnimationFrame(_partialCompletionAnimationClipName, 0);
  Node::SetAnimationState(state);
}

Task<> GrindableNode::DoPlayTransitionAsync(bool isEnteringMission) {
  // Has to come before the transition: that ends in another state, in which IsCounterAnimated()
  // may be false. The counter runs beside the clip and isn't awaited.
  if (!isEnteringMission) TriggerCounterWidgetAnimation();
  if (GetNodeState() != State::PartialCompleting) {
    co_await Node::DoPlayTransitionAsync(isEnteringMission);
    co_return;
  }
  // The mission isn't finished yet, so the node becomes open again instead of completed.
  co_await PlayTransitionToAsync(_partialCompletionAnimationClipName, State::Unlocked);
}

}  // namespace Tessarin
