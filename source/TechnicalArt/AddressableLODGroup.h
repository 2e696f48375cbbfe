#pragma once
#include <set>

#include "Core/Bridge/BridgedComponent.h"
#include "engine/assets/AssetReference.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct LODInfo {
  bool KeepLOD = false;  // Keeps the level on devices on which levels are removed.
};

struct LODRendererInfo {
  Ref<Renderer> LODRenderer;
  AssetReference MeshAssetReference;
  AssetReference EditorMesh;  // Used only by tools.
};

struct AddressableLODGroupFields {
  // One entry for each level. When the list is absent, only the last level is kept.
  std::optional<List<LODInfo>> _lodInfos;
  List<LODRendererInfo> _lodRendererInfos;
};

// Stands beside a LodGroup whose detailed renderers have no meshes until these are loaded, so that weak
// devices never have them in memory. The AddressableLODGroupCollectionController uses it.
class AddressableLODGroup : public BridgedComponent, AddressableLODGroupFields {
 public:
  void GatherAssetReferenceKeys(std::set<std::string>& meshKeys) const;
  void UpdateLODGroup(bool removeLODs);  // Levels are removed only once, and can't be restored.
  void UpdateRenderers(const std::map<std::string, Ref<Mesh>>& meshes);

 protected:
  void validate() override;

 private:
  bool _isLODsRemoved = false;
};

}  // namespace Tessarin
