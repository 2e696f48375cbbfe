/*
 * Builds achievements from short texts, reads them back for the mission "Boss" and checks which
 * scoring field each one feeds. The kind and the loop travel as filter parameters and choose the
 * field, while the amount of the first tier's reward gives the points.
 */
#include "Data/Missions/BossFightScoring.h"

#include <gtest/gtest.h>

#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// "kind loop value", for the mission "Boss". A dash stands for no loop.
AchievementDefinition AchievementOf(const std::string& text) {
  std::istringstream words(text);
  std::string kind, loop;
  int value = 0;
  words >> kind >> loop >> value;
  // Only "Successful" filters on the state of the mission; any other word is taken as a character
  // type.
  const char* key = kind == "Successful" ? "missionState" : "characterType";
  Filter filter{.filterParameters = {{"missionId", {"equal", {"Boss"}}}, {key, {"equal", {kind}}}}};
  if (loop != "-") filter.filterParameters["loopCount"] = {"equal", {loop}};
  AchievementDefinition achievement;
  Reward reward;
  reward.amount = value;
  achievement.tiers.push_back({.rewards = {reward}});
  achievement.gameSpecificData.filters = {filter};
  return achievement;
}

BossFightScoring ScoringOf(std::initializer_list<const char*> texts) {
  Map<AchievementDefinition> achievements;
  for (const char* text : texts) achievements[text] = AchievementOf(text);
  return BossFightScoring::Read(achievements, "Boss");
}

TEST(BossFightScoringTest, AchievementsGiveThePointsOfTheirLoop) {
  const BossFightScoring scoring = ScoringOf(
      {"Hero 0 10", "Hero 1 20", "Hero 2 5", "Companion 0 3", "Successful 1 7", "Successful - 500"});
  EXPECT_EQ(scoring.PointsForMissionCompletion, 500);
  ASSERT_EQ(scoring.PointsByLoop.size(), 3);
  EXPECT_EQ(scoring.PointsByLoop.at(0).PointsPerCompanionDamage, 3);
  EXPECT_EQ(scoring.PointsByLoop.at(1).PointsPerRemainingSecondAtLoopEnd, 7);
  // Hero points become multipliers relative to loop 0, which gives 10: loop 1 has 20 / 10 = 2 and
  // loop 2 has 5 / 10 = 0.5.
  EXPECT_EQ(scoring.PointsByLoop.at(1).DamagePointsMultiplier, 2);
  EXPECT_EQ(scoring.PointsByLoop.at(2).DamagePointsMultiplier, 0.5f);
  EXPECT_EQ(scoring.PointsByLoop.at(2).LoopCount, 2);
}

TEST(BossFightScoringTest, WhatDoesNotNameALoopOrASourceIsSkipped) {
  // A missing, a negative and a non-numeric loop each leave no entry behind.
  EXPECT_TRUE(ScoringOf({"Hero - 10", "Companion -2 5", "Hero first 3"}).PointsByLoop.empty());
  EXPECT_TRUE(
      BossFightScoring::Read({{"Other", AchievementOf("Hero 0 1")}}, "Elsewhere").PointsByLoop.empty());
}

}  // namespace
}  // namespace Tessarin
