#include "framework/Vantor/Login/Requests.h"

namespace Aldoran::Vantor::Login {

Refusal::Refusal(Network::Request& request) {
  if (request.GetFailureReason() != Network::FailureReason::HttpError) return;
  status = request.GetOperation()->GetResponseCode();
  if (const auto* answer = request.GetDefinition().response.Get<API::Models::Error>()) error = *answer;
}

const Text& GetUserId(const API::Models::User& user) { return user.id.empty() ? user.userId : user.id; }

API::Models::LoginWithClientData ExpectUser(Text userId) { return {.expectedVantorId = std::move(userId)}; }

LinkResultState GetLinkFailure(const Refusal& refusal) {
  switch (refusal.status) {
    case 400: return LinkResultState::ErrorInvalidPayload;
    case 409: return LinkResultState::ErrorTokenAlreadyUsed;
    case 503: return LinkResultState::ErrorServiceUnavailable;
    default: return LinkResultState::ErrorUnknown;
  }
}

}  // namespace Aldoran::Vantor::Login
