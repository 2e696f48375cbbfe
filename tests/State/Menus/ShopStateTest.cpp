/*
 * Drives the shop through a whole game session against a test backend, and compares balances,
 * visible texts and counted requests. A typical test changes the player's record on the backend,
 * fetches it into the game, opens the shop at an offer, taps the card's button and then the button
 * of the popup that asks. Phone dialogs stand for payments, adverts and the offer wall, and
 * intercepted requests stand for a failing server. Many tests end by checking that nothing blocks
 * the shop and that the back key returns to the map. The sale tests build on the same fixture, but
 * begin with the sale popup already open.
 */
#include "State/Menus/ShopState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "GameData/Common.h"
#include "State/Menus/DinosaurState.h"
#include "State/Menus/ShopReadyState.h"
#include "State/Menus/WelcomeBackState.h"
#include "State/Mission/MissionState.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Store/SalesFlowController.h"
#include "State/Store/StoreController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "TechnicalArt/Tweeners/DooberPositionTweener.h"
#include "Utilities/FTUEEvents.h"
#include "View/Popups/PopupController.h"
#include "View/Shop/SalesPopup.h"
#include "View/Shop/ShopItemWidget.h"
#include "View/Shop/ShopPurchasePopup.h"
#include "View/Shop/ShopRewardDetailPopup.h"
#include "View/Shop/ShopView.h"
#include "View/Shop/SizedShopItems.h"
#include "View/Shop/StaminaRefillPopup.h"
#include "View/WaitingView.h"
#include "View/Widgets/CostWidgets.h"
#include "View/Widgets/NavigationTabWidget.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Phone.h"
#include "engine/services/PurchaseStore.h"
#include "player/Screen.h"
#include "support/MapHeader.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The player buys by touches, from the world map on.
class ShopStateTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    backend.give(userId(), {{"currency", 1'000, "HC"}});
    // A gift changes the record on the backend alone. Without this fetch the game would go on with
    // the balances it loaded at the start.
    fetchPlayerData();
    wait(2);  // The cover over the map has gone.
  }

  // The focus is either an offer's id or the name of a part of the shop, such as "HC" or "VIP".
  // The extra 1.5 s pass even after the state is reached, so that the list can come to rest before
  // a test taps on it. The result is that of the wait for the state.
  [[nodiscard]] Result openShop(const char* focus) {
    services().goToController->GoToLocation({.location = "Shop", .focus = focus});
    Result isOpen = waitUntil([] { return isIn<ShopReadyState>(); });
    wait(1.5);
    return isOpen;
  }
  // The button on the card that is named like that in the card's template.
  static const SceneObject* findPart(const char* offerId, const char* part) {
    // Cards without an offer are passed over, and a part that is switched off counts as missing.
    // That lets a test tell a card that can be bought, with an active "Buy", from one with an
    // active "SoldOut". Null means that no card shows the part now.
    for (const auto* card : Scenes::findAll<BaseShopItemWidget>())
      if (card->GetStoreOffer() && card->GetStoreOffer()->GetId() == offerId)
        if (const SceneObject* found = card->object().findChild(part); found && found->active()) return found;
    return nullptr;
  }
  // Waits up to 10 s for the part to appear and taps it; if it never does, nothing is tapped and
  // the failed result goes back to the test. Declaring this overload hides the inherited one that
  // takes just a text key, which is why the using line below brings that back.
  [[nodiscard]] Result press(const char* offerId, const char* part) {
    Result isThere = waitUntil([&] { return findPart(offerId, part) != nullptr; }, 10);
    if (isThere) tap(*findPart(offerId, part));
    return isThere;
  }
  using GameTest::press;
  // True while at least one icon is on its way, which the tests use as the moment just after a
  // purchase has gone through.
  static bool isIconFlying() { return Scenes::find<DooberPositionTweener>() != nullptr; }
  // The purchase button in the popup that asks.
  static const SceneObject* findConfirmation() {
    // Doesn't ask whether the popup is open. A test therefore waits after pressing a card's
    // button, before it looks here.
    return services().sessionUI->FindView<ShopPurchasePopup>()->object().findChild("Buy");
  }

  // A crate's contents are shown first, next to a card that sells it.
  static void buyInDetails() {
    // Takes the first item card below the details popup and taps its button. The popup has to be
    // open by then, so callers wait after the tap on the card.
    const auto* details = services().sessionUI->FindView<ShopRewardDetailPopup>();
    tap(*Ref(details->object().findBelow<ShopItemWidget>()->object().findChild("Buy")));
  }

  // Opens the shop at an offer that takes twenty of what the player no longer needs, and accepts it.
  void sellSpare(const char* currency, const char* offerId) {
    // Both balances are noted before the trade. With 45 spare pieces, as the tests give, 20 go and
    // 25 stay, while the coins rise by 400. An ASSERT that fails in here ends only this helper,
    // and the calling test runs on to its next line.
    const int coins = ownedOf("SC"), spare = ownedOf(currency);
    ASSERT_TRUE(openShop(offerId));
    savePictureIfAsked(std::string(offerId));
    ASSERT_TRUE(press(offerId, "Buy"));
    wait(1);
    savePictureIfAsked(std::string(offerId) + "-Question");
    tap(*Ref(findConfirmation()));
    EXPECT_TRUE(waitUntil([&] { return ownedOf("SC") == coins + 400; }, 10));
    EXPECT_EQ(ownedOf(currency), spare - 20);
  }

  // Nothing covers the shop any more, and the back key leads out of it.
  void expectTheWayOut() {
    // Leaves time for flying icons and closing popups, since a waiting view that is still about to
    // close would fail the next check.
    wait(3);
    EXPECT_FALSE(services().sessionUI->FindView<WaitingView>()->IsOpen());
    pressBackKey();
    EXPECT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
  }
};

TEST_F(ShopStateTest, TheMapLeadsToTheShopAndTheBackKeyOutOfIt) {
  ASSERT_TRUE(press("hub_shop"));
  ASSERT_TRUE(waitUntil([] { return isIn<ShopReadyState>(); }));
  wait(2);
  savePicture("Shop");
  // The picture is fetched while the shop is open and looked at again 0.1 s after the back key,
  // when the shop is on its way out. An image released too early would leave the card blank during
  // that moment.
  const auto* picture = Ref(findPart("Offer_Daily_Gift", "Goods"))->find<Picture>();
  pressBackKey();
  wait(0.1);
  EXPECT_TRUE(picture->sprite()) << "It is still seen while the shop closes.";
  EXPECT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
}

TEST_F(ShopStateTest, NoPopupOutlivesTheShop) {
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  ASSERT_TRUE(waitUntil([] { return shows("shop_confirm_title"); }, 5));
  // Leaves by navigation with the question still open, instead of by the back key, so nothing has
  // closed the popup beforehand.
  services().goToController->GoToLocation({.location = "MissionSelection"});
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
  EXPECT_FALSE(shows("shop_confirm_title"));
}

TEST_F(ShopStateTest, AGiftIsConfirmedAndCostsNothing) {
  const int coins = ownedOf("SC");
  ASSERT_TRUE(openShop("Gift"));
  ASSERT_TRUE(press("Offer_Daily_Gift", "Buy"));
  wait(1);
  savePicture("ShopGift");
  tap(*Ref(findConfirmation()));
  // The gift goes through the same question as a purchase, and its 100 coins arrive only after the
  // tap on that button.
  EXPECT_TRUE(waitUntil([&] { return ownedOf("SC") == coins + 100; }, 10));
  wait(2);
  EXPECT_TRUE(findPart("Offer_Daily_Gift", "SoldOut"));
  savePicture("ShopSoldOut");
  expectTheWayOut();
}

TEST_F(ShopStateTest, APriceInACurrencyIsConfirmedAndPaidOnce) {
  const int amber = ownedOf("HC");
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  savePicture("ShopPurchase");
  // The first round ends with a refusal, which proves that opening the question takes no amber by
  // itself.
  ASSERT_TRUE(press("btn_Cancel"));
  wait(1);
  EXPECT_EQ(ownedOf("HC"), amber);

  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  // The place is worked out once, so that the second tap lands on the same spot even if the first
  // has already closed or changed the popup.
  const Vec2 buy = middleOf(*Ref(findConfirmation()));
  tapAt(buy);
  tapAt(buy);
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber - 20; }, 10));
  // The wait above ends at the first moment when 20 amber are gone. A second payment would come
  // later, so the balance is read again after a pause, and the requests are counted as well.
  wait(2);
  EXPECT_EQ(ownedOf("HC"), amber - 20);
  EXPECT_EQ(timesAsked("POST /store/purchaseOffer/Offer_Coins"), 1);
  expectTheWayOut();
}

