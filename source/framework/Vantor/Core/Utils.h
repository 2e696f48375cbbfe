#pragma once
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::Vantor::Core {

// Like GetLoggerInstance(), for the backend's clients: all their lines have the same colour.
std::shared_ptr<IAldoranLogger> GetVantorLoggerInstance(
    std::string_view id, Aldoran::DependencyResolution::LoggerSettings settings = {});

// The backend counts in 64 bits, its clients in 32. Values out of range are limited, with a warning in the
// log.
std::int32_t ConvertUnsupportedLong(std::int64_t value, IAldoranLogger* logger = nullptr);
std::optional<std::int32_t> ConvertUnsupportedLong(std::optional<std::int64_t> value,
                                                   IAldoranLogger* logger = nullptr);

}  // namespace Aldoran::Vantor::Core
