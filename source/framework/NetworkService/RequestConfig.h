#pragma once

namespace Aldoran::Network {

struct RetryData {
  std::optional<float> timeoutDelay;       // in seconds, for each try
  std::optional<std::int32_t> retryCount;  // further tries after the first one
};
struct DebugData {
  std::optional<float> minimumLatency;  // in seconds
};
// A value that a request doesn't give is taken from its INetworkConfig.
struct RequestConfig {
  RetryData retryData;
  DebugData debugData;
};

}  // namespace Aldoran::Network
