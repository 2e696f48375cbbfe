/*
 * Fills gaps in complete texts: after the base class has parsed them, each key that they lack is
 * copied from the file built into the application.
 */
#include "State/Localization/TessarinCultureDataLoader.h"

#include "State/Localization/TessarinCultureSettings.h"
#include "engine/reflection/Class.h"

namespace Tessarin {

Task<Map<Text>> TessarinCultureDataLoader::DeserializeCultureData(
    Ref<Aldoran::Localization::ICultureSettings> settings, Culture culture, TextSet set) {
  Map<Text> texts = co_await TextAssetCultureDataLoader::DeserializeCultureData(settings, culture, set);
  // Initial texts and an absent result go back as the base class gave them.
  if (!texts.present() || set != TextSet::Complete) co_return texts;
  const Text builtIn = TessarinCultureSettings::GetLocalizationDataFromResources(culture, set);
  for (const auto& [key, text] : GetLocalizationFromText(builtIn))
    if (!texts.contains(key)) texts[key] = text;
  co_return texts;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinCultureDataLoader>;
