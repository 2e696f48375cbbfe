#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Collections/DataProcessingUtils.h"
#include "engine/canvas/Font.h"
#include "framework/Localization/Culture.h"

namespace Tessarin {

// The keys of both lists are language codes, such as "ja".
struct FontFallbackList {
  Ref<engine::Font> Font;
  List<DataProcessingUtils::SerializedKeyValue<Text>> LanguageFallbackList;  // Paths in the resource folder.
};
struct FontReferenceFallbackList {
  AssetReference Font;
  List<DataProcessingUtils::SerializedKeyValue<AssetReference>> LanguageFallbackList;
};

struct FontManagerFields {
  List<FontFallbackList> _fontsToUpdate;
  List<FontReferenceFallbackList> _addressableFontsToUpdate;
};

// Gives each font the fallback for the player's language, and keeps only these fallbacks in memory. Once
// initialised, it follows every change of the language. A fallback that can't be loaded is logged and left
// out.
class FontManager : public Component, public IDisposable, FontManagerFields {
 public:
  // May also be called after Dispose(). A second call keeps what is loaded.
  void Initialize(std::shared_ptr<AssetLoaderController> assetLoaderController,
                  Ref<ILocalizationProvider> localizationProvider);
  // A change to another country with the same language has no effect.
  Task<> LoadLanguageFallbacksAsync(Culture cultureToLoad);
  void Dispose() override;

 protected:
  void onDestroyed() override { Dispose(); }

 private:
  using FontLoad = std::shared_ptr<IAddressableOperation<Ref<Font>>>;

  void HandleLocalizationUpdated();
  void AddHardReferencedFallbacks(const Culture& cultureToLoad);
  Task<> AddAddressableFallbacksAsync(Culture cultureToLoad);
  void StartAddressableLoads(const Culture& cultureToLoad);
  void AttachAddressableFallbacks(const Culture& cultureToLoad);
  void UnloadCurrentLanguage(bool unloadFonts);
  void UnloadAddressableFallbacks();
  void UnloadHardReferencedFallbacks();
  void Release(const FontLoad& load) const;

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoadingContext;
  Ref<ILocalizationProvider> _localizationProvider;
  std::map<Text, FontLoad> _fontLoadingTasks, _fallbackLoadingTasks;  // Keyed by asset id.
  std::map<std::string, Ref<Font>> _loadedFontResources;  // The fallbacks, by the names of their fonts.
  Culture _currentCulture;
  int _unloads = 0;  // Counts the unloads, so that a load notices when its language was unloaded meanwhile.
  bool _isDisposed = false;
};

}  // namespace Tessarin
