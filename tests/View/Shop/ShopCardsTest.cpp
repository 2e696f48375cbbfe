#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "View/Shop/EventShopButtonWidget.h"
#include "View/Shop/ShopItemWidget.h"
#include "engine/canvas/Button.h"
#include "player/Screen.h"
#include "support/FakeOffer.h"
#include "support/Pictures.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class ShopCardsTest : public WidgetTest {
 protected:
  std::shared_ptr<FakeOffer> MakeOffer(Cost cost = {}, Reward reward = {{"SC", 500, "currency"}}) {
    auto offer = std::make_shared<FakeOffer>("Offer_Coins");
    if (cost.id) offer->tier.costs = {std::move(cost)};
    offer->tier.rewards = {std::move(reward)};
    return offer;
  }
  void ShowOffer(const std::shared_ptr<FakeOffer>& offer, bool isForced = false) {
    card.Initialize(offer,
                    {.rewardController = session.rewards.get(),
                     .spritesContainer = session.sprites.get(),
                     .localizationProvider = localization.get(),
                     .gameDefinitions = session.definitions.get(),
                     .userDataController = session.userData.get()},
                    isForced);
    Pass(0.1);
  }
  std::string PriceOf(const char* button) { return TextOf(*Ref(Part(card, button).find<Button>()), "Price"); }
  bool Shows(const char* part) { return Part(card, part).active(); }

  SampleSession session{localization};
  ShopItemWidget& card = Show<ShopItemWidget>(R"({"use": "ui/shop/Card"})");
};

TEST_F(ShopCardsTest, TheButtonSaysHowAnOfferIsPaid) {
  for (const auto& [cost, text] : {std::pair{Cost{}, "FREE"},
                                   {Cost{"SC", 0, "currency"}, "0"},
                                   {Cost{"Ad_Crate", 1, "ad"}, "Watch"},
                                   {Cost{"OfferWall", 1, "offerwall"}, "Have a look"},
                                   {Cost{"HC", 1200, "currency"}, "1,200"},
                                   {Cost{"StormToken", 40, "currency"}, "40"}}) {
    ShowOffer(MakeOffer(cost));
    EXPECT_EQ(PriceOf("Buy"), text);
  }
}

TEST_F(ShopCardsTest, ACheaperOfferTellsHowMuchItSaves) {
  for (const auto& [amount, before, text] :
       {std::tuple{75, 100, "-25%"}, {1, 3, "-67%"}, {3, 3, "Special"}}) {
    const auto offer = MakeOffer({"HC", amount, "currency"});
    offer->shown.isPromo = true;
    offer->overridden = MakeOffer({"HC", before, "currency"});
    ShowOffer(offer);
    EXPECT_EQ(TextOf(card, "PromoText"), text);
    EXPECT_EQ(Ref(Part(card, "Before").childAt("Price"))->find<Label>()->text(), std::to_string(before));
  }
}

TEST_F(ShopCardsTest, EachRewardHasACell) {
  const auto offer = MakeOffer({"HC", 120, "currency"}, {{"Calendar_Explorer", 1, "calendar"}});
  offer->tier.rewards.push_back({{"SC", 500, "currency"}});
  ShowOffer(offer);
  EXPECT_EQ(player::Screen::textsOf(Part(card, "Contents")), (std::vector<std::string>{"1", "500"}));
}

