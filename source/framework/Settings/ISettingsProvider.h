#pragma once
#include "framework/IDisposable.h"
#include "framework/Names.h"

namespace Aldoran {

namespace Settings {

// Provides the settings of a module.
template <class TSettings>
class ISettingsProvider : public IDisposable {
 public:
  virtual Ref<TSettings> Get() = 0;  // Never returns null. Loads the settings if necessary.
  virtual Task<Ref<TSettings>> GetAsync() = 0;
  // Afterwards every Ref to the settings reads null, and the next Get() loads them again.
  virtual void Unload() = 0;

  // Used for the provider's own messages. Null, the default, stands for the engine's log.
  const std::shared_ptr<IAldoranLogger>& GetLogger() const { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

 private:
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Settings

using Settings::ISettingsProvider;

}  // namespace Aldoran
