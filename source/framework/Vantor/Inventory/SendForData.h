#pragma once
#include "framework/Vantor/Core/ClientRequests.h"

namespace Aldoran::Vantor::Inventory {

// Sends a request whose answer has a code, a message and data, and returns its result. Some refusals of the
// backend have the HTTP status of a success, so the code has to be checked.
template <class TResult, class TEndpoint>
Task<TResult> SendForData(std::shared_ptr<Network::RequestOf<TEndpoint>> request) {
  using Error = typename decltype(TResult::error)::value_type;
  TResult result = co_await Core::SendFor<TResult>(request, Error::InvalidResponse);
  if (!result.success) co_return result;
  const auto& [code, message, data] = *request->GetSuccess();
  if (code.value_or(0) > 399) {
    const API::Models::Error refusal{.type = std::to_string(*code), .message = message};
    co_return TResult::CreateFailure(Core::VantorResult::FailureReasonType::VantorError, &refusal);
  }
  co_return data ? result : TResult::CreateFailure(Error::InvalidResponse);
}

}  // namespace Aldoran::Vantor::Inventory