TEST_F(ShopStateTest, AlsoWhatHasNoCounterInTheHeaderFliesThere) {
  ASSERT_TRUE(openShop("Offer_Opening_Years"));
  ASSERT_TRUE(press("Offer_Opening_Years", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(waitUntil(&isIconFlying, 10));
  wait(0.3);
  savePicture("ShopKeys");
  // Three is the whole balance and not a difference, because a new player owns no key, as the test
  // of the crate for amber asserts.
  EXPECT_EQ(ownedOf("GachaKey"), 3);
  expectTheWayOut();
}

TEST_F(ShopStateTest, ACounterOnlyScrollsTheOpenShop) {
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(waitUntil(&isIconFlying, 10));
  // The amber card must not be in view yet, or the wait further down would succeed without any
  // scrolling.
  ASSERT_FALSE(findPart("Offer_Amber", "Buy"));
  const auto* header = services().sessionUI->FindView<WorldMapHeaderView>();
  tap(Ref(header->GetCurrencyWidgetTransform("HC", "")->object().findBelow<Button>())->object());
  // The icon is still in the air, so the tap on the counter was taken during the flight and didn't
  // have to wait for its end.
  EXPECT_TRUE(isIconFlying());
  EXPECT_TRUE(waitUntil([] { return findPart("Offer_Amber", "Buy") != nullptr; }, 5));
  // One entry means that the counter moved the list of the shop that was already open. Navigating
  // to the shop anew would have counted a second one.
  EXPECT_EQ(timesEntered("ShopReadyState"), 1);
}

TEST_F(ShopStateTest, WhoHasACreaturesHighestRankSellsItsSpareDNA) {
  backend.give(userId(), {{"currency", 45, "DNA_Raptor"}});
  // The trade depends on the rank as well as on the spare pieces, so both are set before the
  // fetch. The other creature's rank isn't raised, and its offer has to stay away.
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.characters.at("Dino_Raptor").data.rank = 3;
  });
  fetchPlayerData();
  sellSpare("DNA_Raptor", "Offer_Trade_Raptor");
  EXPECT_FALSE(findPart("Offer_Trade_Ankylosaur", "Buy"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, WhoHasAHeroSellsHisSpareLetters) {
  // Letters of both heroes are given in the same number, but only one hero is owned. The missing
  // offer for the other one shows that owning the hero decides, not the number of letters.
  backend.give(
      userId(),
      {{"currency", 45, "Blueprint_Teo"}, {"currency", 45, "Blueprint_Ilka"}, {"character", 1, "Hero_Teo"}});
  fetchPlayerData();
  sellSpare("Blueprint_Teo", "Offer_Trade_Teo");
  EXPECT_FALSE(findPart("Offer_Trade_Ilka", "Buy"));
}

// All the last tabs are in view at once, and the list can't scroll any further.
TEST_F(ShopStateTest, TheTabOfWhatThePlayerCameForIsLit) {
  ASSERT_TRUE(openShop("VIP"));
  std::vector<std::string> lit;
  // Gathers every lit tab instead of looking for the expected one. Two lit tabs, or none, then
  // fail the comparison just as the wrong one does.
  for (const auto* tab : Scenes::findAll<NavigationTabWidget>())
    if (tab->object().active() && tab->object().findChild("Selected")->active())
      lit.emplace_back(tab->object().findChild("Text")->find<Label>()->text().view());
  EXPECT_EQ(lit, std::vector<std::string>{"Club"});
}

TEST_F(ShopStateTest, WhatThePlayerCameForStandsFirstAndTheWayBackLeadsToTheStart) {
  ASSERT_TRUE(openShop("Offer_Tide_Coins"));
  savePicture("ShopWanted");
  // The middle of the button has to lie in the left quarter of the screen: on one 2000 pixels
  // wide, left of 500.
  EXPECT_LT(middleOf(*Ref(findPart("Offer_Tide_Coins", "Buy"))).x,
            static_cast<float>(Device::facts().screenWidth) / 4);

  services().goToController->GoToLocation({.location = "Dinosaur"});
  ASSERT_TRUE(waitUntil([] { return isIn<DinosaurState>(); }));
  wait(2);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<ShopReadyState>(); }));
  wait(1.5);
  // The way back brings no focus with it, so the list starts from its beginning and the card that
  // stood first before is no longer in view.
  EXPECT_FALSE(findPart("Offer_Tide_Coins", "Buy"));
  expectTheWayOut();
}

