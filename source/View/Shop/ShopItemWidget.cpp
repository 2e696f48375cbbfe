/*
 * Fills an offer's card with its rewards, its second price and the buttons that open its contents.
 * UpdateOffer runs the steps again for each offer, and their order matters because later steps
 * read the state of the purchase button that earlier ones set. UpdateInfosButtons also decides
 * what a click on the purchase button does and leaves the answer in _shouldPurchaseButtonShowInfos
 * for HandlePurchaseClicked. The reward widgets are borrowed from a pool and stay in
 * _activeRewards until the next update returns them.
 */
#include "View/Shop/ShopItemWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/services/PurchaseStore.h"

template struct reflect::Class<Tessarin::ShopItemWidget, Tessarin::BaseShopItemWidget,
                               Tessarin::ShopItemWidgetFields>;

namespace Tessarin {

void ShopItemWidget::UpdateOffer() {
  UpdateRewards();
  UpdateCommonParts();
  UpdateInfosButtons();
  // Must follow UpdateInfosButtons, which may switch the purchase button that this step asks
  // about.
  UpdateSecondaryCost();
  TellUXId();
}

void ShopItemWidget::onEnabled() {
  BaseShopItemWidget::onEnabled();
  for (const Ref<Button>& button : _infosButtons)
    button->onClicked.add(this, &ShopItemWidget::HandleInfosClicked);
}

void ShopItemWidget::onDisabled() {
  BaseShopItemWidget::onDisabled();
  // Undoes onEnabled, so a card that is disabled and enabled again doesn't react twice to one
  // click.
  for (const Ref<Button>& button : _infosButtons) button->onClicked.remove(this);
}

void ShopItemWidget::HandlePurchaseClicked() {
  _shouldPurchaseButtonShowInfos ? HandleInfosClicked() : BaseShopItemWidget::HandlePurchaseClicked();
}

void ShopItemWidget::HandleInfosClicked() {
  const Offer offer = _storeOffer;  // The card may be given another one meanwhile.
  // The card's purchase event goes along, so whoever shows the contents can request the purchase
  // through it. A card without an offer ignores the click.
  if (offer) OnInfosClicked(offer, PurchaseRequest(OnPurchaseRequested));
}

// ---- The contents

void ShopItemWidget::UpdateRewards() {
  // The exchange empties the list before the loop, so a widget can't be returned to the pool
  // twice.
  for (const Ref<ItemAmountWidget>& widget : std::exchange(_activeRewards, {})) {
    widget->Teardown();
    _rewardPooler->ReturnToPool(widget->object());
  }
  const IStoreOffer& offer = *_storeOffer;
  const bool isSimple = offer.IsSimpleOffer();
  _rewardsSection->setActive(!offer.GetRewards().empty());
  _packName->object().setActive(!isSimple);
  _descriptionText->object().setActive(!isSimple);
  _baseRewardText->object().setActive(isSimple);
  _bonusRewardText->object().setActive(isSimple);

  List<Reward> displayed = noItems;
  GetServices().rewardController->GetRewardsToDisplay(offer.GetRewards(), displayed, /*openGacha=*/false);
  for (const Reward& reward : displayed) {
    // Grouped rewards and collections get neither a widget nor the text of a simple offer.
    if (!reward.itemSpecificData.groupId.empty() || reward.type == Constants::RewardTypes::kCollection)
      continue;
    if (GetServices().spritesContainer) AddReward(reward);  // Their pictures come when the list stands still.
    if (isSimple) ShowSimpleReward(reward);
  }
}

void ShopItemWidget::AddReward(const Reward& reward) {
  auto& widget = _rewardPooler->SpawnFromPool<ItemAmountWidget>(_rewardsSection.get());
  widget.Initialize(GetServices().localizationProvider);
  widget.ShowItem(reward.id, reward.type, GetServices().rewardController->IsRewardAGacha(reward),
                  *GetServices().spritesContainer);
  widget.SetDisplayedValue(reward.amount);
  _activeRewards.emplace_back(&widget);
}

// The amount of a reward includes its bonus: 120 with a bonus of 20 for the same id is shown as
// 100 and 20. Without a matching bonus the full amount is shown and the bonus text stays empty.
void ShopItemWidget::ShowSimpleReward(const Reward& reward) {
  const List<Reward>& bonuses = _storeOffer->GetBonusRewards();
  const auto found = std::ranges::find(bonuses, reward.id, [](const Reward& each) { return each.id; });
  const int bonus = found == bonuses.end() ? 0 : found->amount;
  const ILocalizationProvider& texts = *GetServices().localizationProvider;
  _baseRewardText->setText(GetText("Offer_CurrencyPack_Reward", {texts.GetInt(reward.amount - bonus),
                                                                 GetText(format("{0}_desc", reward.id))}));
  _bonusRewardText->setText(bonus == 0 ? "" : GetText("Offer_CurrencyPack_Bonus", {texts.GetInt(bonus)}));
}

// ---- The second price

// Who can't pay the first price finds this one on the button already.
void ShopItemWidget::UpdateSecondaryCost() {
  const List<Cost>& costs = _storeOffer->GetSecondaryCosts();
  const Cost* asked =
      ShopOfferUtils::ChoosePrice(*_storeOffer, GetServices().userDataController->GetEconomy());
  // The second price counts as shown on the button if ChoosePrice picked its currency and the
  // button is active. While the button is inactive, the price keeps its own place on the card.
  const bool isOnButton =
      _purchaseButton->object().activeSelf() && asked && !costs.empty() && asked->id == costs[0].id;
  _secondaryCostContainer->setActive(!costs.empty() && !isOnButton);
  _secondaryCostText->setText(costs.empty() ? "" : GetOwnedAgainst(costs[0]));
  _secondaryCostIcon->setSprite(costs.empty() ? nullptr : GetCurrencySprite(costs[0].id));
}

// ---- The button to the contents

void ShopItemWidget::UpdateInfosButtons() {
  const bool isForAdverts = ShopOfferUtils::IsPaidWithAdverts(*_storeOffer);
  const bool isPaid = GetFirstCost() || _storeOffer->IsPremium();
  // The contents are offered for crates that have a price and can still be bought. A card whose
  // purchase button is forced leaves them out.
  const bool showInfos =
      !IsPurchaseForced() && isPaid && CanBeBought() && ShopOfferUtils::HasCrates(*_storeOffer);
  // An offer paid with adverts keeps its purchase button, but a click on it then opens the
  // contents first.
  _shouldPurchaseButtonShowInfos = showInfos && isForAdverts;
  _infosButtonContainer->setActive(showInfos);
  if (!showInfos) return;
  // The purchase button and the second contents button share one place, so they are switched in
  // opposite ways: adverts show the former, other prices the latter.
  _purchaseButton->object().setActive(isForAdverts);
  _infosCostText->setEnabled(!isForAdverts);
  _infosCostIcon->setEnabled(!isForAdverts);
  if (_infosButtons.size() > 1) _infosButtons[1]->object().setActive(!isForAdverts);
  ShowInfosPrice();
}

void ShopItemWidget::ShowInfosPrice() {
  if (_storeOffer->IsPremium()) {
    _infosCostText->setText(GetPremiumPrice(*_storeOffer));
    return ShowOrHide(*_infosCostIcon, nullptr);
  }
  // There is a first cost here, because UpdateInfosButtons requires one for offers that aren't
  // premium.
  const Cost& cost = *GetFirstCost();
  // A price in keys is shown against the number the player owns, other currencies as the bare
  // amount.
  const bool isKey = GetServices().rewardController->GetRewardsCurrencyGroup(cost.id) ==
                     Constants::Currencies::kGachaKeyCurrency;
  _infosCostText->setText(isKey ? GetOwnedAgainst(cost)
                                : GetServices().localizationProvider->GetInt(cost.amount));
  ShowOrHide(*_infosCostIcon, GetCurrencySprite(cost.id));
}

}  // namespace Tessarin
