#pragma once
#include "framework/AddressableAssets/AddressablesController.h"

namespace Tessarin {

// Gives loading contexts to the game's controllers, and releases them with everything that they have loaded.
class AssetLoaderController final : public Service, public IDisposable {
 public:
  explicit AssetLoaderController(std::shared_ptr<AddressablesController> addressablesController)
      : _addressablesController(std::move(addressablesController)) {}

  std::shared_ptr<ILoadingContext> CreateContext() { return _addressablesController->CreateContext(); }
  void ReleaseContext(const std::shared_ptr<ILoadingContext>& context) {
    _addressablesController->ReleaseContext(context);
  }

  void Dispose() override { _isDisposed = true; }  // Contexts that are in use stay.
  bool IsDisposed() const { return _isDisposed; }

 private:
  std::shared_ptr<AddressablesController> _addressablesController;
  bool _isDisposed = false;
};

}  // namespace Tessarin
