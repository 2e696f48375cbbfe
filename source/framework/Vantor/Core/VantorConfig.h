#pragma once
#include "framework/NetworkService/NetworkConfig.h"

namespace Aldoran::Vantor::Core {

struct ServerSettings;

// The address and limits for a server of the backend. The initial values are authored; changes last as long
// as the core.
class VantorConfig : public Network::NetworkConfig {
 public:
  VantorConfig(std::string id, const ServerSettings& settings);

  // A missing value becomes 0: no time-out, no further try.
  void SetRetryData(Network::RetryData data) final;
  void SetDebugData(Network::DebugData data) final;
};

// The server of the content documents. It doesn't belong to the backend, so it gets no headers, not even
// those that are set here.
class VantorContentConfig final : public VantorConfig {
 public:
  using VantorConfig::VantorConfig;
  Headers& GetHeaders() override { return _noHeaders = {}; }

 private:
  Headers _noHeaders;
};

}  // namespace Aldoran::Vantor::Core
