#pragma once
#include "framework/Vantor/Login/Apple/AppleCredential.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

class AppleLink final : public Service, public ILinkService {
 public:
  explicit AppleLink(std::shared_ptr<IAppleSignIn> appleSignIn) : _appleSignIn(std::move(appleSignIn)) {}

  Task<LinkResult> Link(Ref<VantorLogin> login) override;
  Task<UnlinkResultState> Unlink(Ref<VantorLogin> login) override;

 private:
  std::shared_ptr<IAppleSignIn> _appleSignIn;
};

}  // namespace Aldoran::Vantor::Login
