#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"

namespace Tessarin {

class GameDefinitions;
struct Databases;

// Loads the databases of a session once, and completes their effect tags with data from the content. So the
// content must be loaded first.
class DatabaseController final : public Service, public IDisposable {
 public:
  DatabaseController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                     std::shared_ptr<const GameDefinitions> gameDefinitions)
      : _assetLoaderController(std::move(assetLoaderController)),
        _gameDefinitions(std::move(gameDefinitions)) {}

  // A call during a load waits for its end. After a failure it may be called again.
  Task<> LoadAsync();
  bool IsLoaded() const;  // True from the beginning of a load, unless that has failed.
  const Ref<Databases>& GetDatabases() const { return _databases; }  // Null until a load has succeeded.

  void Release();  // Call it before a reboot.
  void Dispose() override;

 private:
  Task<> Load();
  void JoinEffectTags() const;

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<ILoadingContext> _assetLoadingContext;
  std::shared_ptr<IAddressableOperation<Ref<Databases>>> _loadOperation;
  std::optional<Task<>> _loading;
  Ref<Databases> _databases;
};

}  // namespace Tessarin