// Then the offer's dates are those of the next storm, in a fortnight.
TEST_F(ShopStateTest, AnOfferThatHasEndedCannotBeConfirmedAnyMore) {
  constexpr double fortnight = 1'209'600;
  // The storm's end repeats every 14 days, so the remainder of the distance to one known end gives
  // the time to the next. With 100 days to go, seven fortnights cover 98 of them and leave 172,800
  // s.
  const double untilTheEnd =
      std::fmod((DateTime::utc(2126, 1, 16) - Clock::utcNow()).totalSeconds(), fortnight);
  // Stops 150 s before the end, which leaves time to start the game and open the question while
  // the offer is still valid.
  backend.advanceClock(Duration::fromSeconds(untilTheEnd - 150));
  backend.give(userId(), {{"currency", 100, "StormToken"}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  ASSERT_TRUE(openShop("Offer_Storm_Raptor"));
  ASSERT_TRUE(press("Offer_Storm_Raptor", "Buy"));
  ASSERT_TRUE(waitUntil([] { return shows("shop_confirm_title"); }, 5));
  // The question stays open while the rest of those 150 s runs out, so the limit of 200 s has to
  // be longer than that. The button must go dead by itself, without being touched.
  ASSERT_TRUE(waitUntil([] { return !Ref(findConfirmation())->find<Button>()->interactable(); }, 200));
  savePictureIfAsked("ShopOfferEnded");
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(press("btn_Cancel"));
  // The tap on the dead button must not have reached the backend; an unchanged balance alone
  // wouldn't show whether it had been asked.
  EXPECT_EQ(timesAsked("POST /store/purchaseOffer/Offer_Storm_Raptor"), 0);
  expectTheWayOut();
}

// The game believes in amber that the player spent on another device.
TEST_F(ShopStateTest, ARefusedPurchaseCostsNothingAndLeavesTheWayOut) {
  // No fetch follows here, and that is the point: the game would otherwise notice the lack itself
  // and never send the purchase.
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.pay({{"HC", player.GetSynchedBalance("HC").value(), "currency"}});
  });
  const int coins = ownedOf("SC");
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(press("btn_Close"));  // The player is told.
  // After the refusal the header has to give up its outdated amount and show what the backend
  // really holds.
  EXPECT_TRUE(waitUntil([] { return shownInHeader("HC") == "0"; }, 5)) << shownInHeader("HC");
  expectTheWayOut();
  EXPECT_EQ(ownedOf("SC"), coins);
}

