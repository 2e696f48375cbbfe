#pragma once

namespace Tessarin {

// The switch in the settings with which the player allows tracking. It is on by default. It applies to the
// device, whatever the account.
class TrackingConsentManager final : public Service {
 public:
  bool IsTrackingEnabled() const;
  void SetTrackingEnabled(bool isEnabled);

  Event<bool> OnTrackingEnabledChanged;

 private:
  mutable std::optional<bool> _isTrackingEnabled;  // Caches the preference.
};

}  // namespace Tessarin
