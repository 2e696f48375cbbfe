#include "Data/Rules/EventDates.h"

namespace Tessarin {

EventDates EventDates::Of(const TessarinEvent& eventDefinition, std::int64_t occurrence) {
  const std::int64_t shift = std::max<std::int64_t>(occurrence, 0) * eventDefinition.repetitionOffset;
  return {.PreviewDate = eventDefinition.initialPreviewDate + shift,
          .StartDate = eventDefinition.initialStartDate + shift,
          .EndDate = eventDefinition.initialEndDate + shift,
          .ExpirationDate = eventDefinition.initialExpirationDate + shift};
}

}  // namespace Tessarin
