#pragma once

namespace Tessarin::Constants {

using Name = std::string_view;

// For times that are plain numbers. Duration (engine/time/Duration.h) needs none of these.
namespace Time {
inline constexpr float kMillisecondsInSeconds = 1000, kSecondsInMilliseconds = 0.001f;
inline constexpr int kSecondsInMinute = 60, kSecondsInHour = 3600, kSecondsInDay = 86400;
inline constexpr Name kMinutesSecondsStringFormat = "mm\\:ss";
}  // namespace Time

}  // namespace Tessarin::Constants
