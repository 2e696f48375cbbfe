/*
 * Implements the sign-in interface without any service behind it. Signing in and revoking access
 * complete with an ordinary failed result instead of throwing, so callers can treat it like a real
 * sign-in that didn't work.
 */
#pragma once
#include "engine/tasks/Service.h"
#include "framework/GoogleSignIn/IGoogleSignIn.h"

namespace Aldoran::GoogleSignIn {

// For platforms without Google accounts. Every sign-in fails.
class InvalidGoogleSignIn final : public Service, public IGoogleSignIn {
 public:
  Task<SignInResult> SignIn(GoogleSignInRequest) override { co_return SignInResult::CreateFailure(message); }
  Task<SignInResult> SignInSilently(GoogleSignInRequest request) override {
    return SignIn(std::move(request));
  }
  Task<> SignOut() override { co_return; }
  Task<RevokeAccessResult> RevokeAccess() override { co_return RevokeAccessResult::CreateFailure(message); }

  std::optional<Account> GetAccount() override { return {}; }
  bool HasPermissions(const List<Text>&) override { return false; }

 private:
  // This is no number of a FailureReason, so results carry Unknown with this text as their
  // message.
  static constexpr const char* message = "Invalid Google Sign-In implementation";
};

}  // namespace Aldoran::GoogleSignIn
