#pragma once
#include "engine/assets/Texture.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin::LightingUtils {

// The area of a renderer in the lightmaps of a model.
struct ModelLightmapData {
  Ref<Renderer> TargetRenderer;
  std::int32_t Index = 0;  // Counted from the model's first lightmap.
  Vec4 ScaleOffset;

  void ApplyData(int startingLightmapIndex) const;
  void RemoveData() const;
};

// Returns the index of the model's first lightmap. When the scene has that lightmap already, nothing is
// added. There may be fewer shadow masks than lightmaps.
int AddLightmapToScene(std::span<const Ref<Texture>> lightmapTextureSequence,
                       std::span<const Ref<Texture>> shadowMaskTextureSequence);
void ClearAllLightmapsFromScene();

void RemoveShadowCasting(const Transform& root);  // Includes objects that are switched off.

}  // namespace Tessarin::LightingUtils
