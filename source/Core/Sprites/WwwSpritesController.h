#pragma once
#include "engine/assets/Sprite.h"
#include "engine/frame/Static.h"
#include "engine/http/HttpRequest.h"

namespace Tessarin {

// Pictures from the asset server, by keys such as "{0}/news/Welcome.png". Each is downloaded once and then
// stored on the device, in a folder for the backend's environment and the version of the pictures:
//
//   SpritesCache/Live/12/news/Welcome.png
//
//   const Ref<Sprite> sprite = co_await controller->LoadSpriteAsync(key);
//   …
//   controller->ReleaseSprite(key);        once for each load
class WwwSpritesController final : public Service {
 public:
  static bool IsStringValidWwwSpriteKey(std::string_view key) { return key.starts_with("{0}"); }

  // Returns null after a failure, which is logged. Then there is nothing to release.
  Task<Ref<Sprite>> LoadSpriteAsync(std::string key);
  void ReleaseSprite(const std::string& key);
  void ReleaseAll();  // Releases all sprites, however often they were loaded.

  // Both settings apply to all controllers. "Local" becomes "Dev", because the pictures are the same. A
  // version that is no number is ignored.
  static const std::string& GetEnvironment() { return *_environment; }
  static void SetEnvironment(std::string environment);
  static std::optional<std::int64_t> GetSpritesVersion() { return *_spritesVersion; }
  static void SetSpritesVersion(std::string_view version);

  static std::string GetBasePath();
  static void
  // Deletes the files of this environment, except those of the present version or a newer one.
  DeleteExpiredFiles();
  static void DeleteAllCachedFiles();

 private:
  struct WwwSprite {
    std::optional<HttpRequest> request;  // Set while the picture is being downloaded.
    Ref<Texture> texture;
    Ref<Sprite> sprite;
    int refCount = 0;
    bool isReleased = false;

    void Release();
  };
  static std::string GetLocalPath(std::string_view key);
  static std::string GetUrl(std::string_view key);
  static bool TryLoadFromDevice(WwwSprite& entry, const std::string& path);
  static bool TryMakeSprite(WwwSprite& entry, std::string_view bytes, const std::string& path);
  static void Save(const std::string& path, std::string_view bytes);
  void Finish(const std::string& key, const std::string& path, WwwSprite& entry);

  static inline Static<std::string> _environment;
  static inline Static<std::optional<std::int64_t>> _spritesVersion;

  std::map<std::string, std::shared_ptr<WwwSprite>> _wwwSprites;  // By key.
};

}  // namespace Tessarin
