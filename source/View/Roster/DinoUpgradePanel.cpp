/*
 * Shows the prices for a creature in two panels: one to raise the level and rank of a creature
 * that the player owns, one to unlock a creature that the player doesn't. In both, onCreated turns
 * clicks into public events, Initialize stores the services, and Show reads the content and the
 * player's balance again on each call. Show must therefore be repeated after an upgrade or a
 * change of the balance. Neither panel spends anything; that is left to whoever listens to the
 * events.
 */
#include "View/Roster/DinoUpgradePanel.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Widgets/IntValueWidget.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoUpgradePanel, engine::Component,
                               Tessarin::DinoUpgradePanelFields>;
template struct reflect::Class<Tessarin::DinoUnlockPanel, engine::Component, Tessarin::DinoUnlockPanelFields>;

namespace Tessarin {

namespace Currencies = Constants::Currencies;

// ---- Level and rank

void DinoUpgradePanel::onCreated() {
  // Both versions of the button raise the same event, so a player who can't pay may still open the
  // popup and look at the upgrade.
  for (const Ref<Button>& button : {_levelUp.Affordable, _levelUp.Unaffordable})
    button->onClicked.add(this, [this] { OnLevelUpClicked(); });
  for (const Ref<Button>& button : {_rankUp.Affordable, _rankUp.Unaffordable})
    button->onClicked.add(this, [this] { OnRankUpClicked(); });
}

void DinoUpgradePanel::Initialize(RosterWidgetServices services) {
  _with = std::move(services);
  _levelWidget->Initialize(_with.localizationProvider);
  _rankWidget->Initialize(_with.localizationProvider);
  _rankProgressBarWidget->Setup(_with.userDataController, _with.spritesContainer, _with.localizationProvider,
                                _with.gameDefinitions->GetCurrencies());
}

void DinoUpgradePanel::Show(const Character& character, const CharacterSplinteredState& state) {
  ShowLevel(character, state);
  ShowRank(character, state);
}

// Two limits play a part. GetMaxLevel depends on the definition alone and marks the end, where the
// text changes and the price disappears. IsAtCurrentMaxLevel also takes the state, so it can apply
// earlier: then the unaffordable button appears, still with its price and still able to be
// pressed.
void DinoUpgradePanel::ShowLevel(const Character& character, const CharacterSplinteredState& state) {
  const GameContent& content = _with.GetGameContent();
  const CostList costs = UserDataUtils::GetLevelUpCosts(character, state, content, state.data.level);
  const bool isAtEnd = state.data.level >= UserDataUtils::GetMaxLevel(character, content);
  _levelWidget->SetValue(state.data.level);
  const bool isAvailable = !UserDataUtils::IsAtCurrentMaxLevel(character, state, content) &&
                           UserDataUtils::CanAfford(costs, *_with.userDataController);
  ShowButton(_levelUp, isAvailable, isAtEnd, isAtEnd ? "characterScreen_MaxLevel" : "btn_LevelUp", costs);
  // The button has room for the coins only, so the experience of the same price gets its own label
  // and icon.
  _with.ShowPrice(costs, Currencies::kExperience, _notEnoughCurrencyColor, *_dinoLevelUpXpCostText,
                  *_dinoLevelUpXpCostIcon);
}

void DinoUpgradePanel::ShowRank(const Character& character, const CharacterSplinteredState& state) {
  const GameContent& content = _with.GetGameContent();
  const CostList costs = UserDataUtils::GetRankUpCosts(character, state, content, state.data.rank);
  const bool isAtEnd = state.data.rank >= UserDataUtils::GetMaxRank(character, content);
  _rankWidget->SetValue(state.data.rank);
  // A level that is too low is refused with a message when the player presses the popup's button.
  const bool isAvailable = !isAtEnd && UserDataUtils::CanAfford(costs, *_with.userDataController);
  ShowButton(_rankUp, isAvailable, isAtEnd, isAtEnd ? "characterScreen_MaxRank" : "btn_RankUp", costs);
  // At the highest rank there is no next price to compare with, so the bar is hidden and not
  // filled.
  _rankProgressBarWidget->object().setActive(!isAtEnd);
  if (!isAtEnd) _rankProgressBarWidget->SetData(costs, Currencies::kDNA);
}

// There are three cases: available shows the first button, not available now shows the second one
// with the price, and the end shows the second one disabled, without icon and price. The text is
// written to the second button only, so isAvailable has to be false at the end for the text about
// the maximum to be seen.
void DinoUpgradePanel::ShowButton(const DinoUpgradeButton& button, bool isAvailable, bool isAtEnd,
                                  std::string_view textKey, const CostList& costs) const {
  button.Affordable->object().setActive(isAvailable);
  button.Unaffordable->object().setActive(!isAvailable);
  button.Unaffordable->setInteractable(!isAtEnd);
  button.UnaffordableText->setText(_with.localizationProvider->GetText(textKey));
  button.Icon->setActive(!isAtEnd);
  button.Costs->setActive(!isAtEnd);
  _with.ShowPrice(costs, Currencies::kBasicCurrency, _notEnoughCurrencyColor, *button.CostText,
                  *button.CostIcon);
}

// ---- Unlocking

void DinoUnlockPanel::onCreated() {
  _unlockButton->onClicked.add(this, [this] { OnUnlockClicked(); });
}

void DinoUnlockPanel::Initialize(RosterWidgetServices services) {
  _with = std::move(services);
  _currencyWidget->Initialize(_with.localizationProvider);
}

void DinoUnlockPanel::Show(const Character& character) {
  // A missing entry and an empty list are treated alike: the creature has no price, the button can
  // be pressed, and both amounts are hidden.
  const CostList* price = _with.GetGameContent().Costs.find(character.costsArrayId);
  const bool hasPrice = price && !price->costs.empty();
  const bool canPay = !hasPrice || UserDataUtils::CanAfford(*price, *_with.userDataController);
  // Unlike the upgrade buttons, this one is disabled when the player can't pay, as no popup would
  // follow that explains the price.
  _unlockButton->setInteractable(canPay);
  _currencyWidget->object().setActive(hasPrice);
  _currentCurrencyText->object().setActive(hasPrice);
  if (!hasPrice) return;

  // The return above ensures that there is a first cost. Only this one is displayed, while canPay
  // was worked out from the whole list.
  const Cost& cost = price->costs.front();
  const ILocalizationProvider& texts = *_with.localizationProvider;
  const std::string amount = texts.GetText("int_number", {cost.amount});
  const int owned = UserDataUtils::GetForeseenBalance(_with.userDataController->GetWallet(), cost.id);
  _currencyWidget->SetItemSprite(_with.spritesContainer->GetCurrencySprite(cost.id));
  _currencyWidget->SetItemBackgroundSprite(_with.spritesContainer->GetCurrencyBackgroundSprite(cost.id));
  // The amount is already localized when the colour is put around it, so the markup doesn't pass
  // through the number format.
  _currencyWidget->SetItemAmountLocalizedText(
      canPay ? amount : InjectCssUtils::InjectCssColor(amount, _notEnoughCurrencyColor));
  _currentCurrencyText->setText(
      texts.GetText("generic_UpgradeItemsOwned_desc",
                    {InjectCssUtils::InjectCssText(texts.GetInt(owned), _currencyCssText)}));
}

}  // namespace Tessarin
