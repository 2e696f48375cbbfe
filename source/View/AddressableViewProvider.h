#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/IDisposable.h"
#include "framework/UI/IViewProvider.h"

namespace Tessarin {

class AssetLoaderController;

// Views of a group are loaded and unloaded together. A view without a group is loaded when it is first asked
// for.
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

// Loads the templates of views, downloads included, and keeps each of them until its type is unloaded. A
// template that is already loaded is not reported again.
class AddressableViewProvider final : public Component,
                                      public Aldoran::UI::IViewProvider,
                                      public IDisposable,
                                      AddressableViewProviderFields {
 public:
  using ViewType = Aldoran::UI::ViewType;

  void SetAssetLoader(Ref<AssetLoaderController> assetLoaderController);  // Call it before the first load.
  // Returns them in the order in which they are loaded, that of the list.
  std::vector<ViewType> GetViewTypes(ViewGroup group) const;

  Steps LoadViewsAsync(std::vector<ViewType> viewTypes,
                       std::shared_ptr<Aldoran::UI::ViewTemplates> templates) override;
  void UnloadViews(const std::vector<ViewType>& viewTypes) override;

  void ReleaseAllAssets();  // For a restart of the game. The released types still count as loaded.
  void Dispose() override;

 private:
  using Load = std::shared_ptr<IAddressableOperation<Ref<SceneObject>>>;

  void onCreated() override;
  void onDestroyed() override;
  Load StartLoading(const ViewType& viewType);  // Returns null when there is nothing to load.

  std::map<ViewType, AssetReference> _runtimeViewReferences;
  Ref<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;
  std::map<ViewType, Load> _loadedAssets;
  bool _isReleased = false;
};

}  // namespace Tessarin
