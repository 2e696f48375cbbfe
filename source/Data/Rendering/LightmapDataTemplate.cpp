/*
 * Looks up lightmap and shadow mask textures by id. Both lookups go through Find(), which treats
 * an invalid reference like a missing id, so callers need to check only for null.
 */
#include "Data/Rendering/LightmapDataTemplate.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::LightmapDataTemplate, Tessarin::Template,
                               Tessarin::LightmapDataTemplateFields>;

namespace Tessarin {
namespace {

// The result points to an entry of the map, so don't keep it beyond the map's lifetime.
const AssetReference* Find(const Map<AssetReference>& textures, const Text& id) {
  const AssetReference* found = textures.find(id);
  return found && found->valid() ? found : nullptr;
}

}  // namespace

const AssetReference* LightmapDataTemplate::TryGetLightmapTextureAsset(const Text& textureId) const {
  return Find(_lightmapTextureAssets, textureId);
}

const AssetReference* LightmapDataTemplate::TryGetShadowMaskTextureAsset(const Text& textureId) const {
  return Find(_shadowMaskTextureAssets, textureId);
}

}  // namespace Tessarin
