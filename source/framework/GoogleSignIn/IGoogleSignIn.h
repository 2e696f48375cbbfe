#pragma once
#include "framework/GoogleSignIn/Results.h"

namespace Aldoran::GoogleSignIn {

// Signs the player in with the Google account on the device:
//
//   const SignInResult result = co_await googleSignIn->SignInSilently({.idToken = true, .profile = true});
//
// The settings name the server for which the tokens are made.
class IGoogleSignIn {
 public:
  virtual ~IGoogleSignIn() = default;

  virtual Task<SignInResult> SignIn(GoogleSignInRequest request) = 0;  // Asks the player.
  // Fails when the player would have to be asked.
  virtual Task<SignInResult> SignInSilently(GoogleSignInRequest request) = 0;
  virtual Task<> SignOut() = 0;                         // Keeps the permissions.
  virtual Task<RevokeAccessResult> RevokeAccess() = 0;  // Also withdraws the permissions.

  virtual std::optional<Account> GetAccount() = 0;  // The account that is signed in.
  virtual bool HasPermissions(const List<Text>& scopes) = 0;
};

}  // namespace Aldoran::GoogleSignIn
