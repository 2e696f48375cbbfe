#pragma once
#include "framework/AddressableAssets/ISceneController.h"
#include "framework/AddressableAssets/LoadAddressableAsyncOperationBase.h"

namespace Aldoran::AddressableAssets {

class LoadSceneAsyncOperation final : public LoadAddressableAsyncOperationBase<Ref<Scene>> {
 public:
  LoadSceneAsyncOperation(std::shared_ptr<CheckAndRequestDownloadAsyncOperation> request, LoadMode loadMode,
                          bool activateOnLoad, Ref<ISceneController> sceneController)
      : LoadAddressableAsyncOperationBase(std::move(request)),
        _loadMode(loadMode),
        _activateOnLoad(activateOnLoad),
        _sceneController(std::move(sceneController)) {}

  void Release() override;  // Also unloads the scene, unless it is the last one and must stay.
  bool IsSceneLoaded() const;
  // Returns false when it is the last scene, and there is no other one to replace it.
  bool PrepareUnload() const;

 protected:
  Operation<Ref<Scene>> Load() override {
    return AssetSystem::loadScene(GetKeys().front(), _loadMode, _activateOnLoad);
  }

 private:
  LoadMode _loadMode;
  bool _activateOnLoad;
  Ref<ISceneController> _sceneController;
};

}  // namespace Aldoran::AddressableAssets
