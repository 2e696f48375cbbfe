/*
 * Reads the phone's tracking consent and raises an event when it differs from the last known
 * status.
 */
#include "State/Tracking/AdTrackingConsent.h"

#include "engine/services/Phone.h"

namespace Tessarin {

TrackingConsentStatus AdTrackingConsent::GetAuthorizationStatus() {
  const TrackingConsentStatus status = phone<TrackingPrompt>().status;
  // The new status is stored before the event is raised, so a listener that asks again doesn't
  // raise it a second time.
  if (std::exchange(*_lastAuthorizationStatus, status) != status) (*OnAuthorizationStatusChanged)(status);
  return status;
}

Task<TrackingConsentStatus> AdTrackingConsent::RequestAuthorizationAsync() {
  // The answer is read back through GetAuthorizationStatus(), so listeners hear of a change before
  // the caller does.
  co_await phone<TrackingPrompt>().request();
  co_return GetAuthorizationStatus();
}

}  // namespace Tessarin
