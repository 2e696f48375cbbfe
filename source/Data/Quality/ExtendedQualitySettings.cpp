/*
 * Instantiates the reflection class of the quality settings, and picks the overdraw flag that fits
 * the place where the game runs.
 */
#include "Data/Quality/ExtendedQualitySettings.h"

#include "engine/device/Device.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ExtendedQualitySettings, Tessarin::TaggableTemplate,
                               Tessarin::ExtendedQualitySettingsFields>;

namespace Tessarin {

bool ExtendedQualitySettings::SupportRenderOverdraw() const {
  // The editor comes first, so its flag wins whatever platform is reported.
  if (Device::facts().inEditor) return SupportRenderOverdrawEditor;
  return Device::facts().platform == RuntimePlatform::IPhone ? SupportRenderOverdrawiOS
                                                             : SupportRenderOverdrawAndroid;
}

}  // namespace Tessarin
