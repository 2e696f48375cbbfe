#pragma once

namespace Aldoran::Vantor::API::Models {

// Starts an operation on many players.
struct BatchOperationRequestPayload {
  Text operation;
  std::optional<std::int32_t> batchSize;
  Json operationParameters;
  List<Text> playerList;
  std::optional<std::int32_t> delayInS;  // In seconds.
};

struct BatchOperationRecord {
  Text id;
  Text operation;
  std::int64_t createdAt = 0;
  Text createdBy;
  std::optional<std::int64_t> endedAt;
  Text state;
  std::int32_t affectedPlayerCount = 0;
  std::int32_t batchSize = 0;
  Text s3Url;
  std::optional<bool> hasErrors;
  std::int32_t processedCount = 0;
  std::int32_t totalChunks = 0;
  Json operationParameters;
  std::optional<float> progress;
};

// Whether the batch operations are available.
struct BatchOperationsModuleReadyObject {
  bool ready = false;
};

struct SupportedPlatform {
  Text name;
  bool code = false;
  bool isMobile = false;
  bool isConsole = false;
};

// The platforms that the backend supports.
struct GetSupportedPlatformsResponse {
  List<SupportedPlatform> supportedPlatforms;
};

// One environment variable key.
struct PrivateEnvironmentalKeyResponseBody {
  Text key;
  Text format;
  Text doc;
};

// The keys of the private environment variables, static and dynamic.
struct PrivateEnvironmentVariablesKeysList {
  List<PrivateEnvironmentalKeyResponseBody> static_;
  List<PrivateEnvironmentalKeyResponseBody> dynamic;
};

// Replaces environment variables.
struct EnvironmentVariableUpdateRequest {
  Json environmentVariables;
};

// Changes environment variables only if they still hold the expected values.
struct EnvironmentVariableSafeUpdateRequest {
  Json changes;
  Json originalValues;  // What the variables must still hold.
};

// Sets the backend's log level.
struct LogLevelPayload {
  Text logLevel;
};

// Per-platform values of a feature status.
struct Platforms {
  std::optional<float> playstation;
  std::optional<float> steam;
  std::optional<float> xbox;
};

}  // namespace Aldoran::Vantor::API::Models
