/*
 * Checks the rules for costs, limits, unlocks, attributes, power and descriptions against one
 * small set of game data, written as JSON, and a player who owns Rex at level 9 and rank 1. That
 * starting point matters: level 10 ends rank 1 and begins rank 2, so a single step changes what is
 * paid, allowed and unlocked. The fixture is built anew for each test, so a test may change the
 * player or the owned state freely. The expected numbers can all be worked out from the JSON.
 */
#include "Data/Rules/AbilityDescriptions.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/RosterUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "support/FakeTexts.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

// The creature Rex has two ranks of ten levels. His claws are unlocked at rank 2, and his tail and horn each by the other.
class CharacterRulesTest : public testing::Test {
 protected:
  // The members are built in the order of declaration, and each reference below needs an object
  // declared above it: content needs definitions, rex needs content, owned needs player.
  SmallContent definitions;
  // A value is either a number or the key of a formula: "10x" gives 90 at level 9, while "999"
  // stays 999. Level 10 lies in the ranges of both progressions. Drop names its own group, Spit,
  // as its sub-projectiles, so a search through them has to end in spite of that loop and still
  // find Odds in Blob.
  const GameContent& content = definitions.DefineContent(R"(
    "Formulas": {"x": {"type": "Linear", "param1": 1}, "10x": {"type": "Linear", "param1": 10}},
    "Characters": {"Rex": {"id": "Rex", "type": "Companion", "master": "M1", "attack": 100, "baseMaxHealth": 1000,
        "powerRatio": 1, "levelsArrayId": "Levels", "ranksArrayId": "Ranks", "dnaCurrencyId": "DNA_Rex",
        "equipmentArrayId": "Gear", "effectsArrayId": "Own", "sharedEffectsArrayId": "Shared", "abilitiesArrayId": "Skills"}},
    "XpProgressions": {"Levels": {"xpProgressions": [
        {"requiredRank": 1, "minLevel": 1, "maxLevel": 10, "progressionCostsArrayId": "Low"},
        {"requiredRank": 2, "minLevel": 10, "maxLevel": 20, "progressionCostsArrayId": "High"}]}},
    "Ranks": {"Ranks": {"maxRank": 3, "progressionCostsArrayId": "RankUp"}},
    "ProgressionCosts": {
      "Low": {"progressionCosts": [{"id": "SC", "value": "10x", "progressionType": "Level"},
                                   {"id": "HC", "value": "5", "unlock": {"type": "Level", "minValue": 10, "maxValue": 10}}]},
      "High": {"progressionCosts": [{"id": "SC", "value": "999"}]},
      "RankUp": {"progressionCosts": [{"id": "Dynamic", "value": "10x", "progressionType": "Rank", "unlock": {"minValue": 2}},
                                      {"id": "SC", "value": "x", "progressionType": "Rank", "unlock": {"minValue": 3}}]}},
    "Equipments": {"Gear": {"equipments": [
        {"id": "Collar"}, {"id": "Claws", "unlockType": "Ability", "unlockSourceId": "Rage"},
        {"id": "Tail", "unlockType": "Effect", "unlockSourceId": "TailLock"},
        {"id": "Horn", "unlockType": "Effect", "unlockSourceId": "HornLock"}]}},
    "Abilities": {"Skills": {"abilities": {"Rage": {"type": "Passive", "effectsArrayId": "Raging", "projectilesDataId": "Spit",
                                                    "unlock": {"type": "Rank", "minValue": 2}}}}},
    "Projectiles": {"Spit": {"projectiles": {"Drop": {"subProjectilesArrayId": "Spit"},
        "Blob": {"conditions": [{"id": "Odds", "isProgressive": true, "progressionType": "Rank", "value": "10x"}]}}}},
    "Masteries": {"M1": {"effectsArrayId": "Mastered"}},
    "Effects": {
      "Own": {"effects": {
        "Growth": {"affectedAttribute": "Attack", "isProgressive": true, "progressionType": "Level", "effectValue": "10x"},
        "Hunter": {"affectedAttribute": "DamageRatio", "effectValue": "0.25",
                   "conditions": [{"id": "Prey", "target": "missionFaction", "operator": "has", "value": "Goliath"}]},
        "Swatter": {"affectedAttribute": "ConditionalAttackerDamageRatio", "conditions": [{"value": "Flying"}],
                    "unlock": {"type": "Level", "minValue": 5}}}},
      "Shared": {"effects": {"Feud": {"affectedAttribute": "ConditionalAttackerDamageRatio", "effectValue": "0.5",
                                      "conditions": [{"value": "evotech"}, {"value": "FangForce"}]}}},
      "Raging": {"effects": {"Fury": {"affectedAttribute": "MaxHealthRatio", "effectValue": "0.5"}}},
      "Mastered": {"effects": {"Drill": {"affectedAttribute": "Attack", "isProgressive": true, "progressionType": "Mastery", "effectValue": "x"}}},
      "Others": {"effects": {"TailLock": {"unlock": {"type": "Equipment04Level", "minValue": 1}},
                             "HornLock": {"unlock": {"type": "Equipment03Level", "minValue": 1}},
                             "Burn": {"mode": "AddTag", "effectValue": "Fire"},
                             "Steady": {"progressionType": "Level", "effectValue": "3"},
                             "ByRank": {"isProgressive": true, "progressionType": "Rank", "effectValue": "x"}}}},
    "PowerParameters": {"scaleConstants": {"DpsScale": {"value": 0.5}, "HealthScale": {"value": 0.125}},
        "difficultyRatings": [{"difficulty": "Hard", "maxRatio": 1}, {"difficulty": "Easy", "minRatio": 1, "maxRatio": 9}]})");
  const Character& rex = content.Characters.at("Rex");
  FakePlayer player;
  // This refers to the state inside the player, so a change to owned.data also reaches functions
  // that are given only the player, as the descriptions are.
  CharacterSplinteredState& owned = player.Own("Rex", 9, 1);
};

