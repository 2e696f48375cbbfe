/*
 * Shows prices: in a widget with the player's amount, on a button that pairs a list of costs with
 * such widgets, and on a button styled by an asset. CostButton takes balances from the user data
 * and sends the answer of CanPurchase to its ButtonWithStates as a state. CostWidget and
 * CostButton need Initialize before UpdateValues, as it stores the objects that are read there;
 * ShowPrice does this by itself.
 */
#include "View/Widgets/CostWidgets.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "View/Widgets/ButtonWithStates.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CostWidget, engine::Component, Tessarin::CostWidgetFields>;
template struct reflect::Class<Tessarin::CostButton, engine::Component, Tessarin::CostButtonFields>;
template struct reflect::Class<Tessarin::CurrencyCostButton, engine::Component,
                               Tessarin::CurrencyCostButtonFields>;

namespace Tessarin {

void CostWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
}

void CostWidget::UpdateValues(float numerator, float denominator, const Ref<Sprite>& iconSprite,
                              const Ref<Sprite>& backgroundSprite) {
  const ILocalizationProvider& texts = *_localizationProvider;
  if (_numeratorText) _numeratorText->setText(texts.GetText("int_number", {numerator}));
  if (_denominatorText) {
    // The price is formatted as a number first and then put into the text of the fraction, so both
    // forms show it in the same number format.
    const std::string price = texts.GetText("int_number", {denominator});
    _denominatorText->setText(_shouldShowFraction ? texts.GetText("partial_fraction_number", {price})
                                                  : price);
  }
  if (_iconImage && iconSprite) _iconImage->setSprite(iconSprite);
  if (!_backgroundImage) return;
  _backgroundImage->object().setActive(static_cast<bool>(backgroundSprite));
  if (backgroundSprite) _backgroundImage->setSprite(backgroundSprite);
}

void CostWidget::ShowPrice(const List<Cost>& costs, const SpritesContainer& sprites,
                           Ref<const ILocalizationProvider> localizationProvider) {
  object().setActive(!costs.empty());
  // An empty list hides the whole object and leaves its contents alone. costs[0] may be read only
  // after this check.
  if (costs.empty()) return;
  Initialize(std::move(localizationProvider));
  // No balance is known here, so the numerator's label, if there is one, shows 0.
  UpdateValues(0, static_cast<float>(costs[0].amount), sprites.GetCurrencySprite(costs[0].id), nullptr);
}

Button& CostButton::GetButton() const { return *_buttonWithStates->GetStateButton(); }

void CostButton::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                            Ref<const UserDataController> userDataController,
                            Ref<const SpritesContainer> spritesContainer) {
  _userDataController = std::move(userDataController);
  _spritesContainer = std::move(spritesContainer);
  // Starts in state 0, so the button looks payable until the first UpdateValues. The provider
  // isn't moved, because the widgets below need it too.
  _buttonWithStates->Setup(localizationProvider, 0);
  for (const Ref<CostWidget>& widget : _costWidgets) widget->Initialize(localizationProvider);
}

void CostButton::UpdateValues(const List<Cost>& costs, const PurchaseTerms& terms) {
  // Widget i shows cost i. With 3 widgets and 2 costs, the third widget gets zeros and no
  // background. Costs beyond the last widget aren't shown, but CanPurchase still gets the whole
  // list.
  for (std::size_t i = 0; i < _costWidgets.size(); ++i) {
    if (i >= costs.size()) {
      _costWidgets[i]->UpdateValues(0, 0, nullptr, nullptr);
      continue;
    }
    const int balance = UserDataUtils::GetForeseenBalance(_userDataController->GetWallet(), costs[i].id);
    _costWidgets[i]->UpdateValues(static_cast<float>(balance), static_cast<float>(costs[i].amount),
                                  _spritesContainer->GetCurrencySprite(costs[i].id),
                                  _spritesContainer->GetCurrencyBackgroundSprite(costs[i].id));
  }
  _buttonWithStates->ShowState(CanPurchase(costs, terms) ? 0 : 1);
  // Pressed without enough money, it may still lead to the shop.
  GetButton().setInteractable(costs.present());
}

bool CostButton::CanPurchase(const List<Cost>& costs, const PurchaseTerms& terms) const {
  // The limit comes first, so with 0 purchases left nothing can be bought, even if IgnoreCostCheck
  // is set.
  if (terms.PurchasesLeft && *terms.PurchasesLeft < 1) return false;
  return CanAffordCost(costs, terms.IgnoreCostCheck);
}

bool CostButton::CanAffordCost(const List<Cost>& costs, bool ignoreCostCheck) const {
  // ignoreCostCheck wins even over an absent list, but UpdateValues doesn't make the button
  // interactable then.
  return ignoreCostCheck || (costs.present() && UserDataUtils::CanAfford(costs, *_userDataController));
}

void CurrencyCostButton::Init(Ref<const SpritesContainer> spritesContainer) {
  _spritesContainer = std::move(spritesContainer);
}

void CurrencyCostButton::UpdateButton(const ShopPurchaseButtonData& buttonData, Text text,
                                      const Text& costId) {
  _purchaseText->setText(std::move(text));
  _purchaseText->setColor(buttonData.TextColor);
  _purchaseButtonBackground->setSprite(buttonData.BackgroundSprite);
  _purchaseButtonBackground->setColor(buttonData.BackgroundColor);
  // Before Init there is no container, so the icon is null even with an id.
  const Ref<Sprite> icon =
      costId && _spritesContainer ? _spritesContainer->GetCurrencySprite(costId) : nullptr;
  ShowOrHide(*_purchaseIcon, icon);
}

void CurrencyCostButton::SetInteractable(bool isInteractable) { _button->setInteractable(isInteractable); }

}  // namespace Tessarin
