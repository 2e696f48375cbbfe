/*
 * Sets variants of one sale against each other to show which ChooseSale picks for a cut point.
 */
#include "GameData/Sales.h"

namespace DataModels {
namespace {

TEST(Sales, TheLastOfTheLowestPriorityIsShown) {
  const Sale sale{.enabled = true, .cutPoints = {{"Shop", "Enter"}}, .priority = 3};
  Map<Sale> sales = {{"first", sale}, {"second", sale},    {"low", sale},
                     {"off", sale},   {"elsewhere", sale}, {"refused", sale}};
  sales["low"].priority = 5;
  sales["off"].enabled = false;
  // Shop and Enter both occur here, but not in one pair, so this sale doesn't match.
  sales["elsewhere"].cutPoints = {{"Shop", "Exit"}, {"Sanctuary", "Enter"}};
  const auto mayShow = [&](const Sale& asked) { return &asked != sales.find("refused"); };
  // first and second tie at 3, ahead of low with 5, and the later of the two wins.
  EXPECT_EQ(ChooseSale(sales, {"Shop", "Enter"}, mayShow), sales.find("second"));
  EXPECT_FALSE(ChooseSale(sales, {"shop", "Enter"}, mayShow));
}

}  // namespace
}  // namespace DataModels
