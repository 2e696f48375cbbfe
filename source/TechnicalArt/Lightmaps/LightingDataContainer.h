#pragma once
#include "engine/frame/Static.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

class ITextureAssetsController;
class LightmapDataTemplate;

struct RendererWithScaleOffset {
  Ref<engine::Renderer> Renderer;
  Vec4 ScaleOffset;  // The area in the lightmap: scale x, scale y, offset x, offset y.
};

struct LightmapData {
  Text LightmapTextureId, ShadowMaskTextureId;  // The ids in the LightmapDataTemplate.
  List<RendererWithScaleOffset> RenderersWithScaleOffset;
};

struct LightingDataContainerFields {
  List<LightmapData> _lightmapsData;
};

// The baked light of a piece of a room. When it is created, it loads the textures, adds them to the scene's
// list of lightmaps, and sets their indices in its renderers. A lightmap is left out when one of its two
// textures is missing.
class LightingDataContainer : public Component, LightingDataContainerFields {
 public:
  // A mission calls these at its start and at its end. Pieces that are created earlier wait. A second
  // Initialize() is ignored.
  static void Initialize(Ref<const LightmapDataTemplate> lightmapDataTemplate,
                         Ref<ITextureAssetsController> textureAssetsController);
  static void Clear();

  const List<LightmapData>& GetLightmapsData() const { return _lightmapsData; }

  void ApplyLightingDataToScene();  // Does nothing on devices without lightmaps.
  void RemoveLightdataFromScene();

 protected:
  void onCreated() override;

 private:
  struct Sources {
    Ref<const LightmapDataTemplate> Template;
    Ref<ITextureAssetsController> Loader;
  };
  static inline Static<std::optional<Sources>> sSources;

  Task<> ApplyLightingDataToSceneAsync();
  std::vector<Renderer*> GetListedRenderers() const;
};

}  // namespace Tessarin
