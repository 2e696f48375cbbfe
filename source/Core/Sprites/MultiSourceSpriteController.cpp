/*
 * Sorts keys by their form and passes each to its own loader. Keys of the asset server go to
 * WwwSpritesController, which counts references. The others go through one loading context, made
 * on demand, and their finished loads are kept by key without a count. Releasing applies the same
 * test, so it needs the key exactly as it was loaded.
 */
#include "Core/Sprites/MultiSourceSpriteController.h"

#include "engine/text/Unicode.h"

namespace Tessarin {

Task<Ref<Sprite>> MultiSourceSpriteController::GetSpriteAsync(std::string key) {
  if (WwwSpritesController::IsStringValidWwwSpriteKey(key))
    co_return co_await _wwwSpritesController->LoadSpriteAsync(std::move(key));
  const auto cached = _cachedLoadOperations.find(key);
  if (cached != _cachedLoadOperations.end()) co_return cached->second->GetResult();
  if (!_assetLoaderContext) _assetLoaderContext = _assetLoaderController->CreateContext();
  const auto load = _assetLoaderContext->Load<Sprite>(key, true);
  const Ref<Sprite> sprite = co_await load->GetTask();
  // Recorded only after the wait, so a load found in the map has its result at once.
  _cachedLoadOperations[key] = load;
  co_return sprite;
}

Task<Ref<Sprite>> MultiSourceSpriteController::GetSpriteWithFallbackAsync(Text spriteKey,
                                                                          AssetReference fallback) {
  if (!isBlank(spriteKey))
    if (const Ref<Sprite> sprite = co_await GetSpriteAsync(spriteKey)) co_return sprite;
  if (!fallback.valid()) co_return nullptr;
  co_return co_await GetSpriteAsync(fallback.assetId());
}

void MultiSourceSpriteController::ReleaseSprite(const std::string& key) {
  if (WwwSpritesController::IsStringValidWwwSpriteKey(key)) return _wwwSpritesController->ReleaseSprite(key);
  const auto load = _cachedLoadOperations.extract(key);
  // After Dispose() there is no context, and the entry is simply dropped.
  if (load && _assetLoaderContext) _assetLoaderContext->TryRelease(load.mapped());
}

void MultiSourceSpriteController::ReleaseAllSprites() {
  _wwwSpritesController->ReleaseAll();
  for (const auto& [key, load] : std::exchange(_cachedLoadOperations, {}))
    if (_assetLoaderContext) _assetLoaderContext->TryRelease(load);
}

void MultiSourceSpriteController::Dispose() {
  if (const auto context = std::exchange(_assetLoaderContext, nullptr))
    _assetLoaderController->ReleaseContext(context);
}

}  // namespace Tessarin
