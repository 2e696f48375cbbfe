#pragma once
#include "GameData/LootTables.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

// Functions for showing rewards.
namespace Tessarin {

// Returns the first creature's DNA among the rewards and in their loot tables; absent when there is none.
Text TryFindDNA(const List<Reward>& rewardsToSearch, const Map<LootTable>& allLootTables);

// For a reward that raises the tier of a currency, returns how much more the wallet can hold than with the
// tier before.
std::int32_t GetDisplayAmount(const Reward& reward, Aldoran::Vantor::Wallet::VantorWallet& wallet,
                              bool hasAlreadyBeenRewarded);

struct DisplayedReward {
  DataModels::Reward Reward;
  std::int32_t Amount = 0;
};

// Adds rewards to those with the same id: the amounts are added up, and the latest reward is kept. What a currency gains
// and how much more of it the wallet can hold stay two entries, so the id is that of the entry's reward, not its key.
void AggregateRewardsForDisplay(const List<Reward>& rewards, Map<DisplayedReward>& displayed,
                                Aldoran::Vantor::Wallet::VantorWallet& wallet, bool haveAlreadyBeenRewarded);

}  // namespace Tessarin
