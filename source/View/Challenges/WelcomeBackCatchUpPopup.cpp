/*
 * Shows a missed day with the price for restoring it, or a section without an offer when the data
 * lacks a currency or costs. UpdateData() stores the shared data and picks the section; only then
 * may ShowDay() run, as it reads the currency and the first cost. Once opening starts, two buttons
 * close the popup, and the cost button passes the data and its costs to the callback that the data
 * carries. The popup itself neither charges nor restores anything.
 */
#include "View/Challenges/WelcomeBackCatchUpPopup.h"

#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Challenges/WelcomeBackDayWidget.h"
#include "View/Widgets/CostWidgets.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::WelcomeBackCatchUpPopup, Tessarin::Popup,
                               Tessarin::WelcomeBackCatchUpPopupFields>;

namespace Tessarin {

void WelcomeBackCatchUpPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _popupData = args.Read<Parameters>();
  // ShowDay() dereferences the currency and takes the front of the costs, so both must be there. A
  // currency with an empty list still leads to the other section.
  const bool canRestore = _popupData->WelcomeBackCurrency && !_popupData->Costs.empty();
  _noCountersLeftSection->setActive(!canRestore);
  _restoreDaySection->setActive(canRestore);
  if (canRestore) ShowDay();
}

void WelcomeBackCatchUpPopup::ShowDay() {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _descriptionText->setText(
      texts.GetText("WelcomeBack_RestoreMissedDay_desc",
                    {UserDataUtils::GetForeseenBalance(_popupData->WelcomeBackCurrency.get())}));
  // Only the first cost is displayed, though a click later hands over the whole list.
  const Cost& cost = _popupData->Costs.front();
  const bool isPaidWithAdvert = cost.type == Constants::RewardTypes::kAdvert;
  _currencyCostButton->Init(GetSessionSpritesContainer());
  _currencyCostButton->UpdateButton(isPaidWithAdvert ? *_freePurchaseButtonData : *_regularPurchaseButtonData,
                                    isPaidWithAdvert ? texts.GetText("btn_Watch") : texts.GetInt(cost.amount),
                                    cost.id);
  _welcomeBackDayWidget->Initialize(_popupData->Reward, _popupData->IndexDay, /*isHighlightDay=*/false,
                                    RewardServicesOf(*this));
  // Initialize() leaves the day's state alone, so it is set separately here.
  _welcomeBackDayWidget->SetState(static_cast<WelcomeBackDayState>(_popupData->WelcomeBackDayState));
}

void WelcomeBackCatchUpPopup::OnStartOpening() {
  Popup::OnStartOpening();
  Listen(_closeButton->onClicked, &WelcomeBackCatchUpPopup::RequestClose);
  Listen(_backgroundButton->onClicked, &WelcomeBackCatchUpPopup::RequestClose);
  Listen(_currencyCostButton->GetButton().onClicked, &WelcomeBackCatchUpPopup::InvokeOnCatchUpRequested);
}

void WelcomeBackCatchUpPopup::InvokeOnCatchUpRequested() {
  const Parameters data = _popupData;  // Its owner may close the popup.
  data->OnCatchUpRequested(*data, data->Costs);
}

bool WelcomeBackCatchUpPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // A tooltip that gets hidden uses up the key press, so closing the popup then takes a second
  // one.
  if (GetTooltipController()->TryHideTooltip()) return true;
  if (!AcceptsBackKey(isFTUECurrentlyPlaying)) return false;
  RequestClose();
  return true;
}

}  // namespace Tessarin
