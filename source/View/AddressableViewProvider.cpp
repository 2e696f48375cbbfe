/*
 * Loads view templates by type and keeps their load operations for release. The serialized list
 * becomes a map from type to asset when the component is created. LoadViewsAsync looks types up
 * there, loads them through one context and files the successes in _loadedAssets, which the unload
 * methods read.
 */
#include "View/AddressableViewProvider.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"

template struct reflect::Class<Tessarin::AddressableViewProvider, engine::Component,
                               Tessarin::AddressableViewProviderFields>;

namespace Tessarin {

void AddressableViewProvider::onCreated() {
  // Entries without a name or a valid asset are left out, so a request for such a type ends in the
  // error of StartLoading.
  for (const auto& [name, asset, group] : _serializedViewReferences)
    if (!name.empty() && asset.valid()) _runtimeViewReferences[ViewType{name}] = asset;
}

void AddressableViewProvider::onDestroyed() {
  // Comes first, because releasing the assets needs the context that Dispose gives back.
  ReleaseAllAssets();
  Dispose();
}

void AddressableViewProvider::SetAssetLoader(Ref<AssetLoaderController> assetLoaderController) {
  _assetLoaderController = std::move(assetLoaderController);
}

std::vector<Aldoran::UI::ViewType> AddressableViewProvider::GetViewTypes(ViewGroup group) const {
  std::vector<ViewType> types;
  for (const AddressableViewReference& view : _serializedViewReferences)
    if (view._group == group) types.push_back({view._viewTypeName});
  return types;
}

Steps AddressableViewProvider::LoadViewsAsync(std::vector<ViewType> viewTypes,
                                              std::shared_ptr<Aldoran::UI::ViewTemplates> templates) {
  // Created on demand, so a load after Dispose gets a new context.
  if (!_assetLoaderContext) _assetLoaderContext = _assetLoaderController->CreateContext();
  std::vector<Load> loads;
  loads.reserve(viewTypes.size());
  // All loads start before the first wait, so they can overlap. A null keeps its place, since
  // index i links the type, its load and its template.
  for (const ViewType& viewType : viewTypes) loads.push_back(StartLoading(viewType));

  for (std::size_t i = 0; i < loads.size(); ++i) {
    if (!loads[i]) continue;
    co_yield loads[i];
    if (loads[i]->GetStatus() != OperationStatus::Succeeded) continue;
    // Filed even if the result turns out to be null, so that UnloadViews can release it. A failed
    // load isn't filed, and a later request tries again.
    _loadedAssets[viewTypes[i]] = loads[i];
    if (const Ref<SceneObject> loaded = loads[i]->GetResult())
      (*templates)[i] = loaded->find<Aldoran::UI::View>();
  }
  _isReleased = false;
}

AddressableViewProvider::Load AddressableViewProvider::StartLoading(const ViewType& viewType) {
  if (_loadedAssets.contains(viewType)) {
    Loggers::ApplicationCore->LogWarning("LoadView", format("{0} is already loaded.", viewType.Name));
    return nullptr;
  }
  const auto found = _runtimeViewReferences.find(viewType);
  if (found == _runtimeViewReferences.end()) {
    Loggers::ApplicationCore->LogError(
        "AssetData", format("Cannot find AssetReference in {0} for view type {1}.", "AddressableViewProvider",
                            viewType.Name));
    return nullptr;
  }
  return _assetLoaderContext->Load<SceneObject>(found->second, true);
}

void AddressableViewProvider::UnloadViews(const std::vector<ViewType>& viewTypes) {
  // After ReleaseAllAssets the records are still in the map, though their assets have been given
  // back.
  if (_isReleased) return;
  // Taking the record out lets the type be loaded again. Types without a record are skipped.
  for (const ViewType& viewType : viewTypes)
    if (const auto record = _loadedAssets.extract(viewType))
      Release(_assetLoaderContext.get(), record.mapped());
}

void AddressableViewProvider::ReleaseAllAssets() {
  // The flag makes a second call do nothing, for example when the component is destroyed after a
  // release.
  if (std::exchange(_isReleased, true)) return;
  for (const auto& [viewType, load] : _loadedAssets) Release(_assetLoaderContext.get(), load);
}

// Also forgets the context: once released it throws at every call, and this component still lives for a
// while.
void AddressableViewProvider::Dispose() {
  const std::shared_ptr<ILoadingContext> context = std::exchange(_assetLoaderContext, nullptr);
  if (context && _assetLoaderController) _assetLoaderController->ReleaseContext(context);
}

}  // namespace Tessarin