// The backend carries it out each time, and fails afterwards.
TEST_F(ShopStateTest, TheHeaderShowsAPurchaseThatNobodyHasConfirmed) {
  const int coins = ownedOf("SC");
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  // An empty optional lets a request pass as usual. For a purchase the backend does its work, but
  // its answer is dropped and replaced by an error, so the game can't know whether it was carried
  // out.
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.starts_with("/store/purchaseOffer")) return std::nullopt;
    backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(waitUntil([] { return shows("error_PurchaseUnknown_title"); }, 10));
  // Only a rise is asked for, not an exact sum, because each repeated request adds the coins once
  // more.
  ASSERT_GT(ownedOf("SC"), coins);
  const std::string owned = services().localizationProvider->GetInt(ownedOf("SC"));
  EXPECT_TRUE(waitUntil([&] { return shownInHeader("SC") == owned; }, 5)) << shownInHeader("SC");
  ASSERT_TRUE(press("btn_OK"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, MoneyAsksOnThePhone) {
  // With a dialog set, the phone's store asks before it pays. The subscription test sets none, and
  // there the payment goes through without a question.
  phone<PurchaseStore>().dialog = "ui/phone/PurchaseDialog.json";
  const int amber = ownedOf("HC");
  ASSERT_TRUE(openShop("HC"));
  ASSERT_TRUE(press("Offer_Amber", "Buy"));
  ASSERT_TRUE(waitUntil([] { return shows("phone_purchase_title"); }, 10));
  savePicture("PhonePurchase");
  ASSERT_TRUE(press("btn_Cancel"));
  ASSERT_TRUE(waitUntil([] { return shows("error_PurchaseFailed_title"); }, 5));
  wait(1);
  savePicture("ShopPaymentCancelled");
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  // A cancelled payment must also take away the view that covers the shop while the phone is busy,
  // or the second attempt below couldn't be made.
  EXPECT_FALSE(services().sessionUI->FindView<WaitingView>()->IsOpen());
  EXPECT_EQ(ownedOf("HC"), amber);
  ASSERT_TRUE(press("Offer_Amber", "Buy"));
  ASSERT_TRUE(press("phone_purchase_yes"));
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber + 100; }, 20));
  wait(2);
  expectTheWayOut();
}

