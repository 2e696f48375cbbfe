#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::DependencyResolution {

// The log of dependency resolution itself. Its switch and filter can be set before a logger exists.
class Logger {
 public:
  static void SetLogger(std::shared_ptr<IAldoranLogger> logger);
  static bool IsLogEnabled() { return _sLogEnabled; }
  static void SetLogEnabled(bool enabled);
  static LogType GetFilterLogType() { return _sFilterLogType; }
  static void SetFilterLogType(LogType filter);
  static void LogException(const std::exception_ptr& error);

 private:
  static inline std::shared_ptr<IAldoranLogger> _sInstance;
  static inline bool _sLogEnabled = true;
  static inline LogType _sFilterLogType = LogType::Warning;
};

}  // namespace Aldoran::DependencyResolution
