#pragma once
#include "engine/tasks/Service.h"
#include "framework/Localization/ICultureDataLoader.h"

namespace Aldoran::Localization {

// Reads texts of this form:
//
//   Whatever stands outside of an entry is a comment.
//   !#shop_title=Shop#!
//   !#shop_empty=Nothing here = nothing to buy.
//   Come back tomorrow.#!
//
// Blanks around key and text don't count. Of two entries with one key the later one holds; one without a key or
// without a text is left out.
class TextAssetCultureDataLoader : public Service, public ICultureDataLoader {
 public:
  Task<Map<Text>> DeserializeCultureData(Ref<ICultureSettings> settings, Culture culture,
                                         TextSet set) override;

  static Map<Text> GetLocalizationFromText(std::string_view file);
};

}  // namespace Aldoran::Localization
