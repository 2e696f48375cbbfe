#pragma once
#include "framework/GoogleSignIn/Results.h"

namespace Aldoran::GoogleSignIn {

// Signs the player in with the Google account on the device:
//
//   const SignInResult result = co_await googleSignIn->SignInSilently({.idToken = true, .profile = true});
//
// The server whom the tokens are for stands in the settings.
class IGoogleSignIn {
 public:
  virtual ~IGoogleSignIn() = default;

  virtual Task<SignInResult> SignIn(GoogleSignInRequest request) = 0;  // asks the player
  virtual Task<SignInResult> SignInSilently(
      GoogleSignInRequest request) = 0;                 // fails if that would be needed
  virtual Task<> SignOut() = 0;                         // the player may come back
  virtual Task<RevokeAccessResult> RevokeAccess() = 0;  // and has to permit all anew

  virtual std::optional<Account> GetAccount() = 0;  // who is signed in
  virtual bool HasPermissions(const List<Text>& scopes) = 0;
};

}  // namespace Aldoran::GoogleSignIn
