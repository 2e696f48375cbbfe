/*
 * Works out afresh in each update whether a squad mission can start, is running or is over, from
 * the mission data and the clock, and redraws the card's progress and buttons when the answer
 * changes. Initialize binds a mission and Teardown releases it; without one, updates do nothing.
 * Clicks change no mission data here: they raise events and leave the work to the listeners. While
 * the popup to skip this mission is open, the skip button stays disabled, and the closing of that
 * popup decides whether it is enabled again.
 */
#include "View/MissionSetup/SquadMissionActionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "GameData/Actions.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/MissionSetup/SkipSquadMissionPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Widgets/CostWidgets.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"

template struct reflect::Class<Tessarin::SquadMissionActionWidget, engine::Component,
                               Tessarin::SquadMissionActionWidgetFields>;

namespace Tessarin {

// Subscribed once per widget and not in Initialize, which runs again for each mission shown.
void SquadMissionActionWidget::onCreated() {
  _goButton->onClicked.add(this, &SquadMissionActionWidget::HandleGoClicked);
  _skipButton->onClicked.add(this, &SquadMissionActionWidget::HandleSkipClicked);
  _claimButton->onClicked.add(this, &SquadMissionActionWidget::HandleClaimClicked);
}

void SquadMissionActionWidget::Initialize(Mission mission, const SquadMissionServices& services,
                                          bool areRequirementsSatisfied) {
  // Has to run before _services is overwritten, since it unsubscribes from the popup controller
  // stored there.
  Teardown();
  _mission = std::move(mission);
  _services = services;
  _areMissionRequirementsSatisfied = areRequirementsSatisfied;
  if (_services.Popups)
    _services.Popups->OnPopupClosed.add(this, &SquadMissionActionWidget::HandlePopupClosed);
  _progressBar->Setup(_progressBarSmoothingTime, /*isLooping=*/false);
  _progressBar->Initialize(0, static_cast<float>(_mission->ActionData->duration));
  // Forced, because the new mission may be in the same state as the previous one, and the card
  // would then keep the old contents.
  UpdateState(/*isForced=*/true);
}

void SquadMissionActionWidget::Teardown() {
  if (_services.Popups) _services.Popups->OnPopupClosed.remove(this);
  _mission = nullptr;
}

void SquadMissionActionWidget::SetButtonsInteractable(bool isInteractable) const {
  // Acts on the group as a whole, apart from the setInteractable flags that the state sets on
  // single buttons.
  _buttonsCanvasGroup->interactable = isInteractable;
}

void SquadMissionActionWidget::onUpdate() {
  if (!_mission) return;
  UpdateState(/*isForced=*/false);
  if (_actionState == ActionState::InProgress) UpdateTime(/*isForced=*/false);
  // Checked in every update while the mission is over, not just on the change of state, so a skip
  // popup that becomes current later is cancelled too.
  if (_actionState == ActionState::Completed) CancelSkipPopup();
}

// ---- The state

SquadMissionActionWidget::ActionState SquadMissionActionWidget::EvaluateState() const {
  const std::optional<ActionInstance>& action = _mission->Action;
  // Without an action the mission either waits for the player or has a predicted start. The
  // predicted state has no ActionInstance yet, so code that reads the end date or instance id must
  // not run in it.
  if (!action)
    return SquadMissionUtils::IsMissionActionPredictedToBegin(_mission->Data->id, *_services.UserData)
               ? ActionState::InProgressPredicted
               : ActionState::Playable;
  // Either sign is enough: the claimable flag, or an end date that has been reached. Exactly 0
  // seconds left counts as over.
  const bool isOver =
      action->claimable || VantorTimeExtensions::SecondsUntil(*_services.Time, action->computedEndDate) <= 0;
  return isOver ? ActionState::Completed : ActionState::InProgress;
}

void SquadMissionActionWidget::UpdateState(bool isForced) {
  const ActionState state = EvaluateState();
  if (state == _actionState && !isForced) return;
  _actionState = state;
  OnActionStateChanged(state);
  ShowState();
}

void SquadMissionActionWidget::ShowState() {
  using enum ActionState;
  const bool isPlayable = _actionState == Playable, isCompleted = _actionState == Completed;
  const bool isRunning = !isPlayable && !isCompleted;
  _timerGroup->setActive(!isCompleted);
  _completedGroup->setActive(isCompleted);
  _fakeLockedButton->setActive(isPlayable && !_areMissionRequirementsSatisfied);
  _inProgressText->object().setActive(isRunning);
  _progressBar->object().setActive(isRunning);
  if (isPlayable) ShowTime(_mission->ActionData->duration);
  // Forced, because _nextMissionProgressTime may still hold a later moment from another mission.
  if (_actionState == InProgress) UpdateTime(/*isForced=*/true);

  _goButton->object().setActive(isPlayable && _areMissionRequirementsSatisfied);
  _goCost->ShowPrice(_mission->ActionData->costs, *_services.Sprites, _services.Localization);
  // Copies the start button's own active flag, so it has to follow the line that sets it.
  _absenceNote->setActive(_goButton->object().activeSelf());
  _skipButton->object().setActive(isRunning);
  // In the predicted state the button is visible but disabled, since HandleSkipClicked
  // dereferences the action, which doesn't exist yet.
  _skipButton->setInteractable(_actionState == InProgress);
  _claimButton->object().setActive(isCompleted);
  // Undoes the disabling in HandleClaimClicked, which would otherwise carry over to the next
  // mission on this widget.
  _claimButton->setInteractable(true);
}

void SquadMissionActionWidget::UpdateTime(bool isForced) {
  const double now = VantorTimeExtensions::NowInSeconds(*_services.Time);
  // The text and the bar are refreshed together, and only when the text goes out of date. If it
  // was drawn at 1000 and stays correct for 60 seconds, calls before 1060 return here.
  if (!isForced && now < _nextMissionProgressTime) return;
  const double remaining =
      VantorTimeExtensions::SecondsUntil(*_services.Time, _mission->Action->computedEndDate);
  _nextMissionProgressTime = now + ShowTime(remaining).totalSeconds();
  // The bar shows elapsed time. With a duration of 3600 and 900 seconds remaining it fills to
  // 2700; with 4000 remaining the result would be -400 and is raised to 0.
  const auto duration = static_cast<float>(_mission->ActionData->duration);
  // One that still waits for its turn has more than its duration left.
  _progressBar->UpdateProgressBarFill(std::max(duration - static_cast<float>(remaining), 0.0f), duration,
                                      /*timesToFillBar=*/0);
}

// Returns how long the shown text stays correct.
Duration SquadMissionActionWidget::ShowTime(double seconds) const {
  const auto [text, untilNextUpdate] = LocalizationUtils::FormatRemainingTime(
      Duration::fromSeconds(seconds), *_services.Localization, LocalizationUtils::kTwoUnits);
  _timerText->setText(text);
  return untilNextUpdate;
}

// ---- The buttons. A listener may show another mission on this widget, so each event is raised last.

void SquadMissionActionWidget::HandleGoClicked() {
  if (_actionState != ActionState::Playable) return;
  // Stored before the event is raised, so that HandleSkipClicked can measure from this click.
  _goClickedAt = Loop::exactRealTime();
  // Passes a copy of the pointer, because a listener that calls Initialize or Teardown replaces
  // _mission while the argument is still in use.
  OnGoRequested(Mission(_mission));
}

void SquadMissionActionWidget::HandleClaimClicked() {
  _claimButton->setInteractable(false);
  OnClaimRequested(ActionInstance(*_mission->Action));
}

void SquadMissionActionWidget::HandleSkipClicked() {
  // This button takes the place of the start button, which may have been tapped twice.
  if (!_services.Popups || Loop::exactRealTime() - _goClickedAt < 0.7) return;
  const auto popup = std::make_shared<SkipSquadMissionPopupData>();
  // Reading the action relies on ShowState, which makes this button usable only in the InProgress
  // state. A skip click 0.5 seconds after the start click has already been dropped above; one
  // after 0.8 seconds gets here.
  SkipSquadMissionPopup::FillData(*popup, *_mission->Action, *_services.GameDefinitions);
  _skipButton->setInteractable(false);
  OnPurchaseSkipPopupRequested(popup);
}

// ---- The popup to skip the mission. The widget may show another mission by now, so it compares their ids.

bool SquadMissionActionWidget::IsAboutThis(const PopupData* data) const {
  // The cast gives null for null data and for other kinds of popup, so both count as not being
  // about this mission.
  const auto* skip = dynamic_cast<const SkipSquadMissionPopupData*>(data);
  return skip && _mission && _mission->Action &&
         skip->ActionInstance.instanceId == _mission->Action->instanceId;
}

void SquadMissionActionWidget::HandlePopupClosed(const std::shared_ptr<PopupData>& data) {
  // If the popup is going to come back, the offer is still pending and the buttons stay as they
  // are.
  if (!IsAboutThis(data.get()) || _services.Popups->WillComeBack(*data)) return;
  const auto* popup = dynamic_cast<SkipSquadMissionPopup*>(_services.Popups->GetCurrentPopup());
  // After a chosen skip the buttons aren't enabled here; the next change of state sets them
  // through ShowState.
  if (popup && popup->IsSkipRequested()) return;
  _skipButton->setInteractable(true);
  _claimButton->setInteractable(true);
}

void SquadMissionActionWidget::CancelSkipPopup() {
  const Popup* popup = _services.Popups ? _services.Popups->GetCurrentPopup() : nullptr;
  // The copied pointer keeps the data alive even if a listener makes the popup let go of it.
  if (popup && IsAboutThis(popup->Data.get())) OnTryCancelPopupRequested(std::shared_ptr(popup->Data));
}

}  // namespace Tessarin
