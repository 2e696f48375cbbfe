#include "View/Rewards/EndMissionView.h"

#include "Data/Missions/BossFightPoints.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Rewards/RewardController.h"
#include "View/Mission/EncounterWavesWidget.h"
#include "View/ScreenTest.h"
#include "engine/audio/Audio.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class EndMissionViewTest : public SessionScreenTest {
 protected:
  EndMissionViewTest() {
    view.OnCloseRequested.add(this, note("close"));
    view.OnWatchAd.add(this, [this](const Text& offer) { heard.push_back("watch " + offer); });
    view.OnOpenCrate.add(
        this, [this](const List<Reward>& rewards) { heard.push_back("open " + AmountsOf(rewards)); });
    view.OnUnfreezeRewards.add(this,
                               [this](const List<Reward>& rewards) { heard.push_back(AmountsOf(rewards)); });
  }

  EndMissionViewData Mission(bool isSuccessful = true) const {
    const DataModels::Mission* mission = session.GetContent().TryGetMissionFromId("Mission_Marsh_01");
    return {.Mission = mission,
            .Difficulty = &mission->difficulties.front(),
            .IsMissionSuccessful = isSuccessful};
  }
  EndMissionViewData BossFight(bool isSuccessful) const {
    EndMissionViewData data = Mission(isSuccessful);
    data.Mission = session.GetContent().TryGetMissionFromId("Mission_Storm_01");
    data.Difficulty = &data.Mission->difficulties.front();
    data.BossFightDefinitionData = session.GetContent().BossFights.find("BossFight_Storm");
    data.BossFightPoints = std::make_shared<BossFightPointsAggregator>(3);
    return data;
  }
  void Show(const EndMissionViewData& data, const List<Reward>& skipRewards = {}) {
    view.Open(Args(EndMissionView::Parameters{data, skipRewards}));
    frames(40);
  }
  // What the backend has rolled for the run, and what the hero has picked up in it.
  void Play(const List<Reward>& rewards, const List<Reward>& failureRewards = noItems,
            const List<Reward>& collected = noItems) {
    session.userData->GetCurrentMissionDataController().SetMissionInfo(
        {.missionRewards = rewards, .missionFailedRewards = failureRewards});
    session.rewards->ClearCollectedRewards();
    session.rewards->CollectRewards(collected);
  }
  static Reward InCrate(const char* id, int amount, const char* crate) {
    return {{id, amount, "currency"}, {.groupId = "Crate_Field", .groupUniqueId = crate}};
  }
  Text FindTip() const {
    for (const Tooltip& each : session.GetContent().Tooltips)
      if (shows(each.localizationId)) return each.localizationId;
    return "";
  }
  void Subscribe() const {
    session.Receive(R"("updatedData": {"subscriptions": [{"objectId": "Subscription_Explorer", "version": 1,
      "data": {"endDatePerProvider": {"shop": 99999999999}}}]})");
  }

  EndMissionView& view = load<EndMissionView>();
};

TEST_F(EndMissionViewTest, AVictoryShowsAllThatWasWonAndReleasesItAtTheEnd) {
  Play({{{"SC", 100, "currency"}}}, noItems, {{{"SC", 50, "currency"}}, {{"HC", 3, "currency"}}});
  Show(Mission());
  EXPECT_TRUE(shows("missionEnd_Completed_title") && shows("missionEnd_objectives_title"));
  EXPECT_TRUE(showsText("150") && showsText("3"));
  press("btn_Continue");
  EXPECT_EQ(heard, (Words{"close", "SC 100, SC 50, HC 3"}));
  EXPECT_FALSE(view.IsOpen());
}

TEST_F(EndMissionViewTest, ItSoundsLikeVictoryOrDefeatAndCountsAloud) {
  const auto soundsOf = [this](bool isSuccessful) {
    Audio::calls.clear();
    Show(Mission(isSuccessful));
    view.SetupView();  // A popup has covered the results, which begin again.
    frames(40);
    const Words sounds = std::exchange(Audio::calls, {});
    press("btn_Continue");
    return sounds;
  };
  Play({{{"SC", 100, "currency"}}});
  EXPECT_EQ(soundsOf(true), (Words{"postEvent Report_Victory on EndMissionView",
                                   "postEvent Rewards_Counting on EndMissionView"}));
  EXPECT_EQ(soundsOf(false), (Words{"postEvent Report_Defeat on EndMissionView"}));
}

