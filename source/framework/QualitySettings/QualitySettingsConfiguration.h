#pragma once
#include "framework/QualitySettings/QualityDeviceFilter.h"

namespace Aldoran::QualitySettings {

struct QualitySettingsConfigurationFields {
  List<QualityDeviceFilter> _deviceFilters;
};

// The quality levels of all devices. The first filter that matches a device holds for it, else the last one.
class QualitySettingsConfiguration : public Asset, QualitySettingsConfigurationFields {
 public:
  const List<QualityDeviceFilter>& GetDeviceFilters() const { return _deviceFilters; }
};

}  // namespace Aldoran::QualitySettings