TEST_F(CharacterRulesTest, AnUpgradeCostsWhatTheLevelOrRankThatItBuysAsks) {
  // The argument is the level before the purchase, and the price is that of the level after it.
  const auto levelUp = [&](int level) {
    return AmountsOf(UserDataUtils::GetLevelUpCosts(rex, owned, content, level).costs);
  };
  EXPECT_EQ(levelUp(8), "SC 90");
  // This buys level 10. It costs 10 * 10 SC by the progression of rank 1, although that of rank 2
  // also covers level 10, and HC joins in because its unlock spans exactly 10 to 10.
  EXPECT_EQ(levelUp(9), "SC 100, HC 5");
  EXPECT_EQ(levelUp(11), "SC 999");
  // Level 22 lies beyond the last progression, so there is no cost to list.
  EXPECT_EQ(levelUp(21), "");
  const auto rankUp = [&](int rank) {
    return AmountsOf(UserDataUtils::GetRankUpCosts(rex, owned, content, rank).costs);
  };
  // The id "Dynamic" stands for the character's own dnaCurrencyId, and the formula gets the new
  // rank: 10 * 2 = 20.
  EXPECT_EQ(rankUp(1), "DNA_Rex 20");
  // The dynamic cost has a minValue of 2 and no maximum, yet it is not asked again for rank 3.
  EXPECT_EQ(rankUp(2), "SC 3");
  EXPECT_EQ(rankUp(3), "");
}

TEST_F(CharacterRulesTest, LevelsAndRanksWaitForEachOther) {
  // Rank 2 needs level 10, so at level 9 the rank can't rise yet but the level can. At level 10 it
  // is the other way round.
  EXPECT_TRUE(UserDataUtils::IsAtCurrentMaxRank(rex, owned, content));
  EXPECT_FALSE(UserDataUtils::IsAtCurrentMaxLevel(rex, owned, content));
  owned.data.level = 10;
  EXPECT_FALSE(UserDataUtils::IsAtCurrentMaxRank(rex, owned, content));
  EXPECT_TRUE(UserDataUtils::IsAtCurrentMaxLevel(rex, owned, content));
  owned.data.rank = 2;
  EXPECT_EQ(UserDataUtils::GetMaxLevelForCurrentRank(rex, owned, content), 20);
  // No progression requires rank 3, so there is no level to wait for and the answer is -1, even
  // though maxRank is 3.
  EXPECT_EQ(UserDataUtils::GetMinLevelForNextRank(rex, owned, content), -1);
  EXPECT_EQ(UserDataUtils::GetMaxLevel(rex, content), 20);
  EXPECT_EQ(UserDataUtils::GetMaxRank({}, content), 0);
}

TEST_F(CharacterRulesTest, EquipmentHasLevelOneOnceItIsUnlocked) {
  const auto levelOf = [&](const char* slot) {
    return UserDataUtils::GetScalingValue(slot, &owned, content);
  };
  // The stored level of 4 counts only once Rage unlocks the claws at rank 2. Until then their
  // level is 0.
  owned.data.equipments = {{"Claws", 4}};
  // Slots are numbered from 1 in the order of the list. The collar has no unlock and no stored
  // level, so it starts at 1.
  EXPECT_EQ(levelOf("Equipment01Level"), 1);
  EXPECT_EQ(levelOf("Equipment02Level"), 0);
  // The tail waits for slot 4 and the horn for slot 3. The lookup has to break off this circle and
  // treat both as locked.
  EXPECT_EQ(levelOf("Equipment03Level"), 0) << "two pieces that unlock each other";
  EXPECT_EQ(levelOf("Equipment05Level"), 0) << "an empty slot";
  owned.data.rank = 2;
  EXPECT_EQ(UserDataUtils::GetEquipmentLevel("Equipment02Level", &owned, content), 4);
}

