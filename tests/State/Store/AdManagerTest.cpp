/*
 * Plays adverts and the offer wall against a fake network and a fake backend, and checks that each
 * view or earning pays exactly once. The network only reports what was watched; the game then asks
 * the backend for the balance and trusts that answer. Whatever the outcome, the waiting view, the
 * sound and the listeners must be back as they were. Most tests start the advert as a task, change
 * the network or the time while it runs, and then finish it.
 */
#include "State/Store/AdManager.h"

#include "State/Store/OfferwallManager.h"
#include "State/Store/StoreSessionTest.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/OfferwallView.h"
#include "View/Toasts/ToastView.h"
#include "View/WaitingView.h"
#include "engine/audio/Audio.h"
#include "engine/device/Device.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/FacebookAccounts.h"

namespace Tessarin {
namespace {

class AdvertTest : public StoreSessionTest {
 protected:
  using Outcome = AdvertNetwork::Outcome;
  static constexpr const char* kBalances = "GET /ironSource/balances";

  void SetUp() override {
    ASSERT_NO_FATAL_FAILURE(StoreSessionTest::SetUp());
    loadSessionViews({ViewType::Of<WaitingView>(), ViewType::Of<ToastView>(), ViewType::Of<OfferwallView>()});
  }
  static AdvertNetwork& network() { return phone<AdvertNetwork>(); }
  // Returns the task while it is still running, so a test can step in before it calls finish.
  static Task<bool> watch() {
    return services().adManager->TryShowAdAsync("Advert", offer("Advert").GetCosts()[0]);
  }
  static bool showWall() { return services().offerwallManager->TryShowOfferwall("ShopView"); }
  template <class T>
  static bool isOpen() {
    // Works only for views that the set-up has loaded.
    return services().sessionUI->FindView<T>()->IsOpen();
  }
  // The last volumes of the music and the effects: "1 0".
  static std::string volumes() {
    std::string music = "?", effects = "?";
    // Later calls overwrite earlier ones. Only the last character of a call is taken, which fits
    // volumes of 0 and 1, and a question mark remains if a bus was never set.
    for (const std::string& call : Audio::calls) {
      if (call.find("MusicBus") != std::string::npos) music = call.back();
      if (call.find("SFXBus") != std::string::npos) effects = call.back();
    }
    return music + " " + effects;
  }
};

TEST_F(AdvertTest, OneViewPaysOnePurchase) {
  // The player has switched the music off, so it must stay at 0 after the advert while the effects
  // return to 1.
  KeyValueStoreUtils::SetInt("Music Enabled", 0);
  const int coins = balance("SC");
  network().staysOpen = true;
  const Task<bool> first = watch();
  EXPECT_TRUE(isOpen<WaitingView>()) << "while the game asks whether there is an advert";
  EXPECT_FALSE(finish(watch()));  // A second tap.
  // An advert that has opened may run this long without being given up.
  wait(60);
  EXPECT_TRUE(isOpen<WaitingView>());
  EXPECT_EQ(volumes(), "0 0");
  EXPECT_EQ(network().serverParameters.at("location"), "Advert");

  network().staysOpen = false;
  EXPECT_TRUE(finish(first));
  EXPECT_FALSE(isOpen<WaitingView>());
  EXPECT_EQ(volumes(), "0 1");
  EXPECT_TRUE(finish(watch()));  // The view has not been spent yet.
  // Two successful calls, but only one advert was shown.
  EXPECT_EQ(network().shownPlacements, std::vector<std::string>{"Ad_Coins"});

  // The purchase spends the view, so the next one needs another advert.
  EXPECT_TRUE(buy("Advert").Success);
  EXPECT_EQ(balance("SC"), coins + 30);
  EXPECT_EQ(finish(services().adManager->GetWatchAdStatusAsync(offer("Advert").GetCosts()[0])),
            AdManager::WatchAdStatus::AdAvailable);
}

TEST_F(AdvertTest, AFailureIsToldAndLeavesNothingBehind) {
  // An advert that never ran causes no question about the balance. One that was earned is asked
  // about 5 times before the game gives up. The count runs on through the rows, so a row after the
  // last one would include these 5.
  const struct {
    Outcome outcome;
    const char *title, *button;
    int balanceRequests;
  } cases[] = {{Outcome::LoadFails, "adsError_title", "btn_OK", 0},
               {Outcome::ShowFails, "adsError_title", "btn_OK", 0},
               {Outcome::NeverOpens, "adsError_title", "btn_OK", 0},
               {Outcome::Earned, "adTimeout_title", "btn_Close", 5}};
  for (const auto& [outcome, title, button, balanceRequests] : cases) {
    SCOPED_TRACE(static_cast<int>(outcome));
    network().outcome = outcome;
    network().reportUrl = "";  // The backend never hears of the view.
    EXPECT_FALSE(finish(watch()));
    EXPECT_EQ(timesAsked(kBalances), balanceRequests);
    EXPECT_FALSE(isOpen<WaitingView>());
    EXPECT_EQ(volumes(), "1 1");
    // A listener left behind would react to the next advert as well.
    EXPECT_EQ(network().onVideoClosed.size(), 0u);
    ASSERT_TRUE(waitUntil([&] { return shows(title); }, 5));
    ASSERT_TRUE(press(button));
    wait(1);
    // Only one popup may come for each failure.
    EXPECT_EQ(popupTitle(), "");
  }
}

TEST_F(AdvertTest, WhetherAClosedAdvertPaysIsTheBackendsDecision) {
  network().outcome = Outcome::ClosedEarly;
  for (const bool isCredited : {false, true}) {
    const Task<bool> watching = watch();
    // The game is still asking for the balance at this point, so a credit given now is found in
    // time.
    wait(2.5);
    if (isCredited) backend.creditAdvert(userId(), "Ad_Coins");
    EXPECT_EQ(finish(watching), isCredited);
    EXPECT_FALSE(isOpen<WaitingView>());
    wait(2);
    // Without a credit the player is told, and the popup is closed before the next round.
    EXPECT_EQ(shows("adTimeout_title"), !isCredited);
    if (!isCredited) ASSERT_TRUE(press("btn_Close"));
  }
}

TEST_F(AdvertTest, TimeInTheBackgroundDoesNotCountAgainstALoadingAdvert) {
  network().outcome = Outcome::NeverOpens;
  const Task<bool> watching = watch();
  wait(20);
  Device::notify(DeviceNotice::Paused);
  wait(60);
  Device::notify(DeviceNotice::Resumed);
  // 20 and 23 seconds in the foreground make 43, which is still within the limit; 4 more make 47
  // and exceed it. The 60 seconds of the pause must not be added.
  wait(23);
  EXPECT_FALSE(watching.done());
  wait(4);
  EXPECT_TRUE(watching.done());
}

TEST_F(AdvertTest, NoAdvertPlaysForAnotherCostOrWhenThereIsNone) {
  // This offer does not cost an advert, so the call fails without telling the player anything.
  EXPECT_FALSE(finish(services().adManager->TryShowAdAsync("Coins", offer("Coins").GetCosts()[0])));
  wait(1);
  EXPECT_FALSE(isOpen<ToastView>());

  network().hasVideos = false;
  EXPECT_FALSE(finish(watch()));
  EXPECT_TRUE(waitUntil([] { return shows("Offer_Store_Crate_Ads_noAdsAvailable_desc"); }, 5));
  // Videos are available again, so only the switched-off feature can be the reason now.
  network().hasVideos = true;
  backend.setFeature("ads", false);
  EXPECT_FALSE(finish(watch()));
  EXPECT_TRUE(network().shownPlacements.empty());
}

TEST_F(AdvertTest, ARebootEndsTheAdvertAndDoesNotStartTheNetworkAgain) {
  network().staysOpen = true;
  const Task<bool> watching = watch();
  wait(1);
  ASSERT_NO_FATAL_FAILURE(reboot());
  // The reboot cancels the open advert, and the cancelled task still has to restore the sound and
  // remove its listener.
  EXPECT_EQ(watching.status(), TaskStatus::Cancelled);
  EXPECT_EQ(volumes(), "1 1");
  EXPECT_EQ(network().onVideoClosed.size(), 0u);
}

TEST_F(AdvertTest, TheWaitingViewStaysUntilItsLastUserHasGone) {
  // A second user of the waiting view, which must outlast the advert's own use of it.
  std::optional<WaitingScreen> other(std::in_place, *services().sessionUI);
  EXPECT_TRUE(finish(watch()));
  EXPECT_TRUE(isOpen<WaitingView>());
  other.reset();
  EXPECT_FALSE(isOpen<WaitingView>());
}

TEST_F(AdvertTest, TheNetworkStartsWhenThePlayerIsKnownAndTrackingIsDecided) {
  EXPECT_EQ(network().appKey, "stand-in");
  EXPECT_EQ(network().userId, userId());
  EXPECT_EQ(phone<FacebookAccounts>().tracksForAdvertisers, true);
  services().trackingConsentManager->SetTrackingEnabled(false);
  EXPECT_EQ(phone<FacebookAccounts>().tracksForAdvertisers, false);

  relaunch();
  ASSERT_TRUE(waitUntil([] { return player::RunningGame::machine() != nullptr; }));
  // The player has not been asked yet and will refuse when asked.
  phone<TrackingPrompt>() = {.status = TrackingConsentStatus::NotDetermined,
                             .answer = TrackingConsentStatus::Denied};
  // A manager of its own, so that the test decides when the id and the consent arrive.
  const auto ads = std::make_shared<AdManager>(AdManager::Dependencies{
      .backendCore = services().backendCore, .trackingConsent = services().trackingConsentManager});
  ads->SetVantorId("somebody");
  // The id alone is not enough while the question about tracking is open.
  EXPECT_FALSE(network().appKey);
  finish(AdTrackingConsent::RequestAuthorizationAsync());
  // A refusal also counts as a decision: the network starts, but tracking stays off.
  EXPECT_TRUE(network().appKey);
  EXPECT_EQ(network().userId, "somebody");
  wait(1);
  EXPECT_EQ(phone<FacebookAccounts>().tracksForAdvertisers, false);
}

// ---- The offer wall

TEST_F(AdvertTest, WhatIsEarnedAtTheWallIsCollectedOnceAlsoAfterAReboot) {
  // Keeps the manager of the first session alive. If it still listened after the reboot, the
  // closing of the wall would be handled twice.
  const auto oldManager = services().offerwallManager;  // Some task may still hold it.
  ASSERT_NO_FATAL_FAILURE(reboot());
  // The reboot made a new session, which needs its view loaded again.
  loadSessionViews({ViewType::Of<OfferwallView>()});
  const int amber = balance("HC");
  ASSERT_TRUE(showWall());
  EXPECT_TRUE(isOpen<OfferwallView>());
  wait(20);
  EXPECT_FALSE(isOpen<OfferwallView>());
  // Each unit earned at the wall is exchanged for 2 HC.
  EXPECT_EQ(balance("HC"), amber + 2 * network().offerWallEarnings);
  EXPECT_EQ(timesAsked(kBalances), 1);
  EXPECT_EQ(timesAsked("POST /store/purchaseScaledOffer/Wall"), 1);
}

TEST_F(AdvertTest, ALateCreditIsLookedForThreeTimesAndThenAtTheNextClosing) {
  const int amber = balance("HC");
  network().outcome = Outcome::ClosedEarly;
  ASSERT_TRUE(showWall());
  wait(2);
  ASSERT_TRUE(showWall());  // Its closing ends the first collection.
  wait(30);
  // The first closing asked once before the second one replaced it, and the second asked 3 times:
  // 1 + 3 = 4.
  EXPECT_EQ(timesAsked(kBalances), 4);

  backend.creditAdvert(userId(), "OfferWallCurrency", 1);
  wait(30);
  // The credit exists, but after the three tries nobody looks for it until a wall closes again.
  EXPECT_EQ(balance("HC"), amber);
  ASSERT_TRUE(showWall());
  wait(2);
  // One unit was credited, which gives 2 HC.
  EXPECT_EQ(balance("HC"), amber + 2);
}

TEST_F(AdvertTest, AWallThatCannotBeShownLeavesNoView) {
  network().outcome = Outcome::ShowFails;
  // The call succeeds because there are offers; the failure comes later and has to close the view.
  EXPECT_TRUE(showWall());
  wait(1);
  EXPECT_FALSE(isOpen<OfferwallView>());

  network().hasOffers = false;
  // Without offers the call fails at once, and a popup tells the player.
  EXPECT_FALSE(showWall());
  EXPECT_FALSE(isOpen<OfferwallView>());
  EXPECT_TRUE(waitUntil([] { return shows("offerwall_notAvailable_title"); }, 5));
}

}  // namespace
}  // namespace Tessarin
