/*
 * Builds sign-in results, turning the service's failure text into a reason where it can.
 */
#include "framework/AppleSignIn/SignInResult.h"

#include "engine/reflection/Enumeration.h"
#include "engine/text/Parse.h"

namespace Aldoran::AppleSignIn {

SignInResult SignInResult::CreateSuccess(AppleSignIn::Account account) {
  return {.Succeeded = true, .Account = std::move(account)};
}

SignInResult SignInResult::CreateFailure(const Text& failure) {
  // No text means a plain failure, with neither a reason nor a message.
  if (failure.empty()) return {};
  if (const auto reason = reflect::valueOf<FailureReason>(failure)) return {.Failure = reason};
  // Numbers follow the order of the enumeration: "1" becomes Cancelled, just as the name does.
  if (const auto number = parseInt(failure)) return {.Failure = static_cast<FailureReason>(*number)};
  return {.Failure = FailureReason::Unknown, .FailureMessage = failure};
}

}  // namespace Aldoran::AppleSignIn
