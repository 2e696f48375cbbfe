#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/IDisposable.h"
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

class AssetLoaderController;

// Views are loaded and unloaded together with the others of their group. One without a group is loaded on request.
enum class ViewGroup : std::int32_t { None, Session, WorldMap, Mission };

// {"_group": "Session", "_viewTypeName": "ToastView", "_assetReference": "ui/toasts/ToastView"}
struct AddressableViewReference {
  Text _viewTypeName;
  AssetReference _assetReference;  // Empty while the view has no template yet.
  ViewGroup _group = ViewGroup::None;
};

struct AddressableViewProviderFields {
  List<AddressableViewReference> _serializedViewReferences;  // The last entry of a type names its template.
};

// Loads templates when they are asked for, downloads included, and keeps each until its type is unloaded. One that
// it keeps is not delivered a second time.
class AddressableViewProvider final : public Component,
                                      public Aldoran::UI::IViewProvider,
                                      public IDisposable,
                                      AddressableViewProviderFields {
 public:
  using ViewType = Aldoran::UI::ViewType;

  void SetAssetLoader(Ref<AssetLoaderController> assetLoaderController);  // Call it before the first load.
  // In the order of the list, which is that of loading.
  std::vector<ViewType> GetViewTypes(ViewGroup group) const;

  Steps LoadViewsAsync(std::vector<ViewType> viewTypes,
                       std::shared_ptr<Aldoran::UI::ViewTemplates> templates) override;
  void UnloadViews(const std::vector<ViewType>& viewTypes) override;

  void ReleaseAllAssets();  // For a reboot. The released types still count as loaded.
  void Dispose() override;

 private:
  using Load = std::shared_ptr<IAddressableOperation<Ref<SceneObject>>>;

  void onCreated() override;
  void onDestroyed() override;
  Load StartLoading(const ViewType& viewType);  // Null when there is nothing to load.

  std::map<ViewType, AssetReference> _runtimeViewReferences;
  Ref<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;
  std::map<ViewType, Load> _loadedAssets;
  bool _isReleased = false;
};

}  // namespace Tessarin
