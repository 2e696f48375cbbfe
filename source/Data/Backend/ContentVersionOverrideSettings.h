#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

struct ContentVersionOverrideSettingsFields {
  Text ContentVersionSuffix;
};

// Lets a build use content of its own: with the suffix "qa", the application 1.4.2 uses the versions
// 1.4.2qa.1, 1.4.2qa.2 and so on.
class ContentVersionOverrideSettings : public Asset, ContentVersionOverrideSettingsFields {
 public:
  std::string GetContentVersion() const;  // The application's version followed by the configured suffix.
};
using ContentVersionOverrideSettingsProvider =
    Aldoran::ScriptableRuntimeSettingsProvider<ContentVersionOverrideSettings>;

}  // namespace Tessarin
