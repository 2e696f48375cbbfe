/*
 * Answers IAppleSignIn with fixed results: no task waits for anything, and no account is ever
 * held.
 */
#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppleSignIn/IAppleSignIn.h"

namespace Aldoran::AppleSignIn {

// For platforms without this kind of sign-in. Every attempt fails.
class InvalidAppleSignIn final : public Service, public IAppleSignIn {
 public:
  bool IsSupported() const override { return false; }

  Task<SignInResult> SignIn() override {
    // This text is neither a reason's name nor a number, so the result carries Unknown with the
    // text as its message.
    co_return SignInResult::CreateFailure("Invalid Apple Sign-In implementation");
  }
  Task<> SignOut() override { co_return; }
  std::optional<Account> GetAccount() override { return {}; }
  Task<CredentialState> GetCredentialState(std::string) override { co_return CredentialState::NotFound; }
};

}  // namespace Aldoran::AppleSignIn
