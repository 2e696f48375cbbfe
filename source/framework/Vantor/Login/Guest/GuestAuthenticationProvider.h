#pragma once
#include "framework/Vantor/Login/Guest/GuestLogin.h"

namespace Aldoran::Vantor::Login {

// The backend's own accounts, for players who have no other.
class GuestAuthenticationProvider final : public Service, public IAuthenticationProvider {
 public:
  std::string_view GetProviderKey() const override { return "vantor"; }
  std::shared_ptr<ILoginService> GetLoginService() const override { return _loginService; }
  std::shared_ptr<ILinkService> GetLinkService() const override { return nullptr; }
  void LogoutFromProvider() override {}

 private:
  std::shared_ptr<GuestLogin> _loginService = std::make_shared<GuestLogin>();
};

}  // namespace Aldoran::Vantor::Login
