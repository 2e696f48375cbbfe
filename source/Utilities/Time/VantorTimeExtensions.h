#pragma once
#include "framework/Vantor/Time/VantorTime.h"

// The backend's time in Unix seconds. Compare all dates of the backend with this time.
namespace Tessarin::VantorTimeExtensions {

using Aldoran::Vantor::Time::VantorTime;

inline DateTime GetTime(const VantorTime& vantorTime) {
  return vantorTime.IsSynced() ? vantorTime.GetEstimatedTime() : vantorTime.GetEstimatedOriginTime();
}
// Uses the date as it reads, whether it is in UTC or not.
inline double TotalSeconds(DateTime date) { return (date - DateTime::unixEpoch).totalSeconds(); }

inline double NowInSeconds(const VantorTime& vantorTime) { return TotalSeconds(GetTime(vantorTime)); }
inline double SecondsUntil(const VantorTime& vantorTime, double unixTimestamp) {
  return std::max(unixTimestamp - NowInSeconds(vantorTime), 0.0);
}

}  // namespace Tessarin::VantorTimeExtensions
