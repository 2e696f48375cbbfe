/*
 * Brings up the asset system and keeps the list of live contexts. A hook set at start-up puts the
 * content version into the catalog's file name, and InitializeAsync() provides that version before
 * it starts the system and updates the catalogs. Contexts created earlier get their controllers at
 * the end of InitializeAsync(), later ones in CreateContext().
 */
#include "framework/AddressableAssets/AddressablesController.h"

#include "engine/text/Unicode.h"
#include "framework/Build/Version.h"
#include "framework/ErrorCollector.h"

namespace Aldoran::AddressableAssets {

namespace {

constexpr const char* contentVersionProperty = "ContentVersion";

// Every version of the content has its own newest catalog.
std::string FileOf(const AssetLocation& location) {
  // With the version 1.2, "catalog_#ContentVersion#.json" becomes "catalog_1.2.json"; locations
  // with another key keep their file as it is.
  if (location.key != AssetCatalog::newestKey) return location.file;
  return replaceAll(location.file, "#ContentVersion#", AssetSystem::properties[contentVersionProperty]);
}
const LoopHook atStartUp(LoopPlace::StartUp, [] { AssetCatalog::fileHook = &FileOf; });

Task<> Succeed(AnyOperation operation) {
  co_await operation.ended();
  // The exception leaves InitializeAsync() before _initialized is set, which is why it can be
  // called again.
  if (operation.status() == OperationStatus::Failed) throw IoError(operation.error());
}

}  // namespace

Task<> AddressablesController::InitializeAsync(Ref<IDownloadController> downloadController,
                                               Ref<ISceneController> sceneController, Text contentVersion) {
  if (_initialized) co_return;
  _downloadController = std::move(downloadController);
  _sceneController = std::move(sceneController);
  if (isBlank(contentVersion)) contentVersion = Build::Version::GetBuildVersion();
  AssetSystem::properties = {{contentVersionProperty, contentVersion}};
  co_await Succeed(AssetSystem::initialise());

  // Without an answer the content stays as it is.
  const auto updates = AssetSystem::findCatalogUpdates();
  co_await updates.ended();
  if (!updates.result().empty()) co_await Succeed(AssetSystem::updateCatalogs(updates.result()));

  // No co_await lies between this loop and the flag, so a context can't be created in between and
  // miss its controllers.
  for (const auto& context : _activeContexts) context->Initialize(_downloadController, _sceneController);
  _initialized = true;
}

std::shared_ptr<ILoadingContext> AddressablesController::CreateContext() {
  const auto context = std::make_shared<AddressableContext>();
  if (_initialized) context->Initialize(_downloadController, _sceneController);
  return _activeContexts.emplace_back(context);
}

bool AddressablesController::ReleaseContext(const std::shared_ptr<ILoadingContext>& context) {
  const auto active = std::ranges::find(_activeContexts, context);
  if (active == _activeContexts.end()) return false;
  Release(*active);
  return true;
}

void AddressablesController::ReleaseAllContexts() {
  ErrorCollector errors;
  // Works on a reversed copy, because Release() erases from _activeContexts.
  for (const auto& context : std::vector(_activeContexts.rbegin(), _activeContexts.rend()))
    errors.Try([&] { Release(context); });
  errors.Throw();
}

// Taken by value: ReleaseContext() passes an element of _activeContexts itself, which std::erase()
// would change while still comparing with it.
void AddressablesController::Release(std::shared_ptr<AddressableContext> context) {
  // When this throws, the context stays in the list.
  context->Dispose();
  std::erase(_activeContexts, context);
}

}  // namespace Aldoran::AddressableAssets
