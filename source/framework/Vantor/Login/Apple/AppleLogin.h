#pragma once
#include "framework/Vantor/Login/Apple/AppleCredential.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

// Once the player has signed in, the backend's session token is good for all later logins; when it is not any
// more, the player is asked again.
class AppleLogin final : public Service, public ILoginService {
 public:
  explicit AppleLogin(std::shared_ptr<IAppleSignIn> appleSignIn) : _appleSignIn(std::move(appleSignIn)) {}

  Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) override;

 private:
  Task<AppleCredential> GetCredential(Ref<VantorLogin> login);

  std::shared_ptr<IAppleSignIn> _appleSignIn;
};

}  // namespace Aldoran::Vantor::Login
