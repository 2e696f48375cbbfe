#pragma once
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Core/VantorResult.h"

namespace Aldoran::Vantor::Core {

// The requests of one of the backend's clients. It aborts them when it is destroyed, and when the player logs
// out.
//
//   const auto request = _requests.Create<API::Wallet::GetAccount>(locks);
//   request->data.path.currencyName = "gems";
//   const auto result = co_await SendFor<FetchResult>(request, FetchError::InvalidResponse);
//   if (result.success) Apply(*request->GetSuccess());
class ClientRequests {
 public:
  explicit ClientRequests(std::shared_ptr<VantorCore> core) : _core(std::move(core)) {}

  // Throws StateError without a backend.
  template <class TEndpoint>
  std::shared_ptr<Network::RequestOf<TEndpoint>> Create(const Network::LockRegistrations& locks) {
    auto request = _core->CreateRequest<TEndpoint>();
    if (!request) throw StateError("there is no backend");
    request->RegisterLocks(locks);
    std::erase_if(_requests, [](const auto& other) { return !other || other->IsDone(); });
    _requests.push_back(request.get());
    return request;
  }

  void AbortAll() {
    for (const auto& request : std::exchange(_requests, {}))
      if (request) request->Abort();
  }

 private:
  std::shared_ptr<VantorCore> _core;
  std::vector<Ref<Network::Request>> _requests;
};

// Returns the result of a request. An answer that can't be read becomes the client's own error.
template <class TResult, class TEndpoint, class TError>
Task<TResult> SendFor(std::shared_ptr<Network::RequestOf<TEndpoint>> request, TError invalidResponse) {
  co_await request->Send();
  if (request->GetFailureReason())
    co_return TResult::CreateFailure(request->GetFailureReason(),
                                     request->response.template Get<API::Models::Error>());
  co_return request->GetSuccess() ? TResult::CreateSuccess() : TResult::CreateFailure(invalidResponse);
}

}  // namespace Aldoran::Vantor::Core
