#pragma once
#include <typeindex>

#include "framework/NetworkService/Request.h"

namespace Aldoran::Network {

class NetworkService;

// Requests that belong together: they share headers, and the locks that hold them back from each other.
//
// Locks keep their order. A request that waits also holds back the later ones that conflict with it; those
// that don't may overtake it.
class NetworkSession final : public Service {
 public:
  NetworkSession(std::string id, NetworkService& service) : _id(std::move(id)), _networkService(&service) {}

  const std::string& GetId() const { return _id; }
  NetworkService* GetNetworkService() const { return _networkService.get(); }  // Null once it is disposed of.
  Headers& GetHeaders() { return _headers; }                                   // Go with every request.

  // A request to an endpoint, a struct as Endpoint.h shows it. None once the session is disposed of. Without
  // a converter it is the service's.
  template <class TEndpoint>
  std::shared_ptr<RequestOf<TEndpoint>> CreateRequest(
      std::shared_ptr<INetworkConfig> config, std::shared_ptr<const RequestConverter> converter = nullptr) {
    if (!_networkService) return nullptr;
    auto request = std::make_shared<RequestOf<TEndpoint>>();
    request->config = std::move(config);
    request->_converter = std::move(converter);
    Adopt(request, typeid(TEndpoint));
    return request;
  }

  // Locks that every request to the endpoint has from its creation on.
  template <class TEndpoint>
  void RegisterLocks(const LockRegistrations& registrations) {
    for (const LockRegistration& each : registrations) _endpointLocks[typeid(TEndpoint)].Register(each);
  }
  template <class TEndpoint>
  void UnregisterLocks(const LockRegistrations& registrations) {
    for (const LockRegistration& each : registrations) _endpointLocks[typeid(TEndpoint)].Unregister(each);
  }

  void AbortAllRequests();  // Also those that nobody has sent yet.

  // Of any request. When one has ended, those that it held back are ready before its end is told.
  Event<Request&, RequestState, RequestState> OnRequestStateChanged;

 private:
  friend NetworkService;
  friend Request;

  void Adopt(const std::shared_ptr<Request>& request, const std::type_info& endpoint);
  void Queue(Request& request);
  void HandleStateChange(Request& request, RequestState oldState, RequestState newState);
  void UpdateReadyRequests();
  void Forget(std::int64_t requestId) { _requests.erase(requestId); }

  std::string _id;
  Ref<NetworkService> _networkService;
  Headers _headers;
  std::map<std::type_index, RequestLocks> _endpointLocks;

  std::int64_t _lastRequestId = 0;
  // Those that have not ended. It stands before the lists: what they hold takes itself out of it at its end.
  std::map<std::int64_t, std::weak_ptr<Request>> _requests;
  std::vector<std::shared_ptr<Request>> _pendingRequests;  // In the order in which they queued up.
  std::vector<std::shared_ptr<Request>> _readyRequests;    // Until they end.
};

}  // namespace Aldoran::Network
