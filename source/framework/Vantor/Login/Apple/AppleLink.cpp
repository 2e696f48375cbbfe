#include "framework/Vantor/Login/Apple/AppleLink.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LinkResult> AppleLink::Link(Ref<VantorLogin> login) {
  using enum LinkResultState;
  AppleCredential credential;
  if (login->GetLoginData().LastLoggedInProviderKey == appleProviderKey)
    credential.sessionToken = login->GetLoginData().LastLoggedInToken;
  if (credential.IsEmpty()) credential = co_await GetAppleCredential(_appleSignIn);
  while (!credential.IsEmpty()) {
    const auto request = login->CreateRequest<API::Auth::LinkApple>();
    request->data.query.code = credential.code;
    request->data.query.sessionToken = credential.sessionToken;
    co_await request->Send();
    if (const auto* answer = request->GetSuccess(); answer && answer->provider)
      co_return {.state = Success,
                 .token = ExtractSessionToken(answer->providerSpecificData, login->GetLogger()),
                 .providerName = answer->provider->providerName,
                 .providerUserId = answer->provider->providerId};

    const Refusal refusal(*request);
    if (refusal.status != 400) co_return {GetLinkFailure(refusal)};
    if (credential.isNew) co_return {ErrorSocialProvider};
    credential = co_await RenewAppleCredential(_appleSignIn);
  }
  co_return {credential.isCancelled ? Cancelled : ErrorSocialProvider};
}

Task<UnlinkResultState> AppleLink::Unlink(Ref<VantorLogin> login) {
  return SendUnlink<API::Auth::UnlinkApple>(login);
}

}  // namespace Aldoran::Vantor::Login
