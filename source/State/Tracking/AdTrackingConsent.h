#pragma once
#include "engine/frame/Static.h"
#include "engine/services/TrackingPrompt.h"

namespace Tessarin {

using TrackingConsentStatus = TrackingPrompt::Status;

// Whether the phone lets the game track its player for advertising; on this platform it always does. What the
// player has chosen in the game's settings stands in TrackingConsentManager.
class AdTrackingConsent {
 public:
  static TrackingConsentStatus GetAuthorizationStatus();
  static Task<TrackingConsentStatus> RequestAuthorizationAsync();

  // Raised when either function finds that the status has changed. The status before the first call counts as
  // NotDetermined.
  static inline Static<Event<TrackingConsentStatus>> OnAuthorizationStatusChanged;

 private:
  static inline Static<TrackingConsentStatus> _lastAuthorizationStatus{TrackingConsentStatus::NotDetermined};
};

}  // namespace Tessarin
