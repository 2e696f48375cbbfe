#pragma once
#include "framework/Vantor/Login/Facebook/FacebookSignIn.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

class FacebookLogin final : public Service, public ILoginService {
 public:
  explicit FacebookLogin(std::shared_ptr<const FacebookPermissions> permissions)
      : _permissions(std::move(permissions)) {}

  Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) override;
  // For a player who has signed in at Facebook already.
  Task<LoginResult> LoginWithAccessToken(Ref<VantorLogin> login, Text accessToken, Text expectedUserId);

 private:
  std::shared_ptr<const FacebookPermissions> _permissions;
};

}  // namespace Aldoran::Vantor::Login
