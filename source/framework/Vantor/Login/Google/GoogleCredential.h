#pragma once
#include "framework/GoogleSignIn/IGoogleSignIn.h"

namespace Aldoran::Vantor::Login {

using GoogleSignIn::IGoogleSignIn;

// Proves the player's Google account to the backend. It has one of the two members, or neither after a
// failure.
struct GoogleCredential {
  Text identityToken;  // From a sign-in without asking the player.
  Text authCode;       // From a sign-in for which the player was asked.

  bool IsEmpty() const { return identityToken.empty() && authCode.empty(); }
};

Task<GoogleCredential> SignInWithGoogle(std::shared_ptr<IGoogleSignIn> googleSignIn);

}  // namespace Aldoran::Vantor::Login
