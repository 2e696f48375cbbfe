/*
 * Compares the player's balance of one currency with a price, and shows both as a fraction and as
 * a bar. Setup has to come first, since it stores the services and the currencies and prepares the
 * bar. SetData then picks the cost and hands the two amounts to ShowFraction and to the bar.
 * OverwriteProgressData writes to the same label and bar, so whichever of the two was called last
 * is what the player sees.
 */
#include "View/Roster/DinoProgressBarWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoProgressBarWidget, engine::Component,
                               Tessarin::DinoProgressBarWidgetFields>;

namespace Tessarin {

void DinoProgressBarWidget::Setup(Ref<const UserDataController> userDataController,
                                  Ref<const SpritesContainer> spritesContainer,
                                  Ref<const ILocalizationProvider> localizationProvider,
                                  const List<Currency>& currencies) {
  _userDataController = std::move(userDataController);
  _spritesContainer = std::move(spritesContainer);
  _localizationProvider = std::move(localizationProvider);
  _currencies = &currencies;
  _progressBarWidget->Setup(_progressBarUpdateTime, false);
}

void DinoProgressBarWidget::SetData(const CostList& costList, std::string_view currencyGroup) {
  // A cost carries the id of its currency but not the group, so the group is looked up in the list
  // of currencies. If a price consists of coins and then DNA, and the DNA group is wanted, the
  // coins fail the test and the second cost is taken.
  const Cost* cost = std::ranges::find_if(costList.costs, [&](const Cost& each) {
    return std::ranges::any_of(*_currencies, [&](const Currency& currency) {
      return currency.id == each.id && currency.currencyGroup == currencyGroup;
    });
  });
  // Leaves the icons, the text and the bar as they were before the call.
  if (cost == costList.costs.end()) return;

  if (_currencyImage) _currencyImage->setSprite(_spritesContainer->GetCurrencySprite(cost->id));
  if (_currencyBackgroundImage) {
    const Ref<Sprite> background = _spritesContainer->GetCurrencyBackgroundSprite(cost->id);
    ShowOrHide(*_currencyBackgroundImage, background);
  }
  const int owned = UserDataUtils::GetForeseenBalance(_userDataController->GetWallet(), cost->id);
  ShowFraction(owned, cost->amount);
  // The bar gets both amounts rather than their ratio: 30 and 50, not 0.6.
  _progressBarWidget->UpdateProgressBarFill(static_cast<float>(owned), static_cast<float>(cost->amount), 0);
}

// Having exactly the price counts as enough: 50 of 50 gets the normal numerator format and the
// full sprite, 49 of 50 the other two.
void DinoProgressBarWidget::ShowFraction(int owned, int required) const {
  const bool isEnough = owned >= required;
  const std::string numerator = InjectCssUtils::InjectCssText(
      _localizationProvider->GetInt(owned), isEnough ? _numeratorCssText : _numeratorUnaffordableCssText);
  const std::string denominator =
      InjectCssUtils::InjectCssText(_localizationProvider->GetInt(required), _denominatorCssText);
  // The numbers already carry their own formats when they are put into the fraction. The format
  // around the whole comes last and so encloses both.
  _fillRatioText->setText(InjectCssUtils::InjectCssText(
      _localizationProvider->GetText("genericProgressBar_GoalFraction_desc", {numerator, denominator}),
      _slashCssText));
  _progressBarImage->setSprite(isEnough ? _fullSprite : _normalSprite);
}

void DinoProgressBarWidget::ChangeCurrencyDisplayed(bool isDisplayed) {
  for (const Ref<Picture>& image : {_currencyImage, _currencyBackgroundImage})
    if (image) image->object().setActive(isDisplayed);
}

void DinoProgressBarWidget::OverwriteProgressData(const Text& textKey, float fillRatio) {
  _fillRatioText->setText(_localizationProvider->GetText(textKey));
  // With a goal of 1 the ratio itself is the progress, so 0.4 is passed as 0.4 of 1. The sprite of
  // the bar is left as ShowFraction last set it.
  _progressBarWidget->UpdateProgressBarFill(fillRatio, 1, 0);
}

}  // namespace Tessarin
