#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"

namespace Tessarin {

// Loads one group of assets through a loading context of its own. The derived class is told which assets to
// load. After ReleaseData() it can be used again with others. Dispose() ends it, and also releases what a
// failed load has left.
class AssetsControllerBase : public Service, public IDisposable {
 public:
  explicit AssetsControllerBase(std::shared_ptr<AssetLoaderController> assetLoaderController)
      : _assetLoaderController(std::move(assetLoaderController)),
        _loadingContext(_assetLoaderController->CreateContext()) {}

  virtual Task<> LoadDataAsync() = 0;
  virtual bool IsLoaded() const = 0;
  virtual void ReleaseData() = 0;  // Does nothing unless data is loaded.

  void Dispose() override {
    if (!std::exchange(_isDataDisposed, true)) _assetLoaderController->ReleaseContext(_loadingContext);
  }

 protected:
  ILoadingContext& GetLoadingContext() const { return *_loadingContext; }
  bool IsDisposed() const { return _isDataDisposed; }

 private:
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _loadingContext;
  bool _isDataDisposed = false;
};

}  // namespace Tessarin
