#pragma once
#include "View/Popups/Popup.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct LoginPopupFields {
  Ref<Button> _continueAsGuestButton;
  Ref<Button> _appleLoginButton;
  Ref<Button> _googleLoginButton;
  Ref<Button> _facebookLoginButton;
};

// Offers to log in with an account or to continue as a guest. Its owner handles the events and closes it: it
// has no record, and doesn't wait in the queue of popups.
class LoginPopup final : public Popup, LoginPopupFields {
 public:
  using Parameters = Aldoran::NoParameters;

  Event<> OnContinueButtonClicked;
  Event<const Text&> OnLoginButtonClicked;  // Passes the provider's key.

  // Call it right after opening the popup. The guest's key is never passed to the event.
  void InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                      Text facebookProviderKey);

 protected:
  void OnEndOpening() override;

 private:
  Text _appleProviderKey, _googleProviderKey, _facebookProviderKey;
};

}  // namespace Tessarin