TEST_F(CharacterRulesTest, AnOffsetRaisesOnlyItsOwnScalingValue) {
  const Unlock fromTen{"Level", 10};
  // Level 9 with an offset of 1 reaches the 10 that is asked. The same offset on the rank leaves
  // the level at 9.
  EXPECT_TRUE(UserDataUtils::IsUnlocked(&fromTen, &owned, content, {1, "Level"}));
  EXPECT_FALSE(UserDataUtils::IsUnlocked(&fromTen, &owned, content, {1, "Rank"}));
  // Without a character state there is nothing to hold the unlock back, so it counts as open.
  EXPECT_TRUE(UserDataUtils::IsUnlocked(&fromTen, nullptr, content));

  player.profile = {.sanctuary = {3}, .masteries = {{"M1", {4}}}};
  const MissionHistory history{.difficultyHistories = {{"Easy", true, 6}}, .repetitionCount = 5};
  // For a mission, "Level" is the 3 of the sanctuary and not the level of Rex. The offset of 2
  // raises the mastery alone, (4 + 2) * 10 = 60, and a rank has no meaning here, so it gives 0.
  for (const auto& [type, amount] :
       {std::pair("Level", 30), {"Mastery", 60}, {"MissionCount", 50}, {"DifficultyCount", 60}, {"Rank", 0}})
    EXPECT_EQ(UserDataUtils::GetMissionCost({.value = "10x", .progressionType = type}, player, content,
                                            {&history, "Easy"}, "M1", {2, "Mastery"})
                  .amount,
              amount)
        << type;
}

TEST_F(CharacterRulesTest, AnAdvantageCountsOnceItsEffectIsUnlocked) {
  // Swatter unlocks at level 5 and names Flying. No effect names Armoured, so it is left out.
  EXPECT_EQ(UserDataUtils::GetEnemyTypesAdvantages(&rex, &owned, content, {"Flying", "Armoured"}),
            List<Text>{"Flying"});
  owned.data.level = 4;
  EXPECT_TRUE(UserDataUtils::GetEnemyTypesAdvantages(&rex, &owned, content, {"Flying"}).empty());
}

TEST_F(CharacterRulesTest, AttributesGrowWithLevelMasteryAndUnlockedPassives) {
  player.profile.masteries["M1"].level = 3;
  // 100 base attack, 10 * 9 from Growth and 3 from the mastery's Drill make 193. Hunter changes
  // the damage ratio, which is no part of the attack.
  EXPECT_EQ(RosterUtils::GetCharacterAttack(rex, content, player, nullptr, &owned), 193);
  const FormulaOffsets preview{{"Level", 1}, {"Mastery", 2}};
  // Both offsets apply at once: 100 + 10 * 10 + (3 + 2) = 205.
  EXPECT_EQ(RosterUtils::GetCharacterAttack(rex, content, player, &preview, &owned), 205);
  EXPECT_EQ(RosterUtils::GetCharacterMaxHealth(rex, content, player, nullptr, &owned), 1000);
  // Rank 2 unlocks Rage, whose Fury adds half of the 1000 health.
  const FormulaOffsets nextRank{{"Rank", 1}};
  EXPECT_EQ(RosterUtils::GetCharacterMaxHealth(rex, content, player, &nextRank, &owned), 1500)
      << "a preview counts the passive ability of that rank";

  // One that isn't owned has level 1 and all its passive abilities.
  EXPECT_EQ(RosterUtils::GetCharacterAttack(rex, content, player, nullptr, nullptr), 113);
  // Fury counts here although Rage asks for rank 2.
  EXPECT_EQ(RosterUtils::GetCharacterMaxHealth(rex, content, player, nullptr, nullptr), 1500);
}

