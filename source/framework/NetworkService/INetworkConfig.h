#pragma once
#include "engine/http/Headers.h"
#include "engine/reflection/Text.h"
#include "framework/NetworkService/RequestConfig.h"

namespace Aldoran::Network {

// The address of a server, and the time-outs and retries of requests. Many requests share one; each reads it
// when it is sent.
class INetworkConfig {
 public:
  virtual ~INetworkConfig() = default;

  virtual const std::string& GetId() const = 0;

  // Put in front of every request's path. While it is absent, no request can be sent.
  virtual const Text& GetEndPoint() const = 0;
  virtual void SetEndPoint(Text endPoint) = 0;

  virtual RetryData GetRetryData() const = 0;
  virtual void SetRetryData(RetryData data) = 0;
  virtual DebugData GetDebugData() const = 0;
  virtual void SetDebugData(DebugData data) = 0;

  virtual Headers& GetHeaders() = 0;  // Sent with every request.
};

}  // namespace Aldoran::Network
