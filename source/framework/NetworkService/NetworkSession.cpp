#include "framework/NetworkService/NetworkSession.h"

#include "framework/NetworkService/NetworkService.h"

namespace Aldoran::Network {

void NetworkSession::Adopt(const std::shared_ptr<Request>& request, const std::type_info& endpoint) {
  request->_session = this;
  request->_id = ++_lastRequestId;
  if (!request->_converter) request->_converter = _networkService->GetRequestConverter();
  if (const auto locks = _endpointLocks.find(endpoint); locks != _endpointLocks.end())
    request->_locks = locks->second;
  _requests[request->_id] = request;
}

void NetworkSession::Queue(Request& request) {
  _pendingRequests.push_back(_requests.at(request._id).lock());
  UpdateReadyRequests();
}

void NetworkSession::HandleStateChange(Request& request, RequestState oldState, RequestState newState) {
  const auto held = shared_from_this();  // a listener may dispose of the session
  if (request.IsDone()) {
    const auto isIt = [&](const auto& other) { return other.get() == &request; };
    std::erase_if(_pendingRequests, isIt);
    std::erase_if(_readyRequests, isIt);
    Forget(request._id);
    UpdateReadyRequests();
  }
  OnRequestStateChanged.callAll(request, oldState, newState);
}

void NetworkSession::UpdateReadyRequests() {
  std::vector<std::shared_ptr<Request>> stillPending;
  for (auto& request : _pendingRequests) {
    const auto conflicts = [&](const auto& earlier) {
      return request->_locks.ConflictsWith(earlier->_locks);
    };
    const bool waits =
        std::ranges::any_of(_readyRequests, conflicts) || std::ranges::any_of(stillPending, conflicts);
    (waits ? stillPending : _readyRequests).push_back(std::move(request));
  }
  _pendingRequests = std::move(stillPending);

  // Listeners may pend and abort requests meanwhile, also those that are in here.
  const auto isUntold = [](const auto& request) { return request->_state < RequestState::Ready; };
  while (true) {
    const auto next = std::ranges::find_if(_readyRequests, isUntold);
    if (next == _readyRequests.end()) return;
    std::shared_ptr<Request>(*next)->SetState(RequestState::Ready);  // held while it tells its listeners
  }
}

void NetworkSession::AbortAllRequests() {
  std::vector<std::shared_ptr<Request>> aborted;
  aborted.reserve(_requests.size());
  for (const auto& [id, request] : _requests) aborted.push_back(request.lock());
  _pendingRequests.clear();
  _readyRequests.clear();
  for (const auto& request : aborted) request->Abort();
}

}  // namespace Aldoran::Network
