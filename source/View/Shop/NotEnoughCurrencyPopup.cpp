/*
 * Tells the player how much of a currency is missing for a price, and lets him go to the shop or
 * just continue. PrepareOpening() writes the texts and connects the buttons. Each button notes a
 * source before it requests the closing, and OnStartClosing() turns that source into the context
 * for analytics.
 */
#include "View/Shop/NotEnoughCurrencyPopup.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "View/Shop/PopupClosure.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::NotEnoughCurrencyPopup, Tessarin::Popup,
                               Tessarin::NotEnoughCurrencyPopupFields>;

namespace Tessarin {

void NotEnoughCurrencyPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _popupData = args.Read<Parameters>();
  // A currency that has no entry here, or a blank key in it, gets the general title.
  const auto* currency = GetGameDefinitionDataController()->GetGameContent().CurrenciesGameSpecificData.find(
      _popupData->CurrencyId);
  _titleText->setText(GetLocalizationProvider()->GetText(currency && !isBlank(currency->errorMessageLocKey)
                                                             ? currency->errorMessageLocKey
                                                             : "notEnoughCurrency_title"));
  // For a price of 120 and a foreseen balance of 45, the text names 75.
  const int missing = _popupData->Price - UserDataUtils::GetForeseenBalance(
                                              GetUserDataController()->GetWallet(), _popupData->CurrencyId);
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  std::string description =
      texts.GetText("notEnoughCurrency_desc",
                    {texts.GetInt(missing), texts.GetText(format("{0}_desc", _popupData->CurrencyId))});
  // The keys are built from the currency's id: "gems" would use "gems_desc" and "gems_source". The
  // second line is added only if its key exists.
  if (const std::string source = format("{0}_source", _popupData->CurrencyId); texts.ContainsKey(source))
    description += '\n' + texts.GetText(source);
  _descriptionText->setText(description);
  // Exactly one of these two buttons is active.
  _purchaseButton->object().setActive(_popupData->CanPurchaseCurrency);
  _continueButton->object().setActive(!_popupData->CanPurchaseCurrency);
  Listen(_backButton->onClicked, [this] { CloseFrom("close"); });
  Listen(_continueButton->onClicked, [this] { CloseFrom("close"); });
  Listen(_purchaseButton->onClicked, &NotEnoughCurrencyPopup::HandlePurchaseClicked);
  // Replaces the source that an earlier opening may have left.
  _closureSource = "";
}

void NotEnoughCurrencyPopup::CloseFrom(Text closureSource) {
  _closureSource = std::move(closureSource);
  RequestClose();
}

void NotEnoughCurrencyPopup::HandlePurchaseClicked() {
  // The copy keeps the data alive while the callback runs. If the callback closes this popup or
  // gives it other data, _popupData differs and no second closing is requested. The source is set
  // before the call, because OnStartClosing() may already read it during the callback.
  const Parameters data = _popupData;
  _closureSource = "open_shop";
  data->OnPurchaseClicked(data->PreviousPopup);
  if (data == _popupData) RequestClose();
}

void NotEnoughCurrencyPopup::OnStartClosing() {
  Popup::OnStartClosing();
  // Without a source, the context stays as it was.
  if (!_closureSource.empty()) _context = ClosedBy(_closureSource, *this);
  _popupData = nullptr;
}

}  // namespace Tessarin
