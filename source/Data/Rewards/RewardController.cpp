/*
 * Answers questions about rewards from the game's definitions and the session's player, without
 * changing either. Lookups by id serve the rest, including RaritySearch, which walks collections
 * and loot tables depth-first until a loot item fits the granted reward. The three rarity methods
 * share that search and differ in where it starts: at the group named in the granted reward's
 * data, at a reward, or at a loot item. A RewardPath records the containers entered so far, so one
 * that contains itself isn't entered again.
 */
#include "Data/Rewards/RewardController.h"

#include "Data/Rewards/RewardPath.h"
#include "Data/Rewards/RewardsUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"

namespace Tessarin {
namespace {

// Searches collections and loot tables for the entry from which a granted reward was drawn.
struct RaritySearch {
  // Both are references, so a search must not outlive the call that builds it.
  const RewardController& rewards;
  const RewardController::ReceivedReward& received;

  // The collection joins the path before its entries are searched; without that, a collection that
  // contains itself would recurse forever.
  std::optional<Text> In(const RewardCollection& collection, const RewardPath& path) const {
    for (const Reward& reward : collection.rewards)
      if (auto rarity = In(reward, path.Into(&collection))) return rarity;
    return std::nullopt;
  }

  std::optional<Text> In(const LootTable& table, const RewardPath& path) const {
    for (const LootItem& item : table.lootItems)
      if (auto rarity = In(item, path.Into(&table))) return rarity;
    return std::nullopt;
  }

  // Collections and tables don't land here, because a non-template overload wins when both match
  // equally well.
  template <class Entry>  // A Reward, which has no rarity of its own, or a LootItem.
  std::optional<Text> In(const Entry& entry, const RewardPath& path) const {
    // Once a container is entered, its result is final, even an empty one, and the entry itself
    // isn't compared. Only when it can't be entered does the comparison below run.
    if (entry.type == Constants::RewardTypes::kCollection)
      if (const auto* collection = path.UnlessOpen(rewards.TryGetCollection(entry.id)))
        return In(*collection, path);
    if (entry.type == Constants::RewardTypes::kLootTable)
      if (const auto* table = path.UnlessOpen(rewards.TryGetLootTable(entry.id))) return In(*table, path);
    // The amount must be equal too, since the same id can occur with several amounts and rarities.
    // A granted 100 doesn't match an item that gives 50.
    if constexpr (std::same_as<Entry, LootItem>)
      if (entry.id == received.id && entry.amount == static_cast<float>(received.amount)) return entry.rarity;
    return std::nullopt;
  }
};

bool RaisesCurrency(const VIP& vip, const Reward& reward, const List<Text>& perkSources) {
  return reward.type == Constants::RewardTypes::kCurrency &&
         std::ranges::any_of(vip.perks, [&](const SubscriptionPerk& perk) {
           // One and the same perk must have both the currency and the source.
           return perk.currencyId == reward.id && RewardsUtils::HasAnySource(perk, perkSources);
         });
}

bool IsRequiredFor(const VIP& vip, const Reward& reward) {
  return std::ranges::any_of(reward.itemSpecificData.requirements, [&](const Requirement& requirement) {
    // Only the first value is compared, so the content must give this requirement at least one.
    return requirement.type == "ActiveSubscription" && requirement.values.front() == vip.id;
  });
}

}  // namespace

const RewardCollection* RewardController::TryGetCollection(std::string_view id) const {
  return _gameDefinitions->GetGameContent().RewardCollections.find(id);
}

const LootTable* RewardController::TryGetLootTable(std::string_view id) const {
  return _gameDefinitions->GetLootTables().find(id);
}

Text RewardController::GetRewardsCurrencyGroup(std::string_view itemId) const {
  for (const Currency& currency : _gameDefinitions->GetCurrencies())
    if (currency.id == itemId) return currency.currencyGroup.view();
  return "";
}

bool RewardController::IsGacha(std::string_view type, std::string_view id) const {
  // The type is checked before the lookup, so an item that merely shares its id with a collection
  // isn't taken for a gacha.
  const RewardCollection* collection =
      type == Constants::RewardTypes::kCollection ? TryGetCollection(id) : nullptr;
  return collection && collection->IsGacha();
}

bool RewardController::IsRewardAffectedByVIP(const Reward& reward, const List<Text>& vipPerkSources) const {
  return std::ranges::any_of(_gameDefinitions->GetGameContent().VIPs, [&](const auto& each) {
    const VIP& vip = each.value;
    // Subscriptions that aren't active are skipped first, so a reward that requires one the player
    // lacks doesn't count as affected. The perk sources have no influence on the requirement
    // check.
    return _player->IsSubscribed(vip.id) &&
           (RaisesCurrency(vip, reward, vipPerkSources) || IsRequiredFor(vip, reward));
  });
}

bool RewardController::ValidateRewardRequirements(const Reward& reward) const {
  return RewardsUtils::ValidateRewardRequirements(reward, *_player, _gameDefinitions->GetGameContent());
}

void RewardController::GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards,
                                           bool openGacha) const {
  RewardsUtils::GetRewardsToDisplay(allRewards, displayedRewards, openGacha, *_player,
                                    _gameDefinitions->GetGameContent());
}

std::optional<Text> RewardController::TryGetReceivedRewardRarity(const ReceivedReward& receivedReward) const {
  const Json& groupId = receivedReward.itemSpecificData["groupId"];
  if (!groupId.isText()) return std::nullopt;
  const RaritySearch search{*this, receivedReward};
  // Collections take precedence: when one has this id, a loot table with the same id isn't
  // searched, even if the collection gives no rarity.
  if (const RewardCollection* collection = TryGetCollection(groupId.text()))
    return search.In(*collection, {});
  const LootTable* table = TryGetLootTable(groupId.text());
  return table ? search.In(*table, {}) : std::nullopt;
}

std::optional<Text> RewardController::TryGetRewardRarity(const ReceivedReward& receivedReward,
                                                         const Reward& reward) const {
  // A reward can't match by itself, so a plain one gives no rarity; only loot items below it can.
  return RaritySearch{*this, receivedReward}.In(reward, {});
}

std::optional<Text> RewardController::TryGetLootItemRarity(const ReceivedReward& receivedReward,
                                                           const LootItem& lootItem) const {
  // Here the starting entry can match directly, because a loot item has a rarity.
  return RaritySearch{*this, receivedReward}.In(lootItem, {});
}

}  // namespace Tessarin
