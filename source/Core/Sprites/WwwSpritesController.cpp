/*
 * Loads pictures from the device's cache or, failing that, from the asset server, and shares each
 * one among its users by key. LoadSpriteAsync() counts the caller, starts a request if none is
 * running, and polls it once a frame. The first waiter that sees the request ended calls Finish(),
 * which makes the sprite and saves the file, or drops the entry. The environment and version are
 * static and choose the cache folder, so set them before loading.
 */
#include "Core/Sprites/WwwSpritesController.h"

#include "Core/Sprites/SpritesUtils.h"
#include "Core/Sprites/WwwSpritesSettings.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/text/Parse.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin {

namespace {

// Replaces only the beginning of the key. format() can't be used, because the key comes from the content and
// may contain other braces.
std::string FillKey(std::string_view key, const std::string& folder) {
  // The prefix's three characters give way to the folder; the rest of the key is kept as it is.
  return WwwSpritesController::IsStringValidWwwSpriteKey(key) ? folder + std::string(key.substr(3))
                                                              : std::string(key);
}

}  // namespace

void WwwSpritesController::SetEnvironment(std::string environment) {
  *_environment = environment == "Local" ? "Dev" : std::move(environment);
}

void WwwSpritesController::SetSpritesVersion(std::string_view version) {
  *_spritesVersion = parseLong(version);
  if (!*_spritesVersion && !version.empty())
    logWarning("the version of the pictures is no number: " + std::string(version));
}

std::string WwwSpritesController::GetBasePath() {
  return Device::facts().persistentFolder + "/SpritesCache/";
}

std::string WwwSpritesController::GetLocalPath(std::string_view key) {
  const std::string version = *_spritesVersion ? std::to_string(**_spritesVersion) : "Local";
  return Files::inside(GetBasePath(), FillKey(key, *_environment + '/' + version));
}

std::string WwwSpritesController::GetUrl(std::string_view key) {
  const auto settings = Resolver::GetInstance<Aldoran::ISettingsProvider<WwwSpritesSettings>>()->Get();
  // Unlike the local path, the address has no version in it.
  return settings->GetAssetServer() + FillKey(key, *_environment);
}

Task<Ref<Sprite>> WwwSpritesController::LoadSpriteAsync(std::string key) {
  std::string path;
  try {
    path = GetLocalPath(key);
  } catch (const ArgumentError&) {
    logError(std::current_exception(), "a picture's key is refused");
    co_return nullptr;
  }

  const std::string url = GetUrl(key);
  // The shared pointer keeps the entry alive during the waits, even when a release or a failure
  // takes it out of the map.
  const auto entry = _wwwSprites.try_emplace(key, std::make_shared<WwwSprite>()).first->second;
  ++entry->refCount;
  // Only a caller that finds neither a sprite nor a request starts one; others join the loop
  // below.
  if (!entry->sprite && !entry->request && !TryLoadFromDevice(*entry, path)) {
    entry->request.emplace().url = url;
    entry->request->send();
  }
  // The loop also ends when the entry is released, by a user or after a failure, and the result is
  // then null.
  while (!entry->sprite && !entry->isReleased) {
    if (entry->request->result() == HttpResult::InProgress)
      co_await nextFrame();
    else
      Finish(key, path, *entry);
  }
  co_return entry->sprite;
}

bool WwwSpritesController::TryLoadFromDevice(WwwSprite& entry, const std::string& path) {
  if (!Files::exists(path)) return false;
  try {
    if (!Files::isFolder(path) && TryMakeSprite(entry, Files::read(path), path)) return true;
    logWarning(path + " is damaged and will be downloaded again");
    // Removed, so that the damaged file isn't tried again if the download fails too.
    Files::remove(path);
  } catch (const IoError&) { Loggers::ApplicationCore->LogException(std::current_exception()); }
  return false;
}

void WwwSpritesController::Finish(const std::string& key, const std::string& path, WwwSprite& entry) {
  const HttpRequest& request = *entry.request;
  const bool hasAnswer = request.result() == HttpResult::Success;
  if (hasAnswer && TryMakeSprite(entry, request.data(), path)) {
    // Saved before the reset, because the request owns the bytes.
    Save(path, request.data());
    entry.request.reset();
    return;
  }
  // Logged before Release(), which destroys the request that is read here.
  logInfo("the picture " + key + " can't be had: " + (hasAnswer ? "it is damaged" : request.error()));
  entry.Release();
  // The entry goes with all its references, so nobody has to release a failed picture, and the
  // next load starts afresh.
  _wwwSprites.erase(key);
}

bool WwwSpritesController::TryMakeSprite(WwwSprite& entry, std::string_view bytes, const std::string& path) {
  const std::string name = path.substr(path.rfind('/') + 1);
  auto& texture = Asset::create<Texture>(name);
  if (!texture.load(bytes)) {
    texture.destroy();
    return false;
  }
  // A texture that can't be compressed is still used, uncompressed.
  if (SpritesUtils::IsCompressable(texture)) texture.compress();
  entry.texture = &texture;
  entry.sprite = &Asset::create<Sprite>(name, texture);
  return true;
}

void WwwSpritesController::Save(const std::string& path, std::string_view bytes) {
  try {
    Files::write(path, bytes);
  } catch (const IoError&) { Loggers::ApplicationCore->LogException(std::current_exception()); }
}

void WwwSpritesController::WwwSprite::Release() {
  isReleased = true;
  request.reset();
  if (sprite) sprite->destroy();
  if (texture) texture->destroy();
  sprite = nullptr;
}

void WwwSpritesController::ReleaseSprite(const std::string& key) {
  const auto known = _wwwSprites.find(key);
  // Unknown keys are ignored, such as those of failed loads.
  if (known == _wwwSprites.end() || --known->second->refCount > 0) return;
  known->second->Release();
  _wwwSprites.erase(known);
}

void WwwSpritesController::ReleaseAll() {
  // Coroutines that still wait hold their entry, see that it was released, and return null.
  for (const auto& [key, entry] : std::exchange(_wwwSprites, {})) entry->Release();
}

void WwwSpritesController::DeleteExpiredFiles() {
  if (!*_spritesVersion) return;
  const std::string folder = GetBasePath() + *_environment;
  for (const std::string& name : Files::foldersIn(folder)) {
    const auto version = parseLong(name);
    // With version 12, the folders "11" and "Local" are removed, while "12" and "13" stay.
    if (!version || *version < **_spritesVersion) Files::remove(Files::inside(folder, name));
  }
  // Files directly in the environment's folder belong to no version.
  for (const std::string& name : Files::filesIn(folder)) Files::remove(Files::inside(folder, name));
}

void WwwSpritesController::DeleteAllCachedFiles() { Files::remove(GetBasePath()); }

}  // namespace Tessarin
