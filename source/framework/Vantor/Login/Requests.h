#pragma once
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Error.h"
#include "framework/Vantor/Login/VantorLogin.h"

// What the providers' requests to the backend have in common.
namespace Aldoran::Vantor::Login {

// Why the backend refused a request.
struct Refusal {
  explicit Refusal(Network::Request& request);

  int status = 0;  // The HTTP status; 0 for a request that failed in another way.
  API::Models::Error error;
};

const Text& GetUserId(const API::Models::User& user);
API::Models::LoginWithClientData ExpectUser(Text userId);  // The body of a login.

LinkResultState GetLinkFailure(const Refusal& refusal);

template <class TEndpoint>
Task<UnlinkResultState> SendUnlink(Ref<VantorLogin> login) {
  const auto request = login->CreateRequest<TEndpoint>();
  co_await request->Send();
  if (request->GetState() == Network::RequestState::Succeeded) co_return UnlinkResultState::Success;
  co_return Refusal(*request).status == 503 ? UnlinkResultState::ErrorServiceUnavailable
                                            : UnlinkResultState::ErrorUnknown;
}

}  // namespace Aldoran::Vantor::Login
