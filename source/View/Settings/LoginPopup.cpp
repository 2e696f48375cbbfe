#include "View/Settings/LoginPopup.h"

#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::LoginPopup, Tessarin::Popup, Tessarin::LoginPopupFields>;

namespace Tessarin {

void LoginPopup::InitializeView(Text /*guestProviderKey*/, Text appleProviderKey, Text googleProviderKey,
                                Text facebookProviderKey) {
  _appleProviderKey = std::move(appleProviderKey);
  _googleProviderKey = std::move(googleProviderKey);
  _facebookProviderKey = std::move(facebookProviderKey);
}

void LoginPopup::OnEndOpening() {
  Popup::OnEndOpening();
  _continueAsGuestButton->onClicked.add(this, [this] { OnContinueButtonClicked(); });
  _appleLoginButton->onClicked.add(this, [this] { OnLoginButtonClicked(_appleProviderKey); });
  _googleLoginButton->onClicked.add(this, [this] { OnLoginButtonClicked(_googleProviderKey); });
  _facebookLoginButton->onClicked.add(this, [this] { OnLoginButtonClicked(_facebookProviderKey); });
}

void LoginPopup::OnStartClosing() {
  Popup::OnStartClosing();
  for (const Ref<Button>& button :
       {_continueAsGuestButton, _appleLoginButton, _googleLoginButton, _facebookLoginButton})
    button->onClicked.remove(this);
}

}  // namespace Tessarin
