#pragma once
#include "engine/maths/Color.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran {

namespace DependencyResolution {

// The settings of a new logger.
struct LoggerSettings {
  bool enabled = true;
  LogType filter = LogType::Warning;
  std::optional<Color> color{};
  // The container in which the logger is looked for and created. Null means the global one.
  Container* container = nullptr;
};

namespace Utils {

// Returns the logger with this id, such as GetLoggerInstance("HSM"). Only the first call for an id uses the
// settings.
std::shared_ptr<IAldoranLogger> GetLoggerInstance(std::string_view id, const LoggerSettings& settings = {});

}  // namespace Utils
}  // namespace DependencyResolution

using DependencyResolution::Utils::GetLoggerInstance;

}  // namespace Aldoran
