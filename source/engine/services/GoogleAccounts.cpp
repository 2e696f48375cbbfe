/*
 * Signs players in with a Google account and remembers the last one. Both ways of signing in end
 * in answer(), which differs only in the account it is given and the error for a missing one: the
 * player's choice, or the account remembered from before.
 */
#include "engine/services/GoogleAccounts.h"

#include "engine/services/SignInPrompt.h"

namespace engine {

Task<GoogleAccount> GoogleAccounts::signIn(GoogleSignInRequest request) {
  return answerAfterSignIn("Google",
                           [this, request = std::move(request)] { return answer(request, choice, "12501"); });
}

Task<GoogleAccount> GoogleAccounts::signInSilently(GoogleSignInRequest request) {
  return answerLater([this, request = std::move(request)] { return answer(request, account_, "4"); });
}

GoogleAccount GoogleAccounts::answer(const GoogleSignInRequest& request,
                                     const std::optional<GoogleAccount>& account,
                                     const char* errorWithoutOne) {
  // Noted before the checks, so requests that fail are remembered too.
  requests.push_back(request);
  if (!error.empty()) throw IoError(error);
  if (!account) throw IoError(errorWithoutOne);
  // The full account is kept and only the returned copy loses tokens. A later silent request can
  // therefore still get an IdToken that this one didn't ask for.
  account_ = account;
  GoogleAccount answer = *account;
  if (!request.idToken) answer.IdToken = nullptr;
  if (!request.authCode) answer.ServerAuthCode = nullptr;
  return answer;
}

Task<> GoogleAccounts::signOut() { return forgetAccount(); }
Task<> GoogleAccounts::revokeAccess() { return forgetAccount(); }

Task<> GoogleAccounts::forgetAccount() {
  return answerLater([this] {
    // On an error the account stays signed in.
    if (!error.empty()) throw IoError(error);
    account_.reset();
    phone<SignInPrompt>().signOut("Google");
  });
}

bool GoogleAccounts::hasPermissions(const List<Text>& scopes) const {
  // Without an account this is false even for an empty list; with one, an empty list gives true.
  return account_ && std::ranges::all_of(scopes, [&](const Text& scope) {
           return std::ranges::count(account_->GrantedScopes, scope) > 0;
         });
}

}  // namespace engine
