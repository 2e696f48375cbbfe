#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::DependencyResolution {

// The log of dependency resolution itself. It can be switched on and off before there is a logger.
class Logger {
 public:
  static void SetLogger(std::shared_ptr<IAldoranLogger> logger);
  static void SetLogEnabled(bool enabled);
  static void LogException(const std::exception_ptr& error);

 private:
  static inline std::shared_ptr<IAldoranLogger> _sInstance;
  static inline bool _sLogEnabled = true;
};

}  // namespace Aldoran::DependencyResolution
