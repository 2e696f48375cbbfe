#pragma once
#include "framework/AddressableAssets/AddressablesController.h"

namespace Tessarin {

// Loads and unloads the game's scenes. When the last one is unloaded, the scene "Empty" takes its place.
class SceneController final : public Service, public ISceneController, public IDisposable {
 public:
  explicit SceneController(std::shared_ptr<AddressablesController> addressablesController)
      : _addressablesController(std::move(addressablesController)) {}
  void Initialize();  // Every other function throws StateError until this was called.

  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Load(std::string key, bool allowDownloads,
                                                          LoadMode loadMode, bool activateOnLoad = true);
  // Returns null for a scene that was not loaded here.
  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Unload(const Ref<Scene>& scene);
  Task<> UnloadAsync(Ref<Scene> scene);  // Fails when the scene can't be unloaded.
  // Drops a load that has failed, or whose scene is unloaded. Otherwise it is kept for the whole session.
  void Release(const std::shared_ptr<IAddressableOperation<Ref<Scene>>>& load);

  bool NotifyLastSceneUnload(const Ref<Scene>& unloadingScene) override;
  void Dispose() override;  // Unloads its scenes.

 private:
  ILoadingContext& GetContext() const;

  std::shared_ptr<AddressablesController> _addressablesController;
  std::shared_ptr<ILoadingContext> _context;
};

}  // namespace Tessarin
