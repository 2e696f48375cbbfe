/*
 * Writes a module's lines through its logger, or straight to the engine's log while it has none.
 * The switch and the filter are stored here as well, so settings made early reach a logger that is
 * attached later.
 */
#include "framework/Logger/LogSink.h"

namespace Aldoran::Logger {

void LogSink::SetLogger(std::shared_ptr<IAldoranLogger> logger) {
  if (!logger) return;
  _logger = std::move(logger);
  _logger->SetLogEnabled(_logEnabled);
  _logger->SetFilterLogType(_filterLogType);
}

void LogSink::SetLogEnabled(bool enabled) {
  _logEnabled = enabled;
  if (_logger) _logger->SetLogEnabled(enabled);
}

void LogSink::SetFilterLogType(LogType filter) {
  _filterLogType = filter;
  if (_logger) _logger->SetFilterLogType(filter);
}

void LogSink::Write(LogType type, const Text& message) const {
  if (_logger) return _logger->Log(type, message);
  // The message goes in as an argument and not as the format, so braces in its text are not taken
  // for placeholders.
  const std::string arguments[] = {message};
  if (_logEnabled && type <= _filterLogType) logHandler().logFormat(type, nullptr, "{0}", arguments);
}

}  // namespace Aldoran::Logger
