/*
 * Supplies cultures and their raw texts from the authored list. The list of supported cultures is
 * built when the asset is enabled, so until then no culture counts as supported.
 */
#include "framework/Localization/TextAssetCultureSettings.h"

#include "engine/reflection/Class.h"

namespace Aldoran::Localization {

void TextAssetCultureSettings::onEnabled() {
  // The check keeps out repeated entries, and also cultures added by an earlier call.
  for (const TextAssetCultureData& data : _supportedCulturesData)
    if (!IsCultureSupported(data._culture)) _supportedCultures.push_back(data._culture);
}

Task<Text> TextAssetCultureSettings::GetCultureData(Culture culture, TextSet set) {
  // With two entries for one culture, the first one is used.
  const auto* data = std::ranges::find(_supportedCulturesData, culture, &TextAssetCultureData::_culture);
  if (data == _supportedCulturesData.end()) co_return nullptr;
  const Ref<TextAsset> file = set == TextSet::Initial ? data->_initialData : data->_completeData;
  co_return file ? Text(file->text()) : nullptr;
}

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::TextAssetCultureSettings,
                               Aldoran::Localization::ScriptableCultureSettings,
                               Aldoran::Localization::TextAssetCultureSettingsFields>;
