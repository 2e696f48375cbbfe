#pragma once
#include "framework/AppleSignIn/SignInResult.h"

namespace Aldoran::AppleSignIn {

enum class CredentialState : std::int32_t { Revoked, Authorized, NotFound };

// Signs the player in with an Apple account.
class IAppleSignIn {
 public:
  virtual ~IAppleSignIn() = default;
  virtual bool IsSupported() const = 0;

  virtual Task<SignInResult> SignIn() = 0;          // Asks the player.
  virtual Task<> SignOut() = 0;                     // Forgets the account.
  virtual std::optional<Account> GetAccount() = 0;  // The account of the last successful sign-in.
  virtual Task<CredentialState> GetCredentialState(std::string userId) = 0;
};

}  // namespace Aldoran::AppleSignIn
