/*
 * Feeds daily objectives and achievements through server updates and checks what their controllers
 * announce. A fixture turns both events into one short text, which every update hands back and
 * clears, so each expectation covers a single update. Completions are to be told once and claims
 * with their rewards, whether the news comes from the claim's own answer, from fetched data or
 * after a restart. What must outlast a controller lies in the key-value store.
 */
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

// Each update answers what its event has told: the ids just completed, "/", and the rewards just claimed.
class ChallengesTest : public PlayerDataTest {
 protected:
  // The controller references below are initialized before this body runs, so it can subscribe to
  // them. The tiers of "wins" end at 5, 10 and 20 repetitions and give T 0, T 1 and T 2, which
  // lets the rewards in a text name their tier.
  ChallengesTest() {
    definitions->Define("dailyObjectiveDefinition",
                        R"([{"id": "a", "rewards": [{"id": "ForA", "amount": 1}]}, {"id": "b"}])");
    definitions->Define("achievement", R"([
        {"id": "wins", "tiers": [{"nbRepetitions": 5, "rewards": [{"id": "T", "amount": 0}]},
                                 {"nbRepetitions": 10, "rewards": [{"id": "T", "amount": 1}]},
                                 {"nbRepetitions": 20, "rewards": [{"id": "T", "amount": 2}]}]},
        {"id": "hunt", "tiers": [{"nbRepetitions": 1}], "gameSpecificData": {"eventId": "Hunt"}}])");
    dailies.OnDailyObjectivesUpdated.add(&log, [this](const auto& completed, const List<Reward>& claimed) {
      for (const auto& each : completed) told += each->GetDailyObjective().id;
      // A list that is present means that something was claimed, so the slash appears even if the
      // list is empty; an absent list adds nothing.
      told += claimed.present() ? "/" + AmountsOf(claimed) : "";
    });
    achievements.OnAchievementsUpdated.add(&log, [this](const auto& completed, const List<Reward>& claimed) {
      for (const auto& each : completed) told += each->GetAchievement().id;
      told += claimed.present() ? "/" + AmountsOf(claimed) : "";
    });
  }

  // Acts as one server response. The default reward, SC 30, differs from what the definitions
  // promise, so the text shows which of the two sources was used.
  std::string Day(List<DailyObjectiveData> objectives, List<Reward> rewards = {{{"SC", 30}}}) {
    userData->GetServerDataDispatcher().ProcessServerResponse(
        {.updatedData = {.dailyObjectives = DailyObjectivesData{.endsAt = 99, .objectives = objectives}},
         .rewards = rewards});
    return std::exchange(told, {});
  }
  std::string Progress(const std::string& state, const std::string& id = "wins") {
    Update(R"("achievementProgress": [{"achievementId": ")" + id + R"(", "achievementState": {)" + state +
           "}}]");
    return std::exchange(told, {});
  }
  AchievementProgress& Wins() const { return *achievements.GetAchievementsProgresses().at("wins"); }

  DailyObjectiveDataController& dailies = userData->GetDailyObjectiveDataController();
  AchievementDataController& achievements = userData->GetAchievementDataController();
  std::string told;
};

TEST_F(ChallengesTest, ClaimingAllObjectivesTellsTheAnswersRewardsOnce) {
  dailies.ForcedRefreshRequestSent = true;
  EXPECT_EQ(Day({{"a", "pending"}, {"b", "completed"}}), "b");
  // The update itself stores a viewed state for the pending objective but none for the one that is
  // already completed.
  EXPECT_TRUE(KeyValueStoreUtils::Exists("a_LastViewedState"));
  EXPECT_FALSE(KeyValueStoreUtils::Exists("b_LastViewedState"));
  EXPECT_FALSE(dailies.ForcedRefreshRequestSent);
  // An unknown state raises no error and announces nothing for its objective.
  EXPECT_EQ(Day({{"a", "completed"}, {"b", "unheard of"}}), "a");
  EXPECT_TRUE(dailies.AreAnyDailyObjectivesClaimable());

  const auto a = dailies.GetDailyObjectivesProgresses().at("a");
  a->IsPredictedClaimed = true;
  // Two objectives turn claimed in one response, yet its rewards are told once, and ForA is not
  // added to them. The server's confirmation also ends the prediction.
  EXPECT_EQ(Day({{"a", "claimed"}, {"b", "claimed"}}), "/SC 30");
  EXPECT_FALSE(a->IsPredictedClaimed);
  EXPECT_FALSE(dailies.AreAnyDailyObjectivesClaimable());
}

TEST_F(ChallengesTest, AClaimThatOnlyFetchedDataTellsOfBringsWhatWasPromised) {
  Day({{"a", "completed"}, {"b", "claimed"}});
  // The response brings no rewards, so those in the definition of "a" are told instead. Since "a"
  // is then known as claimed, the late answer with SC 30 tells nothing more.
  EXPECT_EQ(Day({{"a", "claimed"}, {"b", "claimed"}}, {}), "/ForA 1");
  EXPECT_EQ(Day({{"a", "claimed"}, {"b", "claimed"}}), "") << "the answer itself, when it comes at last";
}

