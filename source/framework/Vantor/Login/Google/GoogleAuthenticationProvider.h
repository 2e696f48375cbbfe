#pragma once
#include "framework/Vantor/Login/Google/GoogleLink.h"
#include "framework/Vantor/Login/Google/GoogleLogin.h"

namespace Aldoran::Vantor::Login {

class GoogleAuthenticationProvider final : public Service, public IAuthenticationProvider {
 public:
  void Initialize(std::shared_ptr<IGoogleSignIn> googleSignIn);  // Until then its services are null.

  std::string_view GetProviderKey() const override { return "googlesignin"; }
  std::shared_ptr<ILoginService> GetLoginService() const override { return _loginService; }
  std::shared_ptr<ILinkService> GetLinkService() const override { return _linkService; }
  void LogoutFromProvider() override { forget(_googleSignIn->SignOut()); }

 private:
  std::shared_ptr<IGoogleSignIn> _googleSignIn;
  std::shared_ptr<GoogleLogin> _loginService;
  std::shared_ptr<GoogleLink> _linkService;
};

}  // namespace Aldoran::Vantor::Login
