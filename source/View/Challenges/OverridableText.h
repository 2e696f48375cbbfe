#pragma once
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

// Returns the text of an object of the content. The object may name the text's key itself; otherwise the key
// is made from a pattern and the object's id:
//
//   GetOverridableText(texts, calendar.calendarNameLocKeyOverride, "WelcomeBack_{0}_title", calendar.id)
inline std::string GetOverridableText(const ILocalizationProvider& texts, const Text& overridingKey,
                                      std::string_view keyPattern, const Text& id) {
  return isBlank(overridingKey) ? texts.GetText(format(keyPattern, id)) : texts.GetText(overridingKey);
}

}  // namespace Tessarin
