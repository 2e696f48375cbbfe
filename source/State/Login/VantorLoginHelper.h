#pragma once
#include "framework/Vantor/Login/VantorLogin.h"

namespace Tessarin {

class PopupController;
class RebootController;

// All that a session does with accounts, and the popups that go with it.
class VantorLoginHelper final : public Service {
 public:
  using VantorLogin = Aldoran::Vantor::Login::VantorLogin;

  VantorLoginHelper(std::shared_ptr<VantorLogin> vantorLogin,
                    std::shared_ptr<PopupController> popupController,
                    std::shared_ptr<RebootController> rebootController);

  VantorLogin& GetVantorLogin() const;
  const std::string& GetVantorUserId() const;

  Task<> Logout(bool shouldSkipPopup);  // and reboot; when it fails the player is told so, and stays
  Task<> ForceLogout();                 // without a question, and with a reboot whatever the backend says
};

}  // namespace Tessarin