TEST_F(ShopCardsTest, ASoldOutOfferCountsDownAndComesBack) {
  const auto offer = MakeOffer({"HC", 5, "currency"});
  offer->definition.purchaseLimit = {.enabled = true, .amount = 3, .cooldown = 3'600};
  offer->limitTimestamp = static_cast<std::int64_t>(SampleSession::kNow);
  offer->purchases = 3;
  ShowOffer(offer);
  EXPECT_EQ(TextOf(card, "Left"), "Available: 0 of 3");
  EXPECT_TRUE(Shows("SoldOut") && Shows("Cooldown") && !Shows("Buy"));
  offer->purchases = 1;
  card.UpdateOffer();
  Pass(0.1);
  EXPECT_EQ(TextOf(card, "Left"), "Available: 2 of 3");
  EXPECT_TRUE(Shows("Buy"));
  offer->limitTimestamp -= 3'601;
  Pass(0.1);
  EXPECT_EQ(TextOf(card, "Left"), "Available: 3 of 3");
}

TEST_F(ShopCardsTest, DNAIsNotSoldForACreatureThatNeedsNoMore) {
  const auto offer = MakeOffer({"StormToken", 40, "currency"}, {{"DNA_Raptor", 20, "currency"}});
  offer->definition.purchaseLimit = {.enabled = true, .amount = 3, .cooldown = 3'600};
  for (const int rank : {2, 3}) {
    session.Receive(
        format(R"("updatedData": {{"characters": [{{"objectId": "raptor", "version": {0}, "data": {{
      "definitionId": "Dino_Raptor", "level": 1, "rank": {0}}}}}]}})",
               rank));
    ShowOffer(offer);
    EXPECT_EQ(Shows("Buy"), rank == 2);
    EXPECT_EQ(Shows("SoldOut"), rank == 3);
    EXPECT_EQ(TextOf(card, "Description") == "Sprig needs no more DNA.", rank == 3);
  }
  savePictureIfAsked("NeedlessDNA");
  offer->tier.rewards.push_back({{"SC", 100, "currency"}});
  ShowOffer(offer);
  EXPECT_TRUE(Shows("Buy")) << "there is something else in it";
}

TEST_F(ShopCardsTest, AnOfferThatNeverComesBackCountsItsPurchases) {
  const auto offer = MakeOffer({"HC", 5, "currency"});
  offer->definition.purchaseLimit = {.enabled = true, .amount = 3};
  offer->purchases = 1;
  ShowOffer(offer);
  EXPECT_EQ(TextOf(card, "Left"), "Available: 2 of 3");
}

TEST_F(ShopCardsTest, AnOfferThatRunsOutSaysSoOnce) {
  const auto offer = MakeOffer({"HC", 5, "currency"});
  offer->definition.endDate = static_cast<std::int64_t>(SampleSession::kNow) + 600;
  int expired = 0;
  card.OnOfferExpired.add(&log, [&](const auto&) { ++expired; });
  ShowOffer(offer);
  EXPECT_NE(TextOf(card, "TimeLimitText"), "");
  EXPECT_TRUE(Part(card, "Buy").find<Button>()->interactable());
  offer->definition.endDate -= 700;
  Pass(0.3);
  EXPECT_EQ(expired, 1);
  EXPECT_FALSE(Part(card, "Buy").find<Button>()->interactable());
}

TEST_F(ShopCardsTest, CratesAreLookedIntoBeforeTheyAreBought) {
  int looked = 0, bought = 0;
  card.OnInfosClicked.add(&log, [&](const auto&, const auto&) { ++looked; });
  card.OnPurchaseRequested.add(&log, [&](const auto&) { ++bought; });
  const Reward crate{{"Crate_Harbour", 1, "collection"}};
  ShowOffer(MakeOffer({"GachaKey", 1, "currency"}, crate));
  EXPECT_FALSE(Shows("Buy"));
  EXPECT_EQ(PriceOf("Open"), "0/1");
  Ref(Part(card, "Open").find<Button>())->click();
  EXPECT_EQ(looked, 1);

  ShowOffer(MakeOffer({"Ad_Crate", 1, "ad"}, crate));
  Ref(Part(card, "Buy").find<Button>())->click();
  EXPECT_EQ(looked, 2);

  ShowOffer(MakeOffer({"GachaKey", 1, "currency"}, crate), /*isForced=*/true);
  EXPECT_FALSE(Shows("Inside"));
  Ref(Part(card, "Buy").find<Button>())->click();
  EXPECT_EQ(bought, 1);
}

