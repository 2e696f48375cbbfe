/*
 * Checks the whole life of a reward: the odds shown for crates and loot tables, claiming, display,
 * subscription perks and the rewards of a level up. The fixture defines small content with nested,
 * looping and faulty entries, and helpers turn results into short texts so that order, amounts and
 * odds are compared at once. Events are written to one shared string. The player has no
 * subscription until a test grants one.
 */
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "engine/text/Format.h"
#include "support/LoopTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class RewardsTest : public LoopTest {
 protected:
  RewardsTest() {
    definitions->Define("currency", R"([{"id": "DNA_Rex", "currencyGroup": "DNA"}])");
    // An entry's value is its weight within its table: in Top they are 1, 2 and 1, so SC has 2 / 4
    // = 0.5. The triggerChance of 20 multiplies Middle's 1 / 4 by 0.2. Ring contains itself, and
    // Garbled has a chance that is no number.
    definitions->Define("lootTable", R"([
      {"id": "Top", "lootItems": [
        {"id": "Middle", "type": "lootTable", "value": 1, "requirements": [{"name": "triggerChance", "operator": "lower", "value": "20"}]},
        {"id": "SC", "type": "currency", "value": 2, "amount": 10, "rarity": "Common"}, {"id": "Haste", "type": "Effect", "value": 1}]},
      {"id": "Middle", "lootItems": [{"id": "Bottom", "type": "lootTable", "value": 1}, {"id": "SC", "type": "currency", "value": 1, "amount": 400, "rarity": "Rare"}]},
      {"id": "Bottom", "lootItems": [{"id": "DNA_Rex", "type": "currency", "value": 1, "amount": 3, "rarity": "Epic"}]},
      {"id": "Weightless", "lootItems": [{"id": "SC", "amount": 1}]},
      {"id": "Ring", "lootItems": [{"id": "SC", "value": 1, "amount": 1}, {"id": "Ring", "type": "lootTable", "value": 1}]},
      {"id": "Garbled", "lootItems": [{"id": "Bottom", "type": "lootTable", "value": 1, "requirements": [{"name": "triggerChance", "operator": "greater", "value": "often"}]}]}])");
    rewards->OnRewardPickedUp.add(&log, [this](const Reward& reward) { story += reward.id + " "; });
    rewards->OnEffectClaimed.add(&log, [this](const Text& id) { story += "effect:" + id + " "; });
    rewards->OnAbilityClaimed.add(
        &log, [this](bool isHero, const Text& id) { story += (isHero ? "hero:" : "companion:") + id + " "; });
  }

  static std::string OddsOf(const RewardController::Lines& lines) {
    // The invariant culture keeps the decimal point independent of the machine's language.
    std::string text;
    for (const LootItemSummary& line : lines)
      text += format(invariantCulture, "{0} {1:0.##} at {2:0.###}; ", line.Item.id, line.Amount, line.Odds);
    return text;
  }
  std::string Contents(const Reward& reward) const {
    RewardController::Lines lines;
    // A false result still leaves the lines found so far, so the text shows both them and the word
    // missing.
    const bool isWhole = rewards->TryGetSortedRewards(reward, lines);
    return OddsOf(lines) + (isWhole ? "" : "missing");
  }
  std::string Drops(const Reward& reward) const {
    RewardController::Drops drops;
    const bool isWhole = rewards->TryGetSortedOdds(reward, drops);
    std::string text;
    // Each bracket holds the items of one drop, so rewards of the same crate stay apart.
    for (const LootTableSummary& drop : drops) text += "[" + OddsOf(drop.Items) + "]";
    return text + (isWhole ? "" : "missing");
  }

  // Members are initialised in the order of their declaration, and the content and the controller
  // below are built from this one.
  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  // Formula x returns its input, so a value of "x" gives the level or rank itself. Loop contains
  // itself, and Lost is named as a reward but defined nowhere.
  const GameContent& content = definitions->DefineContent(R"(
    "GameConstants": {"Default": {"sanctuaryXpProgressionId": "Levels"}},
    "Formulas": {"x": {"type": "Linear", "param1": 1}},
    "RewardCollections": {
      "Crate": {"type": "gacha", "rewards": [{"id": "Top", "type": "lootTable", "amount": 2}, {"id": "HC", "type": "currency", "amount": 1}]},
      "Bundle": {"rewards": [{"id": "X", "amount": 1}, {"id": "Inner", "type": "collection", "amount": 1}, {"id": "Z", "amount": 1}]},
      "Inner": {"rewards": [{"id": "Y", "amount": 1}]},
      "Loop": {"rewards": [{"id": "SC", "amount": 1}, {"id": "Loop", "type": "collection", "amount": 1}]}},
    "XpProgressions": {"Levels": {"xpProgressions": [{"maxLevel": 10, "progressionRewardsArrayId": "Early"}, {"maxLevel": 20, "progressionRewardsArrayId": "Late"}]}},
    "Masteries": {"M1": {"xpProgression": "Levels"}},
    "Ranks": {"Ranks": {"progressionRewardsArrayId": "Ranked"}},
    "ProgressionRewards": {
      "Early": {"progressionRewards": [
        {"id": "Bundle", "type": "collection", "value": "1", "unlock": {"type": "Level", "minValue": 2, "maxValue": 2}},
        {"id": "Crate", "type": "collection", "value": "1", "unlock": {"type": "Level", "minValue": 3, "maxValue": 3}},
        {"id": "Lost", "type": "collection", "value": "1", "unlock": {"type": "Level", "minValue": 3, "maxValue": 3}},
        {"id": "Loop", "type": "collection", "value": "1", "unlock": {"type": "Level", "minValue": 4, "maxValue": 4}},
        {"id": "Bundle", "type": "collection", "value": "x", "progressionType": "Mastery", "unlock": {"type": "Mastery", "minValue": 5}}]},
      "Late": {"progressionRewards": [{"id": "SC", "value": "x", "progressionType": "Level"}]},
      "Ranked": {"progressionRewards": [{"id": "SC", "value": "99"}, {"id": "Sanctuary", "value": "x", "progressionType": "Rank"}]}},
    "ChapterGroups": {"Hunt": {"category": "Event", "chapters": [{"identifier": "Hunt", "perkSources": ["Boss"], "missions": [{"identifier": "Lair"}]}]}},
    "VIPs": {"Club": {"id": "Club", "perks": [
      {"currencyId": "SC", "type": "Multiplication", "value": 1.5, "sources": [{"id": "EventMission"}]},
      {"currencyId": "SC", "type": "Division", "value": 0, "sources": [{"id": "EventMission"}]},
      {"currencyId": "SC", "type": "Addition", "value": 10, "sources": [{"id": "Boss"}]},
      {"currencyId": "HC", "type": "Division", "value": 2, "sources": [{"id": "Boss"}]},
      {"currencyId": "Key", "type": "Addition", "value": 1, "sources": [{"id": "Boss"}]},
      {"currencyId": "XP", "type": "Multiplication", "value": 9, "sources": [{"id": "SquadMission"}]}]}})");
  const std::shared_ptr<FakePlayer> player = std::make_shared<FakePlayer>();
  // Must stay below definitions and player, which it is given here.
  const std::shared_ptr<RewardController> rewards = std::make_shared<RewardController>(definitions, player);
  // A reward with this requirement counts only for a player subscribed to Club.
  const RewardMetaData forMembers{
      .requirements = {{.operator_ = "AND", .type = "ActiveSubscription", .values = {"Club"}}}};
  std::string story;
};

