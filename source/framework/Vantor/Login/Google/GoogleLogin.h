#pragma once
#include "framework/Vantor/Login/Google/GoogleCredential.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

class GoogleLogin final : public Service, public ILoginService {
 public:
  explicit GoogleLogin(std::shared_ptr<IGoogleSignIn> googleSignIn)
      : _googleSignIn(std::move(googleSignIn)) {}

  Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) override;

 private:
  std::shared_ptr<IGoogleSignIn> _googleSignIn;
};

}  // namespace Aldoran::Vantor::Login
