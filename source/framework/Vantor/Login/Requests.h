#pragma once
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Error.h"
#include "framework/Vantor/Login/VantorLogin.h"

// The common parts of the providers' requests to the backend.
namespace Aldoran::Vantor::Login {

// The reason for which the backend has refused a request.
struct Refusal {
  explicit Refusal(Network::Request& request);

  int status = 0;  // The HTTP status, or 0 when the request has failed in another way.
  API::Models::Error error;
};

const Text& GetUserId(const API::Models::User& user);
API::Models::LoginWithClientData ExpectUser(Text userId);  // Returns the body of a login.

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
