#pragma once
#include "framework/Localization/ICultureSettings.h"

namespace Aldoran::Localization {

class ILocalizationSettings {
 public:
  virtual ~ILocalizationSettings() = default;
  // Whether a text that is loaded takes the place of one with the same key that is there already.
  virtual bool ReplaceTextIfExist() const = 0;
  virtual Ref<ICultureSettings> GetCultureSettings() const = 0;
};

}  // namespace Aldoran::Localization
