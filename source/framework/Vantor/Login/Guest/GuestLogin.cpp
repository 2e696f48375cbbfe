#include "framework/Vantor/Login/Guest/GuestLogin.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LoginResult> GuestLogin::Login(Ref<VantorLogin> login, Text expectedUserId) {
  using enum LoginResultState;
  if (expectedUserId.empty()) co_return co_await FirstLogin(login);
  const Account* account = login->GetLoginData().Accounts.find(expectedUserId);
  if (!account) co_return {ErrorUnexpectedUser};
  co_return co_await ReLogin(login, account->Token);
}

Task<LoginResult> GuestLogin::FirstLogin(Ref<VantorLogin> login) {
  using enum LoginResultState;
  const auto request = login->CreateRequest<API::Auth::GuestLogin>();
  co_await request->Send();
  if (const auto* answer = request->GetSuccess())
    co_return {.state = Success, .userId = answer->userId, .token = answer->guestToken};
  co_return {Refusal(*request).status == 503 ? ErrorServiceUnavailable : ErrorUnknown};
}

Task<LoginResult> GuestLogin::ReLogin(Ref<VantorLogin> login, Text token) {
  using enum LoginResultState;
  const auto request = login->CreateRequest<API::Auth::LoginWithVantor>();
  request->data.query.token = token;
  co_await request->Send();
  if (const auto* user = request->GetSuccess())
    co_return {.state = Success, .userId = GetUserId(*user), .token = token};
  const Refusal refusal(*request);
  switch (refusal.status) {
    case 400: co_return {ErrorUnexpectedUser};
    case 403: co_return {ErrorNotAllowed};
    case 404:
      co_return {refusal.error.localizationCode == "userNotFound" ? ErrorUserDisabled : ErrorInvalidPayload};
    case 410: co_return {ErrorUserDisabled};
    case 503: co_return {ErrorServiceUnavailable};
    default: co_return {ErrorUnknown};
  }
}

}  // namespace Aldoran::Vantor::Login
