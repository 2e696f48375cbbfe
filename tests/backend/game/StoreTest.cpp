/*
 * Plays through the store of a test backend as one player would: most tests set up a balance or a
 * won mission, send requests, move the clock with wait and compare balances, rewards or refusal
 * codes. A purchase in a currency is a single request, while one for money takes an attempt first
 * and then a completion that carries a receipt. The request builders at the top keep the cases
 * short, and publish changes the content under a player who has already bought something. Since
 * refusalOf really sends its request, a case that answers "not refused" has made the purchase.
 */
#include "Data/Requests/Store.h"
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

class BackendStoreTest : public BackendPlayerTest {
 protected:
  static PurchaseStoreOfferRequest purchaseOf(const char* offer, const Text& currency) {
    return {.path = {offer}, .body = Models::PurchasePost{1, currency}};
  }
  static StartPremiumPurchaseAttemptRequest attemptOf(const char* offer, const char* product) {
    return {StorePurchaseAttemptData{product, offer}};
  }
  // The product goes into both the receipt and the body, and the transaction into both the receipt
  // and the options, so a completion built here agrees with itself. A test that needs a
  // contradiction changes the body afterwards.
  static CompletePremiumPurchaseAttemptRequest completionOf(const char* offer, const Text& product,
                                                            const Text& transaction) {
    const Json receipt = Map<Json>{{"valid", "True"}, {"productId", product}, {"transactionId", transaction}};
    const Models::PremiumPurchasePost post{
        .options =
            Models::PremiumPurchasePostOptions{.receipt = receipt.toText(), .transactionId = transaction},
        .storeProvider = "fakeStore"};
    return {.path = {offer}, .body = CompletePremiumPurchaseAttemptRequest::Body{post, product}};
  }
  // The offer must be in the answer: for an unknown id the search ends at the size of the list,
  // which is no valid index.
  static StoreOfferData offerIn(const TessarinRequestResponse& answer, const Text& id) {
    const auto& offers = answer.updatedData.storeOffers;
    return offers[static_cast<std::size_t>(std::ranges::find(offers, id, &StoreOfferData::id) -
                                           offers.begin())];
  }
  // Content is published by position, so the offer's place among the current definitions becomes
  // the path, such as "/3" for the fourth. Work it out before publishing something that renames
  // the offer, because the search goes by its key.
  std::string pathOf(const Text& offerId) {
    const auto& offers = definitions().GetStoreOffers();
    return "/" + std::to_string(std::ranges::find(offers, offerId, [](auto& entry) { return entry.key; }) -
                                offers.begin());
  }
};

