/*
 * Checks buying items against the local backend: which prices are on offer, what a purchase takes
 * and gives, how refusals are classified and when the purchase cap stops further purchases. A
 * purchase takes its price from the foreseen balance at once, and the backend's answer then
 * confirms it or gives it back. The last test needs no purchase and reads prices straight from a
 * catalogue item at chosen times.
 */
#include "framework/Vantor/Inventory/PurchasableItem.h"

#include "framework/Vantor/API/Purchases.h"
#include "framework/Vantor/Inventory/InventoryTest.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Aldoran::Vantor::Inventory {
namespace {

using enum PurchaseError;

// The second gold price of the crate is there to be left out: the item ends up with two prices, 10
// gold and 1 of the gems. The hat is purchasable but has no price, and its custom data makes it an
// item with instances. A new player has 100 gold and no starting balance of gems.
constexpr const char* pricedCatalogue = R"([
  {"id": "crate", "purchasable": true, "consumable": true, "purchaseCap": {"limit": 3, "cooldown": 3600},
   "defaultCost": [{"currencyId": "gold", "price": 10}, {"currencyId": "gems", "price": 1},
                   {"currencyId": "gold", "price": 99}],
   "consumptionObjectList": [{"objectId": "hat", "quantity": 1}]},
  {"id": "hat", "purchasable": true, "premium": true, "initialCustomData": {"colour": "red"}}])";

// Balances and amounts are fetched first, because they are unknown until then and the tests
// compare exact numbers.
struct PurchasableItemTest : InventoryTest {
  PurchasableItemTest() : InventoryTest(pricedCatalogue) {
    EXPECT_TRUE(resultOf(wallet->FetchAllCurrencies()).success);
    EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  }
  auto Gold() { return wallet->GetCurrency("gold")->GetBalance().GetForeseen(); }

  const std::shared_ptr<Wallet::VantorWallet> wallet = session->GetInstance<Wallet::VantorWallet>();
  const std::shared_ptr<PurchasableItem> crate = inventory->GetItem("crate")->GetPurchasable();
  // Depends on crate, so it must stay declared after it. The call to value throws if the crate has
  // no prices at that time.
  const Prices prices = crate->GetPrices()->GetAvailableAt(0).prices.value();
};

TEST_F(PurchasableItemTest, CostsAndGivesWhatTheBackendSays) {
  ASSERT_EQ(prices.size(), 2);
  EXPECT_FALSE(inventory->GetItem("hat")->GetPurchasable()->GetPrices());
  const auto purchase = crate->Purchase(prices[0], 2);
  // The 2 × 10 gold are gone before the backend has answered. The same 80 after the result shows
  // that the confirmed costs are not taken a second time.
  EXPECT_EQ(Gold(), 80);
  EXPECT_TRUE(inventory->GetItem("crate")->GetStatus().purchasing);
  const PurchaseResult result = resultOf(purchase);
  EXPECT_EQ(result.costs.at(0).ToString(), "CurrencyCost {Cost of 20 Currency 'gold'}");
  EXPECT_EQ(result.rewards.at(0).ToString(), "InventoryReward {Reward of 2 Inventory 'crate'}");
  EXPECT_EQ(Gold(), 80);
  EXPECT_EQ(Amount("crate"), 2);
  EXPECT_FALSE(inventory->GetItem("crate")->GetStatus().purchasing);

  // Two of the three allowed purchases are used, so two more would exceed the cap while one still
  // fits.
  EXPECT_EQ(resultOf(crate->Purchase(prices[0], 2)).error, PurchaseCapReached);
  // With true as the last argument the new crate is consumed as part of the purchase: the number
  // of crates stays at 2 and a hat appears instead.
  EXPECT_TRUE(resultOf(crate->Purchase(prices[0], 1, true)).success);
  EXPECT_EQ(Gold(), 70);
  EXPECT_EQ(Amount("crate"), 2);
  EXPECT_EQ(inventory->GetInstanciableItem("hat")->GetInstances().size(), 1);
  EXPECT_EQ(crate->IsPurchaseLimitReached(), true);
}