// Mission_Marsh_01 is one against trappers, whom raptors fit.
TEST_F(EndMissionViewTest, TheTipSuitsTheMissionAndWhomThePlayerHas) {
  const auto lose = [this] {
    std::set<Text> tips;
    for (int time = 0; time < 15; ++time) {
      Show(Mission(false));
      tips.insert(FindTip());
      press("btn_Continue");
    }
    return tips;
  };
  const std::set<Text> alone = lose();
  EXPECT_FALSE(alone.contains("") || alone.contains("tip_trappers") || alone.contains("tip_call"));
  session.Receive(R"("updatedData": {"characters": [
    {"objectId": "a", "version": 1, "data": {"definitionId": "Dino_Raptor", "level": 5, "rank": 1}}]})");
  const std::set<Text> withRaptor = lose();
  EXPECT_TRUE(withRaptor.contains("tip_trappers"));
  EXPECT_FALSE(withRaptor.contains("tip_heavies") || withRaptor.contains("tip_creature_rank"));
}

TEST_F(EndMissionViewTest, AfterAVictoryTheCratesAreOpenedFirst) {
  Play({{{"SC", 7, "currency"}}, InCrate("GachaKey", 1, "first"), InCrate("HC", 5, "first")});
  Show(Mission());
  EXPECT_FALSE(canPress("btn_Continue"));
  EXPECT_TRUE(view.BackRequested(false)) << "what waits behind the report would close unseen";
  EXPECT_EQ(takeHeard(), Words{}) << "the back key opens nothing";
  press("btn_OpenCrates");
  EXPECT_EQ(takeHeard(), (Words{"open GachaKey 1, HC 5", "GachaKey 1, HC 5"}));
  EXPECT_FALSE(canPress("btn_OpenCrates"));
  press("btn_Continue");

  // The view is kept, and must not show them again.
  Play({{{"SC", 8, "currency"}}});
  Show(Mission());
  EXPECT_TRUE(canPress("btn_Continue"));
  EXPECT_FALSE(canPress("btn_OpenCrates"));
}

TEST_F(EndMissionViewTest, ADefeatHasATipItsOwnRewardsAndWhatWasPickedUp) {
  Play({{{"SC", 100, "currency"}}}, {{{"SC", 12, "currency"}}}, {{{"HC", 9, "currency"}}});
  Show(Mission(false));
  EXPECT_TRUE(shows("missionEnd_Failed_title") && shows("missionEnd_tip_title") && showsText("12"));
  EXPECT_FALSE(shows("missionEnd_Completed_title") || showsText("100"));
  EXPECT_TRUE(showsText("9")) << "he keeps what he has picked up";
  EndMissionViewData abandoned = Mission(false);
  press("btn_Continue");
  abandoned.IsMissionAbandoned = true;
  Show(abandoned);
  EXPECT_FALSE(shows("missionEnd_rewards_title"));
}

TEST_F(EndMissionViewTest, ABossFightListsItsRewardsAndSaysDefeatedAfterTheLastRound) {
  Play({{{"SC", 321, "currency"}}});
  for (const int loops : {2, 3}) {
    EndMissionViewData data = BossFight(true);
    data.MissionStats.bossFightStats = BossFightStats{.bossLoopsCompleted = loops};
    Show(data);
    EXPECT_TRUE(shows("missionEnd_Boss_title") && showsText("321"));
    EXPECT_EQ(shows("missionEnd_rescued_title"), loops == 3);
    EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>());
    savePicture("EndMissionView-storm");
    press("btn_Continue");
  }
}

// His points count for the ranking all the same.
TEST_F(EndMissionViewTest, ALostBossFightShowsItsPointsWithoutATip) {
  Play(noItems);
  EndMissionViewData data = BossFight(false);
  const auto points = std::make_shared<BossFightPointsAggregator>(3);
  points->UpdatePoints(
      {.EventType = BossFightEvent::Type::HeroDamage, .AddedPoints = 4210, .TotalPoints = 4210});
  data.BossFightPoints = points;
  data.MissionStats.bossFightStats = BossFightStats{};
  for (const char* culture : {"de-DE", "en-US"}) {
    speak(culture);
    Show(data);
    EXPECT_TRUE(shows("missionEnd_Failed_title") && showsText(texts->GetInt(4210)));
    EXPECT_FALSE(shows("missionEnd_Boss_title") || shows("missionEnd_rescued_title") ||
                 shows("missionEnd_tip_title"));
    EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>());
    savePicture(format("EndMissionView-lostBoss-{0}", culture));
    press("btn_Continue");
  }
}

// The view is kept.
TEST_F(EndMissionViewTest, ABossFightsScoreDoesNotBeginWithTheLastOne) {
  Play(noItems);
  for (const float score : {4210.f, 77.f}) {
    EndMissionViewData data = BossFight(true);
    const auto points = std::make_shared<BossFightPointsAggregator>(3);
    points->UpdatePoints({.EventType = BossFightEvent::Type::LoopCompleted, .TotalPoints = score});
    data.BossFightPoints = points;
    view.Open(Args(EndMissionView::Parameters{data}));
    for (int frame = 0; frame < 40; ++frame) {
      frames(1);
      EXPECT_FALSE(score < 4210 && showsText("4,210")) << "frame " << frame;
    }
    EXPECT_TRUE(showsText(texts->GetInt(toInt(score))));
    press("btn_Continue");
  }
}

