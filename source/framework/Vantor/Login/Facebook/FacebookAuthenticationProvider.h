#pragma once
#include "framework/Vantor/Login/Facebook/FacebookLink.h"
#include "framework/Vantor/Login/Facebook/FacebookLogin.h"

namespace Aldoran::Vantor::Login {

class FacebookAuthenticationProvider final : public Service, public IAuthenticationProvider {
 public:
  std::string_view GetProviderKey() const override { return "facebook"; }
  std::shared_ptr<ILoginService> GetLoginService() const override { return _loginService; }
  std::shared_ptr<ILinkService> GetLinkService() const override { return _linkService; }
  void LogoutFromProvider() override;

  // Data that players allow the game to read, from the next sign-in on. These return false when nothing has
  // changed.
  bool AddPermission(const std::string& permission) { return _permissions->insert(permission).second; }
  bool RemovePermission(const std::string& permission) { return _permissions->erase(permission) > 0; }
  const FacebookPermissions& GetPermissions() const { return *_permissions; }

 private:
  std::shared_ptr<FacebookPermissions> _permissions =
      std::make_shared<FacebookPermissions>(FacebookPermissions{"public_profile"});
  std::shared_ptr<FacebookLogin> _loginService = std::make_shared<FacebookLogin>(_permissions);
  std::shared_ptr<FacebookLink> _linkService = std::make_shared<FacebookLink>(_permissions);
};

}  // namespace Aldoran::Vantor::Login
