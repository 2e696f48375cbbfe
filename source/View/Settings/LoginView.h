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
  Ref<SceneObject> _loggingInObject;  // Says that a login is under way.
  Ref<SceneObject> _contentObject;    // Holds the buttons.
};

// The choice of the LoginPopup as a screen of its own. No state opens it yet.
class LoginView final : public TessarinView, public ILocalizedView, LoginViewFields {
 public:
  Event<const Text&> OnLoginButtonClicked;  // Gives the provider's key, also the guest's.

  // Once for each opening, after it.
  void InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                      Text facebookProviderKey);
  void HideLoginViewContent();
  void ActivateLoggingInText(bool shouldActivate);

 protected:
};

}  // namespace Tessarin
