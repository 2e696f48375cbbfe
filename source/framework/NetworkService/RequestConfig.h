#pragma once

namespace Aldoran::Network {

struct RetryData {
  std::optional<float> timeoutDelay;       // Seconds for each try.
  std::optional<std::int32_t> retryCount;  // The number of tries after the first one.
};
struct DebugData {
  std::optional<float> minimumLatency;  // Seconds.
};
// Values that are absent here are taken from the request's INetworkConfig.
struct RequestConfig {
  RetryData retryData;
  DebugData debugData;
};

}  // namespace Aldoran::Network
