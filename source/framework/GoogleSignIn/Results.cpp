/*
 * Builds the results of signing in and revoking access. Both CreateFailure() functions share one
 * template but pass their own list of reasons, since the two enums differ.
 */
#include "framework/GoogleSignIn/Results.h"

#include "engine/text/Parse.h"

namespace Aldoran::GoogleSignIn {

namespace {

template <class Result, class Reason = typename Result::FailureReason>
Result createFailure(const Text& failure, std::initializer_list<Reason> reasons) {
  Result result;
  // Such a result has neither Succeeded nor Failure set, so callers should test Succeeded.
  if (failure.empty()) return result;
  const auto number = parseInt(failure);
  // Looks the number up instead of casting it, so Failure is always a listed reason. "12501" gives
  // SignInCancelled for a sign-in, but Unknown with the message "12501" for a revocation.
  const auto* reason = std::ranges::find(reasons, number, [](Reason each) { return static_cast<int>(each); });
  if (reason != reasons.end()) {
    result.Failure = *reason;
  } else {
    result.Failure = Reason::Unknown;
    result.FailureMessage = failure;
  }
  return result;
}

}  // namespace

SignInResult SignInResult::CreateSuccess(GoogleSignIn::Account account) {
  return {.Succeeded = true, .Account = std::move(account)};
}

SignInResult SignInResult::CreateFailure(const Text& failure) {
  using enum FailureReason;
  return createFailure<SignInResult>(
      failure, {Unknown, SignInRequired, InvalidAccount, NetworkError, InternalError, DeveloperError,
                SignInFailed, SignInCancelled, SignInCurrentlyInProgress});
}

RevokeAccessResult RevokeAccessResult::CreateFailure(const Text& failure) {
  using enum FailureReason;
  return createFailure<RevokeAccessResult>(failure, {Unknown, NetworkError, SignInCurrentlyInProgress});
}

}  // namespace Aldoran::GoogleSignIn
