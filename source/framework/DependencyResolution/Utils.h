#pragma once
#include "engine/maths/Color.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran {

namespace DependencyResolution {

// How a logger is made when nobody has one by that id yet.
struct LoggerSettings {
  bool enabled = true;
  LogType filter = LogType::Warning;
  std::optional<Color> color{};
  Container* container = nullptr;  // Where the logger is looked for and created; null: the global one.
};

namespace Utils {

// The logger with this id: GetLoggerInstance("HSM"). Whoever asks first decides its settings.
std::shared_ptr<IAldoranLogger> GetLoggerInstance(std::string_view id, const LoggerSettings& settings = {});

}  // namespace Utils
}  // namespace DependencyResolution

using DependencyResolution::Utils::GetLoggerInstance;

}  // namespace Aldoran
