#include "framework/Vantor/Login/Settings.h"

#include "engine/device/Device.h"
#include "engine/reflection/Class.h"

namespace Aldoran::Vantor::Login {

PlatformConfiguration Settings::GetPlatformConfiguration() const {
  PlatformConfiguration found{.platform = Device::facts().platform};
  for (const PlatformConfiguration& each : _platformConfigurations)
    if (each.platform == found.platform) found = each;
  return found;
}

}  // namespace Aldoran::Vantor::Login

template struct reflect::Class<Aldoran::Vantor::Login::Settings, engine::Asset,
                               Aldoran::Vantor::Login::SettingsFields>;
template struct reflect::Class<Aldoran::Vantor::Login::SettingsProvider>;
