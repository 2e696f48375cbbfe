#include "framework/Vantor/Login/Apple/AppleLogin.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LoginResult> AppleLogin::Login(Ref<VantorLogin> login, Text expectedUserId) {
  using enum LoginResultState;
  AppleCredential credential = co_await GetCredential(login);
  while (!credential.IsEmpty()) {
    const auto request = login->CreateRequest<API::Auth::LoginWithApple>();
    request->data.query.code = credential.code;
    request->data.query.sessionToken = credential.sessionToken;
    request->data.body = ExpectUser(expectedUserId);
    co_await request->Send();
    if (const auto* user = request->GetSuccess(); user && user->provider)
      co_return {.state = Success,
                 .userId = GetUserId(*user),
                 .token = ExtractSessionToken(user->providerSpecificData, login->GetLogger()),
                 .providerUserId = user->provider->providerId};

    const Refusal refusal(*request);
    if (refusal.status == 401 && refusal.error.localizationCode == "authUserReset")
      co_return {ErrorUserDisabled};
    if (refusal.status == 503) co_return {ErrorServiceUnavailable};
    if (refusal.status != 400) co_return {ErrorUnknown};
    if (refusal.error.type == "BadRequestException") co_return {ErrorUnexpectedUser};
    if (credential.isNew) co_return {ErrorSocialProvider};
    credential = co_await RenewAppleCredential(_appleSignIn);
  }
  co_return {credential.isCancelled ? Cancelled : ErrorSocialProvider};
}

Task<AppleCredential> AppleLogin::GetCredential(Ref<VantorLogin> login) {
  if (login->GetLoginData().LastLoggedInProviderKey == appleProviderKey) {
    const Text userId = login->GetLoginData().LastLoggedInProviderUserId;
    if (!userId.empty() &&
        co_await _appleSignIn->GetCredentialState(userId) != AppleSignIn::CredentialState::Authorized)
      co_return co_await RenewAppleCredential(_appleSignIn);
    const Text token = login->GetLoginData().LastLoggedInToken;
    if (!token.empty()) co_return {.sessionToken = token};
  }
  co_return co_await GetAppleCredential(_appleSignIn);
}

}  // namespace Aldoran::Vantor::Login
