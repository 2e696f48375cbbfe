/*
 * Builds the version by which ContentUpdateController filters the available content; the
 * controller adds the dot that ends the prefix, so the suffix needs none.
 */
#include "Data/Backend/ContentVersionOverrideSettings.h"

#include "engine/device/Device.h"
#include "engine/reflection/Class.h"

namespace Tessarin {

std::string ContentVersionOverrideSettings::GetContentVersion() const {
  return Device::facts().version + ContentVersionSuffix;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ContentVersionOverrideSettings, engine::Asset,
                               Tessarin::ContentVersionOverrideSettingsFields>;
template struct reflect::Class<Tessarin::ContentVersionOverrideSettingsProvider>;
