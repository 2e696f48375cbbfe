/*
 * Gives the listed renderers their baked lightmaps once the textures are loaded. Initialize()
 * supplies the shared sources, and containers created earlier wait for them frame by frame. Each
 * container then starts its loads, waits until all are done, and enters each pair of textures in
 * the global lightmap list, whose index the renderers store.
 */
#include "TechnicalArt/Lightmaps/LightingDataContainer.h"

#include "Core/AssetLoader/ITextureAssetsController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Rendering/LightmapDataTemplate.h"
#include "engine/rendering/Lighting.h"
#include "engine/text/Unicode.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::LightingDataContainer, engine::Component,
                               Tessarin::LightingDataContainerFields>;

namespace Tessarin {
namespace {

// The loads of one kind of texture, by id. Lightmaps with the same id share one load.
class LightmapTextureLoads {
 public:
  void Start(const Text& id, const AssetReference* reference, ITextureAssetsController& loader) {
    // An id without an asset gets no entry, so GetTexture() later returns null for it and the wait
    // isn't held up.
    if (reference && !_loads.contains(id)) _loads.emplace(id, loader.LoadTextureAsset(*reference));
  }
  bool AreDone() const {
    // Failed loads must count as done too, and GetTexture() sorts them out. With no loads at all
    // this is true at once.
    return std::ranges::all_of(_loads, [](const auto& each) { return each.second.done(); });
  }
  Ref<Texture> GetTexture(const Text& id) const {
    const auto load = _loads.find(id);
    if (isBlank(id) || load == _loads.end() || !CompletedSuccessfully(load->second)) return nullptr;
    return load->second.result();
  }

 private:
  std::map<std::string, Task<Ref<Texture>>> _loads;
};

// Uses an entry again when its texture is gone. Removing the entry would shift the indices that renderers
// have.
int FindOrAddLightmap(const Lightmap& lightmap) {
  // With the entries A, one whose texture is gone, and C, a new lightmap D takes index 1, while
  // another request for A returns 0. Only when no entry is free does the list grow. Entries are
  // matched by their color texture alone.
  std::vector<Lightmap>& all = Lighting::current().lightmaps;
  auto entry = std::ranges::find(all, lightmap.color, &Lightmap::color);
  if (entry == all.end()) {
    entry = std::ranges::find_if(all, [](const Lightmap& each) { return !each.color; });
    if (entry == all.end()) entry = all.emplace(entry);
    *entry = lightmap;
  }
  return static_cast<int>(entry - all.begin());
}

void ApplyLightmap(const Lightmap& lightmap, const List<RendererWithScaleOffset>& renderers) {
  // Both textures are needed. If one is missing, the renderers keep what they have and no entry is
  // used up.
  if (!lightmap.color || !lightmap.shadowMask) return;
  const int index = FindOrAddLightmap(lightmap);
  for (const auto& [renderer, scaleOffset] : renderers) {
    if (!renderer) continue;
    renderer->lightmapIndex = index;
    renderer->lightmapScaleOffset = scaleOffset;
  }
}

}  // namespace

void LightingDataContainer::Initialize(Ref<const LightmapDataTemplate> lightmapDataTemplate,
                                       Ref<ITextureAssetsController> textureAssetsController) {
  // The first call wins until Clear(), and later calls change nothing.
  if (!*sSources) *sSources = Sources{std::move(lightmapDataTemplate), std::move(textureAssetsController)};
}

void LightingDataContainer::Clear() { sSources->reset(); }

void LightingDataContainer::onCreated() {
  // Done before the check for lightmap support, so the listed renderers cast no shadows on devices
  // without lightmaps either.
  for (Renderer* renderer : GetListedRenderers()) renderer->castsShadows = false;
  ApplyLightingDataToScene();
}

void LightingDataContainer::ApplyLightingDataToScene() { forget(ApplyLightingDataToSceneAsync()); }

Task<> LightingDataContainer::ApplyLightingDataToSceneAsync() {
  if (_lightmapsData.empty() ||
      !TessarinQualitySettingsManager::Instance().GetSupportedFeatures().LightmapSupport)
    co_return;
  while (!*sSources) co_await nextFrame();

  // A copy, because Clear() may reset the shared sources while the loads are awaited.
  const Sources sources = **sSources;
  LightmapTextureLoads colors, shadowMasks;
  for (const auto& [colorId, shadowMaskId, renderers] : _lightmapsData) {
    colors.Start(colorId, sources.Template->TryGetLightmapTextureAsset(colorId), *sources.Loader);
    shadowMasks.Start(shadowMaskId, sources.Template->TryGetShadowMaskTextureAsset(shadowMaskId),
                      *sources.Loader);
  }
  while (!colors.AreDone() || !shadowMasks.AreDone()) co_await nextFrame();

  // Applied only when everything is loaded, so the renderers of one container change in the same
  // frame.
  for (const auto& [colorId, shadowMaskId, renderers] : _lightmapsData)
    ApplyLightmap({colors.GetTexture(colorId), shadowMasks.GetTexture(shadowMaskId)}, renderers);
}

void LightingDataContainer::RemoveLightdataFromScene() {
  // An index of -1 means no lightmap. The entries in the global list stay, since other renderers
  // may use them.
  for (Renderer* renderer : GetListedRenderers()) renderer->lightmapIndex = -1;
}

std::vector<Renderer*> LightingDataContainer::GetListedRenderers() const {
  std::vector<Renderer*> renderers;
  for (const LightmapData& data : _lightmapsData)
    for (const RendererWithScaleOffset& each : data.RenderersWithScaleOffset)
      if (each.Renderer) renderers.push_back(each.Renderer.get());
  return renderers;
}

}  // namespace Tessarin
