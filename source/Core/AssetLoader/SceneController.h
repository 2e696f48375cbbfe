#pragma once
#include "framework/AddressableAssets/AddressablesController.h"

namespace Tessarin {

// Loads and unloads the game's scenes. The last one can go, too: the scene "Empty" takes its place.
class SceneController final : public Service, public ISceneController, public IDisposable {
 public:
  explicit SceneController(std::shared_ptr<AddressablesController> addressablesController)
      : _addressablesController(std::move(addressablesController)) {}
  void Initialize();  // before it everything else throws StateError

  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Load(std::string key, bool allowDownloads,
                                                          LoadMode loadMode, bool activateOnLoad = true);
  // Null for a scene that was not loaded here.
  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Unload(const Ref<Scene>& scene);
  Task<> UnloadAsync(Ref<Scene> scene);  // fails when the scene stays
  // Forgets a load that has failed, or whose scene is unloaded. Otherwise it is kept for the whole session.
  void Release(const std::shared_ptr<IAddressableOperation<Ref<Scene>>>& load);

  bool NotifyLastSceneUnload(const Ref<Scene>& unloadingScene) override;
  void Dispose() override;  // unloads its scenes

 private:
  ILoadingContext& GetContext() const;

  std::shared_ptr<AddressablesController> _addressablesController;
  std::shared_ptr<ILoadingContext> _context;
};

}  // namespace Tessarin