TEST_F(EndMissionViewTest, WhoGivesUpHasLost) {
  for (EndMissionViewData data : {Mission(false), BossFight(false)}) {
    data.IsMissionAbandoned = true;
    Show(data);
    EXPECT_TRUE(shows("missionEnd_Failed_title"));
    EXPECT_EQ(shows("missionEnd_tip_title"), !data.BossFightDefinitionData);
    EXPECT_FALSE(shows("missionEnd_rescued_title"));
    savePictureIfAsked(format("screens/GivenUp{0}", data.BossFightDefinitionData ? "Boss" : ""));
    press("btn_Continue");
  }
}

// A lost connection makes the mission's state draw the screen a second time.
TEST_F(EndMissionViewTest, ASubscriptionRaisesTheRewardsOnceAlsoForTheMap) {
  Subscribe();
  Play({{{"SC", 100, "currency"}}});
  Show(Mission());
  EXPECT_TRUE(showsText("150") && showsText(texts->GetText("VIP_Extra_Mission_Rewards_Banner_title", {50})));
  view.SetupView();
  frames(20);
  EXPECT_TRUE(showsText("150"));
  EXPECT_EQ(AmountsOf(view.GetMissionRewards()), "SC 150");
  view.WithdrawRewards();
  EXPECT_FALSE(showsText(texts->GetText("VIP_Extra_Mission_Rewards_Banner_title", {50})));
}

TEST_F(EndMissionViewTest, WhoReachesTheSecondWaveHasWonSomethingUnlessHeGivesUp) {
  Play({{{"SC", 100, "currency"}}}, {{{"SC", 1, "currency"}}});
  for (const auto& [wave, status, isAbandoned, title] :
       {std::tuple{1, EncounterStatus::Started, false, "missionEnd_Failed_title"},
        {3, EncounterStatus::Started, false, "missionEnd_PartiallyCompleted_title"},
        {3, EncounterStatus::Started, true, "missionEnd_Failed_title"},
        {5, EncounterStatus::Completed, false, "missionEnd_Completed_title"}}) {
    EndMissionViewData data = Mission(false);
    data.IsMissionAbandoned = isAbandoned;
    data.WavesEncounterData = {wave, 5, status};
    Show(data);
    for (int time = 0; time < 2; ++time) {
      EXPECT_TRUE(shows(title)) << wave << ' ' << isAbandoned << ' ' << time;
      view.SetupView();
      frames(2);
    }
    view.HandleQuitClicked();
    frames(10);
  }
}

TEST_F(EndMissionViewTest, ASkippedMissionShowsItsOwnRewardsAlsoWhenThereAreNone) {
  Play({{{"SC", 100, "currency"}}});
  Show(Mission(), {{{"SC", 30, "currency"}}});
  EXPECT_TRUE(showsText("30"));
  press("btn_Continue");
  Show(Mission(), noItems);
  EXPECT_FALSE(showsText("100"));
}

TEST_F(EndMissionViewTest, AnAdvertMultipliesACurrencyThatWasWon) {
  const auto offer = [this](int purchases) {
    session.Receive(format(R"("updatedData": {{"storeOffers": [{{"id": "Offer_End_Mission_Reward_Multiplier",
      "offer": {{"id": "Offer_End_Mission_Reward_Multiplier", "tierIndex": 0, "purchaseLimitAmount": {0}}}}}]}})",
                           purchases));
  };
  Play({{{"HC", 2, "currency"}}});
  offer(0);
  Show(Mission());
  EXPECT_FALSE(canPress("btn_WatchAdvert")) << "no coins were won";
  press("btn_Continue");

  Play({{{"SC", 1000, "currency"}}});
  Subscribe();
  offer(4);
  Show(Mission());
  EXPECT_TRUE(showsText("3,000") && showsText("×2") && canPress("btn_MissOut"));
  EXPECT_EQ(layoutFaults(view.object()), std::vector<std::string>());
  savePictureIfAsked("EndMissionView-advert");
  takeHeard();
  press("btn_WatchAdvert");
  EXPECT_EQ(takeHeard(), Words{"watch Offer_End_Mission_Reward_Multiplier"});
  view.HandleAdRewardClaimed({{.id = "SC", .type = "currency", .amount = 1000}});
  frames(30);
  EXPECT_TRUE(showsText("2,500") && canPress("btn_Continue"));
  EXPECT_FALSE(canPress("btn_WatchAdvert"));
  press("btn_Continue");

  offer(5);
  Show(Mission());
  EXPECT_FALSE(canPress("btn_WatchAdvert")) << "no purchase is left";
}

}  // namespace
}  // namespace Tessarin
