#pragma once
#include "framework/NetworkService/INetworkConfig.h"

namespace Aldoran::Network {

class NetworkConfig : public INetworkConfig {
 public:
  explicit NetworkConfig(std::string id) : _id(std::move(id)) {}

  const std::string& GetId() const override { return _id; }
  const Text& GetEndPoint() const override { return _endPoint; }
  void SetEndPoint(Text endPoint) override { _endPoint = std::move(endPoint); }
  RetryData GetRetryData() const override { return _config.retryData; }
  void SetRetryData(RetryData data) override { _config.retryData = data; }
  DebugData GetDebugData() const override { return _config.debugData; }
  void SetDebugData(DebugData data) override { _config.debugData = data; }
  Headers& GetHeaders() override { return _headers; }

 private:
  std::string _id;
  Text _endPoint;
  RequestConfig _config;
  Headers _headers;
};

}  // namespace Aldoran::Network
