#pragma once
#include "engine/services/GoogleAccounts.h"
#include "framework/Names.h"

namespace Aldoran::GoogleSignIn {

using Account = GoogleAccount;

// The reasons are the service's own numbers. Any other text of the service becomes Unknown, with the text as
// its message.
struct SignInResult {
  enum class FailureReason : std::int32_t {
    Unknown = -2,
    SignInRequired = 4,
    InvalidAccount = 5,
    NetworkError = 7,
    InternalError = 8,
    DeveloperError = 10,
    SignInFailed = 12500,
    SignInCancelled = 12501,
    SignInCurrentlyInProgress = 12502,
  };
  static SignInResult CreateSuccess(GoogleSignIn::Account account);
  static SignInResult CreateFailure(const Text& failure);

  bool Succeeded = false;
  std::optional<GoogleSignIn::Account> Account;
  std::optional<FailureReason> Failure;
  Text FailureMessage;
};

struct RevokeAccessResult {
  enum class FailureReason : std::int32_t {
    Unknown = -2,
    NetworkError = 7,
    SignInCurrentlyInProgress = 12502,
  };
  static RevokeAccessResult CreateSuccess() { return {.Succeeded = true}; }
  static RevokeAccessResult CreateFailure(const Text& failure);

  bool Succeeded = false;
  std::optional<FailureReason> Failure;
  Text FailureMessage;
};

}  // namespace Aldoran::GoogleSignIn
