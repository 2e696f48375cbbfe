#pragma once

namespace Aldoran::Vantor::Core {

// Information about this client that the backend gets with every request.
struct VantorMetadata {
  std::string projectName;
  std::string platform;  // "android", "ios", …
  std::string operatingSystem;
  std::string deviceModel;
  std::string clientVersion;

  static VantorMetadata OfThisDevice();
};

}  // namespace Aldoran::Vantor::Core
