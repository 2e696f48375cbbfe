#pragma once

namespace Aldoran::Vantor::API::Models {

// The status of one backend feature.
struct FeatureStatus {
  Text feature;
  Text status;  // "on" when the feature is on.
};

// The status of every backend feature.
struct FeatureStatusList {
  List<FeatureStatus> data;
};

// One configuration item: a key and its text value.
struct CloudConfig {
  Text keyName;
  Text value;
};

// Where to download a content document.
struct ContentUrl {
  Text url;
};

// The backend's version.
struct Version {
  Text vantorVersion;
};

// The newest content version that a client version supports.
struct LatestContentVersion {
  Text latestSupportedVersion;
};

// The content versions that match a pattern.
struct AvailableContentVersions {
  Json availableVersions;  // Version texts by name.
};

// The backend's current time.
struct Time {
  Text utc;
};

// The backend's health.
struct HealthCheck {
  Text health;
};

// The running state and errors of the backend service.
struct FullHealthCheckMirrors {
  bool running = false;
  Json errors;
};

// The backend's health in detail.
struct FullHealthCheck {
  Text publicIp;
  Text vantorVersion;
  Shared<FullHealthCheckMirrors> vantor;
};

// Several requests sent as one.
struct BatchBody {
  Json requests;
};

// The data passed to a backend extension.
struct ExtensionsBody {
  Json data;
};

// A task that a scheduled job ran.
struct TaskDescription {
  Text taskId;
  Text query;
};

}  // namespace Aldoran::Vantor::API::Models
