#pragma once
#include "Data/Models/Missions.h"
#include "GameData/LootTables.h"
#include "engine/tasks/Service.h"
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

class GameDefinitions;
class IPlayerState;

// One line of what a reward can give.
struct LootItemSummary {
  LootItem Item;
  float Amount = 0;   // What one pick of this line gives.
  float Odds = 0;     // The chance that one pick gives this line, from 0 to 1.
  float NbPicks = 0;  // 0 where no loot table is drawn, and in lists of odds.
  Text GroupId;       // The group of the item's currency; empty when it is none.
  bool IsVIPReward = false;

  // Negative when this line is shown first: by its kind, its rarity, then the lower odds and the lower amount.
  int CompareTo(const LootItemSummary& other) const;
  friend bool operator<(const LootItemSummary& a, const LootItemSummary& b) { return a.CompareTo(b) < 0; }
};

// One drop of a reward: a block of the screen with the odds.
struct LootTableSummary {
  std::vector<LootItemSummary> Items;
  float Odds = 1;
};

// The session's service for rewards: it keeps what the hero picks up in a mission until that is reported, and tells
// screens what a reward can give. It draws nothing; every roll is the backend's. A collection or loot table that
// contains itself counts as missing there.
class RewardController final : public Service {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;
  using Lines = std::vector<LootItemSummary>;
  using Drops = std::vector<LootTableSummary>;

  RewardController(std::shared_ptr<const GameDefinitions> gameDefinitions,
                   std::shared_ptr<const IPlayerState> player)
      : _gameDefinitions(std::move(gameDefinitions)), _player(std::move(player)) {}

  // ---- Look-ups

  const RewardCollection* TryGetCollection(std::string_view id) const;
  const LootTable* TryGetLootTable(std::string_view id) const;
  Text GetRewardsCurrencyGroup(std::string_view itemId) const;  // Empty when it is no currency.
  bool IsRewardAGacha(const Reward& reward) const { return IsGacha(reward.type, reward.id); }
  bool IsRewardAGacha(const LootItem& lootItem) const { return IsGacha(lootItem.type, lootItem.id); }
  // Whether an active subscription raises the reward by a perk with one of these sources, or is required for it.
  bool IsRewardAffectedByVIP(const Reward& reward, const List<Text>& vipPerkSources) const;

  // As in RewardsUtils.h, for this session's player.
  bool ValidateRewardRequirements(const Reward& reward) const;
  void GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards,
                           bool openGacha) const;

  // The rarity of the first loot item with the granted reward's id and amount: in the collection or table that it came
  // from, or in or below a given entry.
  std::optional<Text> TryGetReceivedRewardRarity(const ReceivedReward& receivedReward) const;
  std::optional<Text> TryGetRewardRarity(const ReceivedReward& receivedReward, const Reward& reward) const;
  std::optional<Text> TryGetLootItemRarity(const ReceivedReward& receivedReward,
                                           const LootItem& lootItem) const;

  // ---- In a mission (RewardClaims.cpp)

  // Marks it as claimed unless its requirements fail. Items and currencies are collected, effects and abilities
  // announced; any other type is logged as an error.
  void ClaimReward(ClaimableReward& reward);
  void ClaimRewards(List<ClaimableReward>& rewards);
  // With a wave, items and currencies are held back until ClaimWaveRewards(), and so are shared with this controller.
  void ClaimReward(const Shared<ClaimableReward>& reward, std::optional<std::int32_t> waveId);
  void ClaimRewards(const List<Shared<ClaimableReward>>& rewards, std::optional<std::int32_t> waveId);
  void ClaimWaveRewards(std::int32_t waveId);
  void ClaimWaveRewards(const std::vector<std::int32_t>& waveIds);
  void ResetWaveRewards() { _waveRewards.clear(); }  // What is still held back is lost.

  void CollectReward(const Reward& reward);
  void CollectRewards(const List<Reward>& rewards);
  void GetCollectedRewards(List<Reward>& collectedRewards) const;  // Appends them.
  List<Text> GetCollectedRewardUniqueIds() const;                  // Rewards without one are left out.
  void ClearCollectedRewards() { _collectedRewards.clear(); }

  // A wave's reward raises it twice: when held back, and when collected.
  Event<const Reward&> OnRewardPickedUp;
  // True for the hero and false for the companions, and the ability's id.
  Event<bool, const Text&> OnAbilityClaimed;
  Event<const Text&> OnEffectClaimed;

  // ---- Contents and odds (RewardOdds.cpp). All of these append, and false may leave some lines behind.

  // Everything that rewards can give, without effects and abilities from loot tables. False when a loot table names a
  // table or collection that is missing. A trigger chance that is no number throws FormatError.
  bool TryGetSortedRewards(const Reward& reward, Lines& possibleRewards,
                           const List<Text>& vipPerkSources = {}) const;
  bool TryGetSortedRewards(const List<Reward>& rewards, Lines& possibleRewards,
                           const List<Text>& vipPerkSources = {}) const;
  bool FillRewardsFromLootTable(const LootTable& lootTable, Lines& possibleRewards, const Reward& reward,
                                float pickChance, const List<Text>& vipPerkSources = {}) const;
  // One line for each item, with the amount to be expected, but at least its smallest.
  static void GroupEntries(const Lines& lootItems, Lines& lootItemsMerged);

  // A drop for each loot table or plain reward. False when a table or collection is missing.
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
