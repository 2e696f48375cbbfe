#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "TechnicalArt/AddressableLODGroup.h"

namespace Tessarin {

// Loads the detailed meshes of a room, each once, and holds them until it is disposed.
class AddressableLODGroupCollectionController final
    : public BridgedComponentCollectionController<AddressableLODGroup> {
 public:
  AddressableLODGroupCollectionController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                          Ref<BridgedComponentDispatcher> dispatcher);

  // With `removeLODs` the groups drop their detailed levels and nothing is loaded. A mesh that can't be loaded leaves
  // its renderers empty; the loader logs why.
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
