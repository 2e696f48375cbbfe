#pragma once
#include "engine/reflection/Custom.h"
#include "engine/text/Culture.h"
#include "framework/Names.h"

namespace Aldoran {

namespace Localization {

// A language as it is spoken in one country, such as "en-US" in authored files. Players choose one, and texts
// are written for one.
class Culture {
 public:
  Culture() = default;  // Has neither a language nor a country, and nobody has texts for it.
  // Takes "en-US" or "en_US". A name without a country gives an empty culture.
  explicit Culture(std::string_view name);
  Culture(std::string languageCode, std::string countryCode)
      : _languageCode(std::move(languageCode)), _countryCode(std::move(countryCode)) {}

  const std::string& GetLanguageCode() const { return _languageCode; }
  const std::string& GetCountryCode() const { return _countryCode; }
  std::string GetName() const { return _languageCode + '-' + _countryCode; }
  std::string ToString() const { return GetName(); }
  // Returns the name in its own language, "Français (France)", or an empty text when it is unknown.
  std::string GetNiceName() const;

  // Returns how it writes numbers and dates, or null when it is unknown.
  const engine::Culture* GetInfo() const;

  friend bool operator==(const Culture&, const Culture&) = default;  // Letter case matters.

 private:
  std::string _languageCode;
  std::string _countryCode;
};

class CultureFieldType final : public reflect::CustomType {
 public:
  void read(void* value, const Json& from, reflect::Context*) const override;
  Json write(const void* value, reflect::Context*) const override;
  void copy(void* to, const void* from, reflect::Context*) const override;
};
inline constexpr CultureFieldType cultureFieldType;

constexpr reflect::Type describe(reflect::Tag<Culture>) {
  return reflect::customType<Culture>(cultureFieldType);
}

// There are two sets of texts for each culture: the few that are shown before the game has loaded anything,
// and all of them.
enum class TextSet : std::uint8_t { Initial, Complete };

}  // namespace Localization

using Localization::Culture;
using Localization::TextSet;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::Culture;
using Aldoran::TextSet;
}  // namespace Tessarin
