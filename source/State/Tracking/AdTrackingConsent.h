#pragma once
#include "engine/frame/Static.h"
#include "engine/services/TrackingPrompt.h"

namespace Tessarin {

using TrackingConsentStatus = TrackingPrompt::Status;

// Whether the phone allows the game to track its player for advertising. On this platform it always does. The
// player's own choice in the game's settings is in TrackingConsentManager, and is needed too.
class AdTrackingConsent {
 public:
  static TrackingConsentStatus GetAuthorizationStatus();
  static Task<TrackingConsentStatus> RequestAuthorizationAsync();

  // Raised when either function finds that the status has changed. Before the first call it is NotDetermined.
  static inline Static<Event<TrackingConsentStatus>> OnAuthorizationStatusChanged;

 private:
  static inline Static<TrackingConsentStatus> _lastAuthorizationStatus{TrackingConsentStatus::NotDetermined};
};

}  // namespace Tessarin
