#include "framework/DependencyResolution/Logger.h"

namespace Aldoran::DependencyResolution {

void Logger::SetLogger(std::shared_ptr<IAldoranLogger> logger) {
  _sInstance = std::move(logger);
  SetLogEnabled(_sLogEnabled);
  SetFilterLogType(_sFilterLogType);
}

void Logger::SetLogEnabled(bool enabled) {
  _sLogEnabled = enabled;
  if (_sInstance) _sInstance->SetLogEnabled(enabled);
}

void Logger::SetFilterLogType(LogType filter) {
  _sFilterLogType = filter;
  if (_sInstance) _sInstance->SetFilterLogType(filter);
}

void Logger::LogException(const std::exception_ptr& error) {
  if (_sInstance) _sInstance->LogException(error);
}

}  // namespace Aldoran::DependencyResolution
