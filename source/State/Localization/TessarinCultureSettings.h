#pragma once
#include "engine/reflection/List.h"
#include "framework/Localization/ScriptableCultureSettings.h"

namespace Tessarin {

struct TessarinCultureSettingsFields {
  List<Culture> _supportedCultures;
  Text _assetServerAddress;  // "https://…"; empty: the server of the backend's content documents.
};

// The game's cultures (assets/application/Cultures.json) and their texts. The application has two files for
// each, "de-DE(Initial)" and "de-DE(Complete)", in assets/resources. When the backend names a localisation
// version, the complete texts are downloaded once and stored on the device. If that fails, the built-in ones
// are used. An incomplete or damaged file is never stored, and is downloaded again.
class TessarinCultureSettings final : public Aldoran::Localization::ScriptableCultureSettings,
                                      TessarinCultureSettingsFields {
 public:
  std::span<const Culture> GetSupportedCultures() const override { return _supportedCultures; }
  Task<Text> GetCultureData(Culture culture, TextSet set) override;
  // Returns an absent text when there is no such file.
  static Text GetLocalizationDataFromResources(const Culture& culture, TextSet set);

 private:
  std::string GetAssetServerAddress() const;
  Task<Text> GetLocalizationDataFromWebAsync(std::string relativeUri);
  static Task<Text> TryToDownloadAsync(std::string url, int timeoutSeconds);
};

}  // namespace Tessarin
