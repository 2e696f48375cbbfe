#pragma once
#include "engine/services/TrackingPrompt.h"

namespace Tessarin {

using TrackingConsentStatus = TrackingPrompt::Status;

// Whether the phone lets the game track its player for advertising; on this platform it always does. What the
// player has chosen in the game's settings stands in TrackingConsentManager.
class AdTrackingConsent {
 public:
  static TrackingConsentStatus GetAuthorizationStatus();
  static Task<TrackingConsentStatus> RequestAuthorizationAsync();

  // One of these two has found another status than the last time, or than NotDetermined at first.
  static inline Event<TrackingConsentStatus> OnAuthorizationStatusChanged;

 private:
  static const LoopHook atShutDown;
  static inline TrackingConsentStatus _lastAuthorizationStatus = TrackingConsentStatus::NotDetermined;
};

}  // namespace Tessarin
