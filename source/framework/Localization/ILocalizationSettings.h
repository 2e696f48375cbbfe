#pragma once
#include "framework/Localization/ICultureSettings.h"

namespace Aldoran::Localization {

class ILocalizationSettings {
 public:
  virtual ~ILocalizationSettings() = default;
  // Whether a loaded text replaces an earlier one with the same key.
  virtual bool ReplaceTextIfExist() const = 0;
  virtual Ref<ICultureSettings> GetCultureSettings() const = 0;
};

}  // namespace Aldoran::Localization