TEST_F(ShopCardsTest, APackOfOneCurrencyTellsItsBonusApart) {
  const auto offer = MakeOffer({"HC", 5, "currency"}, {{"SC", 1'200, "currency"}});
  offer->shown.isSimpleOffer = true;
  offer->shown.bonusRewards = {{{"SC", 200, "currency"}}};
  ShowOffer(offer);
  EXPECT_EQ(TextOf(card, "Base"), "1,000 Coins");
  EXPECT_EQ(TextOf(card, "Bonus"), "+200 for free");
}

TEST_F(ShopCardsTest, TheButtonsOfAnEventStandByTheirPrice) {
  const char* button =
      R"({"Rectangle": {}, "EventShopButtonWidget": {"_currencyIcon": "#Icon", "_offerIcon": "#Offer", "_defaultIcon": "#None",
      "_readyEffects": "#Ready", "_readyBanner": "#Ready", "_ownedCurrencyText": "#Owned", "_costText": "#Cost", "_premiumCostText": "#Money",
      "_currencyContainer": "#Currency", "_premiumCurrencyContainer": "#Premium", "_buttonWithNotifier": "#"},
    "Button": {}, "ButtonWithNotifier": {"_notifier": "#Icon"},
    "/Icon": {"Picture": {}}, "/Offer": {"Picture": {}}, "/None": {}, "/Ready": {}, "/Owned": {"Label": {}}, "/Money": {"Label": {}},
    "/Premium": {}, "/Currency": {"/Cost": {"Label": {}}}})";
  write("EventButton.json", button);
  auto& row = Show<EventShopButtonCollectionWidget>(
      R"({"EventShopButtonCollectionWidget": {"_eventShopButtonWidgets": ["#A", "#B", null, "#C", "#D"]},
          "/A": {"use": "EventButton"}, "/B": {"use": "EventButton"}, "/C": {"use": "EventButton"}, "/D": {"use": "EventButton"}})");
  std::vector<std::shared_ptr<const IStoreOffer>> offers;
  List<DataModels::EventShopButton> buttons;
  for (const int price : {200, 500, 0}) {
    auto offer = std::make_shared<FakeOffer>(price == 200 ? "Two" : price == 500 ? "Five" : "One");
    offer->tier.costs = {{"SC", price, "currency"}};
    offer->tier.rewards = {{{"HC", 1, "currency"}}};
    DataModels::ShopOffer reference;
    reference.offerId = offer->GetId().view();
    buttons.push_back({.shopOffers = {reference}});
    offers.push_back(std::move(offer));
  }
  std::vector<std::string> clicked;
  row.OnEventShopButtonClicked.add(
      &log, [&](const auto& each) { clicked.emplace_back(each.shopOffers[0].offerId.view()); });
  const EventShopButtonServices services{.localizationProvider = localization.get(),
                                         .spritesContainer = session.sprites.get(),
                                         .userDataController = session.userData.get(),
                                         .gameContent = &session.definitions->GetGameContent(),
                                         .currentStoreOffers = offers};
  row.Setup(buttons, services);
  row.TeardownEventShopButtons();
  row.Setup(buttons, services);
  const auto widget = [&](const char* name) { return Ref(Part(row, name).find<EventShopButtonWidget>()); };
  EXPECT_EQ(TextOf(*widget("A"), "Cost") + TextOf(*widget("B"), "Cost"), "0200");
  EXPECT_TRUE(Part(*widget("A"), "Ready").activeSelf());
  EXPECT_FALSE(Part(*widget("B"), "Ready").activeSelf());
  Ref(Part(row, "A").find<Button>())->click();
  row.Setup(buttons, {.localizationProvider = localization.get(),
                      .spritesContainer = session.sprites.get(),
                      .userDataController = session.userData.get(),
                      .gameContent = &session.definitions->GetGameContent()});
  Ref(Part(row, "A").find<Button>())->click();
  EXPECT_EQ(clicked, (std::vector<std::string>{"One", "Two"})) << "it works without an offer, too";
}

}  // namespace
}  // namespace Tessarin
