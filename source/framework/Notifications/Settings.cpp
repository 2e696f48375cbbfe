/*
 * Brings authored numbers into the ranges on which the time calculations of the settings rely.
 */
#include "framework/Notifications/Settings.h"

#include "engine/reflection/Class.h"

namespace Aldoran::Notifications {

void Settings::validate() {
  _minRemainingTime = std::max(_minRemainingTime, 0);
  _safeHourBegin = std::clamp(_safeHourBegin, 0, 23);
  _safeMinuteBegin = std::clamp(_safeMinuteBegin, 0, 59);
  // Unlike the first hour, the last one may be 24, so that the safe time can reach the end of the
  // day.
  _safeHourEnd = std::clamp(_safeHourEnd, 0, 24);
  _safeMinuteEnd = std::clamp(_safeMinuteEnd, 0, 59);
}

}  // namespace Aldoran::Notifications

template struct reflect::Class<Aldoran::Notifications::Settings, engine::Asset,
                               Aldoran::Notifications::SettingsFields>;
template struct reflect::Class<Aldoran::Notifications::SettingsProvider>;
