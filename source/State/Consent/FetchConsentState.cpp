/*
 * Brings the record of one consent up to date and hands it on to WaitForConsentState. OnEnter
 * starts the request and GetTransition watches _isConsentFetched. A failure leads through
 * OfferRetry and the closing of its popup back to FetchConsentAsync, as often as needed.
 */
#include "State/Consent/FetchConsentState.h"

#include "State/Consent/WaitForConsentState.h"
#include "Utilities/Content/VantorUtils.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {

FetchConsentState::RetryFetchConsentPopupData::RetryFetchConsentPopupData() {
  TitleLocalizationKey = "consent_error_title";
  Buttons.push_back(std::make_shared<PopupButtonData>());
  Buttons.front()->LocalizationKey = "btn_consent_retry";
}

void FetchConsentState::RetryFetchConsentPopupData::SetCanBeClosedWithBackButton(bool canBeClosed) {
  Buttons.front()->ShouldInvokeWhenBackIsPressed = canBeClosed;
}

void FetchConsentState::OnEnter() {
  _consent = GetParameters<Parameters>().Consent;
  _isConsentFetched = ConsentExtensions::IsUpToDate(_consent.get());
  if (!_isConsentFetched) forget(FetchConsentAsync());
}

void FetchConsentState::OnExit() {
  // The popup belongs to the popup controller and would otherwise stay open after the state has
  // gone.
  if (_retryFetchConsentPopupData)
    GetServices().popupController->TryToCancelPopup(_retryFetchConsentPopupData);
}

Transition FetchConsentState::GetTransition() {
  return _isConsentFetched ? Transition::Sibling<WaitForConsentState>({_consent}) : Transition::None();
}

Task<> FetchConsentState::FetchConsentAsync() {
  _isConsentFetched = (co_await _consent->Fetch()).success;
  if (!_isConsentFetched) OfferRetry();
}

void FetchConsentState::OfferRetry() {
  PopupController& popups = *GetServices().popupController;
  _retryFetchConsentPopupData = std::make_shared<RetryFetchConsentPopupData>();
  _retryFetchConsentPopupData->DescriptionLocalizationKey = "server_generic_error_desc";
  // Added before the popup is shown, so that its closing can't be missed.
  popups.OnPopupClosed.add(this, &FetchConsentState::FetchConsent);
  popups.ShowPopup<InformationPopup>(_retryFetchConsentPopupData);
}

void FetchConsentState::FetchConsent(const std::shared_ptr<PopupData>& closedPopup) {
  PopupController& popups = *GetServices().popupController;
  // The event reports other popups too. Ours is also ignored while the controller says that it
  // will come back.
  if (closedPopup != _retryFetchConsentPopupData || popups.WillComeBack(*closedPopup)) return;
  // OfferRetry adds the listener again after the next failure, and without a popup OnExit has
  // nothing to cancel.
  popups.OnPopupClosed.remove(this);
  _retryFetchConsentPopupData = nullptr;
  forget(FetchConsentAsync());
}

}  // namespace Tessarin
