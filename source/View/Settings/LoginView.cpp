#include "View/Settings/LoginView.h"

#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::LoginView, Tessarin::TessarinView, Tessarin::LoginViewFields>;

namespace Tessarin {

void LoginView::InitializeView(Text guestProviderKey, Text appleProviderKey, Text googleProviderKey,
                               Text facebookProviderKey) {
  const auto offer = [this](Button& button, Text key) {
    button.onClicked.add(this, [this, key = std::move(key)] {
      OnLoginButtonClicked(key);
      ActivateLoggingInText(true);
    });
  };
  offer(*_appleLoginButton, std::move(appleProviderKey));
  offer(*_googleLoginButton, std::move(googleProviderKey));
  offer(*_facebookLoginButton, std::move(facebookProviderKey));
  _continueAsGuestButton->onClicked.add(
      this, [this, key = std::move(guestProviderKey)] { OnLoginButtonClicked(key); });
  _contentObject->setActive(true);
}

void LoginView::HideLoginViewContent() {
  _contentObject->setActive(false);
  ActivateLoggingInText(false);
}

void LoginView::ActivateLoggingInText(bool shouldActivate) { _loggingInObject->setActive(shouldActivate); }

void LoginView::OnStartClosing() {
  TessarinView::OnStartClosing();
  for (const Ref<Button>& button :
       {_appleLoginButton, _googleLoginButton, _facebookLoginButton, _continueAsGuestButton})
    button->onClicked.remove(this);
}

}  // namespace Tessarin