TEST_F(ChallengesTest, ACompletedObjectiveThatIsGoneCountsAsClaimed) {
  Day({{"a", "completed"}});
  // The promised ForA is told although this response carries SC 30, because "a" is missing from it
  // and was not reported as claimed.
  EXPECT_EQ(Day({{"b", "claimed"}}), "/ForA 1");
  EXPECT_FALSE(dailies.GetDailyObjectivesProgresses().contains("a"));
}

TEST_F(ChallengesTest, ACompletionIsToldOnceUntilItIsClaimed) {
  EXPECT_EQ(Progress(R"("progress": 4)"), "");
  EXPECT_EQ(Wins().GetTierState(), TierState::Unclaimable);
  EXPECT_EQ(Progress(R"("progress": 5, "lastCompletedTier": 0)"), "wins");
  // Tier 1 is complete too, but tier 0 is still unclaimed, so the player has already been told
  // that something waits.
  EXPECT_EQ(Progress(R"("progress": 10, "lastCompletedTier": 1)"), "");
  EXPECT_TRUE(achievements.AreAnyAchievementsClaimable());

  Wins().IsPredictedClaimed = true;
  // One claim covers both open tiers, and the rewards of each are listed in order.
  EXPECT_EQ(Progress(R"("progress": 10, "lastCompletedTier": 1, "lastClaimedTier": 1)"), "/T 0, T 1");
  EXPECT_FALSE(Wins().IsPredictedClaimed);
  EXPECT_EQ(Wins().GetCurrentTierIndex(), 2);
  EXPECT_EQ(Progress(R"("progress": 20, "lastCompletedTier": 2, "lastClaimedTier": 1)"), "wins");
  // A claimed tier beyond the last one is cut to the last, so only tier 2, the one still open,
  // pays out.
  EXPECT_EQ(Progress(R"("progress": 20, "lastCompletedTier": 2, "lastClaimedTier": 7)"), "/T 2")
      << "there are only three";
  EXPECT_EQ(Wins().GetTierState(), TierState::AllTiersClaimed);

  EXPECT_EQ(Progress(R"("progress": 1, "lastCompletedTier": 0)", "hunt"), "hunt");
  EXPECT_FALSE(achievements.AreAnyAchievementsClaimable()) << "that one belongs to an event";
}

// A launch lies between the two controllers.
TEST_F(ChallengesTest, TheNextCompletionIsToldWhereverTheLastOneWasClaimed) {
  // Both controllers share the stored key "wins". With Here, the first one sees the claim itself;
  // with OnAnotherDevice, the second learns of it in its first data; with NotYet, tier 0 stays
  // open and so keeps the completion of tier 1 silent.
  enum Claim { Here, OnAnotherDevice, NotYet };
  for (const auto& [claim, timesTold] : {std::pair(Here, 1), {OnAnotherDevice, 1}, {NotYet, 0}}) {
    // Without this, the record left by one case would decide the next.
    KeyValueStoreUtils::Delete("wins");
    const AchievementStateData completed{.progress = 5, .lastCompletedTier = 0};
    AchievementStateData claimed = completed;
    if (claim != NotYet) claimed.lastClaimedTier = 0;
    AchievementDataController before(*definitions), after(*definitions);
    before.UpdateData({{"wins", completed}});
    if (claim == Here) before.UpdateData({{"wins", claimed}});

    // The first data arrives before the subscription below, so only the completion of tier 1 can
    // be counted.
    after.UpdateData({{"wins", claimed}});
    std::size_t told = 0;
    after.OnAchievementsUpdated.add(
        &log, [&](const auto& achievements, const auto&) { told += achievements.size(); });
    AchievementStateData next = claimed;
    next.progress = 10;
    next.lastCompletedTier = 1;
    after.UpdateData({{"wins", next}});
    EXPECT_EQ(told, timesTold) << "claim " << claim;
  }
}

TEST_F(ChallengesTest, ClaimingLoopsGivesAllTheirTiers) {
  Progress(R"("progress": 1, "lastClaimedTier": 1, "loopCurrent": 3, "loopLastClaimed": 1)");
  EXPECT_EQ(Wins().GetTierState(), TierState::Claimable);
  EXPECT_EQ(Wins().GetCurrentProgress(), 11);
  // Claimed are loop 1 and tiers 0 and 1 of the loop after it. Claiming up to loop 3 therefore
  // pays the remaining T 2 and then one whole loop: two loops of three tiers less two tiers make
  // four rewards.
  EXPECT_EQ(Progress(R"("progress": 1, "loopCurrent": 3, "loopLastClaimed": 3)"), "/T 2, T 0, T 1, T 2");
}

}  // namespace
}  // namespace Tessarin
