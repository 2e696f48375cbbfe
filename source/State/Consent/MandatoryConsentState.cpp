/*
 * Looks up a consent by its id and lets the start-up go on only when it is accepted. Until then
 * GetTransition sends the player through the inner states that begin with FetchConsentState.
 * OnEnter and OnExit enclose the stay in a step of the loading-time measurement.
 */
#include "State/Consent/MandatoryConsentState.h"

#include "State/Consent/FetchConsentState.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/StartUp/RetryPopup.h"
#include "State/Update/MandatoryAppUpdateCheckState.h"
#include "Utilities/Content/VantorUtils.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {

static constexpr const char* kStep = "mandatory_consent";

void MandatoryConsentState::OnEnter() {
  const Text& consentId = GetParameters<Parameters>().ConsentId;
  // An invalid consent service counts like a missing definition: _consent stays null, and the
  // player is asked to start again.
  if (const auto& consents = GetServices().vantorConsent; consents->IsValid())
    _consent = consents->GetConsent(consentId);
  GetServices().loadingTimeHelper->BeginStep(LoadingTimeHelper::kAppBootContext, kStep);
  if (_consent) return;
  logError("The content doesn't define the mandatory consent '" + consentId + "'.");
  forget(AskToStartAgainAsync());
}

void MandatoryConsentState::OnExit() {
  GetServices().loadingTimeHelper->EndStep(LoadingTimeHelper::kAppBootContext, kStep);
}

Transition MandatoryConsentState::GetTransition() {
  if (!_consent) return Transition::None();
  // Read from the record at each call, so the inner states need to report nothing back.
  if (ConsentExtensions::IsAccepted(_consent.get()))
    return Transition::Sibling<MandatoryAppUpdateCheckState>();
  return Transition::InnerEntry<FetchConsentState>({_consent});
}

// Offers a new session, because only other content can solve this problem.
Task<> MandatoryConsentState::AskToStartAgainAsync() {
  co_await AskToRetryAsync(GetServices().popupController.get(), GetExitToken());
  co_await GetServices().rebootController->ForceRebootAsync();
}

}  // namespace Tessarin
