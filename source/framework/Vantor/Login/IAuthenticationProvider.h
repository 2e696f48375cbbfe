#pragma once
#include "framework/Vantor/Login/Results.h"

namespace Aldoran::Vantor::Login {

class VantorLogin;

// Signs in with the provider, and then logs in to the backend with the result. VantorLogin keeps the state of
// the login and its stored data.
class ILoginService {
 public:
  virtual ~ILoginService() = default;
  // A null expectedUserId accepts any account.
  virtual Task<LoginResult> Login(Ref<VantorLogin> login, Text expectedUserId) = 0;
};

// Links the provider's account to the one that is logged in, so that the player can log in with either.
class ILinkService {
 public:
  virtual ~ILinkService() = default;
  virtual Task<LinkResult> Link(Ref<VantorLogin> login) = 0;
  virtual Task<UnlinkResultState> Unlink(Ref<VantorLogin> login) = 0;
};

// A way to log in. VantorLogin finds every class that implements it.
class IAuthenticationProvider {
 public:
  virtual ~IAuthenticationProvider() = default;
  virtual std::string_view GetProviderKey() const = 0;
  // Returns null when nobody can log in with this provider.
  virtual std::shared_ptr<ILoginService> GetLoginService() const = 0;
  // Returns null when its accounts can't be linked.
  virtual std::shared_ptr<ILinkService> GetLinkService() const = 0;
  virtual void LogoutFromProvider() = 0;  // Returns before the logout has ended.
};

}  // namespace Aldoran::Vantor::Login
