#include "Core/RebootController.h"
#include "Data/Configurations/TweenerConfigurations.h"
#include "Data/Popups/PlayerPopupData.h"
#include "GameData/ContentUnlocks.h"
#include "View/Rewards/ContentUnlockPopup.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Rewards/LevelUpView.h"
#include "View/ScreenTest.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"

namespace Tessarin {
namespace {

struct OneCounter : Tracked, ICurrencyCounters {
  SceneObject& counter = SceneObject::create("Counter");
  Ref<const Transform> GetCurrencyWidgetTransform(const Text&, const Text&) const override {
    return &counter.transform();
  }
};

class RewardScreensTest : public SessionScreenTest {
 protected:
  RewardScreensTest() {
    const auto database =
        _files.emplace_back(AssetUse::of("application/databases/Doobers.json")).get<DooberDatabase>();
    doobers.Open(Args(DoobersView::Parameters{database, reboots.get()}));
    doobers.SetWorldMapHeaderView(&counter);
    doobers.OnDooberFinished.add(this, [this](const Text& id) { heard.push_back(id); });
  }
  static List<Reward> Currencies(std::initializer_list<const char*> ids) {
    List<Reward> rewards = noItems;
    for (const char* id : ids) rewards.push_back({{id, 5, "currency"}});
    return rewards;
  }
  static std::string Listed(const List<Reward>& rewards) {
    std::string ids;
    for (const Reward& reward : rewards) ids += std::string(ids.empty() ? "" : ", ") + reward.id;
    return ids;
  }
  static void PassSeconds(double seconds) { frames(static_cast<int>(seconds / 0.05)); }

 private:
  std::vector<AssetUse> _files;

 protected:
  const std::shared_ptr<RebootController> reboots = std::make_shared<RebootController>();
  OneCounter counter;
  DoobersView& doobers = load<DoobersView>();
};

TEST_F(RewardScreensTest, OneIconFliesForEachCurrencyOrGroup) {
  EXPECT_TRUE(doobers.ShowDoobers(Currencies({"SC", "DNA_Raptor", "SC", "DNA_Parasaur", "Crate_Harbour"})));
  PassSeconds(0.5);
  EXPECT_EQ(takeHeard(), Words{});
  PassSeconds(1);
  EXPECT_EQ(takeHeard(), (Words{"SC", "DNA"}));
  EXPECT_FALSE(doobers.ShowDoobers(Currencies({"Crate_Harbour"})));
  EXPECT_FALSE(doobers.ShowDoobers(List<Reward>()));
}

// The counters wait for one report of each icon that has started.
TEST_F(RewardScreensTest, AnIconThatIsStoppedCountsAsLandedOnce) {
  for (const double inFlight : {0.05, 0.6}) {
    doobers.ShowDoobers(Currencies({"SC"}));
    PassSeconds(inFlight);
    doobers.ShowDoobers(List<Text>{"HC"});
    EXPECT_EQ(takeHeard(), Words{"SC"});
    PassSeconds(0.3);
    reboots->OnBeforeReboot();
    EXPECT_EQ(takeHeard(), Words{"HC"});
    PassSeconds(2);
    EXPECT_EQ(takeHeard(), Words{});
  }
}

TEST_F(RewardScreensTest, ACounterThatGoesAwayHoldsNobodyUp) {
  doobers.ShowDoobers(Currencies({"SC"}));
  counter.counter.destroy();
  PassSeconds(2);
  EXPECT_EQ(takeHeard(), Words{"SC"});
}

TEST_F(RewardScreensTest, CollectedRewardsFlyAndAreHandedOver) {
  auto& view = load<GenericRewardsView>();
  view.OnCollectRequested.add(this, note("collect"));
  view.OnUnfreezeRewards.add(this, [this](const List<Reward>& shown, const List<Reward>& all) {
    heard.push_back(Listed(shown) + " of " + Listed(all));
  });
  const auto show = [&](std::initializer_list<const char*> ids) {
    view.Open(Args(GenericRewardsView::Parameters{.Rewards = Currencies(ids), .DoobersView = &doobers}));
  };
  show({"SC", "M1"});
  finishAnimations();
  EXPECT_TRUE(showsText("Coins"));

  show({"HC"});
  EXPECT_EQ(takeHeard(), Words{"SC of SC, M1"});
  finishAnimations();
  EXPECT_TRUE(showsText("Amber"));
  EXPECT_FALSE(showsText("Coins"));
  press("btn_Collect");
  EXPECT_EQ(takeHeard(), (Words{"SC", "collect", "HC of HC"}));
  EXPECT_FALSE(view.IsOpen());
  PassSeconds(2);
  EXPECT_EQ(takeHeard(), Words{"HC"});

  show({"SC"});
  finishAnimations();
  EXPECT_TRUE(view.BackRequested(false)) << "the screens below don't get the key";
  PassSeconds(2);
  EXPECT_TRUE(view.IsOpen());
  EXPECT_EQ(takeHeard(), Words{});
}

// The crates' end lets everything fly.
TEST_F(RewardScreensTest, NothingFliesYetWhenCratesAreToBeOpened) {
  auto& view = load<GenericRewardsView>();
  List<Reward> rewards = Currencies({"SC"});
  rewards.push_back({{"Crate_Harbour", 1, "collection"}});
  view.Open(Args(GenericRewardsView::Parameters{.Rewards = rewards, .DoobersView = &doobers}));
  finishAnimations();
  press("btn_Collect");
  PassSeconds(2);
  EXPECT_EQ(takeHeard(), Words{});
}

TEST_F(RewardScreensTest, ANewLevelShowsWhatItBringsAndIsClosedByItsOwner) {
  session.Receive(R"("updatedData": {"player": {"data": {"sanctuary": {"level": 12}}}})");
  auto& view = load<LevelUpView>();
  view.OnCloseRequested.add(this, note("close"));
  view.Open(Args(LevelUpView::Parameters{Currencies({"SC"})}));
  finishAnimations();
  EXPECT_TRUE(showsText("12") && showsText("Coins"));
  view.Open(Args(LevelUpView::Parameters{Currencies({"HC"})}));
  EXPECT_TRUE(showsText("Amber"));
  press("btn_Continue");
  EXPECT_EQ(heard, Words{"close"});
  EXPECT_TRUE(view.IsOpen());
}

TEST_F(RewardScreensTest, AnUnlockedPartOfTheGameIsAnnouncedWithItsNames) {
  load<ContentUnlockPopup>();
  const auto data = std::make_shared<ContentUnlockPopupData>();
  data->ContentUnlockData = session.GetContent().ContentUnlocks.find("Unlock_Squads");
  data->OnChapterSelected.add(this, [this](const Text& chapter) { heard.push_back(chapter); });
  for (int time = 0; time < 2; ++time) {
    popups->ShowPopup<ContentUnlockPopup>(data);
    finishAnimations();
    EXPECT_TRUE(showsText(texts->GetText("unlock_title", {texts->GetText("squads_name")})));
    EXPECT_TRUE(shows("unlock_squads_text") && shows("unlock_new_tag"));
    press("unlock_button_map");
    EXPECT_EQ(takeHeard(), Words{"Chapter_Harbour_Easy"});
    EXPECT_FALSE(popups->GetCurrentPopup());
  }
}

}  // namespace
}  // namespace Tessarin
