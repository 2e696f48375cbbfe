/*
 * Decides from the times of earlier showings whether a sale may be shown again. The times are kept
 * as one text joined by "_", which is read on construction and returned by GetText. Showings count
 * against each time limit and the cooldown, and Prune drops those that no longer matter.
 */
#include "Data/Store/SaleHistory.h"

#include "GameData/Sales.h"

namespace Tessarin {
namespace {

constexpr double day = 86400;

TEST(SaleHistory, AllowsSoManyShowingsInATime) {
  Sale sale;
  sale.cooldown = 3600;
  sale.timeLimits = {{.maxDisplayedTime = 2, .daysBeforeRefresh = 7},
                     {.maxDisplayedTime = 5, .daysBeforeRefresh = 30}};
  SaleHistory history("");
  EXPECT_TRUE(history.AllowsShowing(sale, 0));
  history.Add(0.5);
  EXPECT_FALSE(history.AllowsShowing(sale, 3600)) << "the cooldown";
  EXPECT_TRUE(history.AllowsShowing(sale, 3600.5));
  history.Add(day);
  // The 7 days reach back to second 0, so the showings at 0.5 and 86400 both count and fill the
  // limit of 2. One second later the first is outside.
  EXPECT_FALSE(history.AllowsShowing(sale, 7 * day));
  EXPECT_TRUE(history.AllowsShowing(sale, 7 * day + 1)) << "the first showing counts no more";
  EXPECT_EQ(history.GetText(), "0.5_86400");
}

TEST(SaleHistory, ForgetsWhatNoLimitCounts) {
  Sale sale;
  sale.timeLimits = {{.maxDisplayedTime = 1, .daysBeforeRefresh = 1},
                     {.maxDisplayedTime = 3, .daysBeforeRefresh = 10}};
  // The empty and the damaged part are passed over. The longest limit, 10 days, decides what is
  // kept: 100 goes once the time is past 864100, and Prune returns true only when it drops a time.
  SaleHistory history("_100_damaged_500000.25_600000.5");
  EXPECT_FALSE(history.Prune(sale, 10 * day));
  EXPECT_TRUE(history.Prune(sale, 10 * day + 101));
  EXPECT_EQ(history.GetText(), "500000.25_600000.5");
  EXPECT_TRUE(history.Prune(sale, 6 * day)) << "the clock was ahead at the second showing";
  EXPECT_EQ(history.GetText(), "500000.25");
}

TEST(SaleHistory, OfASaleWithoutLimitsCountsForItsCooldown) {
  Sale sale;
  sale.cooldown = 60;
  SaleHistory history("1000");
  // Without limits there is no age at which a time is dropped, as the cooldown still needs the
  // last one.
  EXPECT_FALSE(history.Prune(sale, 1e9));
  EXPECT_FALSE(history.AllowsShowing(sale, 1059));
  EXPECT_TRUE(history.AllowsShowing(sale, 1060));
}

}  // namespace
}  // namespace Tessarin
