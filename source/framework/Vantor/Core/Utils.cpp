#include "framework/Vantor/Core/Utils.h"

#include <limits>

#include "engine/text/Format.h"

namespace Aldoran::Vantor::Core {

std::shared_ptr<IAldoranLogger> GetVantorLoggerInstance(
    std::string_view id, Aldoran::DependencyResolution::LoggerSettings settings) {
  if (!settings.color) settings.color = Color{0.9f, 0.49f, 0.13f};
  return GetLoggerInstance(id, settings);
}

std::int32_t ConvertUnsupportedLong(std::int64_t value, IAldoranLogger* logger) {
  using Limits = std::numeric_limits<std::int32_t>;
  const std::int64_t capped = std::clamp<std::int64_t>(value, Limits::min(), Limits::max());
  if (capped != value && logger)
    logger->Log(LogType::Warning,
                format("Long value '{0}' capped to Int.{1} : this long value is only supported "
                       "as an int by Vantor modules.",
                       value, capped > 0 ? "MaxValue" : "MinValue"));
  return static_cast<std::int32_t>(capped);
}

std::optional<std::int32_t> ConvertUnsupportedLong(std::optional<std::int64_t> value,
                                                   IAldoranLogger* logger) {
  return value ? std::optional(ConvertUnsupportedLong(*value, logger)) : std::nullopt;
}

}  // namespace Aldoran::Vantor::Core
