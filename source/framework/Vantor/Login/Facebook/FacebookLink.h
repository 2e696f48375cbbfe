#pragma once
#include "framework/Vantor/Login/Facebook/FacebookSignIn.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

class FacebookLink final : public Service, public ILinkService {
 public:
  explicit FacebookLink(std::shared_ptr<const FacebookPermissions> permissions)
      : _permissions(std::move(permissions)) {}

  Task<LinkResult> Link(Ref<VantorLogin> login) override;
  Task<UnlinkResultState> Unlink(Ref<VantorLogin> login) override;

 private:
  std::shared_ptr<const FacebookPermissions> _permissions;
};

}  // namespace Aldoran::Vantor::Login
