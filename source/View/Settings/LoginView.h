#pragma once
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct LoginViewFields {
  Ref<Button> _appleLoginButton;
  Ref<Button> _googleLoginButton;
  Ref<Button> _facebookLoginButton;
  Ref<Button> _continueAsGuestButton;
  Ref<SceneObject> _loggingInObject;  // Shown during a login.
  Ref<SceneObject> _contentObject;    // Contains the buttons.
};

// Offers the same as the LoginPopup, but as a screen. No state opens it yet.
class LoginView final : public TessarinView, public ILocalizedView, LoginViewFields {
 public:
  Event<const Text&> OnLoginButtonClicked;  // Passes the provider's key, also that of the guest.

  // Call it once after each opening.
  void InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                      Text facebookProviderKey);
  void HideLoginViewContent();
  void ActivateLoggingInText(bool shouldActivate);

 protected:
};

}  // namespace Tessarin
