#pragma once
#include "engine/assets/Asset.h"
#include "framework/Names.h"

namespace Aldoran::QualitySettings {

struct QualityPropertiesFields {
  Text DisplayName;
  std::int32_t QualityLevel = 0;          // The engine's level; a negative one leaves it as it is.
  std::int32_t GraphicsTierOverride = 0;  // A negative one leaves it as it is, too.
  Ref<Asset> ExtendedSettings;            // Whatever else the level means to the game.
};

// A quality level.
class QualityProperties : public Asset, QualityPropertiesFields {
 public:
  const Text& GetDisplayName() const { return DisplayName; }
  int GetQualityLevel() const { return QualityLevel; }
  int GetGraphicsTierOverride() const { return GraphicsTierOverride; }
  const Ref<Asset>& GetExtendedSettings() const { return ExtendedSettings; }
};

}  // namespace Aldoran::QualitySettings