TEST_F(ShopStateTest, AnAdvertThatWasSeenToTheEndPaysForACrate) {
  // The dialog takes the place of the video: its "no" is an advert left early, and its "yes" one
  // that was watched to the end.
  phone<AdvertNetwork>().videoDialog = "ui/phone/AdvertDialog.json";
  ASSERT_TRUE(openShop("Offer_Store_Crate_Ads"));
  ASSERT_TRUE(press("Offer_Store_Crate_Ads", "Buy"));
  wait(1);
  buyInDetails();
  ASSERT_TRUE(press("phone_advert_no"));
  ASSERT_TRUE(waitUntil([] { return shows("adTimeout_title"); }, 10));
  wait(1);
  savePicture("AdvertNotConfirmed");
  ASSERT_TRUE(press("btn_Close"));
  // Without the reward from the advert no purchase may be sent at all, so the crate is still there
  // for the second attempt.
  EXPECT_EQ(timesAsked("POST /store/purchaseOffer/Offer_Store_Crate_Ads"), 0);

  ASSERT_TRUE(press("Offer_Store_Crate_Ads", "Buy"));
  wait(1);
  buyInDetails();
  ASSERT_TRUE(press("phone_advert_yes"));
  // The crate's scenes follow each other, and each button leads to the next one, so the order is
  // fixed. The card counts as sold out only once the shop is back.
  for (const char* button : {"btn_OpenCrate", "btn_Continue", "btn_Collect"})
    ASSERT_TRUE(press(button)) << button;
  ASSERT_TRUE(waitUntil([] { return findPart("Offer_Store_Crate_Ads", "SoldOut") != nullptr; }, 10));
  EXPECT_EQ(timesAsked("POST /store/purchaseOffer/Offer_Store_Crate_Ads"), 1);
  expectTheWayOut();
}

TEST_F(ShopStateTest, WhoHasNoKeyOpensACrateForAmber) {
  const int amber = ownedOf("HC");
  // The price in amber appears only for a player without a key, so this is checked before anything
  // is opened.
  ASSERT_EQ(ownedOf("GachaKey"), 0);
  ASSERT_TRUE(openShop("Crate"));
  ASSERT_TRUE(press("Offer_Crate_Harbour", "Open"));
  wait(1);
  savePicture("ShopCrateForAmber");
  // The button is found by its text, so the price of 40 has to be written on it.
  EXPECT_TRUE(player::Screen::findButton("40"));
  const auto* details = services().sessionUI->FindView<ShopRewardDetailPopup>();
  EXPECT_FALSE(details->object().findBelow<ShopItemWidget>()->object().findChild("Alternative")->active())
      << "its price stands on the button";
  buyInDetails();
  ASSERT_TRUE(press("btn_OpenCrate"));
  EXPECT_EQ(ownedOf("HC"), amber - 40);
}

