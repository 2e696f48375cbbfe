/*
 * Chooses and orders the achievements of a list and shows one of them in a widget.
 * FindListedAchievements filters the definitions, and ArrangeAchievements pairs them with
 * progress. AchievementWidget::Setup fills the texts, bar and rewards from the current tier, then
 * derives a state that decides which buttons and overlays are visible. Claims and go-to clicks
 * leave the widget as events.
 */
#include "View/Challenges/AchievementWidget.h"

#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Challenges/OverridableText.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"

template struct reflect::Class<Tessarin::AchievementCollectButton, engine::Component>;
template struct reflect::Class<Tessarin::AchievementWidget, engine::Component,
                               Tessarin::AchievementWidgetFields>;
template struct reflect::Class<Tessarin::ChallengePoolingScrollHandler, Tessarin::UniformPoolingScroll,
                               Tessarin::ChallengePoolingScrollHandlerFields>;

namespace Tessarin {

// ---- Which achievements a list shows

bool AchievementEntry::IsClaimable() const {
  // An achievement without progress isn't claimable.
  return Progress && Progress->GetTierState() == TierState::Claimable;
}

std::vector<const AchievementDefinition*> FindListedAchievements(
    const Map<AchievementDefinition>& achievements, const Text& eventId) {
  // The pointers refer to entries of the given map, which has to outlive the list.
  std::vector<const AchievementDefinition*> listed;
  for (const auto& [id, achievement] : achievements) {
    const AchievementGameSpecificData& game = achievement.gameSpecificData;
    // A blank id selects the achievements that belong to no event, not those of all events.
    const bool belongs = isBlank(eventId) ? isBlank(game.eventId) : game.eventId == eventId;
    if (!belongs || !game.isActive || game.autoClaim) continue;
    // AchievementWidget::Setup reads a tier without checking that there is one.
    if (achievement.tiers.empty())
      logWarning("the achievement " + id + " has no tiers and is not listed");
    else
      listed.push_back(&achievement);
  }
  return listed;
}

std::vector<AchievementEntry> ArrangeAchievements(
    const std::vector<const AchievementDefinition*>& achievements,
    const AchievementDataController& achievementDataController) {
  std::vector<AchievementEntry> entries;
  for (const AchievementDefinition* achievement : achievements) {
    const auto* progress = achievementDataController.GetAchievementsProgresses().find(achievement->id);
    AchievementEntry entry{achievement, progress ? *progress : nullptr};
    // Finished achievements drop out, while those without progress stay.
    if (entry.Progress && entry.Progress->GetTierState() == TierState::AllTiersClaimed) continue;
    // Claimable entries go to the front, so the later ones come first. For A, B, C, D with B and D
    // claimable the result is D, B, A, C.
    const auto place = entry.IsClaimable() ? entries.begin() : entries.end();
    entries.insert(place, std::move(entry));
  }
  return entries;
}

// ---- The widget

void AchievementCollectButton::Setup(Text achievementId) {
  // Stored before the event, so a listener that asks for the id gets the new one.
  _achievementId = std::move(achievementId);
  OnUXIdSubstringUpdated(_achievementId);
}

void AchievementCollectButton::Clear() {
  _achievementId = "";
  OnUXIdSubstringCleared();
}

std::optional<Text> AchievementCollectButton::TryGetUXIdSubstring() const {
  return isBlank(_achievementId) ? std::nullopt : std::optional(_achievementId);
}

// Added once here and kept by Teardown, unlike the button listeners, which Setup renews.
void AchievementWidget::onCreated() {
  _rewardCollectionWidget->OnTooltipToggled.add(this, &AchievementWidget::HandleTooltipToggled);
}

void AchievementWidget::Setup(const AchievementDefinition& achievement,
                              std::shared_ptr<AchievementProgress> progress,
                              const RewardWidgetServices& services,
                              Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet) {
  _progress = std::move(progress);
  _tooltipController = services.tooltipController;
  // Without progress the first tier is shown with 0 reached, such as 0 of 5.
  const Tier& tier = achievement.tiers[_progress ? _progress->GetCurrentTierIndex() : 0];
  const std::int32_t reached = _progress ? _progress->GetCurrentProgress() : 0;

  const AchievementGameSpecificData& game = achievement.gameSpecificData;
  const ILocalizationProvider& texts = *services.localizationProvider;
  _titleText->setText(GetOverridableText(texts, game.titleOverridenLocKey, "{0}_title", achievement.id));
  _descriptionText->setText(GetOverridableText(texts, game.descOverridenLocKey, "{0}_desc", achievement.id));
  _progressText->setText(LocalizationUtils::LocalizeFraction(reached, tier.nbRepetitions, texts));
  // Jumps to the value and ends a movement left from an earlier achievement, so a reused widget
  // doesn't animate between the two.
  _progressBar->ResetProgressBarFill(static_cast<float>(reached), static_cast<float>(tier.nbRepetitions));

  _rewardCollectionWidget->Initialize(services.localizationProvider, services.spritesContainer,
                                      std::move(vantorWallet), services.rewardController);
  _rewardCollectionWidget->FillRewards(tier.rewards, {.ShouldAggregateAmounts = true});

  // Removed first, so that a second Setup without a Teardown doesn't add the listener twice.
  _goToButton->onClicked.remove(this);
  _goToButton->onClicked.add(this, &AchievementWidget::HandleGoToClicked);
  _goToData = game.goToData;
  // Needs _progress, and the next call needs both the state and _goToData, so these are set
  // before.
  UpdateState();
  SetupStateBasedUI();
  OnUXIdSubstringUpdated(achievement.id);
  _achievementCollectButton->Setup(achievement.id);
}

// Lasts until SetupStateBasedUI runs again, so call it after Setup.
void AchievementWidget::HideGoToButton() { _goToButton->object().setActive(false); }

void AchievementWidget::UpdateState() {
  // Tested first: if the tier of a claim under way still reads as claimable, the claim button must
  // not come back.
  if (_progress && _progress->IsPredictedClaimed)
    _state = State::ClaimInProgress;
  else if (_progress && _progress->GetTierState() == TierState::Claimable)
    _state = State::Claimable;
  else
    _state = State::Unclaimable;
}

void AchievementWidget::SetupStateBasedUI() {
  // The listener exists just in the claimable state, and removing it first keeps repeated calls
  // from adding a second.
  _claimButton->onClicked.remove(this);
  if (_state == State::Claimable) _claimButton->onClicked.add(this, &AchievementWidget::Claim);
  _claimButton->object().setActive(_state == State::Claimable);
  // A blank location leaves nowhere to go, so the button stays hidden.
  _goToButton->object().setActive(_state == State::Unclaimable && !isBlank(_goToData.location));
  _claimableOverlay->setActive(_state == State::Claimable);
  _loadingWidget->setActive(_state == State::ClaimInProgress);
  _backgroundImage->setColor(_state == State::Unclaimable ? _inProgressColor : _completeColor);
}

void AchievementWidget::Claim() {
  // The state changes and the button loses its listener before the event goes out, so a second tap
  // can't request the claim again. It also means that a Setup called by a listener isn't
  // overwritten here.
  _state = State::ClaimInProgress;
  SetupStateBasedUI();
  OnClaimRequested(_progress);
}

void AchievementWidget::HandleGoToClicked() {
  if (_state == State::Unclaimable) OnGoToRequest(_goToData);
}

// The next touch of the screen hides the tooltip.
void AchievementWidget::HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive) {
  if (isActive) ViewUtils::ShowBasicTooltip(cell, true, *_tooltipController);
}

void AchievementWidget::Teardown() {
  _claimButton->onClicked.remove(this);
  _goToButton->onClicked.remove(this);
  OnUXIdSubstringCleared();
  _achievementCollectButton->Clear();
}

std::optional<Text> AchievementWidget::TryGetUXIdSubstring() const {
  return _progress ? std::optional(_progress->GetAchievement().id) : std::nullopt;
}

void ChallengePoolingScrollHandler::SetInteractive(bool isInteractive) {
  // Both flags change together, so a list that can't be used doesn't hold back touches either.
  _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractive;
}

}  // namespace Tessarin
