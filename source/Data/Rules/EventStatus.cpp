/*
 * Tells in which phase an event is at a given time. Each question first gets the dates of the
 * occurrence that EventDates::At picks for that time, so a repeating event goes through its phases
 * with each occurrence. The overloads with a VantorTime read the clock and pass the seconds on.
 */
#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin::UserDataUtils {
namespace {

bool IsBetween(std::int64_t first, double now, std::int64_t last) {
  return static_cast<double>(first) <= now && now <= static_cast<double>(last);
}

}  // namespace

EventStatus GetEventStatus(const TessarinEvent* event, double now) {
  if (!event || !event->isEnabled) return EventStatus::Inactive;
  const EventDates dates = EventDates::At(*event, now);
  const auto isAfter = [now](std::int64_t date) { return now > static_cast<double>(date); };
  // With a start of 100 and an end of 200, the time 100 itself is still Preview and 200 still
  // Active.
  if (isAfter(dates.StartDate) && !isAfter(dates.EndDate)) return EventStatus::Active;
  if (isAfter(dates.PreviewDate) && !isAfter(dates.StartDate)) return EventStatus::Preview;
  if (isAfter(dates.EndDate) && now < static_cast<double>(dates.ExpirationDate)) return EventStatus::Ended;
  // Also covers the time before the preview date, which has no status of its own.
  return EventStatus::Expired;
}

bool IsVisible(const TessarinEvent& event, double now) {
  const EventDates dates = EventDates::At(event, now);
  return event.isEnabled && IsBetween(dates.PreviewDate, now, dates.ExpirationDate);
}

bool IsActive(const TessarinEvent& event, double now) {
  const EventDates dates = EventDates::At(event, now);
  return event.isEnabled && IsBetween(dates.StartDate, now, dates.EndDate);
}

EventStatus GetEventStatus(const TessarinEvent* event, const Aldoran::Vantor::Time::VantorTime& time) {
  return GetEventStatus(event, VantorTimeExtensions::NowInSeconds(time));
}

bool IsVisible(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time) {
  return IsVisible(event, VantorTimeExtensions::NowInSeconds(time));
}

bool IsActive(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time) {
  return IsActive(event, VantorTimeExtensions::NowInSeconds(time));
}

}  // namespace Tessarin::UserDataUtils