TEST_F(ShopStateTest, ASubscriptionBeginsWhenItIsPaid) {
  const int amber = ownedOf("HC");
  ASSERT_TRUE(openShop("Offer_Subscription"));
  ASSERT_TRUE(press("Offer_Subscription", "Buy"));
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber + 50; }, 20));
  wait(2);
  savePicture("ShopSubscribed");
  EXPECT_EQ(services().userDataController->GetSubscriptionDataController().GetActiveSubscriptionIds().size(),
            1);
  // This press is meant to fail, and it takes the full 10 s to do so, because it waits for a
  // button that mustn't come.
  EXPECT_FALSE(press("Offer_Subscription", "Buy")) << "he is a member";
  const auto& offers = services().storeController->GetStoreOffers();
  // The calendar is checked twice, once in the store's rules and once on its card, since either
  // could be wrong while the other is right.
  EXPECT_FALSE(services().storeController->CanPurchaseStoreOffer(*offers.at("Offer_Calendar_Explorer")));
  EXPECT_FALSE(findPart("Offer_Calendar_Explorer", "Buy")) << "the club has brought it";
  EXPECT_TRUE(shows("shop_owned"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, WhoBuysACalendarIsLedToIt) {
  ASSERT_TRUE(openShop("Offer_Calendar_Explorer"));
  ASSERT_TRUE(press("Offer_Calendar_Explorer", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  // The purchase ends in another state than the shop, so this test checks the waiting view itself
  // and leaves out the usual way back.
  ASSERT_TRUE(waitUntil([] { return isIn<WelcomeBackState>(); }, 10));
  EXPECT_TRUE(waitUntil([] { return shows("WelcomeBack_Calendar_Explorer_desc"); }, 5));
  wait(2);
  savePicture("ShopCalendar");
  EXPECT_FALSE(services().sessionUI->FindView<WaitingView>()->IsOpen());
}

TEST_F(ShopStateTest, TheOfferWallPaysWhatThePlayerEarnsThere) {
  phone<AdvertNetwork>().offerWallDialog = "ui/phone/OfferWallDialog.json";
  const int amber = ownedOf("HC");
  ASSERT_TRUE(openShop("Offerwall"));
  // This card goes straight to the phone's dialog: there is no question to confirm, because the
  // player pays nothing here.
  ASSERT_TRUE(press("Offer_Offerwall", "Buy"));
  ASSERT_TRUE(press("phone_offerwall_yes"));
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber + 5; }, 60));
  expectTheWayOut();
}

TEST_F(ShopStateTest, WhoLacksACurrencyIsLedToWhereItIsSold) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.pay({{"HC", player.GetSynchedBalance("HC").value(), "currency"}});
  });
  // Here the game does learn that the amber is gone. It can stop the purchase itself and lead to
  // the amber offers, unlike in the test of the refused purchase.
  fetchPlayerData();
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(waitUntil([] { return shows("not_enough_HC"); }, 5));
  wait(1);
  savePicture("ShopNotEnough");
  ASSERT_TRUE(press("btn_ToShop"));
  ASSERT_TRUE(waitUntil([] { return findPart("Offer_Amber", "Buy") != nullptr; }, 5));
  // The question about the coins must not lie over the amber cards to which the player has just
  // been led.
  EXPECT_FALSE(shows("shop_confirm_title"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, WhoLacksAnEventsCurrencyReadsWhereItIsWonAndReturnsToTheQuestion) {
  ASSERT_TRUE(openShop("StormShop"));
  savePicture("ShopStorm");
  ASSERT_TRUE(press("Offer_Storm_Keys", "Buy"));
  wait(1);
  tap(*Ref(findConfirmation()));
  ASSERT_TRUE(waitUntil([] { return player::Screen::shows(player::Screen::wording("btn_Continue")); }, 5));
  wait(1);
  savePicture("ShopNotEnoughTokens");
  ASSERT_TRUE(press("btn_Continue"));
  // Event tokens can't be bought with a tap on the way, so the notice leads back to the same
  // question instead of to another part of the shop.
  EXPECT_TRUE(waitUntil([] { return shows("shop_confirm_title"); }, 5));
  ASSERT_TRUE(press("btn_Cancel"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, AnEventsCurrencyBuysCoinsAsOftenAsItLasts) {
  backend.give(userId(), {{"currency", 80, "StormToken"}});
  fetchPlayerData();
  const int coins = ownedOf("SC");
  // The 80 tokens last for exactly two rounds of 40. The coins are compared with the balance
  // before the loop: 500 more after the first round and 1000 more after the second.
  for (int count = 1; count <= 2; ++count) {
    ASSERT_TRUE(openShop("Offer_Storm_Coins"));
    wait(1);
    savePicture("ShopCoinsForTokens");
    ASSERT_TRUE(press("Offer_Storm_Coins", "Buy"));
    wait(1);
    tap(*Ref(findConfirmation()));
    EXPECT_TRUE(waitUntil([&] { return ownedOf("SC") == coins + 500 * count; }, 10)) << ownedOf("SC");
    wait(3);
  }
  EXPECT_EQ(ownedOf("StormToken"), 0);
}

// Each sale is shown at most once in an hour.
class SaleTest : public ShopStateTest {
 protected:
  // Finishes the tutorials and raises the sanctuary before the shop opens, so that the sale rises
  // on this visit. If an ASSERT fails here, the test's body isn't run.
  void SetUp() override {
    ShopStateTest::SetUp();
    services().ftueController->ForceCompleteSequences({"FTUE_Landing", "FTUE_LevelUp"});
    backend.withPlayer(
        userId(), [](backend::game::Player& player) { player.record.progress.data.sanctuary.level = 3; });
    fetchPlayerData();
    ASSERT_TRUE(openShop("HC"));
    ASSERT_TRUE(waitUntil([] { return shows("sale_title"); }, 5));
    wait(1);
  }
  static const SceneObject& findBuyButton() {
    return *Ref(services()
                    .sessionUI->FindView<SalesPopup>()
                    ->object()
                    .findBelow<SizedShopItems>()
                    ->object()
                    .findChild("Buy"));
  }
};

TEST_F(SaleTest, WhoHasPaidReadsAtOnceThatTheGoodsComeLater) {
  // Only the last step of a payment fails. The requests before it pass, so the money is taken
  // while the goods are still owed.
  intercept([](const ServerRequest& request) -> std::optional<ServerAnswer> {
    const bool isDelivery = request.path.starts_with("/store/premium/completeAttempt/");
    return isDelivery ? std::optional(ServerAnswer{.status = 500}) : std::nullopt;
  });
  tap(findBuyButton());
  ASSERT_TRUE(waitUntil([] { return shows("error_PurchaseLate_title"); }, 60));
  ASSERT_TRUE(press("btn_OK"));
  wait(2);
  EXPECT_FALSE(shows("sale_title"));
}

TEST_F(SaleTest, ShowsItselfAndIsBoughtThere) {
  const int amber = ownedOf("HC");
  // It has taken the place of that offer in the list.
  EXPECT_TRUE(services().sessionUI->FindView<ShopView>()->GetOfferTransform(
      *services().storeController->GetStoreOffers().at("Offer_Amber_Sale")));
  savePicture("ShopSale");
  tap(findBuyButton());
  // The popup's own button pays out 150 amber, and the popup has to close by itself afterwards.
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber + 150; }, 20));
  EXPECT_TRUE(waitUntil([] { return !shows("sale_title"); }, 5));
  expectTheWayOut();
  ASSERT_TRUE(openShop(""));
  EXPECT_FALSE(shows("sale_title"));
}

