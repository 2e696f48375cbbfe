/*
 * A logger that works out its switch and filter at each query: a preference stored for its id
 * comes first, and the value set in code is the fallback. The constructor enters the logger in the
 * list of Loggers, and Dispose() takes it out again.
 */
#include "framework/Logger/Logger.h"

#include "engine/reflection/Class.h"
#include "framework/Logger/Loggers.h"

namespace Aldoran::Logger {

Logger::Logger(std::string id, std::shared_ptr<engine::LogHandler> handler, bool enabled,
               LogType filterLogType, const std::optional<Color>& color)
    : BaseLogger(std::move(id), std::move(handler), color),
      _expectedFilterLogType(filterLogType),
      _expectedLogEnabled(enabled) {
  Loggers::RegisterLogger(*this);
}

void Logger::SetId(const std::string& id) {
  CheckNotDisposed();
  BaseLogger::SetId(id);
}

bool Logger::IsLogEnabled() const {
  // The lookup uses the current id, so SetId() also changes which preferences apply. The setters
  // change only the fallback and have no visible effect while a preference exists.
  return Loggers::GetPreferredLogEnabled(GetId()).value_or(_expectedLogEnabled);
}

LogType Logger::GetFilterLogType() const {
  return Loggers::GetPreferredFilterLogType(GetId()).value_or(_expectedFilterLogType);
}

bool Logger::IsLogTypeAllowed(LogType type) const {
  if (!IsLogEnabled()) return false;
  const LogType filter = GetFilterLogType();
  // Exceptions pass under any filter. The filter Exception needs its own test: it is the highest
  // value, so the comparison alone would let every type through.
  return type == LogType::Exception || (filter != LogType::Exception && filter >= type);
}

void Logger::Dispose() {
  if (std::exchange(_isDisposed, true)) return;
  Loggers::UnregisterLogger(*this);
}

bool Logger::CanWrite() const {
  if (!sWrites) return false;
  CheckNotDisposed();
  return BaseLogger::CanWrite();
}

void Logger::CheckNotDisposed() const {
  if (_isDisposed) throw StateError("the logger '" + GetId() + "' is disposed");
}

}  // namespace Aldoran::Logger

template struct reflect::Class<Aldoran::Logger::Logger>;