// Covers refusals by the backend and those that follow from the amount or the balance. The status
// alone does not decide the error: 409 and 400 are told apart by the text of the message, while a
// 500 stays without an error even if its text mentions the purchase limit.
TEST_F(PurchasableItemTest, ARefusedPurchaseGivesTheCostsBack) {
  const struct {
    int status;
    const char* message;
    std::optional<PurchaseError> error;
  } cases[] = {
      {409, "Not enough balance for it", UnaffordableCost},
      {409, "", {}},
      {404, "", ItemDisabled},
      {400, "Amount should be positive", InvalidAmount},
      {400, "over the purchase limit", PurchaseCapReached},
      {500, "purchase limit", {}},
  };
  for (const auto& [status, message, error] : cases) {
    // Only the next purchase is refused, so each case has to set this up again.
    backend.refuseNext<API::Purchases::Purchase>({status, {"", "", message}});
    const PurchaseResult result = resultOf(crate->Purchase(prices[0], 1));
    EXPECT_FALSE(result.success);
    EXPECT_EQ(result.error, error);
    // The 10 gold taken in advance are back, which also lets every case start from the same
    // balance.
    EXPECT_EQ(Gold(), 100);
  }
  // The player has none of the gems that this price asks for.
  EXPECT_EQ(resultOf(crate->Purchase(prices[1], 1)).error, UnaffordableCost);
  EXPECT_EQ(resultOf(crate->Purchase(prices[0], -1)).error, InvalidAmount);
  // Buying nothing counts as a success, unlike a negative amount.
  EXPECT_TRUE(resultOf(crate->Purchase(prices[0], 0)).success);
}

TEST_F(PurchasableItemTest, KnowsHowOftenItMayBePurchasedUntilThePeriodEnds) {
  // Nothing is known about earlier purchases yet, so the answer is empty rather than false.
  EXPECT_EQ(crate->IsPurchaseLimitReached(), std::nullopt);
  EXPECT_TRUE(resultOf(crate->FetchPurchaseState()).success);
  EXPECT_EQ(crate->WillExceedLimit(3), false);
  EXPECT_EQ(crate->WillExceedLimit(4), true);
  // A count of 3 would reach the limit, but its period is long over at the time 1'000. The count
  // no longer says anything, and the answer is unknown again.
  crate->ApplyPurchaseState(3, 1'000);
  EXPECT_EQ(crate->IsPurchaseLimitReached(), std::nullopt);

  EXPECT_TRUE(resultOf(crate->Purchase(prices[0], 3)).success);
  EXPECT_TRUE(resultOf(inventory->FetchAllPurchaseStates()).success);
  EXPECT_EQ(crate->GetPurchaseCap()->count, 3);
  EXPECT_EQ(crate->IsPurchaseLimitReached(), true);
}

// Works with times in seconds since 1970. The first event has an unreadable end date and is
// dropped, the second runs from 100 to 200 with a promotion from 50, and the third runs from 300
// to 360 without any cost.
TEST_F(PurchasableItemTest, EventsHaveOtherPrices) {
  const auto item = reflect::fromJson<API::Models::Item>(Json::parse(R"({
    "defaultCost": [{"currencyId": "gold", "price": 10}],
    "eventCostList": [
      {"startDate": "1970-01-01T00:01:40Z", "endDate": "soon", "cost": [{"currencyId": "gold", "price": 1}]},
      {"promotionStartDate": "1970-01-01 00:00:50", "startDate": "1970-01-01T00:01:40Z",
       "endDate": "1970-01-01T00:03:20.5Z", "cost": [{"currencyId": "gems", "price": 2}]},
      {"startDate": "1970-01-01T00:05:00Z", "endDate": "1970-01-01T00:06:00Z"}]})"));
  const VirtualCurrencyPrices eventPrices(item, *session->GetInstance<Economy::VantorEconomy>());
  // Keeps two cases apart: "none" means that there are no prices at all, "nothing" that there is
  // an empty list of them, as during the event without a cost.
  const auto describe = [](const VirtualCurrencyPrices::PricesAt& at) {
    const std::string first = !at.prices           ? "none"
                              : at.prices->empty() ? "nothing"
                                                   : at.prices->front().GetItemId();
    return first + " until " + (at.nextChange ? std::to_string(*at.nextChange) : "ever");
  };
  // A period includes its start but not its end: at 100 the gems price holds, at 200 gold is back.
  // The half second in the end date is cut off. A promotion ends when its event starts, and the
  // third event has none.
  const struct {
    std::int64_t time;
    std::string available, promoted;
  } cases[] = {
      {0, "gold until 100", "none until 50"},      {50, "gold until 100", "gems until 100"},
      {100, "gems until 200", "none until ever"},  {199, "gems until 200", "none until ever"},
      {200, "gold until 300", "none until ever"},  {300, "nothing until 360", "none until ever"},
      {360, "gold until ever", "none until ever"},
  };
  for (const auto& [time, available, promoted] : cases) {
    EXPECT_EQ(describe(eventPrices.GetAvailableAt(time)), available);
    EXPECT_EQ(describe(eventPrices.GetPromotedAt(time)), promoted);
  }
  // The event at index 0 is the second one in the JSON, as the one before it was dropped.
  EXPECT_EQ(eventPrices.GetAvailableAt(100).eventDetails, &eventPrices.GetEvents()[0]);
  EXPECT_EQ(eventPrices.GetAvailableAt(200).eventDetails, nullptr);
}

}  // namespace
}  // namespace Aldoran::Vantor::Inventory