TEST_F(BackendStoreTest, APurchaseLeadsToTheNextTierUntilTheCooldownEnds) {
  give("HC", 1'000);
  const auto amber = balance("HC"), coins = balance("SC");
  const StoreOfferData first = offerIn(send(purchaseOf("Offer_Coins_Large", "HC")), "Offer_Coins_Large");
  EXPECT_EQ(first.rewards[0].amount, 1'000);
  EXPECT_EQ(first.offer.tierIndex, 1);
  // Four more purchases, all at the second tier: 30 + 4 * 35 makes 170 amber for five times 1'000
  // coins. They also use up the limit, which the next refusal shows.
  for (int count = 1; count < 5; ++count) send(purchaseOf("Offer_Coins_Large", "HC"));
  EXPECT_EQ(balance("HC"), amber - 30 - 4 * 35);
  EXPECT_EQ(balance("SC"), coins + 5 * 1'000);

  // One unit before the half day is over the limit still holds, and the single unit after it ends
  // the cooldown. Together they pin the moment exactly.
  wait(day / 2 - 1);  // It was noon.
  EXPECT_EQ(refusalOf(purchaseOf("Offer_Coins_Large", "HC")), "purchaseLimitReached");
  wait(1);
  // Asking for the offers is enough to see the reset; no purchase has to come first.
  const StoreOfferStateData anew = offerIn(send(GetStoreOffersRequest()), "Offer_Coins_Large").offer;
  EXPECT_EQ(anew.tierIndex, 0);
  EXPECT_EQ(anew.purchaseLimitAmount, 0);
}

TEST_F(BackendStoreTest, AnOfferStaysTheSameAsOftenAsItIsPromised) {
  give("HC", 1'000);
  const auto amber = balance("HC"), coins = balance("SC");
  // The price does not climb here: after the tenth purchase 200 amber have gone and 5'000 coins
  // have come. The 1'000 amber given above leave enough for an eleventh, so its refusal is due to
  // the limit and not to the funds.
  for (int count = 1; count <= 10; ++count) {
    send(purchaseOf("Offer_Coins", "HC"));
    EXPECT_EQ(balance("HC"), amber - 20 * count);
    EXPECT_EQ(balance("SC"), coins + 500 * count);
  }
  EXPECT_EQ(refusalOf(purchaseOf("Offer_Coins", "HC")), "purchaseLimitReached");
}

TEST_F(BackendStoreTest, AnOfferThatHasLostItsLaterTiersStaysOnSale) {
  give("HC", 1'000);
  send(purchaseOf("Offer_Coins_Large", "HC"));
  // The purchase has moved the player on to tier 1, and now the offer has a single tier left. The
  // stored index would point past the end, so the answer must fall back to tier 0.
  publish("store", pathOf("Offer_Coins_Large") + "/tiers",
          Json::parse(R"([{"costs": [{"id": "HC", "amount": 30, "type": "currency"}]}])"));
  EXPECT_EQ(offerIn(send(GetStoreOffersRequest()), "Offer_Coins_Large").offer.tierIndex, 0);
}

TEST_F(BackendStoreTest, RefusesWhatIsNotOnSale) {
  // With shells in hand, the refusal of the pterosaur cannot come from a lack of them.
  give("TideShell", 500);
  const struct {
    const char *offer, *currency, *code;
  } cases[] = {
      {"Offer_Nothing", "HC", "notFound"},
      {"Offer_Coins", "SC", "invalidInput"},
      {"Offer_Amber", nullptr, "invalidInput"},  // It costs money.
      {"Offer_Starter", nullptr, "notAvailable"},
      {"Offer_Tide_Pterosaur", "TideShell", "notAvailable"},
      {"Offer_Crate_Harbour", "GachaKey", "insufficientFunds"},
      {"Offer_Store_Crate_Ads", "Ad_Crate", "insufficientAds"},
      {"Offer_Crate_Harbour", "HC", "not refused"},  // That is its alternative price.
  };
  // The last row is a real purchase and is paid from the amber that the player has without a gift
  // from this test.
  for (const auto& [offer, currency, code] : cases)
    EXPECT_EQ(refusalOf(purchaseOf(offer, currency)), code) << offer;
  // The quantity 1 << 40 does not fit into 32 bits, and must be turned down as bad input just like
  // 0 and -1. The shift needs the 64-bit type, since shifting a plain int that far is undefined.
  for (const std::int64_t quantity : {std::int64_t{0}, std::int64_t{-1}, std::int64_t{1} << 40})
    EXPECT_EQ(refusalOf(PurchaseScaledStoreOfferRequest{.path = {"Offer_Currency_Stamina"},
                                                        .body = Models::PurchasePost{quantity, "HC"}}),
              "invalidInput");
}

TEST_F(BackendStoreTest, StaminaThatWasPaidForIsKeptAndOnlyTheRefillStopsAtItsLimit) {
  // A day is enough for the refill to reach its limit of 30, the base of the sums below.
  wait(day);
  ASSERT_EQ(balance("Stamina"), 30);
  give("HC", 1'000);
  for (int count = 1; count <= 8; ++count) {
    send(purchaseOf("Offer_Currency_Stamina", "HC"));
    // The day's wait would show a refill that adds to, or cuts back, what was bought. After the
    // first purchase the balance is 60 and stays there, and after the eighth it is 270.
    wait(day);
    EXPECT_EQ(balance("Stamina"), 30 + 30 * count);
  }
}

TEST_F(BackendStoreTest, AnOfferOfAnEventMayHaveDatesOfItsOwn) {
  // The tokens come first, so that the raptor is refused for its date and not for its price. The
  // keys cost the same currency and can already be bought on that day.
  give("StormToken", 500);
  wait(12 * day);  // The next storm is announced, and has not begun.
  EXPECT_EQ(refusalOf(purchaseOf("Offer_Storm_Raptor", "StormToken")), "notAvailable");
  EXPECT_EQ(refusalOf(purchaseOf("Offer_Storm_Keys", "StormToken")), "not refused");
}

TEST_F(BackendStoreTest, APurchaseWithABrokenRewardIsNotPaid) {
  publish("lootTable", "/0/lootItems",
          Json::parse(R"([{"id": "Loot_Harbour", "type": "lootTable", "value": 1, "amount": 1}])"));
  for (const char* reward : {R"({"id": "Gone", "type": "currency", "amount": 1})",
                             R"({"id": "Gone", "type": "inventory", "amount": 1})",
                             R"({"id": "SC", "type": "rumour", "amount": 1})",
                             R"({"id": "Loot_Harbour", "type": "lootTable", "amount": 1})"}) {
    // The whole reward list is replaced in each round, so the broken rewards do not pile up. A
    // sound one stands in front, which means that the purchase must be refused although its first
    // reward could be given.
    publish("store", pathOf("Offer_Coins") + "/tiers/0/rewards",
            List<Json>{Json::parse(R"({"id": "SC", "type": "currency", "amount": 1})"), Json::parse(reward)});
    EXPECT_EQ(refusalOf(purchaseOf("Offer_Coins", "HC")), "notFound") << reward;
  }
}

TEST_F(BackendStoreTest, ACrateComesWithItsContentsUnderOneId) {
  give("GachaKey", 1);
  const auto rewards =
      offerIn(send(purchaseOf("Offer_Crate_Harbour", "GachaKey")), "Offer_Crate_Harbour").rewards;
  // The first reward is the crate itself, of type "collection", and the other four are its
  // contents. All five carry the same unique group id, by which they can be recognised as one
  // opening.
  ASSERT_EQ(rewards.size(), 5);
  EXPECT_EQ(rewards[0].type, "collection");
  for (const auto& reward : rewards) {
    EXPECT_EQ(reward.itemSpecificData["groupId"].text(), "Crate_Harbour");
    EXPECT_EQ(reward.itemSpecificData["groupUniqueId"], rewards[0].itemSpecificData["groupUniqueId"]);
  }
  // At least, not exactly: the player may have owned some of it before, or the crate may hold the
  // same thing twice.
  EXPECT_GE(balance(rewards[1].id), rewards[1].amount);
}

TEST_F(BackendStoreTest, WhatTheAdvertNetworkCreditsIsSpentOnce) {
  const Json credit = Map<Json>{{"userId", userId}, {"placement", "OfferWallCurrency"}, {"amount", 12}};
  EXPECT_EQ(
      server->answer({.method = "POST", .path = "/standIn/adverts/credit", .body = credit.toText()}).status,
      200);
  // The credit arrives through the server's own route, outside the player's requests, and the
  // player sees it at the next query. Collecting all 12 turns them into 12 amber and leaves 0, so
  // the same request then fails for lack of adverts.
  EXPECT_EQ(send(GetAdsWatchedRequest()).updatedData.ad[0].data.amount, 12);
  const PurchaseScaledStoreOfferRequest collect{.path = {"Offer_Offerwall_Credit"},
                                                .body = Models::PurchasePost{12, "OfferWallCurrency"}};
  const auto answer = send(collect);
  EXPECT_EQ(sumOf(answer.rewards, "HC"), 12);
  EXPECT_EQ(answer.updatedData.ad[0].data.amount, 0);
  EXPECT_EQ(refusalOf(collect), "insufficientAds");
}

TEST_F(BackendStoreTest, AdvertsDoubleAVictorysCoinsOnceAndBuyAFreeAttempt) {
  markAsWon({"Mission_Harbour_01"});
  // Two adverts are credited although one doubling is allowed. The second attempt therefore still
  // has an advert to spend, and its refusal shows that the victory has been used up; without it
  // the code could be "insufficientAds".
  server->creditAdvert(userId, "Ad_MissionReward", 2);
  const auto doubling = purchaseOf("Offer_End_Mission_Reward_Multiplier", "Ad_MissionReward");
  EXPECT_EQ(refusalOf(doubling), "notAvailable");
  const auto won = sumOf(win("Mission_Harbour_02").rewards, "SC");
  // Doubling pays the victory's coins a second time, so its own reward equals what the win
  // brought.
  EXPECT_EQ(sumOf(send(doubling).rewards, "SC"), won);
  EXPECT_EQ(refusalOf(doubling), "notAvailable");

  server->creditAdvert(userId, "Ad_FreeAttempt");
  send(purchaseOf("Offer_Storm_Free_Attempt", "Ad_FreeAttempt"));
  StartMissionRequest free = startOf("Mission_Storm_01");
  free.body.shouldUseFreeAttempt = true;
  EXPECT_TRUE(send(free).costs.empty());
  // Starting again before the mission is finished costs nothing either, because the free attempt
  // is spent by the finish and not by the start.
  EXPECT_TRUE(send(free).costs.empty()) << "the game has died before the fight";
  send(MissionFinishedRequest());
  EXPECT_EQ(refusalOf(free), "noFreeAttempt");
}

TEST_F(BackendStoreTest, AReceiptCountsOnceWhoeverSendsIt) {
  const auto amber = balance("HC");
  const auto completion = completionOf("Offer_Amber", "amber_100", "T1");
  EXPECT_EQ(refusalOf(completion), "notFound");  // There is no attempt yet, and the receipt stays good.
  EXPECT_EQ(refusalOf(attemptOf("Offer_Amber", "starter_kit")), "invalidInput");
  EXPECT_EQ(refusalOf(attemptOf("Offer_Amber_Sale", "amber_100_sale")), "requirementsNotMet");
  send(attemptOf("Offer_Amber", "amber_100"));
  EXPECT_EQ(send(GetPremiumPurchaseAttemptsRequest()).size(), 1);

  // Here the receipt speaks of starter_kit while the body claims amber_100. The line after it has
  // the right product for the wrong offer. Neither refusal may use up T1, as the sound completion
  // below sends the same transaction.
  auto ofAnotherProduct = completionOf("Offer_Amber", "starter_kit", "T1");
  ofAnotherProduct.body->productId = "amber_100";
  EXPECT_EQ(refusalOf(ofAnotherProduct), "invalidReceipt");
  EXPECT_EQ(refusalOf(completionOf("Offer_Amber_Sale", "amber_100", "T1")), "invalidInput");
  send(completion);
  EXPECT_EQ(balance("HC"), amber + 100);
  EXPECT_TRUE(send(GetPremiumPurchaseAttemptsRequest()).empty());

  EXPECT_EQ(refusalOf(completion), "receiptAlreadyUsed");
  logInAnew();
  // A fresh attempt is opened so that the refusal cannot be the "notFound" of a completion without
  // one. What remains is the receipt itself, which stays used after the new login.
  send(attemptOf("Offer_Amber", "amber_100"));
  // The raw answer is looked at because refusalOf gives the code alone, and here the HTTP status
  // and the wording matter too.
  const ServerAnswer again = server->answer(requestOf(completion));
  EXPECT_EQ(again.status, 409);
  EXPECT_EQ(Json::parse(again.body)["message"].text(), "Conflict: receipt already used");
}

TEST_F(BackendStoreTest, ATriggeredOfferEndsButWhatWasPaidIsDelivered) {
  markAsWon({"Mission_Harbour_01"});
  EXPECT_EQ(offerIn(win("Mission_Harbour_02"), "Offer_Starter").offer.tierIndex, 0);
  // The attempt is opened while the offer still runs. Three days and one unit later no new attempt
  // is accepted, but this one can be completed and brings its 3 keys. Winning the same mission
  // again does not revive the offer.
  send(attemptOf("Offer_Starter", "starter_kit"));
  wait(3 * day + 1);
  EXPECT_EQ(refusalOf(attemptOf("Offer_Starter", "starter_kit")), "notAvailable");
  EXPECT_EQ(sumOf(send(completionOf("Offer_Starter", "starter_kit", "T1")).rewards, "GachaKey"), 3);
  win("Mission_Harbour_02");
  EXPECT_EQ(refusalOf(attemptOf("Offer_Starter", "starter_kit")), "notAvailable");
}

TEST_F(BackendStoreTest, WhatWasPaidIsDeliveredWhenTheOfferHasGone) {
  const auto amber = balance("HC");
  send(attemptOf("Offer_Amber", "amber_100"));
  // The entry is overwritten in place by one with another id, so Offer_Amber can no longer be
  // found. The open attempt has to be enough to deliver the 100 amber.
  publish("store", pathOf("Offer_Amber"), Json::parse(R"({"id": "Other"})"));
  EXPECT_EQ(refusalOf(attemptOf("Offer_Amber", "amber_100")), "notFound");
  send(completionOf("Offer_Amber", "amber_100", "T1"));
  EXPECT_EQ(balance("HC"), amber + 100);
}

TEST_F(BackendStoreTest, APlayerPaysThePriceOfTheContentThatHisRequestNames) {
  give("HC", 1'000);
  const std::string before = server->documents().versions().back();
  publish("store", pathOf("Offer_Coins_Large") + "/tiers/0/costs/0/amount", 60);
  publish("store", pathOf("Offer_Coins_Large") + "/tiers/1/costs/0/amount", 70);
  // Measures the price as the fall in the balance. Each call buys, so the first one pays for tier
  // 0 and the two after it for tier 1.
  const auto priceBy = [&](const std::string& version) {
    const auto amber = balance("HC");
    ServerRequest request = requestOf(purchaseOf("Offer_Coins_Large", "HC"));
    request.headers.set("X-VANTOR-CONTENT-VERSION", version);
    EXPECT_EQ(server->answer(request).status, 200);
    return amber - balance("HC");
  };
  // The old version is named without its last dash and what follows. It still charges 30 where the
  // new content asks 60. The other two names lead to the newest content and cost 70, where the old
  // price of that tier was 35.
  EXPECT_EQ(priceBy(before.substr(0, before.rfind('-'))), 30);
  EXPECT_EQ(priceBy("1.0.0.2"), 70);
  EXPECT_EQ(priceBy("unknown"), 70);
}

TEST_F(BackendStoreTest, ASubscriptionRaisesRewardsForAMonth) {
  send(attemptOf("Offer_Subscription", "explorer_club"));
  const auto answer = send(completionOf("Offer_Subscription", "explorer_club", "T1"));
  EXPECT_EQ(answer.updatedData.subscriptions[0].objectId, "Subscription_Explorer");
  EXPECT_TRUE(record().calendars.at("Calendar_Explorer").data.isOwned);
  // The rewards announced at the start are the plain ones, and the subscription adds its half when
  // the mission is finished: 100 coins would become 150. The product is formed before the
  // division, so an odd amount is rounded down once, at the end.
  const auto plain = sumOf(start("Mission_Harbour_01").missionRewards, "SC");
  EXPECT_EQ(sumOf(send(MissionFinishedRequest()).rewards, "SC"), plain * 3 / 2);
  EXPECT_EQ(refusalOf(attemptOf("Offer_Subscription", "explorer_club")), "notAvailable") << "it still runs";
  EXPECT_EQ(refusalOf(purchaseOf("Offer_Calendar_Explorer", "HC")), "notAvailable")
      << "it came with the club";
  wait(7 * day);
  const auto plainInEvent = sumOf(start("Mission_Tide_01").missionRewards, "SC");
  // With no coins at all the comparison below would hold without any raise, as 0 * 3 / 2 is 0.
  EXPECT_GT(plainInEvent, 0);
  EXPECT_EQ(sumOf(send(MissionFinishedRequest()).rewards, "SC"), plainInEvent * 3 / 2);
  // By now 37 days have passed since the purchase. The same mission pays its plain amount again,
  // and the subscription may be bought anew.
  wait(30 * day);
  EXPECT_EQ(sumOf(win("Mission_Harbour_01").rewards, "SC"), plain);
  send(attemptOf("Offer_Subscription", "explorer_club"));
}

}  // namespace
}  // namespace backend::game