TEST_F(SaleTest, ClosesWhenThePaymentIsCancelledAndStaysInTheShop) {
  const int amber = ownedOf("HC");
  phone<PurchaseStore>().dialog = "ui/phone/PurchaseDialog.json";
  tap(findBuyButton());
  ASSERT_TRUE(waitUntil([] { return shows("phone_purchase_title"); }, 10));
  ASSERT_TRUE(press("btn_Cancel"));
  ASSERT_TRUE(press("btn_OK"));  // The player is told that nothing was bought.
  EXPECT_TRUE(waitUntil([] { return !shows("sale_title"); }, 5));
  wait(1);
  EXPECT_EQ(ownedOf("HC"), amber);
  // Cancelling closes the popup only; the offer keeps its card in the list and can still be bought
  // there.
  EXPECT_TRUE(findPart("Offer_Amber_Sale", "Buy"));
  expectTheWayOut();
}

TEST_F(ShopStateTest, ASaleWaitsWhileTheEndOfAChapterIsCelebrated) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.progress.data.sanctuary.level = 3;
    backend::game::markAsWon(player, "Mission_Harbour_05");
  });
  fetchPlayerData();
  // The popups are built from this data, so its loading has to be finished before they are shown.
  ASSERT_TRUE(waitFor(services().contentUnlockController->PrepareContentUnlockData()));
  services().contentUnlockController->ShowContentUnlockPopups();
  services().popupController->ResumeWaitingList(PopupListType::ReturnToWorldMap);
  ASSERT_TRUE(waitUntil([] { return shows("unlock_button_next"); }, 5));
  // Asks for the sale directly, while the celebration is still on the screen. It must neither
  // cover that popup nor be lost, and appears once the player has gone on.
  services().salesFlowController->TryOpenSalePopup("Shop", SalesFlowController::State::Enter);
  wait(2);
  EXPECT_TRUE(shows("unlock_button_next") && !shows("sale_title"));
  ASSERT_TRUE(press("unlock_button_next"));
  EXPECT_TRUE(playUntil([] { return shows("sale_title"); }, 20));
}

