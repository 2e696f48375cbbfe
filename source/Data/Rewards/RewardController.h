#pragma once
#include "Data/Models/Missions.h"
#include "GameData/LootTables.h"
#include "engine/tasks/Service.h"
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// One line of the list of possible rewards.
struct LootItemSummary {
  LootItem Item;
  float Amount = 0;   // The amount that one pick of this line gives.
  float Odds = 0;     // The chance that one pick gives this line, from 0 to 1.
  float NbPicks = 0;  // The number of picks. 0 when no loot table is drawn, and in lists of odds.
  Text GroupId;       // The group of the item's currency; empty when it isn't a currency.
  bool IsVIPReward = false;

  // Returns a negative number when this line is shown first: sorted by kind, rarity, then lower odds and
  // lower amounts.
  int CompareTo(const LootItemSummary& other) const;
  friend bool operator<(const LootItemSummary& a, const LootItemSummary& b) { return a.CompareTo(b) < 0; }
};

// One drop of a reward, which is a block on the screen with the odds.
struct LootTableSummary {
  std::vector<LootItemSummary> Items;
  float Odds = 1;
};

// The session's service for rewards. It keeps what the hero collects in a mission until that is reported, and
// tells screens what a reward can contain. It draws nothing, because that is done by the backend. A
// collection or loot table that contains itself is ignored there.
class RewardController final : public Service {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;
  using Lines = std::vector<LootItemSummary>;
  using Drops = std::vector<LootTableSummary>;

  RewardController(std::shared_ptr<const GameDefinitions> gameDefinitions,
                   std::shared_ptr<const IPlayerState> player)
      : _gameDefinitions(std::move(gameDefinitions)), _player(std::move(player)) {}

  // ---- Lookups

  const RewardCollection* TryGetCollection(std::string_view id) const;
  const LootTable* TryGetLootTable(std::string_view id) const;
  // Returns an empty text when the item isn't a currency.
  Text GetRewardsCurrencyGroup(std::string_view itemId) const;
  bool IsRewardAGacha(const Reward& reward) const { return IsGacha(reward.type, reward.id); }
  bool IsRewardAGacha(const LootItem& lootItem) const { return IsGacha(lootItem.type, lootItem.id); }
  // Whether an active subscription increases the reward by a perk with one of these sources, or the reward
  // requires it.
  bool IsRewardAffectedByVIP(const Reward& reward, const List<Text>& vipPerkSources) const;

  // See RewardsUtils.h. Uses this session's player.
  bool ValidateRewardRequirements(const Reward& reward) const;
  void GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards,
                           bool openGacha) const;

  // Returns the rarity of the first loot item with the granted reward's id and amount. It searches the
  // collection or table from which the reward came, or the given entry and everything below it.
  std::optional<Text> TryGetReceivedRewardRarity(const ReceivedReward& receivedReward) const;
  std::optional<Text> TryGetRewardRarity(const ReceivedReward& receivedReward, const Reward& reward) const;
  std::optional<Text> TryGetLootItemRarity(const ReceivedReward& receivedReward,
                                           const LootItem& lootItem) const;

  // ---- In a mission (RewardClaims.cpp)

  // Marks the reward as claimed, unless its requirements aren't met. Items and currencies are collected;
  // effects and abilities are announced. For any other type, an error is logged.
  void ClaimReward(ClaimableReward& reward);
  void ClaimRewards(List<ClaimableReward>& rewards);
  // With a wave, items and currencies wait for ClaimWaveRewards(), so this controller shares them with the
  // caller.
  void ClaimReward(const Shared<ClaimableReward>& reward, std::optional<std::int32_t> waveId);
  void ClaimRewards(const List<Shared<ClaimableReward>>& rewards, std::optional<std::int32_t> waveId);
  void ClaimWaveRewards(std::int32_t waveId);
  void ClaimWaveRewards(const std::vector<std::int32_t>& waveIds);
  void ResetWaveRewards() { _waveRewards.clear(); }  // Rewards that are still waiting are lost.

  void CollectReward(const Reward& reward);
  void CollectRewards(const List<Reward>& rewards);
  void GetCollectedRewards(List<Reward>& collectedRewards) const;  // Appends to the list.
  List<Text> GetCollectedRewardUniqueIds() const;                  // Rewards without an id are left out.
  void ClearCollectedRewards() { _collectedRewards.clear(); }

  // Raised twice for a reward of a wave: when it begins to wait, and when it is collected.
  Event<const Reward&> OnRewardPickedUp;
  // Passes true for the hero and false for the companions, and the ability's id.
  Event<bool, const Text&> OnAbilityClaimed;
  Event<const Text&> OnEffectClaimed;

  // ---- Contents and odds (RewardOdds.cpp). All of these append to the list. When they return false, some
  // lines may have been added.

  // Lists everything that rewards can give, except effects and abilities from loot tables. Returns false when
  // a loot table names a missing table or collection. Throws FormatError for a trigger chance that is no
  // number.
  bool TryGetSortedRewards(const Reward& reward, Lines& possibleRewards,
                           const List<Text>& vipPerkSources = {}) const;
  bool TryGetSortedRewards(const List<Reward>& rewards, Lines& possibleRewards,
                           const List<Text>& vipPerkSources = {}) const;
  bool FillRewardsFromLootTable(const LootTable& lootTable, Lines& possibleRewards, const Reward& reward,
                                float pickChance, const List<Text>& vipPerkSources = {}) const;
  // Merges the lines of the same item into one, with the expected amount, but at least its smallest one.
  static void GroupEntries(const Lines& lootItems, Lines& lootItemsMerged);

  // Returns one drop for each loot table or plain reward. False when a table or collection is missing.
  bool TryGetSortedOdds(const Reward& reward, Drops& lootTableSummaries) const;
  bool TryGetSortedOdds(const List<Reward>& rewards, std::vector<Drops>& lootTableSummaries) const;
  bool FillOddsFromLootTable(const LootTable& lootTable, LootTableSummary& lootItemSummaries,
                             float odds) const;

 private:
  bool IsGacha(std::string_view type, std::string_view id) const;

  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const IPlayerState> _player;
  List<Reward> _collectedRewards;
  std::map<std::int32_t, List<Shared<ClaimableReward>>> _waveRewards;
};

}  // namespace Tessarin
