#pragma once
#include "engine/tasks/Service.h"
#include "framework/Localization/ICultureDataLoader.h"

namespace Aldoran::Localization {

// Reads texts of this form:
//
//   Everything outside of an entry is a comment.
//   !#shop_title=Shop#!
//   !#shop_empty=Nothing here = nothing to buy.
//   Come back tomorrow.#!
//
// White space around the key and the text is removed. When two entries have the same key, the later one
// counts. An entry without a key or without a text is ignored.
class TextAssetCultureDataLoader : public Service, public ICultureDataLoader {
 public:
  Task<Map<Text>> DeserializeCultureData(Ref<ICultureSettings> settings, Culture culture,
                                         TextSet set) override;

  static Map<Text> GetLocalizationFromText(std::string_view file);
};

}  // namespace Aldoran::Localization
