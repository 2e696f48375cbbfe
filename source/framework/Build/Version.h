#pragma once

namespace Aldoran::Build {

class Version {
 public:
  // Returns the number that grows with every build in the store, such as "10203".
  static std::string GetBuildVersion();
};

}  // namespace Aldoran::Build
