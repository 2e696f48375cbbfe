#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "TechnicalArt/AddressableLODGroup.h"

namespace Tessarin {

// Loads the detailed meshes of a room, each only once, and keeps them until it is disposed.
class AddressableLODGroupCollectionController final
    : public BridgedComponentCollectionController<AddressableLODGroup> {
 public:
  AddressableLODGroupCollectionController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                          Ref<BridgedComponentDispatcher> dispatcher);

  // With `removeLODs`, the groups drop their detailed levels and nothing is loaded. When a mesh can't be
  // loaded, its renderers stay empty and the loader logs the reason.
  Task<> InitializeAddressableLODsAsync(bool removeLODs);
  void Dispose() override;

 private:
  std::vector<Task<Ref<Mesh>>> StartMeshLoads();
  std::map<std::string, Ref<Mesh>> GetLoadedMeshes() const;

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _context;  // Null once it is disposed.
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<Mesh>>>> _operations;
};

}  // namespace Tessarin
