/*
 * Tests the dates of a repeated event and the price for skipping the rest of a waiting time.
 */
#include "Data/Rules/EventDates.h"

#include <gtest/gtest.h>

#include "Data/Models/ActionQueues.h"
#include "Data/Rules/SkipCost.h"

namespace Tessarin {
namespace {

TEST(EventDatesTest, OccurrencesKeepTheirDistance) {
  const TessarinEvent event = {.initialPreviewDate = 100,
                               .initialStartDate = 200,
                               .initialEndDate = 300,
                               .initialExpirationDate = 400,
                               .repetitionOffset = 604800};
  EXPECT_EQ(EventDates::Of(event).StartDate, 200);
  // A negative index is treated as the first occurrence.
  EXPECT_EQ(EventDates::Of(event, -1).StartDate, 200);
  // 5000 * 604800 + 400 is more than a signed 32-bit number holds, so the multiplication itself
  // must be done in a wider type.
  EXPECT_EQ(EventDates::Of(event, 5000).ExpirationDate, 3024000400) << "beyond 32 bits";
}

TEST(SkipCostTest, FallsWithTheTimeLeft) {
  const ActionParameters parameters = {.skipCost = 10, .skipTime = 3600, .skipRatio = 1};
  // 10 * 1800.5 / 3600 is just above 5 and is rounded up.
  EXPECT_EQ(CalculateSkipCost(1800.5f, parameters), 6);
  EXPECT_EQ(CalculateSkipCost(-1800, parameters), -5);
  EXPECT_EQ(CalculateSkipCost(ActionInstance{.computedEndDate = 4600}, 1000, parameters), 10);
}

}  // namespace
}  // namespace Tessarin
