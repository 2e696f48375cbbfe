/*
 * Hands out operations that load and unload scenes or download dependencies, and keeps the
 * recorded ones until they are released. Initialize() has to come first, since CheckReady()
 * refuses the requests until both controllers are set. Record() fills the list in which Unload()
 * looks for a scene's load operation, and from which TryRelease() and Dispose() release.
 * Operations that report themselves released are swept out at the next recording or release.
 */
#include "framework/AddressableAssets/AddressableContext.h"

#include "engine/core/TypeName.h"
#include "framework/AddressableAssets/AddressableException.h"
#include "framework/AddressableAssets/DownloadDependenciesAsyncOperation.h"
#include "framework/AddressableAssets/UnloadSceneAsyncOperation.h"
#include "framework/ErrorCollector.h"

namespace Aldoran::AddressableAssets {

AddressableContext::~AddressableContext() {
  // Dispose() throws when an operation stays unreleased, and an exception that left a destructor
  // would end the program.
  const OnExit dispose([this] { Dispose(); });  // logs what it throws
}

void AddressableContext::Initialize(Ref<IDownloadController> downloadController,
                                    Ref<ISceneController> sceneController) {
  // Both are checked before either is stored, so a refused call leaves the context as it was.
  if (!downloadController) throw ArgumentError("downloadController is missing");
  if (!sceneController) throw ArgumentError("sceneController is missing");
  _downloadController = std::move(downloadController);
  _sceneController = std::move(sceneController);
}

void AddressableContext::CheckReady() const {
  if (!_downloadController)
    throw StateError(
        "Context has no download controller. Please double check AddressablesController was properly "
        "initialized.");
  if (!_sceneController)
    throw StateError(
        "Context has no scene controller. Please double check AddressablesController was properly "
        "initialized");
  // Dispose() keeps the controllers, so a context that was initialised and then disposed gets past
  // the tests above and reports this.
  if (_disposed) throw StateError("Context has been released.");
}

std::shared_ptr<CheckAndRequestDownloadAsyncOperation> AddressableContext::RequestDownload(
    Keys keys, bool allowDownloads) {
  CheckReady();
  // The null controller is the only sign the operation gets that downloads aren't allowed.
  return std::make_shared<CheckAndRequestDownloadAsyncOperation>(
      allowDownloads ? _downloadController : nullptr, std::move(keys));
}

void AddressableContext::Record(std::shared_ptr<IReleasable> operation) {
  // Operations can be released without TryRelease(), and sweeping here keeps them from piling up.
  ForgetReleased();
  _operations.push_back(std::move(operation));
}

void AddressableContext::ForgetReleased() {
  std::erase_if(_operations, [](const auto& operation) { return operation->IsReleased(); });
}

std::shared_ptr<IAddressableOperation<Ref<Scene>>> AddressableContext::Load(std::string key,
                                                                            bool allowDownloads,
                                                                            LoadMode loadMode,
                                                                            bool activateOnLoad) {
  // RequestDownload() runs CheckReady() before the load operation is constructed, so the scene
  // controller passed here is not null.
  return Add(std::make_shared<LoadSceneAsyncOperation>(RequestDownload({std::move(key)}, allowDownloads),
                                                       loadMode, activateOnLoad, _sceneController));
}

std::shared_ptr<IAddressableOperation<Ref<Scene>>> AddressableContext::Unload(const Ref<Scene>& scene) {
  CheckReady();
  // A scene that no recorded load operation has as its result gives null. The loop ends with the
  // first match, as it must not go on over _operations after Record() has changed them.
  for (const auto& operation : _operations) {
    const auto* load = dynamic_cast<const LoadSceneAsyncOperation*>(operation.get());
    if (load && load->GetResult() == scene) return Add(std::make_shared<UnloadSceneAsyncOperation>(*load));
  }
  return nullptr;
}

std::shared_ptr<IAddressableOperation<bool>> AddressableContext::DownloadDependencies(Keys keys,
                                                                                      MergeMode mergeMode) {
  return Add(std::make_shared<DownloadDependenciesAsyncOperation>(RequestDownload(std::move(keys), true),
                                                                  mergeMode));
}

bool AddressableContext::TryRelease(const std::shared_ptr<IBaseAddressableOperation>& operation,
                                    std::string* errorMessage) {
  CheckReady();
  const auto refuse = [&](const std::string& reason) {
    if (errorMessage) *errorMessage = reason;
    return false;
  };
  const auto releasable = std::dynamic_pointer_cast<IReleasable>(operation);
  if (!releasable) {
    // typeid of a dereferenced null pointer would throw std::bad_typeid, so a null operation,
    // which also fails the cast, is named "none".
    const IBaseAddressableOperation* const other = operation.get();
    const std::string type = other ? typeName(typeid(*other)) : "none";
    return refuse("Release requested on non-releasable operation " + type + ".");
  }
  // Asked before the search, because a released operation may already be swept out and would then
  // be reported as unknown.
  if (releasable->IsReleased()) return refuse("Operation is already released.");
  if (std::ranges::find(_operations, releasable) == _operations.end())
    return refuse("Operation is unknown to this loading context.");
  releasable->Release();
  // An operation that is still alive stays in the list, so a later call can try again.
  if (!releasable->IsReleased())
    return refuse("Operation still alive after release attempt, probably blocked from controller.");
  ForgetReleased();
  return true;
}

void AddressableContext::Dispose() {
  if (_disposed) return;
  ErrorCollector errors;
  for (const auto& operation : std::vector(_operations))
    errors.Try([&] {
      // Each operation has its own Try(), so that one failure doesn't keep the rest from being
      // released.
      operation->Release();
      if (!operation->IsReleased())
        throw AddressableException(std::dynamic_pointer_cast<IBaseAddressableOperation>(operation),
                                   "Could not release operation on context cleanup.");
    });
  // Comes before Throw(), so that after a failure the list holds just the operations that are
  // still alive.
  ForgetReleased();
  errors.Throw();
  // Not reached when Throw() throws, which lets a later Dispose() try the remaining operations
  // again.
  _disposed = true;
}

}  // namespace Aldoran::AddressableAssets