TEST_F(CharacterRulesTest, PowerDependsOnTheMissionsFaction) {
  BonusDamageRatioAgainstFaction bonus;
  const auto power = [&](FactionTag faction) {
    return PowerRatingUtils::GetPowerRating(content, &owned, nullptr, player, nullptr, faction, &bonus);
  };
  // Attack 190 * 0.5 is 95 and health 1000 * 0.125 is 125. Hunter raises only the attack part
  // against Goliath: 95 * 1.25 + 125 = 243.75.
  EXPECT_EQ(power(FactionTag::Goliath), 244) << "243.75, rounded up";
  // Feud adds 0.5 against this faction: 95 * 1.5 + 125 = 267.5, rounded up.
  EXPECT_EQ(power(FactionTag::FangForce), 268);
  // The data spells this one "evotech", which does not match the tag, so the plain 95 + 125
  // remains.
  EXPECT_EQ(power(FactionTag::EvoTech), 220);
  EXPECT_EQ(bonus.Faction, FactionTag::FangForce);
  EXPECT_EQ(PowerRatingUtils::GetPowerRating(content, nullptr, nullptr, player), 1);

  EXPECT_EQ(PowerRatingUtils::GetDifficultyRating(content, 99, 100), "Hard");
  // A ratio equal to minRatio belongs to the range and one equal to maxRatio does not: 1 is no
  // longer Hard, and 9 is no longer Easy.
  EXPECT_EQ(PowerRatingUtils::GetDifficultyRating(content, 100, 100), "Easy");
  EXPECT_EQ(PowerRatingUtils::GetDifficultyRating(content, 900, 100), "");
  // A required power of 0 must still give a rating, not an endless ratio that would fall outside
  // every range.
  EXPECT_EQ(PowerRatingUtils::GetDifficultyRating(content, 1, 0), "Easy");
}

TEST_F(CharacterRulesTest, DescriptionsShowValuesAndWhatTheNextLevelAdds) {
  FakeTexts texts;
  // A key without a text comes back as the key with its arguments in brackets, which lets the
  // tests see what was passed. "broken" can't be formatted.
  texts.texts = {{"float_number", "{0:0}"}, {"max", "{0} at most"}, {"broken", "{"}};
  // These caps, not the limits in the content, decide when a value is shown as final.
  const FormulaOffsets caps{{"Level", 10}, {"Rank", 3}};
  const AbilityDisplayContext context{texts, player, content, &rex, "M1", nullptr, &caps};
  const auto describe = [&](List<DisplaySource> sources) {
    return RosterUtils::GetAbilityDisplayLocalization({.unlockType = "Ability",
                                                       .unlockSourceId = "Rage",
                                                       .displaySources = sources,
                                                       .localizationKey = "text"},
                                                      context);
  };
  DisplaySource growth{
      .type = "Effect", .contentId = "Growth", .localizationKey = "vs", .maxLevelLocalizationKey = "max"};
  DisplaySource byRank{.type = "Effect", .contentId = "ByRank"};

  EXPECT_EQ(describe({}), "text");
  // At level 9 Growth gives 90, and level 10 would add 10.
  EXPECT_EQ(describe({growth}), "text(vs(90, 10))");
  // Sources with the same index are added up before they are shown: 90 + 1 now, and 10 + 1 more at
  // the next step.
  EXPECT_EQ(describe({growth, byRank}), "text(vs(91, 11))");
  EXPECT_EQ(describe({{.type = "Effect", .contentId = "Steady", .localizationKey = "vs"}}), "text(vs(3, 0))")
      << "the next level adds nothing";
  // Indexes 0 and 2 are filled, so the gap at 1 becomes an empty argument and the later ones keep
  // their places.
  EXPECT_EQ(describe({{.type = "Effect", .contentId = "Hunter", .isPercentage = true},
                      {.index = 2, .type = "Effect", .contentId = "Burn"}}),
            "text(25, , dinoRoster_Tag_Fire_title)");
  EXPECT_EQ(describe({{.type = "Condition", .contentId = "Prey"}}), "text(dinoRoster_Tag_Goliath_title)");
  EXPECT_EQ(describe({{.type = "Condition", .contentId = "Nowhere"}}), "text()");

  // The ability is locked until rank 2.
  EXPECT_EQ(describe({{.type = "Condition", .contentId = "Odds"}}), "text(20)");
  // An effect shows its value at the present rank, 1, unless the source asks for the prediction.
  // Then it uses the rank that unlocks the ability and shows 2.
  EXPECT_EQ(describe({byRank}), "text(1)");
  byRank.shouldPredictUnlockValue = true;
  EXPECT_EQ(describe({byRank}), "text(2)");

  // The level now equals the cap, so the text for the highest level replaces "vs" and nothing is
  // said of a next one.
  owned.data.level = 10;
  EXPECT_EQ(describe({growth}), "text(100 at most)");
  // A text that can't be formatted falls back to the bare number.
  growth.maxLevelLocalizationKey = "broken";
  EXPECT_EQ(describe({growth}), "text(100)");
}

}  // namespace
}  // namespace Tessarin
