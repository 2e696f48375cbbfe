#include "State/Store/AdManager.h"
#include "State/Store/OfferwallManager.h"
#include "State/Store/StoreSessionTest.h"
#include "View/OfferwallView.h"
#include "backend/game/Player.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Attribution.h"
#include "engine/services/PurchaseStore.h"

namespace Tessarin {
namespace {

// Purchases over a network that loses, cuts and garbles answers, while the scripted player answers its popups. Each
// one is paid once and delivered once. The parameter is the network's seed.
class BadNetworkPurchaseTest : public StoreSessionTest, public testing::WithParamInterface<int> {
 protected:
  static constexpr const char* kCompletion = "POST /store/premium/completeAttempt/Amber";

  void SetUp() override {
    using namespace std::chrono_literals;
    ASSERT_NO_FATAL_FAILURE(StoreSessionTest::SetUp());
    backend.give(userId(), {{"currency", 500, "HC"}});
    ASSERT_TRUE(load());
    amberAtFirst_ = balance("HC");
    coinsAtFirst_ = balance("SC");
    // More answers than usual get lost, because then a request that was carried out is sent again.
    goThrough({.seed = GetParam(), .lost = 0.3, .silence = 15s, .inLoopTime = true});
  }

  template <class T>
  T play(const Task<T>& task) {
    EXPECT_TRUE(playUntil([&] { return task.done(); }, 3600));
    return task.result();
  }
  void playFor(double seconds) {
    (void)playUntil([] { return false; }, seconds);
  }

  static std::ptrdiff_t timesAttributed() {
    return std::ranges::count(phone<Attribution>().events, "af_purchase", &Attribution::Event::name);
  }

  // How the balances have changed since the beginning: on the backend, and in the game after the next loading.
  void expectChanges(int amber, int coins) {
    calmTheNetwork();
    ASSERT_TRUE(load());
    backend.withPlayer(userId(), [&](backend::game::Player& account) {
      EXPECT_EQ(account.GetSynchedBalance("HC").value() - amberAtFirst_, amber);
      EXPECT_EQ(account.GetSynchedBalance("SC").value() - coinsAtFirst_, coins);
    });
    EXPECT_EQ(foreseenBalance("HC"), amberAtFirst_ + amber);
    EXPECT_EQ(balance("SC"), coinsAtFirst_ + coins);
  }

 private:
  int amberAtFirst_ = 0, coinsAtFirst_ = 0;
};

TEST_P(BadNetworkPurchaseTest, ForCurrency) {
  constexpr int rounds = 4;
  for (int round = 0; round < rounds; ++round) {
    EXPECT_EQ(play(store().PurchaseAsync("Coins")).ReceivedRewards.size(), 1u);
    EXPECT_EQ(play(store().PurchaseScaledAsync("Coins", 3)).ReceivedRewards.size(), 1u);
  }
  EXPECT_GT(
      timesAsked("POST /store/purchaseOffer/Coins") + timesAsked("POST /store/purchaseScaledOffer/Coins"),
      2 * rounds)
      << "this seed makes nothing be sent again";
  expectChanges(-5 * 4 * rounds, 100 * 4 * rounds);
}

// A purchase may fail before the charge, when its attempt can't be opened.
TEST_P(BadNetworkPurchaseTest, ForMoney) {
  int bought = 0;
  for (int round = 0; round < 6; ++round)
    bought += static_cast<int>(play(store().PurchaseAsync("Amber")).ReceivedRewards.size());
  EXPECT_GT(timesAsked(kCompletion), bought) << "this seed makes nothing be sent again";
  EXPECT_EQ(phone<PurchaseStore>().timesCharged, bought);
  EXPECT_TRUE(phone<PurchaseStore>().unconfirmedTransactions().empty());
  expectChanges(100 * bought, 0);
}

// The backend may or may not have heard of the receipt by then.
TEST_P(BadNetworkPurchaseTest, ForMoneyWhenTheSessionEndsAfterTheCharge) {
  int charges = 0;
  for (const bool isRelaunch : {false, true, false, true}) {
    const int before = phone<PurchaseStore>().timesCharged;
    const auto purchase = store().PurchaseAsync("Amber");
    ASSERT_TRUE(
        playUntil([&] { return purchase.done() || phone<PurchaseStore>().timesCharged > before; }, 3600));
    charges += phone<PurchaseStore>().timesCharged - before;
    const auto reportedBefore = isRelaunch ? 0 : timesAttributed();  // The stand-in forgets at a relaunch.

    calmTheNetwork();
    if (isRelaunch)
      relaunch();
    else
      ASSERT_TRUE(waitFor(forceReboot()));
    ASSERT_TRUE(playToTheEnd());
    ASSERT_TRUE(load());
    wait(20);
    EXPECT_LE(timesAttributed(), reportedBefore + 1);
    EXPECT_EQ(popupTitle(), "");
    intercept({});
  }
  EXPECT_GT(charges, 0);
  expectChanges(100 * charges, 0);
}

TEST_P(BadNetworkPurchaseTest, ForAdvertsAndTheOfferWall) {
  loadSessionViews({ViewType::Of<OfferwallView>()});
  for (int round = 0; round < 4; ++round)
    if (play(services().adManager->TryShowAdAsync("Advert", offer("Advert").GetCosts()[0]))) {
      EXPECT_TRUE(play(store().PurchaseAsync("Advert")).Success);
    }
  const auto views = static_cast<int>(phone<AdvertNetwork>().shownPlacements.size());
  EXPECT_GT(views, 0);

  ASSERT_TRUE(services().offerwallManager->TryShowOfferwall("ShopView"));
  ASSERT_TRUE(playUntil([&] { return timesAsked("POST /store/purchaseScaledOffer/Wall") > 0; }, 600));
  playFor(100);
  expectChanges(2 * phone<AdvertNetwork>().offerWallEarnings, 30 * views);
}

INSTANTIATE_TEST_SUITE_P(Seeds, BadNetworkPurchaseTest, testing::Values(2, 9));

}  // namespace
}  // namespace Tessarin