TEST_F(RewardsTest, OddsMultiplyAllTheWayDownAndAChanceLowersOnlyItsEntry) {
  const Reward crate{{"Crate", 1, "collection"}};
  // Middle's 0.25 * 0.2 = 0.05 is halved between its two entries, giving 0.025 each. What the
  // chance takes away is not given to SC or Haste. Top's amount of 2 does not change the odds, and
  // the effect has no line here.
  EXPECT_EQ(Contents(crate), "DNA_Rex 3 at 0.025; SC 400 at 0.025; SC 10 at 0.5; HC 1 at 1; ");
  // The drops do list the effect; its entry has no amount, hence the 0.
  EXPECT_EQ(Drops(crate),
            "[DNA_Rex 3 at 0.025; SC 400 at 0.025; SC 10 at 0.5; Haste 0 at 0.25; ][HC 1 at 1; ]");
}

TEST_F(RewardsTest, LinesOfOneItemMergeAndSortByTheirKind) {
  RewardController::Lines lines, merged;
  rewards->TryGetSortedRewards(List<Reward>{{{"Odd", 1, "odd"}}, {{"Crate", 1, "collection"}}}, lines);
  RewardController::GroupEntries(lines, merged);
  std::sort(merged.begin(), merged.end());
  // The SC lines of 400 and 10 become one, with the lower of their odds. An unknown type keeps a
  // line of its own and comes last.
  EXPECT_EQ(OddsOf(merged), "DNA_Rex 3 at 0.025; HC 1 at 1; SC 30 at 0.025; Odd 1 at 1; ");
  // Rarity is compared before odds, so the Legendary item comes first although its odds are
  // higher.
  EXPECT_LT((LootItemSummary{.Item = {.rarity = "Legendary"}, .Odds = 1}),
            LootItemSummary{.Item = {.rarity = "Epic"}});
}

