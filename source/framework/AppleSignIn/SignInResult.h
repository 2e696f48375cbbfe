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
  // From the name or number of a reason. What else the service says is Unknown, with its words as message.
  static SignInResult CreateFailure(const Text& failure);

  bool Succeeded = false;
  std::optional<AppleSignIn::Account> Account;
  std::optional<FailureReason> Failure;
  Text FailureMessage;
};

}  // namespace Aldoran::AppleSignIn
