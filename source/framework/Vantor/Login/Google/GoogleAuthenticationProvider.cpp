#include "framework/Vantor/Login/Google/GoogleAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

void GoogleAuthenticationProvider::Initialize(std::shared_ptr<IGoogleSignIn> googleSignIn) {
  _googleSignIn = std::move(googleSignIn);
  _loginService = std::make_shared<GoogleLogin>(_googleSignIn);
  _linkService = std::make_shared<GoogleLink>(_googleSignIn);
}

}  // namespace Aldoran::Vantor::Login
