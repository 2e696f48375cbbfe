#include "framework/NetworkService/NetworkService.h"

#include "framework/NetworkService/IRequestOperationProvider.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/RequestConverter.h"

namespace Aldoran::Network {

NetworkService::NetworkService() : _requestConverter(std::make_shared<RequestConverter>()) {}

void NetworkService::SetJSONSerializer(std::shared_ptr<const IJSONSerializer> serializer) {
  _jsonSerializer = std::move(serializer);
}
void NetworkService::SetRequestOperationProvider(std::shared_ptr<IRequestOperationProvider> provider) {
  _requestOperationProvider = std::move(provider);
}
void NetworkService::SetRequestConverter(std::shared_ptr<const RequestConverter> converter) {
  _requestConverter = std::move(converter);
}

std::shared_ptr<IRequestOperation> NetworkService::CreateRequestOperation() const {
  return _requestOperationProvider ? _requestOperationProvider->CreateOperation() : nullptr;
}

void NetworkService::RegisterConfig(std::shared_ptr<INetworkConfig> config) {
  const std::string id = config->GetId();
  _configs[id] = std::move(config);
}
std::shared_ptr<INetworkConfig> NetworkService::GetOrRegisterConfig(const std::string& id) {
  auto& config = _configs[id];
  if (!config) config = std::make_shared<NetworkConfig>(id);
  return config;
}

std::shared_ptr<NetworkSession> NetworkService::GetOrCreateSession(const std::string& id) {
  auto& session = _sessions[id];
  if (!session) {
    session = std::make_shared<NetworkSession>(id, *this);
    session->OnRequestStateChanged.add(this, &NetworkService::HandleRequestStateChanged);
  }
  return session;
}

void NetworkService::DisposeSession(const std::string& id) {
  const auto found = _sessions.find(id);
  if (found == _sessions.end()) return;
  const std::shared_ptr<NetworkSession> session = found->second;
  session->_networkService = nullptr;
  session->AbortAllRequests();
  _sessions.erase(id);
}

void NetworkService::AbortAllRequests() {
  for (const auto& [id, session] : std::map(_sessions)) session->AbortAllRequests();
}

void NetworkService::HandleRequestStateChanged(Request& request, RequestState oldState,
                                               RequestState newState) {
  OnRequestStateChanged.callAll(request, oldState, newState);
}

}  // namespace Aldoran::Network
