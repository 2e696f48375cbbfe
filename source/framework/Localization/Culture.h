#pragma once
#include "engine/reflection/Custom.h"
#include "engine/text/Culture.h"
#include "framework/Names.h"

namespace Aldoran {

namespace Localization {

// A language as a country speaks it: what players choose, and what there are texts for. Authored files spell it
// "en-US".
class Culture {
 public:
  Culture() = default;  // Neither language nor country; nobody has texts for it.
  // From "en-US" or "en_US". A name without a country gives the same as none.
  explicit Culture(std::string_view name);
  Culture(std::string languageCode, std::string countryCode)
      : _languageCode(std::move(languageCode)), _countryCode(std::move(countryCode)) {}

  const std::string& GetLanguageCode() const { return _languageCode; }
  const std::string& GetCountryCode() const { return _countryCode; }
  std::string GetName() const { return _languageCode + '-' + _countryCode; }
  std::string ToString() const { return GetName(); }
  std::string GetNiceName() const;  // In its own language: "Français (France)"; empty when it is unknown.

  const engine::Culture* GetInfo() const;  // How it writes numbers and dates; null when it is unknown.

  friend bool operator==(const Culture&, const Culture&) = default;  // Letter case counts.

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

// The texts of a culture come twice: the few that are shown before the game has loaded anything, and all.
enum class TextSet : std::uint8_t { Initial, Complete };

}  // namespace Localization

using Localization::Culture;
using Localization::TextSet;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::Culture;
using Aldoran::TextSet;
}  // namespace Tessarin
