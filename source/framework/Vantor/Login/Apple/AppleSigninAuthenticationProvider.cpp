#include "framework/Vantor/Login/Apple/AppleSigninAuthenticationProvider.h"

namespace Aldoran::Vantor::Login {

void AppleSigninAuthenticationProvider::Initialize(std::shared_ptr<IAppleSignIn> appleSignIn) {
  _appleSignIn = std::move(appleSignIn);
  _loginService = std::make_shared<AppleLogin>(_appleSignIn);
  _linkService = std::make_shared<AppleLink>(_appleSignIn);
}

}  // namespace Aldoran::Vantor::Login
