#pragma once
#include "framework/IDisposable.h"
#include "framework/NetworkService/NetworkService.h"
#include "framework/Vantor/Core/VantorConfig.h"
#include "framework/Vantor/Core/VantorMetadata.h"
#include "framework/Vantor/Core/VantorResponseDataDistributor.h"

namespace Aldoran::Vantor::Core {

class Settings;

// The connection to the backend for all its clients. Its operations are the structs in ../API:
//
//   const auto request = core->CreateRequest<API::Wallet::GetAccount>();
//   request->data.path.currencyName = "gems";
//   co_await request->Send();
//   if (const auto* entry = request->GetSuccess()) …
//   else if (const auto* error = request->response.Get<API::Models::Error>()) …
//
// When an answer arrives, the changed data is distributed first. Then the listeners to OnRequestStateChanged
// are called, then those of the request, and the caller continues last.
//
// Containers provide a core that is ready to use. Without a backend in the settings, and after Dispose(), it
// isn't valid: then it creates no requests, and the other calls do nothing.
class VantorCore final : public Service, public IDisposable {
 public:
  void Initialize(std::shared_ptr<Network::NetworkService> networkService, const Settings& settings,
                  VantorMetadata metadata, std::shared_ptr<const Network::RequestConverter> requestConverter,
                  std::shared_ptr<IAldoranLogger> logger = {});
  void Dispose() override;  // Aborts all requests.

  bool IsValid() const { return _session != nullptr; }

  template <class TEndpoint>
  std::shared_ptr<Network::RequestOf<TEndpoint>> CreateRequest() {
    return IsValid() ? _session->CreateRequest<TEndpoint>(_config, _requestConverter) : nullptr;
  }

  // Adds locks to every new request to the endpoint.
  template <class TEndpoint>
  void RegisterLocks(const Network::LockRegistrations& registrations) {
    if (IsValid()) _session->RegisterLocks<TEndpoint>(registrations);
  }
  template <class TEndpoint>
  void UnregisterLocks(const Network::LockRegistrations& registrations) {
    if (IsValid()) _session->UnregisterLocks<TEndpoint>(registrations);
  }

  // Sent with all requests until it is removed.
  void SetSessionHeader(std::string_view key, std::string_view content);
  void RemoveSessionHeader(std::string_view key);

  void AbortAllRequests();

  Event<Network::Request&, Network::RequestState, Network::RequestState> OnRequestStateChanged;

  // Null until the core has been valid.
  const std::shared_ptr<VantorConfig>& GetConfig() const { return _config; }
  const std::shared_ptr<VantorContentConfig>& GetContentConfig() const { return _contentConfig; }
  const std::shared_ptr<const Network::IJSONSerializer>& GetJSONSerializer() const { return _jsonSerializer; }

  const VantorMetadata& GetMetadata() const { return _metadata; }
  // The folder may not exist yet.
  const std::string& GetPersistentDataPath() const { return _persistentDataPath; }
  VantorResponseDataDistributor& GetResponseDataDistributor() { return _responseDataDistributor; }

 private:
  void HandleRequestStateChanged(Network::Request& request, Network::RequestState oldState,
                                 Network::RequestState newState);

  std::shared_ptr<Network::NetworkService> _networkService;
  std::shared_ptr<Network::NetworkSession> _session;  // Null unless the core is valid.
  std::shared_ptr<const Network::RequestConverter> _requestConverter;
  std::shared_ptr<const Network::IJSONSerializer> _jsonSerializer;
  std::shared_ptr<VantorConfig> _config;
  std::shared_ptr<VantorContentConfig> _contentConfig;
  VantorMetadata _metadata;
  std::string _persistentDataPath;
  VantorResponseDataDistributor _responseDataDistributor;
};

}  // namespace Aldoran::Vantor::Core
