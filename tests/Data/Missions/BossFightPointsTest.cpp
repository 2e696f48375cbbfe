/*
 * Checks the arithmetic around boss fights: in which loops a condition holds, how events add up to
 * points per loop, how the damage multipliers arise, which achievements concern a mission, and how
 * an event reads as text. Loops count from 0 throughout. Most tests call free functions, and only
 * the aggregator carries state from one event to the next.
 */
#include "Data/Missions/BossFightPoints.h"

#include <gtest/gtest.h>

namespace Tessarin {
namespace {

using enum BossFightEvent::Type;

TEST(BossFightPointsTest, LoopsOfACondition) {
  const auto loops = [](const BossLoopConditions& conditions) {
    std::vector<int> found;
    for (int loop = 0; loop < 10; ++loop)
      if (Evaluate(conditions, loop)) found.push_back(loop);
    return found;
  };
  // The numbers are first loop, step and last loop, with -1 for no end. With an end of 6, loop 8
  // drops out, and a step of 0 means the first loop only.
  EXPECT_EQ(loops({2, 3, -1}), (std::vector{2, 5, 8}));
  EXPECT_EQ(loops({2, 3, 6}), (std::vector{2, 5}));
  EXPECT_EQ(loops({2, 0, -1}), (std::vector{2}));

  const BossFight fight = {.loopDurations = {{{0, 2, -1}, 60}, {{0, 1, 3}, 45}}};
  // Loop 2 meets both conditions and takes the earlier one. Loop 3 is odd and meets only the
  // second, and loop 5 lies past its end at 3.
  EXPECT_EQ(GetLoopDuration(fight, 2), 60) << "the first that holds";
  EXPECT_EQ(GetLoopDuration(fight, 3), 45);
  EXPECT_EQ(GetLoopDuration(fight, 5), std::nullopt);
}

TEST(BossFightPointsTest, PointsAddUpInTheirLoop) {
  BossFightPointsAggregator points(2);
  for (const BossFightEvent& each : {
           BossFightEvent{.EventType = HeroDamage, .AddedPoints = 10, .TotalPoints = 10},
           BossFightEvent{.EventType = HeroDamage, .AddedPoints = 15, .TotalPoints = 25},
           BossFightEvent{.EventType = CompanionDamage, .LoopCount = 1, .AddedPoints = 4, .TotalPoints = 29},
           BossFightEvent{.EventType = LoopCompleted, .AddedPoints = 9, .TotalPoints = 38},
           BossFightEvent{.EventType = LoopCompleted, .AddedPoints = 7, .TotalPoints = 36},
           BossFightEvent{
               .EventType = FightCompleted, .LoopCount = 2, .AddedPoints = 100, .TotalPoints = 136},
       })
    points.UpdatePoints(each);
  EXPECT_EQ(points.GetPointsPerLoop()[0].HeroDamagePoints, 25);
  // A second completion of the same loop replaces the bonus instead of adding to it: 7, not 9 + 7.
  // The totals of the events agree, 29 + 9 = 38 and then 29 + 7 = 36.
  EXPECT_EQ(points.GetPointsPerLoop()[0].TimeBonusPoints, 7);
  EXPECT_EQ(points.GetPointsPerLoop()[1].CompanionDamagePoints, 4);
  EXPECT_EQ(points.GetParticipationPoints(), 100);
  EXPECT_EQ(points.GetTotalPoints(), 136);
  // Two loops have the indexes 0 and 1, so index 2 has no entry, yet the total must still follow.
  points.UpdatePoints({.EventType = HeroDamage, .LoopCount = 2, .AddedPoints = 4, .TotalPoints = 140});
  EXPECT_EQ(points.GetTotalPoints(), 140) << "a loop more than the fight should have";
}

TEST(BossFightPointsTest, MultipliersCompareWithTheFirstLoop) {
  std::map<std::int32_t, BossFightPointsData> points = {{0, {.PointsPerHeroDamage = 2}},
                                                        {1, {.PointsPerHeroDamage = 3}}};
  SetDamagePointsMultipliers(points);
  EXPECT_EQ(points[0].DamagePointsMultiplier, 1);
  // 3 points per damage against 2 in the first loop.
  EXPECT_EQ(points[1].DamagePointsMultiplier, 1.5f);
  points = {{0, {}}, {1, {.PointsPerHeroDamage = 3}}};
  SetDamagePointsMultipliers(points);
  EXPECT_EQ(points[1].DamagePointsMultiplier, 1) << "nothing to compare with";
}

TEST(BossFightPointsTest, AchievementsOfAMission) {
  const auto isUsed = [](const Text& operation, const List<Text>& missions) {
    AchievementDefinition achievement;
    // This filter names the mission under another key and must not count, as the negative cases
    // below show.
    achievement.gameSpecificData.filters = {{.filterParameters = {{"loopCount", {"equal", {"M2"}}}}},
                                            {.filterParameters = {{"missionId", {operation, missions}}}}};
    return IsUsedInMission(achievement, "M2");
  };
  EXPECT_TRUE(isUsed("isIn", {"M1", "M2"}));
  // With "equal" only the first value is compared, so the order matters here, unlike with "isIn".
  EXPECT_TRUE(isUsed("equal", {"M2", "M1"}));
  EXPECT_FALSE(isUsed("equal", {"M1", "M2"}));
  EXPECT_FALSE(isUsed("above", {"M2"}));
  EXPECT_FALSE(isUsed("equal", {}));
}

TEST(BossFightEventTest, TellsWhatHappened) {
  // Every type gets the same values, so differences in the text come from the type alone.
  const auto text = [](BossFightEvent::Type type) {
    return BossFightEvent{.EventType = type,
                          .LoopCount = 1,
                          .TimeRemainingInLoop = 2.5f,
                          .Damage = 3,
                          .DamagePointsMultiplier = 4,
                          .PointsPerDamage = 5,
                          .AddedPoints = 60,
                          .TotalPoints = 70}
        .ToString();
  };
  EXPECT_EQ(text(LoopPaused),
            "Type:LoopPaused TimeRemainingInLoop:2.5\nLoopCount:1 DamagePointsMultiplier:4 TotalPoints:70");
  EXPECT_EQ(text(LoopCompleted),
            "Type:LoopCompleted TimeRemainingInLoop:2.5\nLoopCount:1 AddedPoints:60\n"
            "DamagePointsMultiplier:4 TotalPoints:70");
  // Only damage spells out the calculation, 4 × 5 × 3 = 60. Whole numbers appear without decimals.
  EXPECT_EQ(
      text(HeroDamage),
      "Type:HeroDamage TimeRemainingInLoop:2.5\n"
      "DamagePointsMultiplier:4 × PointsPerDamage:5 × Damage:3 = AddedPoints:60\nLoopCount:1 TotalPoints:70");
}

}  // namespace
}  // namespace Tessarin
