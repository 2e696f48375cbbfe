/*
 * Signs players in through the phone's GoogleAccounts service and turns its errors into results.
 * Both sign-ins add the server's client ID from the settings to the request and leave the
 * service's task to GetResult(). Initialize() has to come first, because they read the settings
 * and failures go to the logger.
 */
#include "framework/GoogleSignIn/AndroidGoogleSignIn.h"

#include "engine/services/Phone.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::GoogleSignIn {

void AndroidGoogleSignIn::Initialize(std::shared_ptr<ISettingsProvider<Settings>> settingsProvider,
                                     std::shared_ptr<IAldoranLogger> logger) {
  _settingsProvider = std::move(settingsProvider);
  _logger = std::move(logger);
}

Task<SignInResult> AndroidGoogleSignIn::SignIn(GoogleSignInRequest request) {
  // Replaces any ID that the caller has put into the request.
  request.serverClientId = _settingsProvider->Get()->GetServerClientId();
  return GetResult(phone<GoogleAccounts>().signIn(std::move(request)));
}

Task<SignInResult> AndroidGoogleSignIn::SignInSilently(GoogleSignInRequest request) {
  request.serverClientId = _settingsProvider->Get()->GetServerClientId();
  return GetResult(phone<GoogleAccounts>().signInSilently(std::move(request)));
}

Task<SignInResult> AndroidGoogleSignIn::GetResult(Task<Account> signIn) {
  try {
    co_return SignInResult::CreateSuccess(co_await signIn);
  } catch (const Error& error) {
    // The text is also what CreateFailure() reads the reason from: "12501" becomes
    // SignInCancelled.
    _logger->Log("SignIn", error.what());
    co_return SignInResult::CreateFailure(error.what());
  }
}

// Errors aren't turned into a result here, as Task<> has no place for one, so callers must be
// ready for them.
Task<> AndroidGoogleSignIn::SignOut() { return phone<GoogleAccounts>().signOut(); }

Task<RevokeAccessResult> AndroidGoogleSignIn::RevokeAccess() {
  try {
    co_await phone<GoogleAccounts>().revokeAccess();
    co_return RevokeAccessResult::CreateSuccess();
  } catch (const Error& error) {
    _logger->Log("RevokeAccess", error.what());
    co_return RevokeAccessResult::CreateFailure(error.what());
  }
}

std::optional<Account> AndroidGoogleSignIn::GetAccount() { return phone<GoogleAccounts>().account(); }

bool AndroidGoogleSignIn::HasPermissions(const List<Text>& scopes) {
  return phone<GoogleAccounts>().hasPermissions(scopes);
}

}  // namespace Aldoran::GoogleSignIn
