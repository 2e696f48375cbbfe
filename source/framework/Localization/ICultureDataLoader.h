#pragma once
#include "engine/reflection/Map.h"
#include "framework/Localization/ICultureSettings.h"

namespace Aldoran::Localization {

// Reads the texts of a culture from the culture settings.
class ICultureDataLoader {
 public:
  virtual ~ICultureDataLoader() = default;
  // Returns the texts by key; absent when there are none.
  virtual Task<Map<Text>> DeserializeCultureData(Ref<ICultureSettings> settings, Culture culture,
                                                 TextSet set) = 0;
};

}  // namespace Aldoran::Localization
