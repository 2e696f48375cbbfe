/*
 * Flattens rewards, which can nest collections and loot tables to any depth, into lines that state
 * what can drop and how likely it is. ContentsListing gathers possible contents for
 * TryGetSortedRewards and FillRewardsFromLootTable, while AddDrops and AddOddsOfTable build one
 * summary per drop for the odds functions. Both walks multiply shares of weight on the way down
 * and carry a RewardPath, so content that contains itself ends there. Results are appended in
 * content order, and a false result leaves the lines added so far in the list.
 * LootItemSummary::CompareTo gives the order for sorting lines, and GroupEntries merges those with
 * the same item id.
 */
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardPath.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "engine/maths/Scalar.h"
#include "engine/text/Culture.h"
#include "engine/text/Parse.h"

namespace Tessarin {
namespace {

constexpr float kHundredPercent = 100;

float GetTotalWeight(const LootTable& table) {
  float total = 0;
  for (const LootItem& item : table.lootItems) total += item.value;
  return total;
}

// Weights are relative to their sum: weights 1 and 3 give shares 0.25 and 0.75. A total of 0 gives
// 0 instead of a division by zero.
float GetShare(const LootItem& item, float totalWeight) {
  return totalWeight == 0 ? 0 : item.value / totalWeight;
}

// With these operators the value itself is the chance in percent; with those of IsLowerLimit it is
// the rest up to 100. Strict and inclusive comparisons count alike.
bool IsUpperLimit(const LootItemRequirement& chance) {
  return chance.operator_ == "lower" || chance.operator_ == "lower_equal";
}
bool IsLowerLimit(const LootItemRequirement& chance) {
  return chance.operator_ == "greater" || chance.operator_ == "greater_equal";
}

// The list of contents and the list of odds treat an invalid trigger chance differently, so each has its own
// function.
float GetTriggerChanceForOdds(const LootItem& item) {
  // The first trigger chance with a readable number decides: "lower" 30 gives 0.3, "greater" 30
  // gives 0.7, and an unknown operator gives 0. Unreadable values are passed over, whereas
  // RewardsUtils::GetTriggerChance throws for them if the operator is known.
  for (const LootItemRequirement& chance : item.requirements) {
    const auto percent = parseFloat(chance.value, invariantCulture);
    if (chance.name != "triggerChance" || !percent) continue;
    if (IsUpperLimit(chance)) return *percent / kHundredPercent;
    return IsLowerLimit(chance) ? 1 - *percent / kHundredPercent : 0;
  }
  return 1;
}

LootItemSummary ToLootLine(const RewardController& rewards, const LootItem& item, float odds) {
  return {
      .Item = item, .Amount = item.amount, .Odds = odds, .GroupId = rewards.GetRewardsCurrencyGroup(item.id)};
}

// Wraps a plain reward in a loot item with odds 1, so that certain and random rewards can share
// one list. NbPicks isn't set here.
LootItemSummary ToCertainLine(const RewardController& rewards, const Reward& reward,
                              const List<Text>& vipPerkSources) {
  const LootItem item{
      .id = reward.id, .type = reward.type, .value = 1, .amount = static_cast<float>(reward.amount)};
  LootItemSummary line = ToLootLine(rewards, item, 1);
  line.IsVIPReward = rewards.IsRewardAffectedByVIP(reward, vipPerkSources);
  return line;
}

// Holds references only, so it must not outlive the call that creates it. The overloads call one
// another: a reward or an item leads to a table or collection, whose entries lead back to them.
// Because all_of stops at the first false, nothing after a failed entry is listed.
struct ContentsListing {
  const RewardController& rewards;
  RewardController::Lines& lines;
  const List<Text>& vipPerkSources;

  bool Add(const List<Reward>& all, const RewardPath& path) const {
    return std::ranges::all_of(all, [&](const Reward& reward) { return Add(reward, path); });
  }

  // A table or collection that is missing or already open is skipped here and counts as success.
  // Inside a loot table, the overload for items reports the same case as a failure.
  bool Add(const Reward& reward, const RewardPath& path) const {
    if (reward.type == Constants::RewardTypes::kLootTable) {
      const LootTable* table = path.UnlessOpen(rewards.TryGetLootTable(reward.id));
      // The amount of a loot table reward is the number of picks from that table, and the pick
      // chance starts at 1.
      return !table || Add(*table, reward.amount, 1, path);
    }
    if (reward.type == Constants::RewardTypes::kCollection) {
      const RewardCollection* collection = path.UnlessOpen(rewards.TryGetCollection(reward.id));
      // The temporary path lives until the whole expression is evaluated, and so through the
      // entire recursion that refers to it.
      return !collection || Add(collection->rewards, path.Into(collection));
    }
    lines.push_back(ToCertainLine(rewards, reward, vipPerkSources));
    return true;
  }

