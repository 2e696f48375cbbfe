#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/IDisposable.h"
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

class AssetLoaderController;

// {"_viewTypeName": "ToastView", "_assetReference": "ui/toasts/ToastView"}
struct AddressableViewReference {
  Text _viewTypeName;
  AssetReference _assetReference;
};

struct AddressableViewProviderFields {
  List<AddressableViewReference> _serializedViewReferences;  // of each type the last one counts
};

// Loads templates when they are asked for, downloads included, and keeps each until its type is unloaded. One that
// it keeps is not delivered a second time.
class AddressableViewProvider final : public Component,
                                      public Aldoran::UI::IViewProvider,
                                      public IDisposable,
                                      AddressableViewProviderFields {
 public:
  using ViewType = Aldoran::UI::ViewType;

  void SetAssetLoader(Ref<AssetLoaderController> assetLoaderController);  // before the first load

  Steps LoadViewsAsync(std::vector<ViewType> viewTypes,
                       std::shared_ptr<Aldoran::UI::ViewTemplates> templates) override;
  void UnloadViews(const std::vector<ViewType>& viewTypes) override;

  void ReleaseAllAssets();  // before a reboot; their types go on counting as loaded
  void Dispose() override;

 private:
  using Load = std::shared_ptr<IAddressableOperation<Ref<SceneObject>>>;

  void onCreated() override;
  void onDestroyed() override;
  Load StartLoading(const ViewType& viewType);  // null when there is nothing to load

  std::map<ViewType, AssetReference> _runtimeViewReferences;
  Ref<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;
  std::map<ViewType, Load> _loadedAssets;
  bool _isReleased = false;
};

}  // namespace Tessarin
