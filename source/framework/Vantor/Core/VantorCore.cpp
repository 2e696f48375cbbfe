/*
 * Connects a project to the backend and feeds what comes back to the data distributor.
 * Initialize() builds the two configs from the active project, registers the server one with the
 * network service and opens a session. From then on the session reports its requests' state
 * changes to HandleRequestStateChanged(), which distributes the data and passes the event on. The
 * other calls test _session through IsValid(), so they depend on a completed Initialize() and end
 * with Dispose().
 */
#include "framework/Vantor/Core/VantorCore.h"

#include "engine/device/Device.h"
#include "framework/Vantor/Core/Settings.h"

namespace Aldoran::Vantor::Core {

using Network::RequestState;

void VantorCore::Initialize(std::shared_ptr<Network::NetworkService> networkService, const Settings& settings,
                            VantorMetadata metadata,
                            std::shared_ptr<const Network::RequestConverter> requestConverter,
                            std::shared_ptr<IAldoranLogger> logger) {
  _metadata = std::move(metadata);
  _responseDataDistributor.SetLogger(std::move(logger));
  const ProjectConfig* project = settings.GetActiveConfig();
  // The metadata and the logger are stored before this exit, so both are in place even when the
  // core stays invalid.
  if (!networkService || !project || project->name().empty()) return;
  _networkService = std::move(networkService);
  _requestConverter = std::move(requestConverter);
  _jsonSerializer = _networkService->GetJSONSerializer();
  _persistentDataPath = Device::facts().persistentFolder + "/Aldoran/Vantor/" + project->name();

  _contentConfig = std::make_shared<VantorContentConfig>(project->name(), project->GetContent());
  _config = std::make_shared<VantorConfig>(project->name(), project->GetServer());
  Headers& headers = _config->GetHeaders();
  for (const auto& [name, value] : project->GetHeaders()) headers.set(name, value);
  headers.set("X-VANTOR-PROJECT-NAME", _metadata.projectName);
  headers.set("X-VANTOR-CLIENT-PLATFORM", _metadata.platform);
  headers.set("X-VANTOR-CLIENT-OS", _metadata.operatingSystem);
  headers.set("X-VANTOR-CLIENT-DEVICE", _metadata.deviceModel);
  headers.set("X-VANTOR-CLIENT-VERSION", _metadata.clientVersion);
  _networkService->RegisterConfig(_config);

  // The session comes last because it makes IsValid() true, and CreateRequest() then needs _config
  // and _requestConverter.
  _session = _networkService->GetOrCreateSession("VantorCore");
  _session->OnRequestStateChanged.add(this, &VantorCore::HandleRequestStateChanged);
}

void VantorCore::Dispose() {
  // The exchange makes the core invalid before the service is called, and a second Dispose() finds
  // null and does nothing. The configs and the serializer are kept, so their getters still work
  // afterwards.
  if (const auto session = std::exchange(_session, nullptr)) {
    _networkService->DisposeSession(session->GetId());
    _networkService->UnregisterConfig(_config->GetId());
    _networkService = nullptr;
  }
}

void VantorCore::SetSessionHeader(std::string_view key, std::string_view content) {
  if (IsValid()) _session->GetHeaders().set(key, content);
}
void VantorCore::RemoveSessionHeader(std::string_view key) {
  if (IsValid()) _session->GetHeaders().remove(key);
}

void VantorCore::AbortAllRequests() {
  if (IsValid()) _session->AbortAllRequests();
}

void VantorCore::HandleRequestStateChanged(Network::Request& request, RequestState oldState,
                                           RequestState newState) {
  // Other states, failures among them, distribute nothing.
  if (newState == RequestState::Succeeded) {
    const Network::RequestResponse& response = request.GetDefinition().response;
    _responseDataDistributor.Distribute(response.updatedData, response.deletedData,
                                        response.gameSpecificData);
  }
  OnRequestStateChanged.callAll(request, oldState, newState);
}

}  // namespace Aldoran::Vantor::Core
