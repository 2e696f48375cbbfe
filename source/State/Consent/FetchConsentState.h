#pragma once
#include "Data/Popups/InformationPopupData.h"
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Fetches the player's answers from the backend, unless they are known already. After a failure it tries again as soon as
// the player has closed the popup about it.
class FetchConsentState final : public TessarinStateBase {
 public:
  struct Parameters {
    std::shared_ptr<Aldoran::Vantor::Consent::Consent> Consent;
  };

  // Its only button closes it.
  struct RetryFetchConsentPopupData final : InformationPopupData {
    RetryFetchConsentPopupData();
    void SetCanBeClosedWithBackButton(bool canBeClosed);  // By default it can't.
  };

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  void FetchConsent(const std::shared_ptr<PopupData>& closedPopup);
  Task<> FetchConsentAsync();
  void OfferRetry();

  std::shared_ptr<RetryFetchConsentPopupData> _retryFetchConsentPopupData;  // Null until a fetch fails.
  std::shared_ptr<Aldoran::Vantor::Consent::Consent> _consent;
  bool _isConsentFetched = false;
};

}  // namespace Tessarin