  bool Add(const LootTable& table, std::int32_t picks, float pickChance, const RewardPath& path) const {
    // Items for the fight are left out below, but their weight still counts here. The listed odds
    // then add up to less than 1, which is right because such an item can be picked too.
    const float totalWeight = GetTotalWeight(table);
    return std::ranges::all_of(table.lootItems, [&](const LootItem& item) {
      // The type is tested first, so an unreadable trigger chance on an item for the fight can't
      // throw. For the others the chances multiply: trigger chance 0.5, share 0.25 and pick chance
      // 0.5 give 0.0625.
      return RewardsUtils::IsForTheFightOnly(item.type) ||
             Add(item, picks, RewardsUtils::GetTriggerChance(item) * GetShare(item, totalWeight) * pickChance,
                 path.Into(&table));
    });
  }

  bool Add(const LootItem& item, std::int32_t picks, float odds, const RewardPath& path) const {
    if (item.type == Constants::RewardTypes::kLootTable) {
      const LootTable* table = path.UnlessOpen(rewards.TryGetLootTable(item.id));
      return table && Add(*table, picks, odds, path);
    }
    if (item.type == Constants::RewardTypes::kCollection) {
      const RewardCollection* collection = path.UnlessOpen(rewards.TryGetCollection(item.id));
      return collection && Add(collection->rewards, path.Into(collection));
    }
    // The reference stays valid only until the list grows again, so the line is completed before
    // anything else is added.
    LootItemSummary& line = lines.emplace_back(ToLootLine(rewards, item, odds));
    line.NbPicks = static_cast<float>(picks);
    line.IsVIPReward =
        rewards.IsRewardAffectedByVIP({{item.id, toInt(item.amount), item.type}}, vipPerkSources);
    return true;
  }
};

// Writes the lines of nested tables into the same summary, with their odds scaled by the way
// there. A nested table with trigger chance 0.5 and share 0.25 passes on 0.125, so an item with
// half of its weight gets 0.0625.
bool AddOddsOfTable(const RewardController& rewards, const LootTable& table, LootTableSummary& drop,
                    float odds, const RewardPath& outer) {
  const RewardPath path = outer.Into(&table);
  const float totalWeight = GetTotalWeight(table);
  for (const LootItem& item : table.lootItems) {
    // A collection also becomes a single line here and isn't opened.
    if (item.type != Constants::RewardTypes::kLootTable) {
      drop.Items.push_back(ToLootLine(rewards, item, odds * GetShare(item, totalWeight)));
      continue;
    }
    const LootTable* nested = path.UnlessOpen(rewards.TryGetLootTable(item.id));
    if (!nested) return false;
    // What is missing further down ends only that table's lines.
    AddOddsOfTable(rewards, *nested, drop, GetTriggerChanceForOdds(item) * odds * GetShare(item, totalWeight),
                   path);
  }
  return true;
}

// Adds one summary for a loot table or a plain reward, and as many as its rewards yield for a
// collection. Unlike in ContentsListing, a missing table or collection is a failure at this level
// too.
bool AddDrops(const RewardController& rewards, const Reward& reward, RewardController::Drops& drops,
              const RewardPath& path) {
  if (reward.type == Constants::RewardTypes::kLootTable) {
    const LootTable* table = rewards.TryGetLootTable(reward.id);
    // This path holds collections only, so the table can't be on it yet and needs no UnlessOpen.
    // The summary is created after the null test, so a missing table leaves no empty drop behind.
    return table && AddOddsOfTable(rewards, *table, drops.emplace_back(), 1, path);
  }
  if (reward.type == Constants::RewardTypes::kCollection) {
    const RewardCollection* collection = path.UnlessOpen(rewards.TryGetCollection(reward.id));
    return collection && std::ranges::all_of(collection->rewards, [&](const Reward& each) {
             return AddDrops(rewards, each, drops, path.Into(collection));
           });
  }
  drops.push_back({.Items = {ToCertainLine(rewards, reward, {})}});
  return true;
}

// Names that aren't in the list come last.
std::ptrdiff_t GetPlaceIn(std::initializer_list<std::string_view> order, std::string_view name) {
  return std::ranges::find(order, name) - order.begin();
}

// The ranking mixes group ids, currency ids and reward types, so the key depends on the line. A
// line in the group kDNA ranks 2 whatever its type, other currencies rank by their id, and a key
// that isn't listed ranks 16.
std::ptrdiff_t GetTypeOrder(const LootItemSummary& line) {
  using namespace Constants::Currencies;
  const bool isByGroup = line.GroupId == kDNA || line.GroupId == kBlueprint;
  const Text& key = isByGroup ? line.GroupId : line.Item.type == kCurrency ? line.Item.id : line.Item.type;
  return GetPlaceIn({kGachaKeyCurrency, Constants::RewardTypes::kCharacter, kDNA, kHardCurrency, kHandlerXP,
                     kDinoXP, kSoftCurrency, kBlueprint, kStaminaCurrency, kSquadAccessFree, kSquadAccessPaid,
                     kDynamic, kSanctuary, kCurrency, kExperience, kBasicCurrency},
                    key);
}

// Later parts count only when the earlier ones are equal: kind, then rarity, then the lower odds,
// then the smaller amount, compared as an integer.
auto GetSortKey(const LootItemSummary& line) {
  using namespace Constants::Rarity;
  return std::tuple(GetTypeOrder(line), GetPlaceIn({kLegendary, kEpic, kRare, kCommon}, line.Item.rarity),
                    line.Odds, toInt(line.Amount));
}

}  // namespace

float RewardsUtils::GetTriggerChance(const LootItem& item) {
  const auto* chance =
      std::ranges::find(item.requirements, Text("triggerChance"), &LootItemRequirement::name);
  // The operator is checked before the number is parsed, so an unknown operator means 1 even if
  // the value is unreadable.
  if (chance == item.requirements.end() || !(IsUpperLimit(*chance) || IsLowerLimit(*chance))) return 1;
  const auto percent = parseFloat(chance->value, invariantCulture);
  if (!percent) throw FormatError("the trigger chance of " + item.id + " is no number: " + chance->value);
  return (IsUpperLimit(*chance) ? *percent : kHundredPercent - *percent) * 0.01f;
}

// The odds are floats, so the order is partial; keys that can't be ordered, as with NaN, come out
// as 0.
int LootItemSummary::CompareTo(const LootItemSummary& other) const {
  const auto order = GetSortKey(*this) <=> GetSortKey(other);
  return order < 0 ? -1 : order > 0 ? 1 : 0;
}

bool RewardController::TryGetSortedRewards(const Reward& reward, Lines& possibleRewards,
                                           const List<Text>& vipPerkSources) const {
  return ContentsListing{*this, possibleRewards, vipPerkSources}.Add(reward, {});
}

bool RewardController::TryGetSortedRewards(const List<Reward>& rewards, Lines& possibleRewards,
                                           const List<Text>& vipPerkSources) const {
  return ContentsListing{*this, possibleRewards, vipPerkSources}.Add(rewards, {});
}

// Only the amount of the reward is used, as the number of picks; the table itself comes from the
// caller.
bool RewardController::FillRewardsFromLootTable(const LootTable& lootTable, Lines& possibleRewards,
                                                const Reward& reward, float pickChance,
                                                const List<Text>& vipPerkSources) const {
  return ContentsListing{*this, possibleRewards, vipPerkSources}.Add(lootTable, reward.amount, pickChance,
                                                                     {});
}

void RewardController::GroupEntries(const Lines& lootItems, Lines& lootItemsMerged) {
  // The groups point into lootItems, so lootItemsMerged must be another list: growing the same one
  // could move the lines.
  Map<std::vector<const LootItemSummary*>> groups;
  for (const LootItemSummary& line : lootItems) groups[line.Item.id].push_back(&line);
  for (const auto& [id, lines] : groups) {
    float least = std::numeric_limits<float>::infinity();
    float expected = 0;
    for (const LootItemSummary* line : lines) {
      least = std::min(least, line->Amount);
      // The sum is the expected amount: odds 0.5, 4 picks and amount 10 add 20. The lower bound of
      // 1 keeps a line with 0 picks from dropping out.
      expected += line->Odds * std::max(line->NbPicks, 1.0f) * line->Amount;
    }
    // The merged line takes its other fields, including the odds, from the first line of the
    // group. The amount isn't less than the smallest single one: odds 0.1 for 50 pieces would give
    // 5, but 50 is shown.
    lootItemsMerged.emplace_back(*lines.front()).Amount = std::max(expected, least);
  }
}

bool RewardController::TryGetSortedOdds(const Reward& reward, Drops& lootTableSummaries) const {
  return AddDrops(*this, reward, lootTableSummaries, {});
}

// Adds one entry per reward, in the same order. At the first failure the drops of that reward are
// discarded, while the entries before it stay.
bool RewardController::TryGetSortedOdds(const List<Reward>& rewards,
                                        std::vector<Drops>& lootTableSummaries) const {
  for (const Reward& reward : rewards) {
    Drops drops;
    if (!TryGetSortedOdds(reward, drops)) return false;
    lootTableSummaries.push_back(std::move(drops));
  }
  return true;
}

// The given odds scale the whole table; 1 stands for a table that is certain to be opened.
bool RewardController::FillOddsFromLootTable(const LootTable& lootTable, LootTableSummary& lootItemSummaries,
                                             float odds) const {
  return AddOddsOfTable(*this, lootTable, lootItemSummaries, odds, {});
}

}  // namespace Tessarin
