#pragma once
#include "engine/assets/Asset.h"
#include "framework/Names.h"

namespace Aldoran::QualitySettings {

struct QualityPropertiesFields {
  Text DisplayName;
  std::int32_t QualityLevel = 0;          // The engine's level. A negative value leaves the present one.
  std::int32_t GraphicsTierOverride = 0;  // A negative value leaves the present tier.
  Ref<Asset> ExtendedSettings;            // Further settings of the game for this level.
};

// One quality level.
class QualityProperties : public Asset, QualityPropertiesFields {
 public:
  const Text& GetDisplayName() const { return DisplayName; }
  int GetQualityLevel() const { return QualityLevel; }
  int GetGraphicsTierOverride() const { return GraphicsTierOverride; }
  const Ref<Asset>& GetExtendedSettings() const { return ExtendedSettings; }
};

}  // namespace Aldoran::QualitySettings
