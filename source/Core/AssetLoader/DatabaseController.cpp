/*
 * Loads the databases asset through a loading context of its own, then gives its effect tags their
 * definitions from the game content. Callers of LoadAsync() share one load through _loading. The
 * context is created by the first load and kept for later attempts until Dispose() gives it back.
 */
#include "Core/AssetLoader/DatabaseController.h"

#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Templates/Databases.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "Utilities/Tasks/RunOnce.h"

namespace Tessarin {

constexpr const char* kDatabasesAssetKey = "Databases";

Task<> DatabaseController::LoadAsync() {
  return RunOnce(_loading, [this] { return Load(); });
}

bool DatabaseController::IsLoaded() const {
  // True while a load is still running, so it doesn't promise that GetDatabases() is non-null.
  return _loading && (!_loading->done() || CompletedSuccessfully(_loading));
}

Task<> DatabaseController::Load() {
  Release();  // What a failed attempt has left.
  if (!_assetLoadingContext) _assetLoadingContext = _assetLoaderController->CreateContext();
  _loadOperation = _assetLoadingContext->Load<Databases>(kDatabasesAssetKey, /*allowDownloads=*/true);
  _databases = co_await RequireLoaded(_loadOperation);
  JoinEffectTags();
}

void DatabaseController::JoinEffectTags() const {
  // Without definitions or a tag database the tags stay as they were loaded, and the load still
  // succeeds.
  if (!_gameDefinitions || !_databases->EffectTagDatabase) return;
  const GameContent& content = _gameDefinitions->GetGameContent();
  // Null tags and tags whose id is not in the content are skipped.
  for (const Ref<EffectTagTemplate>& tag : _databases->EffectTagDatabase->GetAllTemplates())
    if (const EffectTag* definition = tag ? content.EffectTags.find(tag->Id) : nullptr)
      tag->Initialize(*definition, content);
}

void DatabaseController::Release() { ReleaseAndForget(_assetLoadingContext.get(), _loadOperation); }

void DatabaseController::Dispose() {
  if (const auto context = std::exchange(_assetLoadingContext, nullptr))
    _assetLoaderController->ReleaseContext(context);
}

}  // namespace Tessarin