TEST_F(ShopStateTest, WhoIsTooTiredForAMissionRefillsHisStamina) {
  // Takes the whole balance, whatever it is, so that the mission can't be paid for.
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.pay({{"Stamina", player.GetSynchedBalance("Stamina").value(), "currency"}});
  });
  fetchPlayerData();
  services().goToController->GoToLocation(
      {.location = "StandardMissionSetup", .focus = "Mission_Harbour_01"});
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return shows("missing_stamina_title"); }, 5));
  wait(1);
  savePicture("MissingStamina");
  phone<AdvertNetwork>().videoDialog = "ui/phone/AdvertDialog.json";
  ASSERT_TRUE(press("btn_Watch"));
  ASSERT_TRUE(press("phone_advert_yes"));
  EXPECT_TRUE(waitUntil([&] { return ownedOf("Stamina") == 30; }, 20));
  wait(2);

  // Takes away the 30 that the advert brought, so that the same popup comes again and the second
  // way, paying with amber, can be tried.
  backend.withPlayer(userId(),
                     [](backend::game::Player& player) { player.pay({{"Stamina", 30, "currency"}}); });
  fetchPlayerData();
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return shows("missing_stamina_title"); }, 5));
  wait(1);
  const int amber = ownedOf("HC");
  tap(Ref(services().sessionUI->FindView<StaminaRefillPopup>()->object().findBelow<CurrencyCostButton>())
          ->object());
  // Both changes are asked for in one condition: 10 amber gone and the stamina there, at the same
  // moment.
  EXPECT_TRUE(waitUntil([&] { return ownedOf("HC") == amber - 10 && ownedOf("Stamina") >= 30; }, 10));
  wait(2);
  ASSERT_TRUE(press("btn_Play"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
}

TEST_F(ShopStateTest, TheTutorialLeadsToTheFirstCrate) {
  services().ftueController->ForceCompleteSequences({"FTUE_Landing", "FTUE_LevelUp"});
  backend.give(userId(), {{"currency", 1, "GachaKey"}});
  fetchPlayerData();
  // The first event queues the tutorials that fit the player's situation and the second starts
  // them, so the order matters. The key has to be fetched before, as it is what this tutorial is
  // about.
  FTUEEvents::SendContextualEvent("queue-contextual");
  FTUEEvents::SendContextualEvent("start-contextual");
  ASSERT_TRUE(waitUntil([] { return shows("tutorial_key"); }, 5));
  wait(1);
  savePicture("TutorialKey");
  ASSERT_TRUE(press("hub_shop"));
  ASSERT_TRUE(waitUntil([] { return shows("tutorial_crate"); }, 10));
  wait(1);
  savePicture("TutorialCrate");
  tapAt(player::Screen::findButton("1/1").value());  // The spotlight has taken it from its card.
  ASSERT_TRUE(waitUntil([] { return services().sessionUI->FindView<ShopRewardDetailPopup>()->IsOpen(); }, 5));
  wait(1);
  savePicture("TutorialContents");
  buyInDetails();
  // The crate is paid for with the one key that was given, which leaves none.
  EXPECT_TRUE(waitUntil([&] { return ownedOf("GachaKey") == 0; }, 10));
  EXPECT_TRUE(waitUntil([] { return services().ftueController->IsSequenceCompleted("FTUE_FirstCrate"); }, 5))
      << "once the popup has closed";
}

// The game never hears of the answer, and is ended.
TEST_F(ShopStateTest, WhatWasPaidIsThereAfterTheProgramWasKilled) {
  const int amber = ownedOf("HC"), coins = ownedOf("SC");
  ASSERT_TRUE(openShop("Offer_Coins"));
  ASSERT_TRUE(press("Offer_Coins", "Buy"));
  wait(1);
  // Cuts the connection for purchases, so the request goes out but its answer never arrives.
  loseAnswers("purchaseOffer", {.cutAfter = 0});
  tap(*Ref(findConfirmation()));
  // The program may be ended only after the request has been sent; before that, nothing would have
  // been paid.
  ASSERT_TRUE(waitUntil([&] { return timesAsked("POST /store/purchaseOffer/Offer_Coins") > 0; }, 10));
  const std::string player = userId();
  quit();
  // Removes the interception, so that the next start talks to the backend undisturbed.
  intercept({});
  launch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(userId(), player);
  // Exactly one purchase has to show after the new start, 20 amber for 500 coins, and for the same
  // player as before.
  EXPECT_EQ(ownedOf("HC"), amber - 20);
  EXPECT_EQ(ownedOf("SC"), coins + 500);
}

}  // namespace
}  // namespace Tessarin
