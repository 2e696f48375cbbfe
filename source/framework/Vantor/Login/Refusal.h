#pragma once
#include "framework/NetworkService/Request.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Aldoran::Vantor::Login {

// Why the backend refused a request.
struct Refusal {
  explicit Refusal(Network::Request& request) {
    if (request.GetFailureReason() != Network::FailureReason::HttpError) return;
    status = request.GetOperation()->GetResponseCode();
    if (const auto* answer = request.GetDefinition().response.Get<API::Models::Error>()) error = *answer;
  }
  int status = 0;  // of HTTP; 0 for a request that failed in another way
  API::Models::Error error;
};

}  // namespace Aldoran::Vantor::Login
