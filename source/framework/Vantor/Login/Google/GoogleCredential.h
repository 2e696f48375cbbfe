#pragma once
#include "framework/GoogleSignIn/IGoogleSignIn.h"

namespace Aldoran::Vantor::Login {

using GoogleSignIn::IGoogleSignIn;

// What shows the backend who the player is at Google. It has one of the two, or none after a failure.
struct GoogleCredential {
  Text identityToken;  // From a sign-in without a question to the player.
  Text authCode;       // From one for which he was asked.
  bool isCancelled = false;

  bool IsEmpty() const { return identityToken.empty() && authCode.empty(); }
};

Task<GoogleCredential> SignInWithGoogle(std::shared_ptr<IGoogleSignIn> googleSignIn);

}  // namespace Aldoran::Vantor::Login
