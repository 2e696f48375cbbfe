#pragma once
#include "framework/Vantor/Login/Apple/AppleLink.h"
#include "framework/Vantor/Login/Apple/AppleLogin.h"

namespace Aldoran::Vantor::Login {

class AppleSigninAuthenticationProvider final : public Service, public IAuthenticationProvider {
 public:
  void Initialize(std::shared_ptr<IAppleSignIn> appleSignIn);  // Until then its services are null.
  bool IsSupported() const { return _appleSignIn->IsSupported(); }

  std::string_view GetProviderKey() const override { return appleProviderKey; }
  std::shared_ptr<ILoginService> GetLoginService() const override { return _loginService; }
  std::shared_ptr<ILinkService> GetLinkService() const override { return _linkService; }
  void LogoutFromProvider() override { forget(_appleSignIn->SignOut()); }

 private:
  std::shared_ptr<IAppleSignIn> _appleSignIn;
  std::shared_ptr<AppleLogin> _loginService;
  std::shared_ptr<AppleLink> _linkService;
};

}  // namespace Aldoran::Vantor::Login