TEST_F(RewardsTest, ContentThatIsAtFaultComesToAnEnd) {
  // The search stops where Ring meets itself: the SC line with 1 / 2 remains, and the result is
  // reported as incomplete.
  EXPECT_EQ(Contents({{"Ring", 1, "lootTable"}}), "SC 1 at 0.5; missing");
  EXPECT_EQ(Drops({{"Ring", 1, "lootTable"}}), "[SC 1 at 0.5; ]missing");
  // For a collection within itself only the drops report something missing; the sorted rewards
  // just end.
  EXPECT_EQ(Contents({{"Loop", 1, "collection"}}), "SC 1 at 1; ");
  EXPECT_EQ(Drops({{"Loop", 1, "collection"}}), "[SC 1 at 1; ]missing");
  // The entry has no value, so the weights add up to 0 and the odds are 0 instead of a division by
  // zero.
  EXPECT_EQ(Contents({{"Weightless", 1, "lootTable"}}), "SC 1 at 0; ");
  // Only the sorted rewards fail on the chance that can't be read; the drops show the entry with
  // its full weight.
  EXPECT_THROW(Contents({{"Garbled", 1, "lootTable"}}), FormatError);
  EXPECT_EQ(Drops({{"Garbled", 1, "lootTable"}}), "[DNA_Rex 3 at 1; ]");
}

TEST_F(RewardsTest, ARewardHasTheRarityOfTheEntryWithItsAmount) {
  const auto rarity = [&](int amount, const char* group) {
    return rewards
        ->TryGetReceivedRewardRarity(
            RewardsUtils::ToReceivedReward({{"SC", amount, "currency"}, {.groupId = group}}))
        .value_or("none");
  };
  // The amount tells entries of one id apart: 400 lies in Middle, two steps below the crate, and
  // 10 directly in Top. The group may be a collection or a loot table.
  EXPECT_EQ(rarity(400, "Crate"), "Rare");
  EXPECT_EQ(rarity(10, "Top"), "Common");
  EXPECT_EQ(rarity(11, "Crate"), "none");
  // No entry matches, so the search goes through the whole ring and must still end.
  EXPECT_EQ(rarity(11, "Ring"), "none");
  EXPECT_EQ(rarity(1, "Loop"), "none");
}

