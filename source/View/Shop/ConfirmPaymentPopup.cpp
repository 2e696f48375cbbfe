/*
 * Fills a popup that asks the player to confirm a payment, at a fixed cost or at one that changes
 * while the popup is open. UpdateData() decides between the two by what the data holds. For a
 * changing cost it creates a poller, which onUpdate() drives and whose event leads back to
 * ShowCost(). Closing drops the poller together with the data.
 */
#include "View/Shop/ConfirmPaymentPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/UserDataUtils.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ConfirmPaymentPopup, Tessarin::Popup,
                               Tessarin::ConfirmPaymentPopupFields>;

namespace Tessarin {

void ConfirmPaymentPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _titleText->setText(texts.GetText(_data->TitleLocalizationKey));
  _descriptionText->setText(
      texts.GetText(_data->DescriptionLocalizationKey, ToFormat(_data->DescriptionLocalizationArguments)));
  _currencyImage->setSprite(GetSessionSpritesContainer()->GetCurrencySprite(_data->GetCostId()));
  // A poller left from earlier data would go on overwriting a fixed price.
  _skipCostPoller.reset();
  if (const Cost* cost = std::get_if<Cost>(&_data->CostData)) return ShowCost(cost->amount);

  const auto& skip = std::get<SkipCostData>(_data->CostData);
  _skipCostPoller.emplace(skip.Action, *skip.ActionParameters, GetUserDataController()->GetTime());
  // The cast drops the fraction: a cost of 12.9 is shown, and compared with the balance, as 12.
  _skipCostPoller->OnCostChanged.add(this, [this](float cost) { ShowCost(static_cast<int>(cost)); });
  ShowCost(static_cast<int>(_skipCostPoller->GetCurrentCost()));
}

void ConfirmPaymentPopup::ShowCost(int amount) {
  _costText->setText(GetLocalizationProvider()->GetInt(amount));
  // The exact amount is enough: with a cost of 50, a balance of 50 enables the button and 49
  // disables it.
  _paymentButton->setInteractable(
      UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), _data->GetCostId()) >= amount);
}

void ConfirmPaymentPopup::onUpdate() {
  if (_skipCostPoller) _skipCostPoller->Poll();
}

void ConfirmPaymentPopup::OnStartOpening() {
  Popup::OnStartOpening();
  Listen(_cancelButton->onClicked, &ConfirmPaymentPopup::RequestClose);
  Listen(_paymentButton->onClicked, &ConfirmPaymentPopup::HandlePaymentClicked);
}

void ConfirmPaymentPopup::HandlePaymentClicked() {
  // The copy keeps the data alive during the callback, which may close this popup or give it other
  // data. In both cases _data has changed, and the popup must not be closed from here.
  const Parameters data = _data;
  data->OnPurchaseClicked(*data);
  if (data == _data) RequestClose();
}

void ConfirmPaymentPopup::OnStartClosing() {
  Popup::OnStartClosing();
  // Without the poller, onUpdate() can't reach ShowCost(), which reads _data.
  _skipCostPoller.reset();
  _data = nullptr;
}

}  // namespace Tessarin
