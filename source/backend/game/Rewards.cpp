/*
 * Turns the rewards that the content describes into concrete ones and books them on the player.
 * draw runs them through a Lottery, which resolves loot tables and collections recursively and
 * changes nothing but the random generator. grant lists the results in the answer and passes each
 * to the code for its type. The two steps are separate so that rewards can be drawn at one time
 * and granted later, as squad missions do, while give does both at once.
 */
#include "backend/game/Rewards.h"

#include "Data/Rewards/RewardPath.h"
#include "Data/Rewards/RewardsUtils.h"
#include "GameData/LootTables.h"
#include "Utilities/Constants/Rewards.h"
#include "backend/game/Calendars.h"
#include "backend/game/Characters.h"
#include "backend/game/Leaderboards.h"
#include "backend/game/Levels.h"
#include "engine/core/Guid.h"

namespace backend::game {
namespace {

namespace RewardType = Constants::RewardTypes;

// Collects the results of one draw in drawn. add, roll and unpack call each other until only plain
// rewards are left, and the path carries the containers that are open at the moment.
class Lottery {
 public:
  Lottery(const Player& player, Random& random) : player_(player), random_(random) {}

  // The origin is the table or crate that the reward stands in.
  void add(Reward reward, const RewardMetaData* origin = nullptr, const RewardPath& path = {}) {
    // Requirements are tested at each level of nesting, so a reward that isn't met drops out
    // together with its contents.
    if (reward.amount <= 0 || !player_.meets(reward.itemSpecificData.requirements)) return;
    if (reward.type == RewardType::kCharacter && player_.record.characters.contains(reward.id)) return;
    if (reward.type == RewardType::kLootTable) {
      const LootTable& table = open(player_.definitions.GetLootTables(), reward, path);
      // The amount of a table is its number of draws: an amount of 3 rolls three times, and each
      // roll may give something else or nothing.
      for (std::int32_t i = 0; i < reward.amount; ++i) roll(table, origin, path.Into(&table));
    } else if (reward.type == RewardType::kCollection) {
      const RewardCollection& collection = open(player_.content.RewardCollections, reward, path);
      for (std::int32_t i = 0; i < reward.amount; ++i) unpack(collection, origin, path.Into(&collection));
    } else {
      // The client would test the requirements again, and hide the prize of a first victory once that is counted.
      reward.itemSpecificData.requirements = {};
      // The outer table or crate replaces the reward's own data, so the client can tell where it
      // came from.
      if (origin) reward.itemSpecificData = *origin;
      drawn.push_back(std::move(reward));
    }
  }

  List<Reward> drawn = noItems;

 private:
  template <class Container>
  static const Container& open(const Map<Container>& containers, const Reward& reward,
                               const RewardPath& path) {
    constexpr std::int32_t mostDraws = 10'000;
    // The limit bounds the loops in add, which run once per unit of the amount.
    if (reward.amount > mostDraws) throw Refusal::ofInput("too many of " + reward.id + " at once");
    // A container that is already open on this path comes back as null. Without this test, one
    // that contains itself would recurse without end.
    const Container* container = path.UnlessOpen(&lookUp(containers, reward.id, reward.type));
    return container ? *container : throw Refusal::ofUnknown(reward.id + " contains itself");
  }

  void roll(const LootTable& table, const RewardMetaData* origin, const RewardPath& path) {
    const LootItem* item = pick(table.lootItems);
    // There are two chances: the weights choose the item, and its trigger chance then decides
    // whether it is given at all.
    if (!item || random_.fraction() >= RewardsUtils::GetTriggerChance(*item)) return;
    // The table only counts as the origin when there is no outer one, so loot from a table within
    // a crate stays with the crate.
    const RewardMetaData own{.groupId = table.id};
    add({{item->id, toInt(item->amount), item->type}}, origin ? origin : &own, path);
  }

