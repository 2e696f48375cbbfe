#pragma once
#include "framework/NetworkService/NetworkSession.h"

namespace Aldoran::Network {

class IRequestOperationProvider;

// The root of all network requests: it has the sessions that create them, and the objects that they need for
// sending. A container sets it up (DependencyResolution.cpp).
class NetworkService final : public Service {
 public:
  NetworkService();

  const std::shared_ptr<const IJSONSerializer>& GetJSONSerializer() const { return _jsonSerializer; }
  void SetJSONSerializer(std::shared_ptr<const IJSONSerializer> serializer);
  void SetRequestOperationProvider(std::shared_ptr<IRequestOperationProvider> provider);

  // Used by requests that are created without a converter of their own.
  const std::shared_ptr<const RequestConverter>& GetRequestConverter() const { return _requestConverter; }
  void SetRequestConverter(std::shared_ptr<const RequestConverter> converter);

  // Configurations that are shared by their ids. Requests don't look them up here: each gets its own when it
  // is created.
  // Replaces the configuration with the same id.
  void RegisterConfig(std::shared_ptr<INetworkConfig> config);
  void UnregisterConfig(const std::string& id) { _configs.erase(id); }
  std::shared_ptr<INetworkConfig> GetOrRegisterConfig(const std::string& id);

  std::shared_ptr<NetworkSession> GetOrCreateSession(const std::string& id);
  void DisposeSession(const std::string& id);  // Aborts the session's requests. It can't create any more.

  void AbortAllRequests();

  // Raised for the requests of all sessions.
  Event<Request&, RequestState, RequestState> OnRequestStateChanged;

 private:
  friend Request;

  std::shared_ptr<IRequestOperation> CreateRequestOperation() const;
  void HandleRequestStateChanged(Request& request, RequestState oldState, RequestState newState);

  std::shared_ptr<const IJSONSerializer> _jsonSerializer;
  std::shared_ptr<IRequestOperationProvider> _requestOperationProvider;
  std::shared_ptr<const RequestConverter> _requestConverter;
  std::map<std::string, std::shared_ptr<INetworkConfig>> _configs;
  std::map<std::string, std::shared_ptr<NetworkSession>> _sessions;
};

}  // namespace Aldoran::Network
