#include "framework/Vantor/Login/Google/GoogleLink.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Task<LinkResult> GoogleLink::Link(Ref<VantorLogin> login) {
  const GoogleCredential credential = co_await SignInWithGoogle(_googleSignIn);
  if (credential.IsEmpty()) co_return {LinkResultState::ErrorSocialProvider};

  const auto request = login->CreateRequest<API::Auth::LinkGoogle>();
  request->data.query.identity_token = credential.identityToken;
  request->data.query.token = credential.authCode;
  co_await request->Send();
  if (request->GetState() == Network::RequestState::Succeeded) co_return {LinkResultState::Success};
  co_return {GetLinkFailure(Refusal(*request))};
}

Task<UnlinkResultState> GoogleLink::Unlink(Ref<VantorLogin> login) {
  return SendUnlink<API::Auth::UnlinkGoogle>(login);
}

}  // namespace Aldoran::Vantor::Login
