#pragma once
#include "Data/Templates/Template.h"
#include "engine/assets/AssetReference.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

struct LightmapDataTemplateFields {
  Map<AssetReference> _lightmapTextureAssets;  // By the ids in the lighting data of the scenes.
  Map<AssetReference> _shadowMaskTextureAssets;
};

// The lightmap textures of all scenes. They are listed here and not in the scenes, so that they are loaded
// only on devices that show them.
class LightmapDataTemplate : public Template, LightmapDataTemplateFields {
 public:
  // Returns null when there is none.
  const AssetReference* TryGetLightmapTextureAsset(const Text& textureId) const;
  const AssetReference* TryGetShadowMaskTextureAsset(const Text& textureId) const;
};

}  // namespace Tessarin
