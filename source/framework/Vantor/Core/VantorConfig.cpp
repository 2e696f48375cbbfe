#include "framework/Vantor/Core/VantorConfig.h"

#include "framework/Vantor/Core/Settings.h"

namespace Aldoran::Vantor::Core {

VantorConfig::VantorConfig(std::string id, const ServerSettings& settings) : NetworkConfig(std::move(id)) {
  SetEndPoint(settings.endPoint);
  VantorConfig::SetRetryData(settings.retryData);
  VantorConfig::SetDebugData(settings.debugData);
}

void VantorConfig::SetRetryData(Network::RetryData data) {
  NetworkConfig::SetRetryData({data.timeoutDelay.value_or(0), data.retryCount.value_or(0)});
}
void VantorConfig::SetDebugData(Network::DebugData data) {
  NetworkConfig::SetDebugData({data.minimumLatency.value_or(0)});
}

}  // namespace Aldoran::Vantor::Core
