/*
 * Reduces a LodGroup to its kept levels, or gives its renderers the meshes loaded for them. The
 * collection controller gathers the keys, loads the meshes and passes them back by key, while
 * validate() keeps one info for each level.
 */
#include "TechnicalArt/AddressableLODGroup.h"

#include "engine/rendering/LodGroup.h"

template struct reflect::Class<Tessarin::AddressableLODGroup, Tessarin::BridgedComponent,
                               Tessarin::AddressableLODGroupFields>;

namespace Tessarin {

void AddressableLODGroup::validate() {
  const auto* group = object().find<LodGroup>();
  if (!group) return;
  const std::size_t count = group->levels.size();
  List<LODInfo> infos;
  // With three levels and no list, this gives false, false, true. An existing list of two entries
  // keeps its values and gets false for the third.
  for (std::size_t i = 0; i < count; ++i)
    infos.push_back({_lodInfos ? i < _lodInfos->size() && (*_lodInfos)[i].KeepLOD : i + 1 == count});
  _lodInfos = std::move(infos);
}

void AddressableLODGroup::GatherAssetReferenceKeys(std::set<std::string>& meshKeys) const {
  for (const LODRendererInfo& info : _lodRendererInfos)
    if (info.MeshAssetReference.valid()) meshKeys.emplace(info.MeshAssetReference.runtimeKey().view());
}

void AddressableLODGroup::UpdateLODGroup(bool removeLODs) {
  auto* group = object().find<LodGroup>();
  // The flag is exchanged last, so it is set only when levels are really removed.
  if (!removeLODs || !group || std::exchange(_isLODsRemoved, true)) return;
  List<DetailLevel> kept;
  for (std::size_t i = 0; _lodInfos && i < std::min(group->levels.size(), _lodInfos->size()); ++i)
    if ((*_lodInfos)[i].KeepLOD) kept.push_back(group->levels[i]);
  group->levels = std::move(kept);
}

void AddressableLODGroup::UpdateRenderers(const std::map<std::string, Ref<Mesh>>& meshes) {
  for (const LODRendererInfo& info : _lodRendererInfos) {
    const auto loaded = meshes.find(std::string(info.MeshAssetReference.runtimeKey().view()));
    Renderer* renderer = info.LODRenderer.get();
    // A renderer whose mesh isn't among the loaded ones is left unchanged.
    if (!renderer || !info.MeshAssetReference.valid() || loaded == meshes.end()) continue;
    renderer->mesh = loaded->second;
    // The shadows of scenery are baked, or come from a DynamicShadowCaster.
    if (!dynamic_cast<SkinnedRenderer*>(renderer)) renderer->castsShadows = false;
  }
}

}  // namespace Tessarin
