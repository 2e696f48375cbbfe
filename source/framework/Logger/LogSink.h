#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Logger {

// The log of a module. It can be used and configured before the module has a logger: until then its lines go
// to the engine's log. A logger that is attached takes over the sink's switch and filter.
class LogSink {
 public:
  void SetLogger(std::shared_ptr<IAldoranLogger> logger);  // Null is ignored.

  bool IsLogEnabled() const { return _logEnabled; }
  void SetLogEnabled(bool enabled);
  LogType GetFilterLogType() const { return _filterLogType; }
  void SetFilterLogType(LogType filter);

  void Log(const Text& message) const { Write(LogType::Log, message); }
  void LogWarning(const Text& message) const { Write(LogType::Warning, message); }
  void LogError(const Text& message) const { Write(LogType::Error, message); }

 private:
  void Write(LogType type, const Text& message) const;

  std::shared_ptr<IAldoranLogger> _logger;
  bool _logEnabled = true;
  LogType _filterLogType = LogType::Warning;
};

}  // namespace Aldoran::Logger
