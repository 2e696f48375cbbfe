#pragma once
#include "framework/Localization/Culture.h"

namespace Aldoran::Localization {

// The available cultures and their texts.
class ICultureSettings {
 public:
  virtual ~ICultureSettings() = default;
  virtual const Culture& GetDefaultCulture() const = 0;
  virtual std::span<const Culture> GetSupportedCultures() const = 0;
  virtual bool IsCultureSupported(const Culture& culture) const = 0;
  virtual bool IsLanguageSupported(std::string_view languageCode) const = 0;
  virtual std::vector<Culture> GetCulturesOfSameLanguage(std::string_view languageCode) const = 0;

  // Returns the texts as they are written in the file, for an ICultureDataLoader. Absent when there are none.
  virtual Task<Text> GetCultureData(Culture culture, TextSet set) = 0;
};

}  // namespace Aldoran::Localization
