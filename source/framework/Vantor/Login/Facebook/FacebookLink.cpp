#include "framework/Vantor/Login/Facebook/FacebookLink.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LinkResult> FacebookLink::Link(Ref<VantorLogin> login) {
  using enum LinkResultState;
  const FacebookLoginResult signIn = co_await SignInWithFacebook(*_permissions);
  if (signIn.cancelled) co_return {Cancelled};
  if (signIn.accessToken.empty()) co_return {ErrorSocialProvider};

  const auto request = login->CreateRequest<API::Auth::LinkFacebook>();
  request->data.query.token = signIn.accessToken;
  co_await request->Send();
  if (const auto* answer = request->GetSuccess()) {
    const auto provider = answer->provider ? *answer->provider : API::Models::Provider();
    co_return {
        .state = Success, .providerName = provider.providerName, .providerUserId = provider.providerId};
  }
  co_return {GetLinkFailure(Refusal(*request))};
}

Task<UnlinkResultState> FacebookLink::Unlink(Ref<VantorLogin> login) {
  return SendUnlink<API::Auth::UnlinkFacebook>(login);
}

}  // namespace Aldoran::Vantor::Login
