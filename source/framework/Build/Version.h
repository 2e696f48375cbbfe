#pragma once

namespace Aldoran::Build {

class Version {
 public:
  static std::string GetBuildVersion();  // "10203": the number that grows with every build in the store
};

}  // namespace Aldoran::Build
