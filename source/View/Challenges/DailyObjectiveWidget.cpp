/*
 * Shows a daily objective: texts and a progress bar for every kind, and for an entry of a list
 * also rewards, requirements and buttons. The base class remembers the last shown value, so that
 * the bar can move on from it, and ends the fill effect when the bar reports its arrival. The list
 * entry derives a state from its progress, and SetupStateBasedUI() draws the buttons and overlays
 * from that state. Claims leave through HandleClaimRequest(), which the tracker overrides to mark
 * them as its own.
 */
#include "View/Challenges/DailyObjectiveWidget.h"

#include "Core/Sound/AudioController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Challenges/OverridableText.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Button.h"
#include "engine/rendering/ParticleEffect.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::DailyObjectiveWidget, engine::Component,
                               Tessarin::DailyObjectiveWidgetFields>;
template struct reflect::Class<Tessarin::DailyObjectiveBaseWidget, Tessarin::DailyObjectiveWidget,
                               Tessarin::DailyObjectiveBaseWidgetFields>;

namespace Tessarin {

// ---- Common to all daily objectives

void DailyObjectiveWidget::onEnabled() {
  _progressBar->OnProgressBarMoveComplete.add(this, &DailyObjectiveWidget::HandleHolisticBarMoveCompleted);
}

void DailyObjectiveWidget::onDisabled() {
  if (_progressBar) _progressBar->OnProgressBarMoveComplete.remove(this);
  // The next Setup() that uses the previous value starts the bar at 0, unless one without it has
  // run before.
  _previousValue = 0;
}

void DailyObjectiveWidget::Setup(const DailyObjectiveDefinition& objective,
                                 std::shared_ptr<DailyObjectiveProgress> progress,
                                 const DailyObjectiveServices& services, bool usePreviousValue) {
  const DailyObjectiveGameSpecificData& game = objective.gameSpecificData;
  const ILocalizationProvider& texts = *services.localizationProvider;
  _titleText->setText(GetOverridableText(texts, game.titleOverridenLocKey, "{0}_title", objective.id));
  _descriptionText->setText(GetOverridableText(texts, game.descOverridenLocKey, "{0}_desc", objective.id));

  // The player's copy of the objective holds the amount reached so far, while the definition holds
  // the amount to reach. Without progress the value is 0.
  const std::int32_t value = progress ? progress->GetUserObjective().completion.goal : 0;
  const std::int32_t goal = objective.completion.goal.amount;
  _progressText->setText(LocalizationUtils::LocalizeFraction(value, goal, texts));
  // Must be read before the next line overwrites the last value. If 2 was shown and the value is
  // now 3 of 5, the bar moves from 2 to 3, and the next move starts at 3.
  const int initial = usePreviousValue ? _previousValue : value;
  _previousValue = value;
  if (usePreviousValue)
    SetProgressBar(static_cast<float>(initial), static_cast<float>(value), static_cast<float>(goal));
  else
    _progressBar->ResetProgressBarFill(static_cast<float>(value), static_cast<float>(goal));
}

void DailyObjectiveWidget::SetProgressBar(float initial, float filled, float full) {
  // The bar is first put back to the start value, then sent to the new one.
  _progressBar->ResetProgressBarFill(initial, full);
  _progressBar->Setup(_progressBarSmoothingTime, /*isLooping=*/false);
  _progressBar->UpdateProgressBarFill(filled, full, /*timesToFillBar=*/0);
  // Effect and sound belong to a growing bar only. With 3 before and 3 now, the method ends here.
  if (filled <= initial || !_fillVfx) return;
  AudioController::PostEvent(_fillingSoundEvent, &object());
  _fillVfx->object().setActive(true);
  _fillVfx->play();
}

void DailyObjectiveWidget::HandleHolisticBarMoveCompleted() {
  if (!_fillVfx) return;
  // Asked before the effect is stopped below. A move that started no effect ends without the
  // sound.
  if (_fillVfx->playing()) AudioController::PostEvent(_filledSoundEvent, &object());
  _fillVfx->object().setActive(false);
  _fillVfx->stop();
}

void DailyObjectiveWidget::HandleClaimRequest(const std::shared_ptr<DailyObjectiveProgress>& progress,
                                              SceneObject& startTarget) {
  InvokeClaimRequest(progress, startTarget, /*isFromTracker=*/false);
}

// ---- An entry of the list

void DailyObjectiveBaseWidget::Setup(const DailyObjectiveDefinition& objective,
                                     std::shared_ptr<DailyObjectiveProgress> progress,
                                     const DailyObjectiveServices& services, bool) {
  // The flag of the caller is ignored: a pooled entry may have shown another objective before, and
  // its last value says nothing about this one. The progress is copied here because it is still
  // needed for the move below.
  DailyObjectiveWidget::Setup(objective, progress, services, /*usePreviousValue=*/false);
  const DailyObjectiveGameSpecificData& game = objective.gameSpecificData;
  ShowRequirements(game.requirements, services);
  _progress = std::move(progress);
  _tooltipController = services.tooltipController;
  _rewardCollectionWidget->Initialize(services.localizationProvider, services.spritesContainer,
                                      &services.userDataController->GetWallet(), services.rewardController);
  _rewardCollectionWidget->FillRewards(objective.rewards, {.ShouldAggregateAmounts = true});
  // Setup() runs again on a reused widget, so old handlers are removed before they are added.
  _rewardCollectionWidget->OnTooltipToggled.remove(this);
  _rewardCollectionWidget->OnTooltipToggled.add(this, &DailyObjectiveBaseWidget::HandleTooltipToggled);
  _goToButton->onClicked.remove(this);
  _goToButton->onClicked.add(this, &DailyObjectiveBaseWidget::HandleGoToClicked);
  _goToData = game.goToData;
  // Needs _progress, and the drawing after it needs the state and _goToData, so both calls come
  // last.
  UpdateState();
  SetupStateBasedUI();
}

void DailyObjectiveBaseWidget::ShowRequirements(const List<Requirement>& requirements,
                                                const DailyObjectiveServices& services) {
  Text reasonKey;
  const bool isUnlocked = RequirementsUtils::Evaluate(requirements, *services.userDataController,
                                                      *services.gameContent, &reasonKey);
  _unlockedParent->setActive(isUnlocked);
  _lockedParent->setActive(!isUnlocked);
  // A blank reason clears the text, so that the reason of an earlier objective doesn't remain.
  if (!isUnlocked)
    _requirementText->setText(isBlank(reasonKey) ? "" : services.localizationProvider->GetText(reasonKey));
}

void DailyObjectiveBaseWidget::UpdateState() {
  // Tested first, because the progress can still count as completed while its claim is running,
  // and the claim button would come back. Without progress the objective is pending.
  if (_progress && _progress->IsPredictedClaimed)
    _state = State::ClaimInProgress;
  else if (_progress && _progress->GetDailyObjectiveState() == DailyObjectiveState::Completed)
    _state = State::Completed;
  else
    _state = State::Pending;
}

void DailyObjectiveBaseWidget::SetupStateBasedUI() {
  // Removed in every state and added only for a completed objective, so repeated calls leave at
  // most one handler.
  _claimButton->onClicked.remove(this);
  if (_state == State::Completed) _claimButton->onClicked.add(this, &DailyObjectiveBaseWidget::Claim);
  _claimButton->object().setActive(_state == State::Completed);
  _goToButton->object().setActive(_state == State::Pending && !isBlank(_goToData.location));
  _claimableOverlay->setActive(_state == State::Completed);
  _loadingWidget->setActive(_state == State::ClaimInProgress);
  // A running claim keeps the colour of a completed objective.
  if (_backgroundImage)
    _backgroundImage->setColor(_state == State::Pending ? _inProgressColor : _completeColor);
}

void DailyObjectiveBaseWidget::Claim() {
  // The state changes before the request goes out, so the button is hidden and has no handler when
  // the listeners run. A second click can't send another claim, and the button returns only with a
  // later Setup().
  _state = State::ClaimInProgress;
  SetupStateBasedUI();
  HandleClaimRequest(_progress, _claimButton->object());
}

void DailyObjectiveBaseWidget::HandleGoToClicked() {
  // The handler stays connected in all states, so the state is checked at the click.
  if (_state == State::Pending) InvokeGoToRequest(_goToData);
}

void DailyObjectiveBaseWidget::HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive) {
  ViewUtils::ShowBasicTooltip(cell, isActive, *_tooltipController);
}

// Removes only the handlers that Setup() added to its own parts. Those on OnClaimRequested and
// OnGoToRequest belong to the owner, who removes them.
void DailyObjectiveBaseWidget::Teardown() {
  _claimButton->onClicked.remove(this);
  _goToButton->onClicked.remove(this);
  _rewardCollectionWidget->OnTooltipToggled.remove(this);
}

}  // namespace Tessarin
