#pragma once
#include "GameData/Events.h"

namespace Tessarin {

// When one occurrence of a live event takes place. All are Unix seconds.
struct EventDates {
  std::int64_t PreviewDate = 0;  // The event is announced from this date on.
  std::int64_t StartDate = 0;
  std::int64_t EndDate = 0;
  std::int64_t ExpirationDate = 0;  // Its results are shown until then.

  // The first occurrence is number 0; so is what comes before it.
  static EventDates Of(const TessarinEvent& eventDefinition, std::int64_t occurrence = 0);
  // The first occurrence that has not expired, or the last one there is.
  static EventDates At(const TessarinEvent& eventDefinition, double now);

  // The date that an offer names: "PreviewDate" … "ExpirationDate", or "Custom" for its own; else the usual one.
  std::int64_t Choose(std::string_view name, std::int64_t custom, std::int64_t usual) const;
};

// Inactive: there is no such event, or it is switched off.
enum class EventStatus { Preview, Active, Ended, Expired, Inactive };

}  // namespace Tessarin
