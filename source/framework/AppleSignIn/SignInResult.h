#pragma once
#include "engine/services/AppleAccounts.h"
#include "framework/Names.h"

namespace Aldoran::AppleSignIn {

using Account = AppleAccount;

struct SignInResult {
  enum class FailureReason : std::int32_t {
    Unknown,
    Cancelled,
    InvalidResponse,
    RequestStateMismatch,
    SignInCurrentlyInProgress,
  };
  static SignInResult CreateSuccess(AppleSignIn::Account account);
  // Takes the name or the number of a reason. Any other text of the service becomes Unknown, with the text as
  // its message.
  static SignInResult CreateFailure(const Text& failure);

  bool Succeeded = false;
  std::optional<AppleSignIn::Account> Account;
  std::optional<FailureReason> Failure;
  Text FailureMessage;
};

}  // namespace Aldoran::AppleSignIn
