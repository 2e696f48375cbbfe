#pragma once
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::Vantor::Core {

// GetLoggerInstance() for the backend's clients: their lines share a colour.
std::shared_ptr<IAldoranLogger> GetVantorLoggerInstance(
    std::string_view id, Aldoran::DependencyResolution::LoggerSettings settings = {});

// The backend counts in 64 bits, its clients in 32. What doesn't fit is capped, with a warning.
std::int32_t ConvertUnsupportedLong(std::int64_t value, IAldoranLogger* logger = nullptr);
std::optional<std::int32_t> ConvertUnsupportedLong(std::optional<std::int64_t> value,
                                                   IAldoranLogger* logger = nullptr);

}  // namespace Aldoran::Vantor::Core
