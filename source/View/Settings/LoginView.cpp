/*
 * Sends the key of the clicked provider to a single event and switches between the buttons and the
 * login text. InitializeView subscribes the buttons before it shows the content;
 * HideLoginViewContent hides both objects.
 */
#include "View/Settings/LoginView.h"

#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::LoginView, Tessarin::TessarinView, Tessarin::LoginViewFields>;

namespace Tessarin {

void LoginView::InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                               Text facebookProviderKey) {
  const auto offer = [this](Button& button, Text key) {
    // Each handler owns its key, as the parameters are gone by the time of a click.
    Listen(button.onClicked, [this, key = std::move(key)] {
      OnLoginButtonClicked(key);
      ActivateLoggingInText(true);
    });
  };
  offer(*_appleLoginButton, std::move(appleProviderKey));
  offer(*_googleLoginButton, std::move(googleProviderKey));
  offer(*_facebookLoginButton, std::move(facebookProviderKey));
  // A guest's click doesn't show the login text.
  Listen(_continueAsGuestButton->onClicked,
         [this, key = std::move(guestProviderKey)] { OnLoginButtonClicked(key); });
  _contentObject->setActive(true);
}

void LoginView::HideLoginViewContent() {
  _contentObject->setActive(false);
  ActivateLoggingInText(false);
}

void LoginView::ActivateLoggingInText(bool shouldActivate) { _loggingInObject->setActive(shouldActivate); }

}  // namespace Tessarin