TEST_F(RewardsTest, AClaimGoesByTheRewardsType) {
  List<ClaimableReward> found{{{{"SC", 5, "currency"}, {.rewardUniqueId = "r1"}}},
                              {{{"Key", 1, "Item"}}},
                              {{{"Haste", 1, "Effect"}}},
                              {{{"Roar", 1, "HeroAndCompanionAbility"}}},
                              {{{"Bite", 1, "CompanionAbility"}}},
                              {{{"Odd", 1, "odd"}}},
                              {{{"HC", 1, "currency"}, forMembers}}};
  log.expect("Reward type 'odd' not yet implemented.");
  rewards->ClaimRewards(found);
  // HeroAndCompanionAbility raises the event twice, first for the hero and then for the companion.
  EXPECT_EQ(story, "SC Key effect:Haste hero:Roar companion:Roar companion:Bite ");
  // An unknown type is logged and still marked as claimed, whereas the reward for members stays
  // unclaimed without a subscription.
  EXPECT_TRUE(found[5].isClaimed);
  EXPECT_FALSE(found[6].isClaimed);
  // Rewards without a unique id add nothing to this list.
  EXPECT_EQ(rewards->GetCollectedRewardUniqueIds(), List<Text>{"r1"});
}

TEST_F(RewardsTest, AWavesRewardsCountOnlyWhenItIsCompleted) {
  // Shared, so the test sees the claim on the same object that the controller holds.
  const Shared<ClaimableReward> coins = ClaimableReward{{{"SC", 5, "currency"}}};
  rewards->ClaimRewards({coins, ClaimableReward{{{"Haste", 1, "Effect"}}}}, 1);
  rewards->ClaimReward(ClaimableReward{{{"HC", 1, "currency"}}}, 2);
  // Picking up within a wave raises the events at once but leaves the reward unclaimed until the
  // wave is claimed.
  EXPECT_FALSE(coins->isClaimed);

  // Claims the wave again while it is being claimed; its coins must still be collected only once.
  rewards->OnRewardPickedUp.add(&log, [&](const Reward&) { rewards->ClaimWaveRewards(1); });
  rewards->ClaimWaveRewards(std::vector{1, 7});
  // Drops what is left of wave 2, so claiming it afterwards yields nothing. Wave 7 has no rewards
  // and is passed over.
  rewards->ResetWaveRewards();
  rewards->ClaimWaveRewards(2);
  List<Reward> collected;
  rewards->GetCollectedRewards(collected);
  EXPECT_EQ(AmountsOf(collected), "SC 5");
  // SC, Haste and HC are told on pickup, and SC once more when wave 1 is claimed. The effect is
  // not repeated.
  EXPECT_EQ(story, "SC effect:Haste HC SC ");
  EXPECT_TRUE(coins->isClaimed);
}

TEST_F(RewardsTest, WhatCameOutOfOneCrateShowsAsThatCrate) {
  const auto from = [](const char* crate) {
    return RewardMetaData{.groupId = "Crate", .groupUniqueId = crate};
  };
  const List<Reward> all{{{"SC", 5}, from("first")},
                         {{"HC", 2}, from("first")},
                         {{"SC", 7}, from("second")},
                         {{"Bundle", 1, "collection"}},
                         {{"SC", 0}},
                         {{"M4", 9}},
                         {{"Up", 1, "level"}},
                         {{"HC", 9}, forMembers}};
  List<Reward> closed, opened;
  rewards->GetRewardsToDisplay(all, closed, false);
  rewards->GetRewardsToDisplay(all, opened, true);
  // The first crate's two rewards fold into one entry, and the second crate has another
  // groupUniqueId and keeps its own. The zero amount, M4, the level and the reward for members are
  // left out.
  EXPECT_EQ(AmountsOf(closed), "Crate 1, Crate 1, Bundle 1");
  EXPECT_TRUE(rewards->IsRewardAGacha(closed[0]) && !rewards->IsRewardAGacha(closed[2]));
  // Opened, the crates show their contents instead, and the unopened Bundle disappears.
  EXPECT_EQ(AmountsOf(opened), "SC 5, HC 2, SC 7");
  // Both id and amount must match a prediction, so HC 3 keeps neither HC 2 nor HC 9.
  EXPECT_EQ(AmountsOf(RewardsUtils::FilterByPredictedRewards(all, {{{"SC", 7}}, {{"HC", 3}}})), "SC 7");
}

