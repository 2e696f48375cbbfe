/*
 * Keeps the player's tracking choice in the device preferences and joins it with the phone's
 * answer; after the first read the cached value is used.
 */
#include "State/Tracking/TrackingConsentManager.h"

#include "State/Tracking/AdTrackingConsent.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

namespace Tessarin {

constexpr std::string_view kPreference = "tracking_consent";

bool TrackingConsentManager::IsTrackingEnabled() const {
  if (!_isTrackingEnabled) _isTrackingEnabled = Device::preferences().getInt(kPreference, 1) == 1;
  return *_isTrackingEnabled;
}

void TrackingConsentManager::SetTrackingEnabled(bool isEnabled) {
  // An empty cache equals neither true nor false, so the first call saves and raises the event
  // even when it repeats the stored choice.
  if (std::exchange(_isTrackingEnabled, isEnabled) == isEnabled) return;
  Device::preferences().setInt(kPreference, isEnabled ? 1 : 0);
  OnTrackingEnabledChanged(isEnabled);
}

bool TrackingConsentManager::IsAllowed() const {
  return IsTrackingEnabled() &&
         AdTrackingConsent::GetAuthorizationStatus() == TrackingConsentStatus::Authorized;
}

}  // namespace Tessarin
