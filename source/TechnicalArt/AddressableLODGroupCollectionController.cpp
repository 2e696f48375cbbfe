/*
 * Either strips the levels of all collected groups or loads their meshes and hands them out. Keys
 * are gathered into a set, each key gets one operation, and the groups receive the results
 * together after all loads have settled. The operations stay in the map until Dispose() releases
 * them.
 */
#include "TechnicalArt/AddressableLODGroupCollectionController.h"

namespace Tessarin {

AddressableLODGroupCollectionController::AddressableLODGroupCollectionController(
    std::shared_ptr<AssetLoaderController> assetLoaderController, Ref<BridgedComponentDispatcher> dispatcher)
    : BridgedComponentCollectionController(std::move(dispatcher)),
      _assetLoaderController(std::move(assetLoaderController)),
      _context(_assetLoaderController->CreateContext()) {}

Task<> AddressableLODGroupCollectionController::InitializeAddressableLODsAsync(bool removeLODs) {
  if (!_context) co_return;
  if (removeLODs) {
    for (const Ref<AddressableLODGroup>& group : GetItems()) group->UpdateLODGroup(true);
    co_return;
  }

  const std::vector<Task<Ref<Mesh>>> loads = StartMeshLoads();
  // Waits for each load without giving up at a failed one, so the other meshes are still applied.
  for (const Task<Ref<Mesh>>& load : loads) co_await load.settled();
  // Dispose() may have been called during the wait. The operations are released then.
  if (!_context) co_return;
  const std::map<std::string, Ref<Mesh>> meshes = GetLoadedMeshes();
  for (const Ref<AddressableLODGroup>& group : GetItems()) group->UpdateRenderers(meshes);
}

std::vector<Task<Ref<Mesh>>> AddressableLODGroupCollectionController::StartMeshLoads() {
  std::set<std::string> keys;
  for (const Ref<AddressableLODGroup>& group : GetItems()) group->GatherAssetReferenceKeys(keys);
  std::vector<Task<Ref<Mesh>>> loads;
  for (const std::string& key : keys) {
    auto& operation = _operations[key];
    // A second initialization reuses the operation of a known key and loads only new ones.
    if (!operation) operation = _context->Load<Mesh>(key, /*allowDownloads=*/true);
    loads.push_back(operation->GetTask());
  }
  return loads;
}

std::map<std::string, Ref<Mesh>> AddressableLODGroupCollectionController::GetLoadedMeshes() const {
  std::map<std::string, Ref<Mesh>> meshes;
  for (const auto& [key, operation] : _operations)
    if (operation->GetStatus() == OperationStatus::Succeeded) meshes.emplace(key, operation->GetResult());
  return meshes;
}

void AddressableLODGroupCollectionController::Dispose() {
  BridgedComponentCollectionController::Dispose();
  if (!_context) return;
  // The operations are released before the context through which they were loaded.
  for (const auto& [key, operation] : std::exchange(_operations, {})) _context->TryRelease(operation);
  _assetLoaderController->ReleaseContext(std::exchange(_context, nullptr));
}

}  // namespace Tessarin
