#include "framework/Vantor/Login/Google/GoogleCredential.h"

namespace Aldoran::Vantor::Login {

Task<GoogleCredential> SignInWithGoogle(std::shared_ptr<IGoogleSignIn> googleSignIn) {
  const auto silent = co_await googleSignIn->SignInSilently({.idToken = true, .profile = true});
  if (silent.Succeeded && !silent.Account->IdToken.empty())
    co_return {.identityToken = silent.Account->IdToken};
  const auto asked = co_await googleSignIn->SignIn({.authCode = true, .profile = true});
  co_return {.authCode = asked.Succeeded ? asked.Account->ServerAuthCode : Text()};
}

}  // namespace Aldoran::Vantor::Login
