/*
 * Computes the dates of a repeating event by shifting its initial dates by a whole number of
 * repetition offsets. The number of the occurrence is derived from the time and the first
 * expiration.
 */
#include "Data/Rules/EventDates.h"

namespace Tessarin {

EventDates EventDates::Of(const TessarinEvent& eventDefinition, std::int64_t occurrence) {
  const std::int64_t shift = std::max<std::int64_t>(occurrence, 0) * eventDefinition.repetitionOffset;
  return {.PreviewDate = eventDefinition.initialPreviewDate + shift,
          .StartDate = eventDefinition.initialStartDate + shift,
          .EndDate = eventDefinition.initialEndDate + shift,
          .ExpirationDate = eventDefinition.initialExpirationDate + shift};
}

EventDates EventDates::At(const TessarinEvent& eventDefinition, double now) {
  const auto sinceFirst = static_cast<std::int64_t>(now) - eventDefinition.initialExpirationDate;
  if (eventDefinition.repetitionOffset < 1 || sinceFirst < 0) return Of(eventDefinition);
  // With the first expiration at 1000 and an offset of 100, the time 1250 gives 250 / 100 + 1 = 3,
  // which expires at 1300. At 1000 exactly, number 1 is already chosen.
  const std::int64_t occurrence = sinceFirst / eventDefinition.repetitionOffset + 1;
  const std::int64_t last = eventDefinition.repetitionCount - std::int64_t{1};
  // A negative count means that the event repeats without end. A count of 0 makes the last number
  // -1, which Of raises to 0.
  return Of(eventDefinition, eventDefinition.repetitionCount < 0 ? occurrence : std::min(occurrence, last));
}

std::int64_t EventDates::Choose(std::string_view name, std::int64_t custom, std::int64_t usual) const {
  if (name == "PreviewDate") return PreviewDate;
  if (name == "StartDate") return StartDate;
  if (name == "EndDate") return EndDate;
  if (name == "ExpirationDate") return ExpirationDate;
  return name == "Custom" ? custom : usual;
}

}  // namespace Tessarin
