/*
 * Covers which offers the shop lists, how an offer replaces another, when a card is marked as new,
 * and which sale pops up at a point in the game. Offers are fakes that each case changes in one
 * respect, while sales come from the content and remember their showings in the key-value store.
 * The sales test is one long run in which every popup and every wait changes what the next call
 * can return, so its lines can't be reordered.
 */
#include "Data/Store/SalesController.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Data/Store/StoreOfferDataController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "support/FakeOffer.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class ShopRulesTest : public PlayerDataTest {
 protected:
  // The first flag stands for purchases with money and the second for adverts: the cases below
  // turn off one at a time, and only an offer that needs it disappears.
  static constexpr PaymentFeatures kAllOn{true, true, true};

  ShopRulesTest() {
    // Twice and Endless compete for the same place, Twice with a cooldown of an hour and two
    // showings in 7 days, Endless with just a cooldown of a minute. Locked has a requirement that
    // fails, so it must not turn up in any result.
    definitions->DefineContent(Dated(R"(
      "Events": {"Soon": {"id": "Soon", "isEnabled": true, "initialPreviewDate": NOW-50, "initialStartDate": NOW+50, "initialExpirationDate": NOW+99}},
      "Sales": {
        "Twice": {"id": "Twice", "enabled": true, "priority": 3, "cooldown": 3600, "shopOfferId": "Gems",
                  "timeLimits": [{"maxDisplayedTime": 2, "daysBeforeRefresh": 7}], "cutPoints": [{"Location": "Shop", "Enter_Exit": "Enter"}]},
        "Endless": {"id": "Endless", "enabled": true, "priority": 5, "cooldown": 60, "cutPoints": [{"Location": "Shop", "Enter_Exit": "Enter"}]},
        "Locked": {"id": "Locked", "enabled": true, "requirements": [{"operator": "AND", "type": "AlwaysFalse"}],
                   "cutPoints": [{"Location": "Shop", "Enter_Exit": "Enter"}]}})"));
  }

  // Asks for the sale to open in the shop and returns its id, or "" if there is none. This isn't a
  // mere query: a sale that is returned counts as shown, which starts its cooldown and uses up its
  // limit. soldOut names the one offer that is reported as not available.
  std::string SaleAt(SalesController::State state, const Text& soldOut = "none") {
    const Sale* sale = userData->GetSalesController().TryOpenSalePopup(
        [&](const Text& offer) { return offer != soldOut; }, "Shop", state);
    return sale ? sale->id : "";
  }
};

TEST_F(ShopRulesTest, WhatHidesAnOffer) {
  struct Case {
    const char* what;
    void (*change)(FakeOffer&);
    bool isShown = false;
    PaymentFeatures features = kAllOn;
  };
  // Each case starts from an offer that is shown and changes what its name says; cases are
  // expected to be hidden unless they say true. The first one has all features off, since an offer
  // that needs none of them doesn't depend on them.
  const Case cases[] = {
      {"nothing", [](FakeOffer&) {}, true, {}},
      {"disabled", [](FakeOffer& offer) { offer.definition.enabled = false; }},
      {"hidden", [](FakeOffer& offer) { offer.shown.isHiddenInStore = true; }},
      {"too early", [](FakeOffer& offer) { offer.definition.startDate = kNow + 1; }},
      {"too late", [](FakeOffer& offer) { offer.definition.endDate = kNow - 1; }},
      {"no category", [](FakeOffer& offer) { offer.shown.category = {}; }},
      {"an empty category", [](FakeOffer& offer) { offer.shown.category = ""; }, true},
      {"an unknown event", [](FakeOffer& offer) { offer.shown.eventId = "Unknown"; }},
      {"before its event", [](FakeOffer& offer) { offer.shown.eventId = "Soon"; }},
      {"from its event's preview",
       [](FakeOffer& offer) {
         // The event starts at NOW+50, but its preview began at NOW-50. With this override the
         // offer counts from the preview and is already shown.
         offer.shown.eventId = "Soon", offer.shown.eventStartDateOverride = "PreviewDate";
       },
       true},
      {"out of time",
       [](FakeOffer& offer) { offer.startTime = kNow - 61, offer.tier.timeLimit = {true, 60}; }},
      {"in time", [](FakeOffer& offer) { offer.startTime = kNow - 59, offer.tier.timeLimit = {true, 60}; },
       true},
      {"sold out for good",
       [](FakeOffer& offer) {
         // A limit of 0 without a refill time is final, and then even the wish to stay listed
         // doesn't keep the offer in the shop.
         offer.definition.purchaseLimit = {true, 0}, offer.shown.isInStoreIfUnavailable = true;
       }},
      {"cooling down", [](FakeOffer& offer) { offer.definition.purchaseLimit = {true, 0, 60}; }},
      {"listed while it cools down",
       [](FakeOffer& offer) {
         // Here the third value lets the limit refill after 60 seconds, so the offer may stay
         // listed while it waits.
         offer.definition.purchaseLimit = {true, 0, 60}, offer.shown.isInStoreIfUnavailable = true;
       },
       true},
      {"one requirement of two",
       [](FakeOffer& offer) {
         // The OR doesn't make the second requirement an alternative here, as it would in an
         // evaluated list: one that fails hides the offer.
         offer.shown.requirements = {{.type = "AlwaysTrue"}, {.operator_ = "OR", .type = "AlwaysFalse"}};
       }},
      {"money",
       [](FakeOffer& offer) { offer.tier.premiumStoreRef.push_back({}); },
       false,
       {false, true, true}},
      {"adverts", [](FakeOffer& offer) { offer.tier.costs = {{.type = "ad"}}; }, false, {true, false, true}},
      {"an offer wall that the content keeps out",
       [](FakeOffer& offer) { offer.tier.costs = {{.type = "offerwall"}}; }},
  };
  for (const Case& each : cases) {
    FakeOffer offer("Gems");
    each.change(offer);
    EXPECT_EQ(ShopOfferUtils::ShouldDisplayOfferInStore(offer, nullptr, *userData, Content(), each.features),
              each.isShown)
        << each.what;
  }
}

