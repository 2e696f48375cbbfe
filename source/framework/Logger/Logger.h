#pragma once
#include "framework/Logger/BaseLogger.h"

namespace Aldoran::Logger {

// The framework's logger for programs that bring none of their own. A player's preferences for its id hold
// over what the code sets (Loggers.h).
class Logger final : public BaseLogger {
 public:
  // These loggers are for the search for faults. Unless somebody switches them on they write nothing.
  static inline bool sWrites = false;

  Logger() : Logger({}, nullptr) {}
  Logger(std::string id, std::shared_ptr<engine::LogHandler> handler, bool enabled = true,
         LogType filterLogType = LogType::Log, const std::optional<Color>& color = {});

  void SetId(const std::string& id) override;
  bool IsLogEnabled() const override;
  void SetLogEnabled(bool enabled) override { _expectedLogEnabled = enabled; }
  LogType GetFilterLogType() const override;
  void SetFilterLogType(LogType filter) override { _expectedFilterLogType = filter; }
  bool IsLogTypeAllowed(LogType type) const override;  // The filter Exception allows only exceptions.

  void Dispose() override;  // Whoever uses it afterwards gets a StateError.

 protected:
  bool CanWrite() const override;

 private:
  void CheckNotDisposed() const;

  LogType _expectedFilterLogType;
  bool _expectedLogEnabled;
  bool _isDisposed = false;
};

}  // namespace Aldoran::Logger
