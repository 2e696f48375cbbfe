#pragma once
#include "framework/Localization/TextAssetCultureDataLoader.h"

namespace Tessarin {

// The loader that containers give to the localisation provider. The game's files have the framework's format.
// Texts that a downloaded file lacks are taken from the built-in ones.
class TessarinCultureDataLoader final : public Aldoran::Localization::TextAssetCultureDataLoader {
 public:
  Task<Map<Text>> DeserializeCultureData(Ref<Aldoran::Localization::ICultureSettings> settings,
                                         Culture culture, TextSet set) override;
};

}  // namespace Tessarin
