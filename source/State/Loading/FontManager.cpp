/*
 * Gives fonts a fallback font for the current language and takes it away when the language
 * changes. Fallbacks come from two sources: resource paths, which are loaded at once, and
 * addressable references, which are loaded asynchronously and attached when all loads have ended.
 * A change of language first unloads the old fallbacks, then starts the new loads. The current
 * culture, the maps of loads and the unload counter connect these steps, so their order matters.
 */
#include "State/Loading/FontManager.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/assets/ResourceFolder.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FontManager, engine::Component, Tessarin::FontManagerFields>;

namespace Tessarin {
namespace {

void LogFontError(const std::string& message) { Loggers::ApplicationCore->LogError("FontManager", message); }
void LogFontWarning(const std::string& message) {
  Loggers::ApplicationCore->LogWarning("FontManager", message);
}

template <class FallbackList>
const auto* FindFallback(const FallbackList& entry, const Culture& culture) {
  return DataProcessingUtils::TryGetValueByKey(entry.LanguageFallbackList, culture.GetLanguageCode());
}

// Returns null for a load that has failed or is still running.
Ref<Font> GetLoadedFont(const IAddressableOperation<Ref<Font>>& load) {
  return load.GetStatus() == OperationStatus::Succeeded ? load.GetResult() : nullptr;
}

}  // namespace

// May be called again, also after Dispose(). It loads no font itself: that starts with the next
// change of the localization or a call of LoadLanguageFallbacksAsync().
void FontManager::Initialize(std::shared_ptr<AssetLoaderController> assetLoaderController,
                             Ref<ILocalizationProvider> localizationProvider) {
  _isDisposed = false;
  // Must happen while the old provider is still known, or its events would keep arriving.
  if (_localizationProvider) _localizationProvider->OnLocalizationChanged.remove(this);
  _assetLoaderController = std::move(assetLoaderController);
  _localizationProvider = std::move(localizationProvider);
  if (!_assetLoadingContext) _assetLoadingContext = _assetLoaderController->CreateContext();
  _localizationProvider->OnLocalizationChanged.add(this, &FontManager::HandleLocalizationUpdated);
}

void FontManager::HandleLocalizationUpdated() {
  forget(LoadLanguageFallbacksAsync(_localizationProvider->GetCurrentCulture()));
}

Task<> FontManager::LoadLanguageFallbacksAsync(Culture cultureToLoad) {
  if (_isDisposed) {
    LogFontError(
        "LoadLanguageFallbacks was called on a disposed FontManager. You should not dispose it before you "
        "are done with it.");
    co_return;
  }
  // Only the language code counts, so a culture that differs in other ways keeps the loaded
  // fallbacks.
  if (cultureToLoad.GetLanguageCode() == _currentCulture.GetLanguageCode()) co_return;
  // Must run before the new culture is stored, because unloading looks up the old fallbacks by
  // _currentCulture. The addressable fonts themselves stay loaded, as they are the same for each
  // language.
  UnloadCurrentLanguage(/*unloadFonts=*/false);
  // Stored before the wait below, so that a second call for the same language returns at once
  // instead of loading twice.
  _currentCulture = cultureToLoad;
  AddHardReferencedFallbacks(cultureToLoad);
  co_await AddAddressableFallbacksAsync(cultureToLoad);
}

void FontManager::AddHardReferencedFallbacks(const Culture& cultureToLoad) {
  for (const FontFallbackList& entry : _fontsToUpdate) {
    const Text* path = FindFallback(entry, cultureToLoad);
    if (!path) continue;
    Ref<Font> fallback;
    try {
      fallback = ResourceFolder::load<Font>(*path);
    } catch (const Error&) { Loggers::ApplicationCore->LogException(std::current_exception(), this); }
    // Covers both an exception, after which the fallback is still null, and a load that returned
    // nothing. The other fonts are still handled.
    if (!fallback) {
      LogFontError("Font " + entry.Font->name() + " failed to load fallback font for language " +
                   cultureToLoad.GetNiceName() + " located at" + *path + "!");
      continue;
    }
    entry.Font->addFallback(fallback);
    // UnloadHardReferencedFallbacks() finds the fallback again by the name of its font.
    _loadedFontResources[entry.Font->name()] = fallback;
  }
}

Task<> FontManager::AddAddressableFallbacksAsync(Culture cultureToLoad) {
  // Detects a change of language during the wait. If the counter is 1 here and another call
  // unloads meanwhile, it becomes 2, and this call attaches nothing; the newer call attaches its
  // own fallbacks.
  const int unloadsBefore = _unloads;
  StartAddressableLoads(cultureToLoad);
  // The tasks are copied out of the maps, because an unload during the wait empties them and would
  // break a loop over them.
  std::vector<Task<Ref<Font>>> loads;
  loads.reserve(_fontLoadingTasks.size() + _fallbackLoadingTasks.size());
  for (const auto& [id, load] : _fontLoadingTasks) loads.push_back(load->GetTask());
  for (const auto& [id, load] : _fallbackLoadingTasks) loads.push_back(load->GetTask());
  // Waits for all loads, whatever their result. AttachAddressableFallbacks() checks each status
  // afterwards.
  for (const Task<Ref<Font>>& load : loads) co_await load.settled();
  if (_unloads == unloadsBefore) AttachAddressableFallbacks(cultureToLoad);
}

void FontManager::StartAddressableLoads(const Culture& cultureToLoad) {
  // Keyed by asset id, so entries with the same asset share one load. Three fonts with one common
  // fallback need three font loads and one fallback load. A font that is kept from the previous
  // language isn't loaded again.
  const auto loadOnce = [this](const AssetReference& font, std::map<Text, FontLoad>& loads) {
    if (!loads.contains(font.assetId())) loads[font.assetId()] = _assetLoadingContext->Load<Font>(font, true);
  };
  for (const FontReferenceFallbackList& entry : _addressableFontsToUpdate) {
    const AssetReference* fallback = FindFallback(entry, cultureToLoad);
    if (!fallback) continue;
    if (!fallback->valid()) {
      LogFontWarning("Addressable Font " + entry.Font.assetId() + " has no " + cultureToLoad.GetNiceName() +
                     " fallback font to load!");
      continue;
    }
    loadOnce(entry.Font, _fontLoadingTasks);
    loadOnce(*fallback, _fallbackLoadingTasks);
  }
}

void FontManager::AttachAddressableFallbacks(const Culture& cultureToLoad) {
  for (const FontReferenceFallbackList& entry : _addressableFontsToUpdate) {
    const Text& fontId = entry.Font.assetId();
    const AssetReference* reference = FindFallback(entry, cultureToLoad);
    // The font has no load when StartAddressableLoads() skipped its entry and no earlier language
    // had loaded it.
    if (!reference || !_fontLoadingTasks.contains(fontId)) continue;
    // Possible when the font is still loaded from an earlier language, but the reference for this
    // one is invalid and was skipped.
    if (!_fallbackLoadingTasks.contains(reference->assetId())) {
      LogFontError("Addressable font " + fontId + " has no fallback for language " +
                   cultureToLoad.GetNiceName());
      continue;
    }
    const Ref<Font> font = GetLoadedFont(*_fontLoadingTasks.at(fontId));
    const Ref<Font> fallback = GetLoadedFont(*_fallbackLoadingTasks.at(reference->assetId()));
    if (font && fallback)
      font->addFallback(fallback);
    else
      LogFontError("Error: Failed to load font or fallback when loading fallback " + reference->assetId() +
                   " for font " + fontId);
  }
}

void FontManager::UnloadCurrentLanguage(bool unloadFonts) {
  // Tells a waiting AddAddressableFallbacksAsync() that its loads are out of date.
  ++_unloads;
  // Goes before the release of the fonts, because it needs their loads to detach the fallbacks.
  UnloadAddressableFallbacks();
  if (unloadFonts)
    for (const auto& [id, load] : std::exchange(_fontLoadingTasks, {})) Release(load);
  if (!_fallbackLoadingTasks.empty())
    LogFontWarning("Fallback tasks matching no fonts were found in dictionary!");
  // Releases what the step above didn't match with a font. The map is emptied first, so no
  // released load stays in it.
  for (const auto& [id, load] : std::exchange(_fallbackLoadingTasks, {})) Release(load);
  UnloadHardReferencedFallbacks();
}

void FontManager::UnloadAddressableFallbacks() {
  for (const FontReferenceFallbackList& entry : _addressableFontsToUpdate) {
    const auto fontLoad = _fontLoadingTasks.find(entry.Font.assetId());
    if (fontLoad == _fontLoadingTasks.end()) {
      LogFontWarning("Warning: Found no loaded font for GUID " + entry.Font.assetId() + " when unloading.");
      continue;
    }
    const AssetReference* reference = FindFallback(entry, _currentCulture);
    if (!reference) continue;
    // Taken out of the map, so that UnloadCurrentLanguage() doesn't release the same load again.
    if (const auto fallbackLoad = _fallbackLoadingTasks.extract(reference->assetId())) {
      // Detached before the release, so that the font doesn't keep a fallback whose asset is gone.
      if (const Ref<Font> font = GetLoadedFont(*fontLoad->second))
        font->removeFallback(GetLoadedFont(*fallbackLoad.mapped()));
      Release(fallbackLoad.mapped());
    }
  }
}

void FontManager::UnloadHardReferencedFallbacks() {
  for (const FontFallbackList& entry : _fontsToUpdate) {
    const Text* path = FindFallback(entry, _currentCulture);
    if (!path || !entry.Font) continue;
    if (const auto loaded = _loadedFontResources.extract(entry.Font->name())) {
      // The font must let go of the fallback before it is destroyed.
      entry.Font->removeFallback(loaded.mapped());
      if (loaded.mapped()) loaded.mapped()->destroy();
    } else {
      LogFontWarning("Failed to find loaded fallback resource for font path " + *path);
    }
  }
  _loadedFontResources.clear();
}

// A disposed loader has released its contexts already.
void FontManager::Release(const FontLoad& load) const {
  if (!_assetLoaderController->IsDisposed()) _assetLoadingContext->TryRelease(load);
}

void FontManager::Dispose() {
  if (std::exchange(_isDisposed, true)) return;
  if (_localizationProvider) _localizationProvider->OnLocalizationChanged.remove(this);
  // Runs while the loader and the context are still set, since Release() uses both.
  UnloadCurrentLanguage(/*unloadFonts=*/true);
  forget(AssetSystem::unloadUnused());
  if (_assetLoaderController && !_assetLoaderController->IsDisposed())
    _assetLoaderController->ReleaseContext(_assetLoadingContext);
  _localizationProvider = nullptr;
  _assetLoaderController = nullptr;
  _assetLoadingContext = nullptr;
  // Without this, a later Initialize() followed by a load of the same language would return early
  // and leave the fonts without fallbacks.
  _currentCulture = {};
}

}  // namespace Tessarin
