#pragma once
#include "GameData/Events.h"

namespace Tessarin {

// The dates of one occurrence of a live event, in Unix seconds.
struct EventDates {
  std::int64_t PreviewDate = 0;  // The event is announced from this date on.
  std::int64_t StartDate = 0;
  std::int64_t EndDate = 0;
  std::int64_t ExpirationDate = 0;  // The results are shown until this date.

  // The first occurrence has the number 0. Earlier numbers are treated as 0.
  static EventDates Of(const TessarinEvent& eventDefinition, std::int64_t occurrence = 0);
  // Returns the first occurrence that has not expired, or the last one.
  static EventDates At(const TessarinEvent& eventDefinition, double now);

  // A fight that was begun before the end counts for the event if it is over by this date.
  std::int64_t GetEndOfLastFights() const { return EndDate + 1'800; }

  // Returns the date that an offer names: "PreviewDate" to "ExpirationDate", or its own for "Custom". For any
  // other name it returns `usual`.
  std::int64_t Choose(std::string_view name, std::int64_t custom, std::int64_t usual) const;
};

// Inactive means that there is no such event, or it is switched off.
enum class EventStatus { Preview, Active, Ended, Expired, Inactive };

}  // namespace Tessarin
