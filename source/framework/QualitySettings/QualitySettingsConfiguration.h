#pragma once
#include "framework/QualitySettings/QualityDeviceFilter.h"

namespace Aldoran::QualitySettings {

struct QualitySettingsConfigurationFields {
  List<QualityDeviceFilter> _deviceFilters;
};

// The quality levels of all devices. A device uses the first filter that matches it, or else the last one.
class QualitySettingsConfiguration : public Asset, QualitySettingsConfigurationFields {
 public:
  const List<QualityDeviceFilter>& GetDeviceFilters() const { return _deviceFilters; }
};

}  // namespace Aldoran::QualitySettings
