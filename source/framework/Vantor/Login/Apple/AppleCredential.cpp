#include "framework/Vantor/Login/Apple/AppleCredential.h"

#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Vantor::Login {

namespace {

Task<AppleCredential> SignIn(std::shared_ptr<IAppleSignIn> appleSignIn) {
  const auto result = co_await appleSignIn->SignIn();
  if (result.Succeeded) co_return {.code = result.Account->ServerAuthCode, .isNew = true};
  co_return {.isCancelled = result.Failure == AppleSignIn::SignInResult::FailureReason::Cancelled};
}

}  // namespace

Task<AppleCredential> GetAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn) {
  if (const auto account = appleSignIn->GetAccount()) co_return {.code = account->ServerAuthCode};
  co_return co_await SignIn(appleSignIn);
}

Task<AppleCredential> RenewAppleCredential(std::shared_ptr<IAppleSignIn> appleSignIn) {
  co_await appleSignIn->SignOut();
  co_return co_await SignIn(appleSignIn);
}

Text ExtractSessionToken(const Json& providerSpecificData, IAldoranLogger& logger) {
  const Json& token = providerSpecificData["sessionToken"];
  if (token.isText() && !token.text().empty()) return token.text();
  logger.Log(LogType::Warning,
             "Login succeeded but we were not able to extract the session token from Vantor's response so we "
             "won't be able to login automatically next time");
  return {};
}

}  // namespace Aldoran::Vantor::Login