TEST_F(ShopRulesTest, AnOfferReplacesTheOneThatItOverridesInEitherOrder) {
  const auto usual = std::make_shared<FakeOffer>("Usual"), special = std::make_shared<FakeOffer>("Special");
  special->overridden = usual;
  // Special has to win whether it comes after the offer it replaces or before it, when Usual isn't
  // in the map yet. Both maps are new in each round, so the second order can't profit from the
  // first.
  for (const auto& [first, second] : {std::pair(usual, special), std::pair(special, usual)}) {
    Map<std::shared_ptr<IStoreItem>> items;
    OfferOverrides overrides;
    ShopOfferUtils::FillCurrentStoreItems({first, second}, items, overrides, *userData, Content(), kAllOn);
    EXPECT_TRUE(items.size() == 1 && items.contains("Special"));
    EXPECT_EQ(overrides.at("Usual"), std::set<std::string>{"Special"});
  }
}

TEST_F(ShopRulesTest, AnOfferIsNewUntilItsCardSaysOtherwise) {
  FakeOffer offer("Gems");
  EXPECT_TRUE(ShopOfferUtils::HasNotifier(offer));
  // With nothing stored the offer counts as new; a stored 0 under its id with this ending turns
  // the mark off.
  KeyValueStoreUtils::SetInt("Gems_Is_Newly_Updated", 0);
  EXPECT_FALSE(ShopOfferUtils::HasNotifier(offer));
}

TEST_F(ShopRulesTest, StatesStayButRewardsAreThoseOfTheLastAnswer) {
  Update(R"("storeOffers": [{"id": "a", "offer": {"tierIndex": 1}, "rewards": [{"id": "SC"}]}])");
  // The second answer doesn't mention "a". Its state with tier 1 stays, whereas the rewards are
  // replaced as a whole, so only those of "b" are left.
  Update(R"("storeOffers": [{"id": "b", "rewards": [{"id": "HC"}]}])");
  const StoreOfferDataController& offers = userData->GetStoreOfferDataController();
  EXPECT_EQ(offers.GetStoreOffers().at("a")->tierIndex, 1);
  EXPECT_FALSE(offers.GetLastReceivedRewards().contains("a"));
  EXPECT_EQ(offers.GetLastReceivedRewards().at("b")[0].id, "HC");
}

TEST_F(ShopRulesTest, SalesTakeTurnsByPriorityCooldownAndLimit) {
  using enum SalesController::State;
  EXPECT_EQ(SaleAt(Exit), "");
  // Twice is passed over because its offer is sold out, so Endless is shown and begins its
  // cooldown of 60 seconds.
  EXPECT_EQ(SaleAt(Enter, "Gems"), "Endless");
  EXPECT_EQ(SaleAt(Enter), "Twice") << "a sale without limits that was shown doesn't get in the way";
  // Both sales have now been shown at the same moment and are cooling down.
  EXPECT_EQ(SaleAt(Enter), "");
  // Just past the 3600 seconds of Twice. Endless is ready again too, so the next result shows that
  // priority 3 goes before 5.
  Wait(3601);
  EXPECT_EQ(SaleAt(Enter), "Twice");
  // The cooldown of Twice is over once more, but its two showings lie within 7 days and fill its
  // limit.
  Wait(3601);
  EXPECT_EQ(SaleAt(Enter), "Endless");

  // Puts both showings of Twice outside its 7 days, so it can be shown again.
  Wait(8 * kDay);
  EXPECT_EQ(SaleAt(Enter), "Twice");
  EXPECT_EQ(std::ranges::count(KeyValueStoreUtils::GetString("SalesTimeStamps_Twice", {}).view(), '_'), 1)
      << "the old showings are forgotten";
  EXPECT_EQ(SaleAt(Enter), "Endless") << "the one after them counts";
}

}  // namespace
}  // namespace Tessarin
