/*
 * Reads the values that unlock conditions are measured by, such as level, rank or the level of a
 * piece of equipment, and tests them against a range. The two call each other: a piece counts only
 * once the ability or effect it comes from is unlocked, and that may depend on another piece. What
 * isn't known counts as 0.
 */
#include "Data/Rules/UnlockConditions.h"

#include <gtest/gtest.h>

#include "Data/Models/SplinteredStates.h"
#include "GameData/GameContent.h"

namespace Tessarin {
namespace {

class UnlockConditionsTest : public testing::Test {
 protected:
  UnlockConditionsTest() {
    content.Characters["Mara"] = {.id = "Mara", .equipmentArrayId = "MaraEquipment"};
    content.Equipments["MaraEquipment"].equipments = {
        {.id = "Rifle", .unlockType = "Ability", .unlockSourceId = "Shot"},
        {.id = "Boots", .unlockType = "Effect", .unlockSourceId = "Speed"}};
    // Nothing in the content points to "MaraAbilities"; it is found by the character's id with
    // "Abilities" after it. The Rifle is thus locked below rank 3.
    content.Abilities["MaraAbilities"].abilities["Shot"].unlock = {.type = "Rank", .minValue = 3};
  }
  std::int32_t Value(std::string_view type, std::int32_t rank = 3) {
    return GetScalingValue(type, {"Mara", 5, rank, &equipments}, content);
  }

  GameContent content;
  List<CharacterEquipmentData> equipments = {{"Rifle", 7}, {"Boots", 2}};
};

TEST_F(UnlockConditionsTest, ScalingValues) {
  EXPECT_EQ(Value("Level"), 5);
  EXPECT_EQ(Value("Rank"), 3);
  EXPECT_EQ(Value("Equipment01Level"), 7);
  EXPECT_EQ(Value("Equipment01Level", 2), 0) << "the rifle is still locked";
  EXPECT_EQ(Value("Equipment02Level"), 2) << "its effect isn't known";
  EXPECT_EQ(Value("Equipment03Level"), 0);
  EXPECT_EQ(Value("Mastery"), 0);
  // The number in "Equipment01Level" is a place in the character's definition, where the Rifle is
  // first. Boots are now first among the owned pieces, but they mustn't be taken for it.
  equipments = {{"Boots", 2}};
  EXPECT_EQ(Value("Equipment01Level"), 0);

  EXPECT_EQ(GetScalingValue("Equipment02Level", {"Mara", 5, 3}, content), 0);
  EXPECT_EQ(GetScalingValue("Equipment02Level", {"Nobody", 5, 3, &equipments}, content), 0);
  content.Equipments.clear();
  EXPECT_EQ(Value("Equipment02Level"), 0);
}

TEST_F(UnlockConditionsTest, ValuesHaveToLieInTheRange) {
  const auto isUnlocked = [&](const Unlock& condition) {
    return IsUnlocked(&condition, {"Mara", 5, 3, &equipments}, content);
  };
  // Both ends of the range count as inside, and an end that isn't given sets no limit. Mastery is
  // unknown and so 0, which is within a maximum of 10.
  EXPECT_TRUE(isUnlocked({.type = "Level", .minValue = 5}));
  EXPECT_FALSE(isUnlocked({.type = "Level", .minValue = 6}));
  EXPECT_FALSE(isUnlocked({.type = "Level", .maxValue = 4}));
  EXPECT_TRUE(isUnlocked({.type = "Mastery", .maxValue = 10}));
  EXPECT_TRUE(IsUnlocked(nullptr, {}, content));
}

TEST_F(UnlockConditionsTest, PiecesThatAskForEachOtherStayLocked) {
  // The Rifle now needs the Boots and the Boots need the Rifle. The search has to stop at this
  // circle, and both give 0 in spite of their levels 7 and 2.
  content.Abilities["MaraAbilities"].abilities["Shot"].unlock = {.type = "Equipment02Level", .minValue = 1};
  content.Effects["MaraEffects"].effects["Speed"].unlock = {.type = "Equipment01Level", .minValue = 1};
  EXPECT_EQ(Value("Equipment01Level"), 0);
  EXPECT_EQ(Value("Equipment02Level"), 0);
}

}  // namespace
}  // namespace Tessarin
