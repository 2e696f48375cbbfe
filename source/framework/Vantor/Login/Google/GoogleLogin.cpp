#include "framework/Vantor/Login/Google/GoogleLogin.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LoginResult> GoogleLogin::Login(Ref<VantorLogin> login, Text expectedUserId) {
  using enum LoginResultState;
  const GoogleCredential credential = co_await SignInWithGoogle(_googleSignIn);
  if (credential.IsEmpty()) co_return {ErrorSocialProvider};

  const auto request = login->CreateRequest<API::Auth::LoginWithGoogle>();
  request->data.query.identity_token = credential.identityToken;
  request->data.query.token = credential.authCode;
  request->data.body = ExpectUser(expectedUserId);
  co_await request->Send();
  if (const auto* user = request->GetSuccess()) co_return {.state = Success, .userId = GetUserId(*user)};
  const Refusal refusal(*request);
  switch (refusal.status) {
    case 400:
      co_return {refusal.error.type == "BadRequestException" ? ErrorUnexpectedUser : ErrorInvalidPayload};
    case 503: co_return {ErrorServiceUnavailable};
    default: co_return {ErrorUnknown};
  }
}

}  // namespace Aldoran::Vantor::Login
