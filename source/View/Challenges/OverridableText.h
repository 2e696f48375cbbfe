#pragma once
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

// The text of something that the content defines. Its key follows from the thing's id, unless the content names another:
//
//   GetOverridableText(texts, calendar.calendarNameLocKeyOverride, "WelcomeBack_{0}_title", calendar.id)
inline std::string GetOverridableText(const ILocalizationProvider& texts, const Text& overridingKey,
                                      std::string_view keyPattern, const Text& id) {
  return isBlank(overridingKey) ? texts.GetText(format(keyPattern, id)) : texts.GetText(overridingKey);
}

}  // namespace Tessarin
