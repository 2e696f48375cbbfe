/*
 * Checks the limits that a character's own numbers keep and when a change is announced. Values are
 * written through the setters, and listeners collect what they are told, so a missing or repeated
 * announcement shows up as well as a wrong value. Each test starts with a freshly loaded hero,
 * whose health and endurance are 100.
 */
#include "Game/Combat/ActionModeCharacterData.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/Combat/CombatRulesTest.h"

namespace Tessarin {
namespace {

class ActionModeCharacterDataTest : public CombatRulesTest {
 protected:
  const CharacterDataPtr data = Load({"Hero"}).Data;
};

TEST_F(ActionModeCharacterDataTest, ABlowBelowTheFloorMakesInvincibleUntilHealed) {
  data->LowestReachableHealth = 25;
  data->SetCurrentHealth(10);
  EXPECT_EQ(data->GetCurrentHealth(), 25);
  EXPECT_TRUE(data->IsInvincible());

  data->SetCurrentHealth(0);
  EXPECT_EQ(data->GetIsInvincibleCounter(), 1) << "a second blow is ignored, not counted";

  // Healing gets through in spite of invincibility and ends it. The value is cut to the maximum of
  // 100.
  data->SetCurrentHealth(500);
  EXPECT_EQ(data->GetCurrentHealth(), 100);
  EXPECT_FALSE(data->IsInvincible());

  data->SetCurrentHealth(25);
  EXPECT_FALSE(data->IsInvincible()) << "reaching the floor exactly doesn't count";
}

TEST_F(ActionModeCharacterDataTest, AStateTellsOnlyOfItsBeginningAndEnd) {
  std::vector<bool> told;
  data->OnIsStunnedChanged.add(data.get(), [&](bool isStunned) { told.push_back(isStunned); });
  // Counts below 0 become 0. So -1 changes nothing, 1 begins the state, 2 and 1 stay within it, -3
  // ends it and 0 repeats that.
  for (const int count : {-1, 1, 2, 1, -3, 0}) data->SetIsStunnedCounter(count);
  EXPECT_EQ(told, (std::vector{true, false}));
  EXPECT_EQ(data->GetIsStunnedCounter(), 0);
}

TEST_F(ActionModeCharacterDataTest, EnduranceIsClampedOnlyWhenItIsWritten) {
  std::vector<std::pair<float, float>> told;
  data->OnEnduranceChanged.add(data.get(),
                               [&](float before, float after) { told.emplace_back(before, after); });
  data->SetMaxEndurance(40);
  data->SetEndurance(90);
  data->SetHasInfiniteEnduranceCounter(1);
  data->SetEndurance(0);
  // Lowering the maximum is announced but leaves the endurance at 100. Writing 90 then cuts it to
  // 40. With infinite endurance the last write is ignored and not announced.
  EXPECT_EQ(told, (decltype(told){{100, 100}, {100, 40}}));
}

TEST_F(ActionModeCharacterDataTest, AbilityPointsStayBelowTheGamesMaximum) {
  GameConstants constants;
  constants.aPCapValue = 5;
  ActionModeGameConstants::Initialize(constants);
  std::vector<float> told;
  data->OnAPChanged.add(data.get(), [&](float points) { told.push_back(points); });
  for (const float points : {9, 7, -1}) data->SetCurrentAbilityPoints(points);
  // 9 is cut to 5 and 7 as well, which is no change and so isn't told again. -1 becomes 0.
  EXPECT_EQ(told, (std::vector<float>{5, 0}));
}

}  // namespace
}  // namespace Tessarin
