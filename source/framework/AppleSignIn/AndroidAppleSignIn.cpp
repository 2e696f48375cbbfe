/*
 * Signs in through the phone's Apple service with the client id and redirect address from the
 * settings, and keeps the account until SignOut().
 */
#include "framework/AppleSignIn/AndroidAppleSignIn.h"

#include "engine/services/Phone.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::AppleSignIn {

void AndroidAppleSignIn::Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                                    std::shared_ptr<IAldoranLogger> logger) {
  _settingsProvider = std::move(settingsProvider);
  _logger = std::move(logger);
}

Task<SignInResult> AndroidAppleSignIn::SignIn() {
  const Ref<Settings> settings = _settingsProvider->Get();
  const auto signIn = phone<AppleAccounts>().signIn(settings->GetClientId(), settings->GetRedirectUri());
  try {
    // Assigned only when the sign-in succeeds, so a failed attempt leaves the account of an
    // earlier one in place.
    _account = co_await signIn;
    co_return SignInResult::CreateSuccess(*_account);
  } catch (const Error& error) {
    _logger->Log("SignIn", error.what());
    // The text may name a FailureReason, which CreateFailure() then turns into that reason.
    co_return SignInResult::CreateFailure(error.what());
  }
}

Task<> AndroidAppleSignIn::SignOut() {
  _account.reset();
  co_return;
}

}  // namespace Aldoran::AppleSignIn
