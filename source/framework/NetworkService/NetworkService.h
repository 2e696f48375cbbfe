#pragma once
#include "framework/NetworkService/NetworkSession.h"

namespace Aldoran::Network {

class IRequestOperationProvider;

// Where all requests go through: it has the sessions that create them, and what these need to send them.
// A container makes it complete (DependencyResolution.cpp).
class NetworkService final : public Service {
 public:
  NetworkService();

  const std::shared_ptr<const IJSONSerializer>& GetJSONSerializer() const { return _jsonSerializer; }
  void SetJSONSerializer(std::shared_ptr<const IJSONSerializer> serializer);
  void SetRequestOperationProvider(std::shared_ptr<IRequestOperationProvider> provider);

  // For requests that are created without one of their own.
  const std::shared_ptr<const RequestConverter>& GetRequestConverter() const { return _requestConverter; }
  void SetRequestConverter(std::shared_ptr<const RequestConverter> converter);

  // Configurations that several share by their id. Requests don't look here: they are given theirs.
  void RegisterConfig(std::shared_ptr<INetworkConfig> config);  // Replaces the one with the same id.
  void UnregisterConfig(const std::string& id) { _configs.erase(id); }
  std::shared_ptr<INetworkConfig> GetOrRegisterConfig(const std::string& id);

  std::shared_ptr<NetworkSession> GetOrCreateSession(const std::string& id);
  void DisposeSession(const std::string& id);  // Aborts its requests; it creates none any more.

  void AbortAllRequests();

  // Of all sessions.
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
