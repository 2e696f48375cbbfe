#pragma once
#include <set>

#include "Core/Bridge/BridgedComponent.h"
#include "engine/assets/AssetReference.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct LODInfo {
  bool KeepLOD = false;  // The level stays on devices that remove levels.
};

struct LODRendererInfo {
  Ref<Renderer> LODRenderer;
  AssetReference MeshAssetReference;
  AssetReference EditorMesh;  // For tools. The game never loads it.
};

struct AddressableLODGroupFields {
  // One for each level. When they are left out, only the last level is kept.
  std::optional<List<LODInfo>> _lodInfos;
  List<LODRendererInfo> _lodRendererInfos;
};

// Stands beside a LodGroup whose detailed renderers are empty until their meshes are loaded, so that weak devices
// never hold those. The AddressableLODGroupCollectionController calls it.
class AddressableLODGroup : public BridgedComponent, AddressableLODGroupFields {
 public:
  void GatherAssetReferenceKeys(std::set<std::string>& meshKeys) const;
  void UpdateLODGroup(bool removeLODs);  // Levels are removed once, and for good.
  void UpdateRenderers(const std::map<std::string, Ref<Mesh>>& meshes);

 protected:
  void validate() override;

 private:
  bool _isLODsRemoved = false;
};

}  // namespace Tessarin
