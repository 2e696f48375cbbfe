#include "State/Consent/FetchConsentState.h"

#include "State/Consent/WaitForConsentState.h"
#include "Utilities/Content/VantorUtils.h"

namespace Tessarin {

void FetchConsentState::OnEnter() {
  _consent = GetParameters<Parameters>().Consent;
  _isConsentFetched = ConsentExtensions::IsUpToDate(_consent.get());
  if (_isConsentFetched) return;
  forget(KeepTryingAsync([this] { return FetchConsentAsync(); }));
}

Transition FetchConsentState::GetTransition() {
  return _isConsentFetched ? Transition::Sibling<WaitForConsentState>({_consent}) : Transition::None();
}

Task<bool> FetchConsentState::FetchConsentAsync() {
  _isConsentFetched = (co_await _consent->Fetch()).success;
  co_return _isConsentFetched;
}

}  // namespace Tessarin
