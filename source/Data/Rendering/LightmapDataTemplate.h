#pragma once
#include "Data/Templates/Template.h"
#include "engine/assets/AssetReference.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

struct LightmapDataTemplateFields {
  Map<AssetReference> _lightmapTextureAssets;  // By the ids that the lighting data of scenes name.
  Map<AssetReference> _shadowMaskTextureAssets;
};

// The textures with the light of all scenes, so that they are loaded only on devices that show them.
class LightmapDataTemplate : public Template, LightmapDataTemplateFields {
 public:
  // Null when there is none.
  const AssetReference* TryGetLightmapTextureAsset(const Text& textureId) const;
  const AssetReference* TryGetShadowMaskTextureAsset(const Text& textureId) const;
};

}  // namespace Tessarin
