#pragma once
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

// Without an expected user, the backend creates a new account. Any account that has logged in on this device,
// with whatever provider, can log in again with the credential that was stored then.
class GuestLogin final : public Service, public ILoginService {
 public:
  Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) override;

 private:
  Task<LoginResult> FirstLogin(Ref<VantorLogin> login);
  Task<LoginResult> ReLogin(Ref<VantorLogin> login, Text token);
};

}  // namespace Aldoran::Vantor::Login
