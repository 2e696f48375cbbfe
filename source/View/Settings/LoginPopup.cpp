/*
 * Turns clicks on four buttons into two events: one without a value for the guest, and one that
 * carries the key of the chosen provider. InitializeView stores the keys, and the subscriptions
 * begin only when the opening has ended.
 */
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
  Listen(_continueAsGuestButton->onClicked, [this] { OnContinueButtonClicked(); });
  // The handler reads the member at the click, so it passes the key stored last.
  Listen(_appleLoginButton->onClicked, [this] { OnLoginButtonClicked(_appleProviderKey); });
  Listen(_googleLoginButton->onClicked, [this] { OnLoginButtonClicked(_googleProviderKey); });
  Listen(_facebookLoginButton->onClicked, [this] { OnLoginButtonClicked(_facebookProviderKey); });
}

}  // namespace Tessarin
