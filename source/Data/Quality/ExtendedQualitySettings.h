#pragma once
#include "Data/Tags/TaggableTemplate.h"
#include "engine/maths/Vec2.h"

namespace Tessarin {

struct ExtendedQualitySettingsFields {
  Vec2 PhoneMaxResolution = {1980, 1080};  // The width limits that of the drawn world; 0 sets no limit.
  Vec2 TabletMaxResolution = {2048, 1536};
  std::int32_t ShaderLOD = 600;  // 600 is high, 300 medium, 200 low.
  bool SupportRenderOverdrawEditor = true;
  bool SupportRenderOverdrawiOS = true;
  bool SupportRenderOverdrawAndroid = true;
  bool LightmapSupport = true;
  bool WindSupport = true;
  bool EnvironmentShadowSupport = true;
  bool FogPlaneSupport = true;
  bool VignetteSupport = true;
  bool ColorGradingSupport = true;
  bool UseHDAtlases = true;
  bool RemoveLODs = false;  // Keeps only the best model of each object, to save memory.
  bool AreCharactersReceivingShadows = true;
};

// The game's settings for a quality level. Its tags say which effects are allowed.
struct ExtendedQualitySettings : TaggableTemplate, ExtendedQualitySettingsFields {
  // The time for uploading textures in each frame while states change, when nothing has to move smoothly.
  static constexpr int AsyncUploadTimeSliceTransitionsOverride = 16;  // Milliseconds.

  bool SupportRenderOverdraw() const;  // Whether this platform supports it.
};

}  // namespace Tessarin
