#include "framework/Build/Version.h"

#include "engine/device/Device.h"

namespace Aldoran::Build {

std::string Version::GetBuildVersion() { return std::to_string(Device::facts().versionCode); }

}  // namespace Aldoran::Build
