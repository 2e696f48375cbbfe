#pragma once

namespace Tessarin {

// The switch in the settings with which the player allows tracking and the use of his advertising id. It is on by
// default. It applies to the device, whatever the account.
class TrackingConsentManager final : public Service {
 public:
  bool IsTrackingEnabled() const;
  void SetTrackingEnabled(bool isEnabled);
  bool IsAllowed() const;  // By the player, and by his phone too.

  Event<bool> OnTrackingEnabledChanged;

 private:
  mutable std::optional<bool> _isTrackingEnabled;  // Caches the preference.
};

}  // namespace Tessarin
