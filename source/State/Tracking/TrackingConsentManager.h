#pragma once

namespace Tessarin {

// The switch in the settings by which the player allows tracking; it is on until he switches it off. It holds for
// the device, whatever the account.
class TrackingConsentManager final : public Service {
 public:
  bool IsTrackingEnabled() const;
  void SetTrackingEnabled(bool isEnabled);

  Event<bool> OnTrackingEnabledChanged;

 private:
  mutable std::optional<bool> _isTrackingEnabled;  // Caches the preference.
};

}  // namespace Tessarin
