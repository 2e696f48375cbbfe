#pragma once
#include "framework/IDisposable.h"

namespace Aldoran {

namespace Settings {

// Where a module gets its settings from.
template <class TSettings>
class ISettingsProvider : public IDisposable {
 public:
  virtual Ref<TSettings> Get() = 0;  // never none; loads them if need be
  virtual Task<Ref<TSettings>> GetAsync() = 0;
  virtual void Unload() = 0;  // Refs read none afterwards; the next Get() loads the settings anew
};

}  // namespace Settings

using Settings::ISettingsProvider;

}  // namespace Aldoran
