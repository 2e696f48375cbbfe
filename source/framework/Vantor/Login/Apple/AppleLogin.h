#pragma once
#include "framework/Vantor/Login/Apple/AppleCredential.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

// After the first sign-in, the backend's session token is used for all later logins. When it is no longer
// valid, the player has to sign in again.
class AppleLogin final : public Service, public ILoginService {
 public:
  explicit AppleLogin(std::shared_ptr<IAppleSignIn> appleSignIn) : _appleSignIn(std::move(appleSignIn)) {}

  Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) override;

 private:
  Task<AppleCredential> GetCredential(Ref<VantorLogin> login);

  std::shared_ptr<IAppleSignIn> _appleSignIn;
};

}  // namespace Aldoran::Vantor::Login
