#pragma once
#include "engine/assets/TextAsset.h"
#include "engine/reflection/List.h"
#include "engine/reflection/References.h"
#include "framework/Localization/ScriptableCultureSettings.h"

namespace Aldoran::Localization {

struct TextAssetCultureData {
  Culture _culture;
  Ref<TextAsset> _initialData;
  Ref<TextAsset> _completeData;
};
struct TextAssetCultureSettingsFields {
  List<TextAssetCultureData> _supportedCulturesData;
};

// Culture settings whose texts are files of the game:
//
//   {"type": "TextAssetCultureSettings", "_supportedCulturesData": [
//     {"_culture": "en-US", "_initialData": "@texts/Loading", "_completeData": "@texts/All"}]}
class TextAssetCultureSettings : public ScriptableCultureSettings, TextAssetCultureSettingsFields {
 public:
  std::span<const Culture> GetSupportedCultures() const override { return _supportedCultures; }
  Task<Text> GetCultureData(Culture culture, TextSet set) override;

 protected:
  void onEnabled() override;

 private:
  std::vector<Culture> _supportedCultures;
};

}  // namespace Aldoran::Localization
