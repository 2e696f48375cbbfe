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

// Offers the player to sign in with an account, or to go on as a guest. Whoever opens it acts on the answers and
// closes it: it has no record and does not wait in the popup queue.
class LoginPopup final : public Popup, LoginPopupFields {
 public:
  using Parameters = Aldoran::NoParameters;

  Event<> OnContinueButtonClicked;
  Event<const Text&> OnLoginButtonClicked;  // Gives the provider's key.

  // Right after the opening. The guest's key is never told.
  void InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                      Text facebookProviderKey);

 protected:
  void OnEndOpening() override;

 private:
  Text _appleProviderKey, _googleProviderKey, _facebookProviderKey;
};

}  // namespace Tessarin
