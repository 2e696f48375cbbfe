#pragma once

namespace Aldoran::Network {

struct RetryData {
  std::optional<float> timeoutDelay;       // In seconds, for each try.
  std::optional<std::int32_t> retryCount;  // Further tries after the first one.
};
struct DebugData {
  std::optional<float> minimumLatency;  // In seconds.
};
// A value that a request doesn't give is taken from its INetworkConfig.
struct RequestConfig {
  RetryData retryData;
  DebugData debugData;
};

}  // namespace Aldoran::Network
