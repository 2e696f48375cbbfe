#pragma once
#include "framework/Vantor/Login/Google/GoogleCredential.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

class GoogleLink final : public Service, public ILinkService {
 public:
  explicit GoogleLink(std::shared_ptr<IGoogleSignIn> googleSignIn) : _googleSignIn(std::move(googleSignIn)) {}

  Task<LinkResult> Link(Ref<VantorLogin> login) override;
  Task<UnlinkResultState> Unlink(Ref<VantorLogin> login) override;

 private:
  std::shared_ptr<IGoogleSignIn> _googleSignIn;
};

}  // namespace Aldoran::Vantor::Login
