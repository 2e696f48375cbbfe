#include "framework/Vantor/Login/Facebook/FacebookLogin.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LoginResult> FacebookLogin::Login(Ref<VantorLogin> login, Text expectedUserId) {
  using enum LoginResultState;
  const FacebookLoginResult signIn = co_await SignInWithFacebook(*_permissions);
  if (signIn.cancelled) co_return {Cancelled};
  if (signIn.accessToken.empty()) co_return {ErrorSocialProvider};
  co_return co_await LoginWithAccessToken(login, signIn.accessToken, expectedUserId);
}

Task<LoginResult> FacebookLogin::LoginWithAccessToken(Ref<VantorLogin> login, Text accessToken,
                                                      Text expectedUserId) {
  using enum LoginResultState;
  const auto request = login->CreateRequest<API::Auth::LoginWithFacebook>();
  request->data.query.token = accessToken;
  request->data.body = ExpectUser(expectedUserId);
  co_await request->Send();
  if (const auto* user = request->GetSuccess())
    co_return {.state = Success,
               .userId = GetUserId(*user),
               .providerUserId = user->provider ? user->provider->providerId : Text()};
  const Refusal refusal(*request);
  switch (refusal.status) {
    case 400:
      co_return {refusal.error.type == "BadRequestException" ? ErrorUnexpectedUser : ErrorInvalidPayload};
    case 401:
      co_return {refusal.error.localizationCode == "authUserReset" ? ErrorUserDisabled : ErrorUnknown};
    case 503: co_return {ErrorServiceUnavailable};
    default: co_return {ErrorUnknown};
  }
}

}  // namespace Aldoran::Vantor::Login