TEST_F(RewardsTest, PerksRaiseTheRewardsOfTheirSourcesForSubscribers) {
  List<Text> sources;
  // Lair lies in an Event group whose chapter names Boss, so the perks for EventMission and for
  // Boss both apply.
  RewardsUtils::FillVIPPerkSources(sources, "Lair", content);
  List<Reward> won{{{"SC", 5, "currency"}}, {{"HC", 5, "currency"}}, {{"XP", 5, "currency"}}};
  RewardsUtils::ApplySubscriptionPerks(won, content.VIPs, sources, *player);
  EXPECT_EQ(AmountsOf(won), "SC 5, HC 5, XP 5");
  EXPECT_FALSE(rewards->IsRewardAffectedByVIP(won[0], sources));

  player->subscriptions = {"Club"};
  RewardsUtils::ApplySubscriptionPerks(won, content.VIPs, sources, *player);
  // SC becomes 5 * 1.5 = 7.5, rounded to 8, and HC 5 / 2 = 2.5, rounded to 3. Division by 0 is
  // skipped, and XP's perk has another source. The addition is an entry of its own, SC 10; Key
  // gets none because no Key was won.
  EXPECT_EQ(AmountsOf(won), "SC 8, HC 3, XP 5, SC 10");
  EXPECT_TRUE(rewards->IsRewardAffectedByVIP(won[0], sources));
  EXPECT_FALSE(rewards->IsRewardAffectedByVIP(won[2], sources));
  // A reward that requires the subscription counts as affected even without a source.
  EXPECT_TRUE(rewards->IsRewardAffectedByVIP({{"XP"}, forMembers}, {}));
}

TEST_F(RewardsTest, LevelsShowTheirRewardsWithPlainCollectionsOpened) {
  player->profile = {.sanctuary = {7}, .masteries = {{"M1", {2}}}};
  List<Reward> shown;
  const auto levelUp = [&](int from, int to) {
    // The list is filled anew on each call, so results don't pile up.
    LevelProgressionUtils::FillPlayerLevelUpRewards(from, to, content, *player, shown);
    return AmountsOf(shown);
  };
  // The starting level is excluded, so this covers levels 2 and 3. Bundle is replaced by its
  // contents and Inner is shown after its own, while the gacha stays closed. Lost has no
  // definition and is left out.
  EXPECT_EQ(levelUp(1, 3), "X 1, Y 1, Inner 1, Z 1, Crate 1");
  // Loop is opened once, and the Loop inside it is shown as a plain entry, which ends the
  // recursion.
  EXPECT_EQ(levelUp(3, 4), "SC 1, Loop 1");
  // Level 10 already takes its rewards from Late, so a maxLevel is the first level that its row no
  // longer covers. That also leaves level 21 without rewards.
  EXPECT_EQ(levelUp(9, 12), "SC 10, SC 11, SC 12");
  EXPECT_EQ(levelUp(20, 21), "");

  LevelProgressionUtils::FillMasteryLevelUpRewards(6, content, *player, "M1", shown);
  // The amount is formula x at level 6, not at the 2 in the profile. Here the collection stays
  // closed.
  EXPECT_EQ(AmountsOf(shown), "Bundle 6");
  // Only the Sanctuary entry counts, not SC's 99. Its formula x is taken at 3 + 1 = 4.
  EXPECT_EQ(LevelProgressionUtils::GetSanctuaryXPForRank({.ranksArrayId = "Ranks"}, content,
                                                         &player->Own("Rex", 1, 3), 1),
            4);
}

}  // namespace
}  // namespace Tessarin
