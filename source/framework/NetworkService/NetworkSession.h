#pragma once
#include <typeindex>

#include "framework/NetworkService/Request.h"

namespace Aldoran::Network {

class NetworkService;

// Requests that belong together: they share headers, and locks by which they wait for each other.
//
// Requests get their locks in the order in which they asked. A waiting request also holds back later ones
// that conflict with it; others may overtake it.
class NetworkSession final : public Service {
 public:
  NetworkSession(std::string id, NetworkService& service) : _id(std::move(id)), _networkService(&service) {}

  const std::string& GetId() const { return _id; }
  // Null when the session is disposed.
  NetworkService* GetNetworkService() const { return _networkService.get(); }
  Headers& GetHeaders() { return _headers; }  // Sent with every request.

  // Creates a request to an endpoint, which is a struct as in Endpoint.h. Returns null when the session is
  // disposed. Without a converter, the service's converter is used.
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

  // Adds locks to every new request to the endpoint.
  template <class TEndpoint>
  void RegisterLocks(const LockRegistrations& registrations) {
    for (const LockRegistration& each : registrations) _endpointLocks[typeid(TEndpoint)].Register(each);
  }
  template <class TEndpoint>
  void UnregisterLocks(const LockRegistrations& registrations) {
    for (const LockRegistration& each : registrations) _endpointLocks[typeid(TEndpoint)].Unregister(each);
  }

  void AbortAllRequests();  // Also aborts requests that have not been sent yet.

  // Raised for any request of the session. When a request ends, those that were waiting for it become ready
  // before this event is raised for its end.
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
  // The requests that have not ended. This member comes before the lists, because the requests in them remove
  // themselves from it when they are destroyed.
  std::map<std::int64_t, std::weak_ptr<Request>> _requests;
  std::vector<std::shared_ptr<Request>> _pendingRequests;  // In the order in which they were queued.
  std::vector<std::shared_ptr<Request>> _readyRequests;    // They stay here until they end.
};

}  // namespace Aldoran::Network
