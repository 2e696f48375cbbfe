/*
 * Gets one consent accepted and stored by the backend, with or without a screen. Both ways send it
 * through SetConsentAsync, whose success sets _isConsentCompleted, and GetTransition then moves on
 * to ConsentCompletedState.
 */
#include "State/Consent/WaitForConsentState.h"

#include "Core/Analytics/GameEvents.h"
#include "State/Consent/LocalConsentState.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Content/VantorUtils.h"
#include "framework/Analytics/AnalyticsDispatcher.h"

namespace Tessarin {

void WaitForConsentState::OnEnter() {
  _consent = GetParameters<Parameters>().Consent;
  if (_consent->GetId() == Constants::ConsentIds::kMandatoryGDPR && LocalConsentState::IsAcceptedOnDevice()) {
    SendFTUEAnalyticStatementForGDPR();
    // Without a screen there is no button for another try, so the sending has to be repeated from
    // here.
    forget(KeepTryingAsync([this] { return SetConsentAsync(); }));
  } else {
    _screen.Show(GetServices(), _consent->GetId(), [this] { HandleContinueRequested(); });
  }
}

void WaitForConsentState::OnExit() { _screen.Close(); }

Transition WaitForConsentState::GetTransition() {
  return _isConsentCompleted ? Transition::Sibling<ConsentCompletedState>() : Transition::None();
}

void WaitForConsentState::HandleContinueRequested() {
  SendFTUEAnalyticStatementForGDPR();
  forget(SetConsentAsync());
}

void WaitForConsentState::SendFTUEAnalyticStatementForGDPR() {
  GetServices().analyticsDispatcher->LogEvent(
      FTUEStepEvent({.step_name = "GDPR", .ftue_sequence = "Intro Meta"}));
}

Task<bool> WaitForConsentState::SetConsentAsync() {
  _screen.SetLoading(true);
  // Runs however the coroutine ends. After a failure the flag is false and the button returns for
  // another press; after a success the loading widget stays until OnExit closes the screen.
  const engine::OnExit backToTheButton([this] { _screen.SetLoading(_isConsentCompleted); });
  const bool isSet = (co_await _consent->Set(true)).success;
  // An answer that leaves the record unaccepted is a failure too: the mandatory state would wait for ever.
  _isConsentCompleted = isSet && ConsentExtensions::IsAccepted(_consent.get());
  co_return _isConsentCompleted;
}

}  // namespace Tessarin
