#pragma once
#include "framework/Logger/BaseLogger.h"

namespace Aldoran::Logger {

// The framework's logger, for programs that have none of their own. What a player has set for its id
// overrides what the code sets (Loggers.h).
class Logger final : public BaseLogger {
 public:
  // These loggers are for debugging. They write nothing until somebody sets this to true.
  static inline bool sWrites = false;

  Logger() : Logger({}, nullptr) {}
  Logger(std::string id, std::shared_ptr<engine::LogHandler> handler, bool enabled = true,
         LogType filterLogType = LogType::Log, const std::optional<Color>& color = {});

  void SetId(const std::string& id) override;
  bool IsLogEnabled() const override;
  void SetLogEnabled(bool enabled) override { _expectedLogEnabled = enabled; }
  LogType GetFilterLogType() const override;
  void SetFilterLogType(LogType filter) override { _expectedFilterLogType = filter; }
  // With the filter Exception, only exceptions are written.
  bool IsLogTypeAllowed(LogType type) const override;

  void Dispose() override;  // Any later use throws StateError.

 protected:
  bool CanWrite() const override;

 private:
  void CheckNotDisposed() const;

  LogType _expectedFilterLogType;
  bool _expectedLogEnabled;
  bool _isDisposed = false;
};

}  // namespace Aldoran::Logger
