/*
 * Drives the reward cell of a daily objective. Initialize() reads the objective's state into
 * _isClaimable and _isClaimed, and the visible parts, the claim button's listener and the stack
 * mark follow from these two flags. The flags are a snapshot: after the objective changes, the
 * cell shows its new state only when Initialize() is called again. OnShownAgain gives the owner an
 * occasion for that.
 */
#include "View/Rewards/ItemAmountClickableWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ItemAmountClickableWidget, engine::Component,
                               Tessarin::ItemAmountClickableWidgetFields>;

namespace Tessarin {
namespace {

// Sorting orders that put the cell in front of a tracker's progress bar or behind it.
constexpr int kSortInFrontOfHolisticBar = 2, kSortBehindHolisticBar = 0;

void ShowIfPresent(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->setActive(isShown);
}

}  // namespace

void ItemAmountClickableWidget::onCreated() {
  // Added once for the life of the cell, since Initialize() clears only the listeners of
  // _claimButton.
  if (_tooltipButton) _tooltipButton->onClicked.add(this, &ItemAmountClickableWidget::EnableTooltip);
}

void ItemAmountClickableWidget::onEnabled() {
  // On a claimable cell the image lets touches through to what lies behind it.
  if (_tooltipButtonImage) _tooltipButtonImage->setCatchesTouches(!_isClaimable);
  if (_isSetUp) OnShownAgain();
}

void ItemAmountClickableWidget::Initialize(std::shared_ptr<DailyObjectiveProgress> progress,
                                           Ref<const ILocalizationProvider> localizationProvider,
                                           Ref<const SpritesContainer> spritesContainer,
                                           Ref<TooltipControllerBehaviour> tooltipController,
                                           List<Reward> rewards) {
  _progress = std::move(progress);
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  _tooltipController = std::move(tooltipController);
  _isSetUp = true;
  // Both flags have to be set before ShowState() and SetupRewardDisplay(), which read them. In any
  // state other than Completed and Claimed, both are false.
  _isClaimable = _progress->GetDailyObjectiveState() == DailyObjectiveState::Completed;
  _isClaimed = _progress->GetDailyObjectiveState() == DailyObjectiveState::Claimed;
  ShowState();

  // Without this, a cell initialized twice would raise OnItemClicked twice for one click, and a
  // claimed cell would still react.
  _claimButton->removeAllListeners();
  if (_isClaimable)
    _claimButton->onClicked.add(this, [this] { OnItemClicked(_progress, _claimButton->object()); });
  SetupRewardDisplay(std::move(rewards));
}

void ItemAmountClickableWidget::ShowState() {
  ShowIfPresent(_claimableBackground, _isClaimable);
  ShowIfPresent(_hideOnClaimableObject, !_isClaimable);
  for (const Ref<SceneObject>& hidden : _hideOnClaimedObjects) ShowIfPresent(hidden, !_isClaimed);
  ShowIfPresent(_claimedBackground, _isClaimed);
  if (!_claimedIcon) return;
  _claimedIcon->object().setActive(_isClaimed);
  // The tick takes the place of the icon and the amount, so exactly one of the two sides is
  // active.
  _itemAmountText->object().setActive(!_isClaimed);
  _itemImage->object().setActive(!_isClaimed);
  ShowIfPresent(_clickableContainer, _isClaimable);
  ShowIfPresent(_claimableBadge, _isClaimable || _isClaimed);
  // A completed objective raises the cell to 2. Once it is claimed, the next Initialize() puts the
  // cell back to 0.
  if (_widgetCanvas)
    _widgetCanvas->setSortingOrder(_isClaimable ? kSortInFrontOfHolisticBar : kSortBehindHolisticBar);
}

void ItemAmountClickableWidget::SetupRewardDisplay(List<Reward> rewards) {
  _rewards = std::move(rewards);
  // The list must hold at least one reward. The others appear only in the tooltip and through the
  // stack mark.
  const Reward& first = _rewards.front();
  SetItemSprite(_spritesContainer->GetCurrencySprite(first.id));
  SetItemBackgroundSprite(_spritesContainer->GetCurrencyBackgroundSprite(first.id));
  SetItemAmountLocalizedText(_localizationProvider->GetText("int_number", {first.amount}));
  EnableStackContainer(_rewards.size() > 1);
}

void ItemAmountClickableWidget::SetItemBackgroundSprite(Ref<Sprite> sprite) {
  // Tests the sprite before it is moved away in the next line.
  _itemBackgroundImage->object().setActive(sprite && !_isClaimed);
  _itemBackgroundImage->setSprite(std::move(sprite));
}

void ItemAmountClickableWidget::EnableStackContainer(bool enable) {
  if (!_stackContainer) return;
  _stackContainer->setActive(true);
  // With two rewards, an unfinished objective shows both parts, a claimable one only the plus
  // sign, and a claimed one neither.
  if (_stackImage) _stackImage->setEnabled(enable && !_isClaimable && !_isClaimed);
  if (_stackPlusSign) _stackPlusSign->setEnabled(enable && !_isClaimed);
}

void ItemAmountClickableWidget::EnableTooltip() {
  // A cell that was never initialized has neither rewards nor a tooltip controller, so its click
  // is ignored here.
  if (_rewards.empty()) return;
  if (_rewards.size() > 1) return _tooltipController->ShowTooltip(&transform(), {.Rewards = _rewards});
  // A single reward gets a text tooltip. For the id "gold" and the type "Currency", the keys are
  // "gold_desc" and "RewardType_Currency".
  const Reward& reward = _rewards.front();
  _tooltipController->ShowTooltip(
      &transform(), {.Description = _localizationProvider->GetText(format("{0}_desc", reward.id)),
                     .Title = _localizationProvider->GetText(format("RewardType_{0}", reward.type)),
                     .IconSprite = GetItemSprite(),
                     .IconBackgroundSprite = _itemBackgroundImage->sprite()});
}

}  // namespace Tessarin
