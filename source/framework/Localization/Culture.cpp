/*
 * Splits culture names into language and country, joins them again for engine lookups, and
 * converts cultures to and from JSON. Both spellings of a name end up equal, since just the two
 * codes are kept and GetName() joins them with a hyphen.
 */
#include "framework/Localization/Culture.h"

#include "engine/text/Unicode.h"

namespace Aldoran::Localization {

Culture::Culture(std::string_view name) {
  // Splits at the first separator, so "zh-Hans-CN" gives "zh" and "Hans-CN".
  const auto separator = name.find_first_of("-_");
  if (separator == name.npos) return;
  _languageCode = name.substr(0, separator);
  _countryCode = name.substr(separator + 1);
}

const engine::Culture* Culture::GetInfo() const { return findCulture(GetName()); }

std::string Culture::GetNiceName() const {
  const engine::Culture* info = GetInfo();
  return info ? capitalized(info->nativeName) : std::string();
}

void CultureFieldType::read(void* value, const Json& from, reflect::Context*) const {
  const Culture culture(from.text());
  // A name that can't be split, such as "en", ends up equal to Culture().
  if (culture == Culture()) throw FormatError("a culture is named like \"en-US\"");
  *static_cast<Culture*>(value) = culture;
}
Json CultureFieldType::write(const void* value, reflect::Context*) const {
  return static_cast<const Culture*>(value)->GetName();
}
void CultureFieldType::copy(void* to, const void* from, reflect::Context*) const {
  *static_cast<Culture*>(to) = *static_cast<const Culture*>(from);
}

}  // namespace Aldoran::Localization
