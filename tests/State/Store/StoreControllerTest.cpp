/*
 * Buys offers of the small published store through the store controller and compares what it
 * foresees, what the backend answers and what the player is shown. A purchase lowers the foreseen
 * balance first, and the synched balance moves only after an answer. The later tests cover limits
 * that follow a passing clock, offer states that arrive with unrelated answers, and bought
 * currency that stays frozen until it is released. Each test begins with the store already loaded
 * by its fixture.
 */
#include "State/Store/StoreController.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Requests/Store.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/Store/StoreSessionTest.h"
#include "engine/device/Clock.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {
namespace {

using StoreControllerTest = StoreSessionTest;

// Coins costs 5 HC and gives 100 SC. One plain purchase and one scaled by 3 cost 5 + 15 = 20 HC
// and give 100 + 300 = 400 SC.
TEST_F(StoreControllerTest, CurrencyIsTakenAtOnceAndTheRewardsComeWithTheAnswer) {
  const int amber = balance("HC"), coins = balance("SC");
  const auto one = store().PurchaseAsync("Coins");
  const auto three = store().PurchaseScaledAsync("Coins", 3);
  // Neither purchase has been waited for yet, so only the foreseen balance is lower by the 20
  // while the synched one still has its old value.
  EXPECT_EQ(foreseenBalance("HC"), amber - 20);
  EXPECT_EQ(balance("HC"), amber);

  ASSERT_TRUE(finish(one).Success);
  ASSERT_TRUE(finish(three).Success);
  EXPECT_EQ(one.result().ReceivedRewards[0].amount, 100);
  EXPECT_EQ(three.result().ReceivedRewards[0].amount, 300);
  // Loading fetches the player data again. The foreseen balance must stay at 20 less, which shows
  // that the price isn't taken a second time when the synched data arrives.
  ASSERT_TRUE(load());
  EXPECT_EQ(foreseenBalance("HC"), amber - 20);
  EXPECT_EQ(balance("SC"), coins + 400);
}

TEST_F(StoreControllerTest, WhatCannotBeBoughtFailsWithoutARequestOrAPopup) {
  // The three ids fail for different reasons: Unknown isn't in the store, Dear costs 900000 HC,
  // and Gift is deleted here.
  store().ReceiveDeletedData(Json::parse(R"([{"id": "Gift"}])"));
  const auto before = requests().size();
  for (const char* id : {"Unknown", "Dear", "Gift"}) {
    EXPECT_FALSE(buy(id).Success) << id;
    EXPECT_FALSE(finish(store().PurchaseScaledAsync(id, 2)).Success) << id;
  }
  // A late request or popup would only show up after some time, so the checks come after a wait.
  wait(1);
  EXPECT_EQ(requests().size(), before);
  EXPECT_EQ(popupTitle(), "");
}

TEST_F(StoreControllerTest, ARefusedPurchaseGivesThePriceBackAndSaysSoUnlessItIsAConflict) {
  const int amber = balance("HC");
  // Nothing closes a popup inside the loop, so a refusal with status 409 has to come before one
  // that opens a popup. The last refusal must leave its popup open for the press of the button
  // below.
  for (const backend::Refusal& refusal :
       {backend::Refusal::ofRule("notAvailable", "no"), backend::Refusal::ofUnknown("no")}) {
    backend.refuseNext<PurchaseStoreOfferRequest>(refusal);
    const auto purchase = store().PurchaseAsync("Coins");
    ASSERT_TRUE(playUntil([&] { return purchase.done(); }));
    EXPECT_FALSE(purchase.result().Success);
    EXPECT_EQ(purchase.result().ResponseCode, refusal.status);
    EXPECT_EQ(foreseenBalance("HC"), amber);
    wait(1);
    EXPECT_EQ(shows("error_PurchaseFailed_title"), refusal.status != 409);
  }
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  EXPECT_EQ(popupTitle(), "");
}

TEST_F(StoreControllerTest, LimitsFollowTheTimeOfTheBackend) {
  EXPECT_TRUE(store().GetNotificationsData().empty());
  // Gift costs 0 SC and allows two purchases in a cooldown of 3600 seconds, so both rounds succeed
  // and a third purchase is no longer possible.
  for (int bought = 0; bought < 2; ++bought) {
    EXPECT_TRUE(store().IsFreeAndPurchasable(offer("Gift")));
    EXPECT_TRUE(buy("Gift").Success);
  }
  EXPECT_FALSE(store().CanPurchaseStoreOffer(offer("Gift")));
  // Brief can be available without being free: its tier lists no cost at all, while Gift lists a
  // cost of 0.
  EXPECT_TRUE(store().IsStoreOfferAvailable(offer("Brief")));
  EXPECT_FALSE(store().IsFreeAndPurchasable(offer("Brief")));
  // Wall is enabled but has isHiddenInStore set, which is enough to make it unavailable.
  EXPECT_FALSE(store().IsStoreOfferAvailable(offer("Wall")));

  // 3000 seconds are past the 600 of Brief but short of the 3600 of Gift. The one notification is
  // therefore due in 3600 - 3000 = 600 seconds, with 5 seconds of tolerance for the time the test
  // itself takes.
  passTime(3000);
  EXPECT_FALSE(store().CanPurchaseStoreOffer(offer("Gift")));
  EXPECT_FALSE(store().IsStoreOfferAvailable(offer("Brief")));
  const auto notifications = store().GetNotificationsData();
  ASSERT_EQ(notifications.size(), 1u);
  EXPECT_EQ(notifications[0].Identifier, "ShopOfferTemplate");
  EXPECT_NEAR((notifications[0].FireTime - Clock::localNow()).totalSeconds(), 600, 5);
  EXPECT_NE(notifications[0].Data.find(R"("Shop")"), std::string::npos);

  // In all 3610 seconds have passed, so the cooldown of 3600 is over: there is nothing left to
  // notify and Gift can be bought again.
  passTime(610);
  EXPECT_TRUE(store().GetNotificationsData().empty());
  EXPECT_TRUE(buy("Gift").Success);
}

TEST_F(StoreControllerTest, StatesAlsoComeWithAnyAnswerAndOverridesAreKnown) {
  // Compares addresses: the override must lead to the very offer object that the store holds, not
  // to an equal one.
  EXPECT_EQ(offer("Dear").GetOverridenOffer().get(), &offer("Coins"));
  EXPECT_FALSE(offer("Coins").GetOverridenOffer());

  int updates = 0;
  store().OnOfferStatesUpdated.add(this, [&] { ++updates; });
  auto& distributor = services().backendCore->GetVantorCore().GetResponseDataDistributor();
  // The unknown id Other comes first in the list and must not keep Gift from being updated. The
  // limit of Gift goes from 2 to 7.
  distributor.Distribute(
      {{"store", Json::parse(R"([{"id": "Other"}, {"id": "Gift", "purchaseLimitAmount": 7}])")}}, {}, {});
  // Here the data is a single object instead of a list. It changes no limit and raises no event,
  // so the count stays at 1.
  distributor.Distribute({{"store", Json::parse(R"({"id": "Gift"})")}}, {}, {});
  EXPECT_EQ(offer("Gift").GetPurchaseLimitCount(), 7);
  EXPECT_EQ(updates, 1);
}

TEST_F(StoreControllerTest, WhatWasBoughtIsFrozenUntilItHasBeenShown) {
  FrozenCurrenciesManager& frozen = *services().frozenCurrenciesManager;
  // Releases whatever is frozen before the listener is added, so that this call isn't recorded in
  // the result.
  frozen.UnfreezeAllCurrencies(true);
  // Stays without a value until the event comes, which tells no event at all from an event without
  // amounts.
  std::optional<Map<int>> shown;
  frozen.OnUnfrozenCurrencies.add(this, [&](const std::vector<CurrencyAmount>& amounts, bool, bool) {
    shown.emplace();
    for (const auto& [currency, amount] : amounts) (*shown)[currency->GetId()] = amount.value();
  });
  const auto coinsOf = [](int amount, const char* type = "currency") { return Reward{{"SC", amount, type}}; };
  const int coins = balance("SC");
  ASSERT_TRUE(buy("Coins").Success);

  // An empty list of rewards raises no event.
  frozen.UnfreezeCurrencies(List<Reward>());
  EXPECT_FALSE(shown);
  // A reward of another type raises the event but releases no currency, even though its id is SC.
  frozen.UnfreezeCurrencies({coinsOf(20, "xp")});
  EXPECT_EQ(shown, Map<int>());
  // Rewards of the same currency are added up: 20 + 30 = 50 of the 100 bought coins are shown.
  frozen.UnfreezeCurrencies({coinsOf(20), coinsOf(30)});
  EXPECT_EQ(shown, (Map<int>{{"SC", coins + 50}}));
  // The other reward type goes on from the same sum: 50 + 70 = 120. That is more than the 100
  // bought, and partial releases are not cut off at the real balance.
  frozen.UnfreezeCurrencies(List<Models::Reward>{{.type = "currency", .amount = 70, .id = "SC"}});
  EXPECT_EQ(shown, (Map<int>{{"SC", coins + 120}}));
  // Releasing everything brings the shown amount back to the real balance, from coins + 120 to
  // coins + 100. Currencies that weren't part of the purchase are reported too.
  frozen.UnfreezeAllCurrencies(false);
  EXPECT_EQ(shown->at("SC"), coins + 100);
  EXPECT_EQ(shown->at("HC"), balance("HC"));
}

}  // namespace
}  // namespace Tessarin