  // Picks an item with a probability in proportion to its value. With the values 1 and 3 and a
  // fraction of 0.5, place is 2. That isn't below 1, so 1 is subtracted, and the remaining 1 is
  // below 3: the second item wins. An empty list, or one with only zeros, gives null.
  const LootItem* pick(const List<LootItem>& items) {
    double total = 0;
    for (const LootItem& item : items) total += item.value;
    double place = random_.fraction() * total;
    for (const LootItem& item : items) {
      if (place < item.value) return &item;
      place -= item.value;
    }
    return nullptr;
  }

  // A crate within a crate is opened with the outer one.
  void unpack(const RewardCollection& collection, const RewardMetaData* origin, const RewardPath& path) {
    const RewardMetaData crate{.groupId = collection.id, .groupUniqueId = newGuid()};
    // An origin without a groupUniqueId is a loot table and not a crate, so a crate drawn from a
    // table still gets its own entry.
    if (collection.type == "gacha" && (!origin || origin->groupUniqueId.empty())) {
      drawn.push_back({{collection.id, 1, RewardType::kCollection}, crate});
      // The pointer refers to a local variable, which lives until the loop below is done.
      origin = &crate;
    }
    for (const Reward& content : collection.rewards) add(content, origin, path);
  }

  const Player& player_;
  Random& random_;
};

void grantOne(Player& player, const Reward& reward) {
  const auto& [id, amount, type] = static_cast<const Cost&>(reward);
  if (type == RewardType::kCurrency || type == RewardType::kShard || type == RewardType::kBlueprint)
    return player.changeBalance(id, amount);
  if (type == RewardType::kWalletTier) return player.raiseTier(id, amount);
  if (type == RewardType::kInventory || type == RewardType::kItem) return player.changeStock(id, amount);
  if (type == RewardType::kCharacter) return addCharacter(player, id);
  if (type == RewardType::kExperiencePoints) return gainExperience(player, id, amount);
  if (type == RewardType::kLevel) return gainLevels(player, id, amount);
  if (type == RewardType::kCalendar) return ownCalendar(player, id);
  if (type == RewardType::kLeaderboard) return addScore(player, id, amount);
  // A crate is followed by its contents, and the others are used up within the fight.
  const std::string_view keepNothing[] = {RewardType::kCollection, RewardType::kEffect,
                                          RewardType::kHeroAbility, RewardType::kCompanionAbility,
                                          RewardType::kHeroAndCompanionAbility};
  // A type that is neither granted above nor listed here is refused, so a new type in the content
  // can't be lost silently.
  if (std::ranges::count(keepNothing, type.view()) == 0)
    throw Refusal::ofUnknown("there are no rewards of the type " + type);
}

}  // namespace

List<Reward> draw(const Player& player, const List<Reward>& rewards, Random& random) {
  Lottery lottery(player, random);
  for (const Reward& reward : rewards) lottery.add(reward);
  return std::move(lottery.drawn);
}

void grant(Player& player, const List<Reward>& drawn) {
  for (const Reward& reward : drawn) {
    // The reward is listed before it is granted, so whatever the granting itself adds to the
    // answer stands behind it.
    player.answer.rewards.push_back(reward);
    grantOne(player, reward);
  }
}

List<Reward> give(Player& player, const List<Reward>& rewards) {
  // One generator serves the whole list, so a call advances the player's seed once for the draw,
  // however many rewards there are.
  Random random = player.newRandom();
  List<Reward> drawn = draw(player, rewards, random);
  grant(player, drawn);
  return drawn;
}

List<Reward> multiplied(List<Reward> rewards, std::int64_t factor) {
  // The factor has 64 bits, so the product is formed in 64 bits and capped afterwards.
  for (Reward& reward : rewards) reward.amount = capped(reward.amount * factor);
  return rewards;
}

List<Reward> asContentRewards(const List<Models::Reward>& rewards) {
  List<Reward> converted = noItems;
  RewardsUtils::FromAldoranToDataModels(rewards, converted);
  return converted;
}

List<Models::ReceivedReward> asReceivedRewards(const List<Reward>& rewards) {
  List<Models::ReceivedReward> converted = noItems;
  for (const Reward& reward : rewards) converted.push_back(RewardsUtils::ToReceivedReward(reward));
  return converted;
}

}  // namespace backend::game
