#pragma once
#include "framework/AddressableAssets/AddressablesController.h"

namespace Tessarin {

// Where the game's controllers get their loading contexts, and bring them back with all that they have loaded.
class AssetLoaderController final : public Service, public IDisposable {
 public:
  explicit AssetLoaderController(std::shared_ptr<AddressablesController> addressablesController)
      : _addressablesController(std::move(addressablesController)) {}

  std::shared_ptr<ILoadingContext> CreateContext() { return _addressablesController->CreateContext(); }
  void ReleaseContext(const std::shared_ptr<ILoadingContext>& context) {
    _addressablesController->ReleaseContext(context);
  }

  void Dispose() override { _isDisposed = true; }  // contexts that are in use stay
  bool IsDisposed() const { return _isDisposed; }

 private:
  std::shared_ptr<AddressablesController> _addressablesController;
  bool _isDisposed = false;
};

}  // namespace Tessarin
