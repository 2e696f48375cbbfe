/*
 * Tests which occurrence of a repeated event is the current or next one at a given time.
 */
#include <gtest/gtest.h>

#include "Data/Rules/EventDates.h"

namespace Tessarin {
namespace {

TEST(EventOccurrencesTest, TheNextOneBeginsWhenTheLastHasExpired) {
  struct Case {
    std::int32_t offset, count;
    double now;
    std::int64_t start;
  };
  // An occurrence is over at the very moment it expires, so 400 already gives the second. A count
  // of 3 stops at 2200, and -1 never stops: at 9999 the one starting at 9200 expired at 9400, so
  // 10200 follows. An offset of 0 must not lead to a division or an endless search.
  for (const auto& [offset, count, now, start] : {
           Case{1000, 3, 399.9, 200},
           Case{1000, 3, 400, 1200},
           Case{1000, 3, 1400, 2200},
           Case{1000, 3, 9999, 2200},
           Case{1000, -1, 9999, 10200},
           Case{1000, 0, 9999, 200},
           Case{0, -1, 9999, 200},
       }) {
    const TessarinEvent event = {.initialStartDate = 200,
                                 .initialExpirationDate = 400,
                                 .repetitionOffset = offset,
                                 .repetitionCount = count};
    EXPECT_EQ(EventDates::At(event, now).StartDate, start) << count << " occurrences, at " << now;
  }
}

}  // namespace
}  // namespace Tessarin
