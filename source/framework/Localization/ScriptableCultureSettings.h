#pragma once
#include "engine/assets/Asset.h"
#include "framework/Localization/ICultureSettings.h"

namespace Aldoran::Localization {

struct ScriptableCultureSettingsFields {
  Culture _defaultCulture = Culture("en-US");
};

// Base of authored culture settings. A derived class decides where the texts come from.
class ScriptableCultureSettings : public Asset, public ICultureSettings, ScriptableCultureSettingsFields {
 public:
  const Culture& GetDefaultCulture() const override { return _defaultCulture; }
  bool IsCultureSupported(const Culture& culture) const override;
  bool IsLanguageSupported(std::string_view languageCode) const override;
  std::vector<Culture> GetCulturesOfSameLanguage(std::string_view languageCode) const override;
};

}  // namespace Aldoran::Localization
