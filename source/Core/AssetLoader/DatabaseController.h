#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"

namespace Tessarin {

class GameDefinitions;
struct Databases;

// Loads the databases of a session, once, and tells their effect tags what the content says about them. So the content
// has to be there first.
class DatabaseController final : public Service, public IDisposable {
 public:
  DatabaseController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                     std::shared_ptr<const GameDefinitions> gameDefinitions)
      : _assetLoaderController(std::move(assetLoaderController)),
        _gameDefinitions(std::move(gameDefinitions)) {}

  // Who comes while it runs waits for the same end. After a failure it may be called again.
  Task<> LoadAsync();
  bool IsLoaded() const;  // From the beginning of a load on, unless that has failed.
  const Ref<Databases>& GetDatabases() const { return _databases; }  // Null until a load has succeeded.

  void Release();  // Before a reboot.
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
