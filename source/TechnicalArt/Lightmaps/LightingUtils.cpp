/*
 * Gives renderers their place in the scene's list of lightmaps and takes it away again.
 * AddLightmapToScene() returns the position at which a model's textures begin, and ApplyData()
 * adds the renderer's own index to it, so the textures have to be added first.
 */
#include "TechnicalArt/Lightmaps/LightingUtils.h"

#include "engine/rendering/Lighting.h"

namespace Tessarin::LightingUtils {

void ModelLightmapData::ApplyData(int startingLightmapIndex) const {
  if (!TargetRenderer) return;
  // When the model's first lightmap is at 3 in the scene, an Index of 1 becomes 4.
  TargetRenderer->lightmapIndex = startingLightmapIndex + Index;
  TargetRenderer->lightmapScaleOffset = ScaleOffset;
}

void ModelLightmapData::RemoveData() const {
  if (!TargetRenderer) return;
  TargetRenderer->lightmapIndex = -1;
  TargetRenderer->lightmapScaleOffset = {};
}

int AddLightmapToScene(std::span<const Ref<Texture>> lightmapTextureSequence,
                       std::span<const Ref<Texture>> shadowMaskTextureSequence) {
  std::vector<Lightmap>& all = Lighting::current().lightmaps;
  // Only the first texture is compared, so it stands for the whole sequence of a model.
  const auto known = lightmapTextureSequence.empty()
                         ? all.end()
                         : std::ranges::find(all, lightmapTextureSequence[0], &Lightmap::color);
  // When nothing was found, this is the old size of the list, where the first new lightmap will
  // land. It is taken before push_back(), which can invalidate the iterator.
  const auto index = static_cast<int>(known - all.begin());
  if (known != all.end()) return index;
  for (std::size_t i = 0; i < lightmapTextureSequence.size(); ++i)
    all.push_back({lightmapTextureSequence[i],
                   i < shadowMaskTextureSequence.size() ? shadowMaskTextureSequence[i] : nullptr});
  return index;
}

void ClearAllLightmapsFromScene() { Lighting::current().lightmaps.clear(); }

void RemoveShadowCasting(const Transform& root) {
  for (Renderer* renderer : root.object().findAllBelow<Renderer>(Search::All)) renderer->castsShadows = false;
}

}  // namespace Tessarin::LightingUtils
