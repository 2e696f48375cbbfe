#pragma once
#include "engine/reflection/Map.h"
#include "framework/Localization/ICultureSettings.h"

namespace Aldoran::Localization {

// Reads what the culture settings have for a culture.
class ICultureDataLoader {
 public:
  virtual ~ICultureDataLoader() = default;
  // The texts by key; absent when there are none.
  virtual Task<Map<Text>> DeserializeCultureData(Ref<ICultureSettings> settings, Culture culture,
                                                 TextSet set) = 0;
};

}  // namespace Aldoran::Localization
