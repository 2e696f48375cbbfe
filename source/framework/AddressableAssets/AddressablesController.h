#pragma once
#include "framework/AddressableAssets/AddressableContext.h"

namespace Aldoran {
namespace AddressableAssets {

// Starts the asset system for one version of the content, and creates the contexts that load from it.
class AddressablesController final : public Service, public IDisposable {
 public:
  // Without a content version, that of the build is used. After a failure it may be called again; after a
  // success it does nothing.
  Task<> InitializeAsync(Ref<IDownloadController> downloadController, Ref<ISceneController> sceneController,
                         Text contentVersion);

  // The context loads nothing before this controller is initialised.
  std::shared_ptr<ILoadingContext> CreateContext();
  // Also releases everything that the context has loaded. Returns false when it isn't one of this
  // controller's, or was released before.
  bool ReleaseContext(const std::shared_ptr<ILoadingContext>& context);
  void ReleaseAllContexts();  // Releases the newest one first, and goes on when one fails.
  void Dispose() override { ReleaseAllContexts(); }

 private:
  void Release(std::shared_ptr<AddressableContext> context);

  std::vector<std::shared_ptr<AddressableContext>> _activeContexts;  // The oldest first.
  Ref<IDownloadController> _downloadController;
  Ref<ISceneController> _sceneController;
  bool _initialized = false;
};

}  // namespace AddressableAssets

using AddressableAssets::AddressablesController;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::AddressablesController;
}
