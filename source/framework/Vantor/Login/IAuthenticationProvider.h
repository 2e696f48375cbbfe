#pragma once
#include "framework/Vantor/Login/Results.h"

namespace Aldoran::Vantor::Login {

class VantorLogin;

// Signs in with the provider, then logs in to the backend with what that gave. It leaves the state of the
// login and its stored data to VantorLogin.
class ILoginService {
 public:
  virtual ~ILoginService() = default;
  virtual Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) = 0;  // Null: any account.
};

// Ties the provider's account to the one that is logged in, so that the player can log in with either.
class ILinkService {
 public:
  virtual ~ILinkService() = default;
  virtual Task<LinkResult> Link(Ref<VantorLogin> login) = 0;
  virtual Task<UnlinkResultState> Unlink(Ref<VantorLogin> login) = 0;
};

// A way to log in. VantorLogin finds every class that is one.
class IAuthenticationProvider {
 public:
  virtual ~IAuthenticationProvider() = default;
  virtual std::string_view GetProviderKey() const = 0;
  // Null: nobody can log in with this provider.
  virtual std::shared_ptr<ILoginService> GetLoginService() const = 0;
  virtual std::shared_ptr<ILinkService> GetLinkService() const = 0;  // Null: its accounts can't be linked.
  virtual void LogoutFromProvider() = 0;                             // Returns before that has ended.
};

}  // namespace Aldoran::Vantor::Login
