#pragma once
#include "framework/IDisposable.h"
#include "framework/Names.h"

namespace Aldoran {

namespace Settings {

// Where a module gets its settings from.
template <class TSettings>
class ISettingsProvider : public IDisposable {
 public:
  virtual Ref<TSettings> Get() = 0;  // Never none; loads them if need be.
  virtual Task<Ref<TSettings>> GetAsync() = 0;
  virtual void Unload() = 0;  // Refs read none afterwards; the next Get() loads the settings anew

  // For the provider's own messages. Null, as at first, stands for the engine's log.
  const std::shared_ptr<IAldoranLogger>& GetLogger() const { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

 private:
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Settings

using Settings::ISettingsProvider;

}  // namespace Aldoran
