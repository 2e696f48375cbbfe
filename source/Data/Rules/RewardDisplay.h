#pragma once
#include "GameData/LootTables.h"
#include "GameData/Rewards.h"
#include "engine/reflection/Map.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

// How screens show rewards.
namespace Tessarin {

// The first creature's DNA among rewards and in their loot tables; absent when there is none.
Text TryFindDNA(const List<Reward>& rewardsToSearch, const Map<LootTable>& allLootTables);

// A reward that raises the tier of a currency shows how much more the wallet can hold, in comparison with the
// tier before it.
std::int32_t GetDisplayAmount(const Reward& reward, Aldoran::Vantor::Wallet::VantorWallet& wallet,
                              bool hasAlreadyBeenRewarded);

struct DisplayedReward {
  DataModels::Reward Reward;
  std::int32_t Amount = 0;
};

// Adds rewards to those by the same id: the amounts are summed up, the latest reward stays.
void AggregateRewardsForDisplay(const List<Reward>& rewards, Map<DisplayedReward>& displayed,
                                Aldoran::Vantor::Wallet::VantorWallet& wallet, bool haveAlreadyBeenRewarded);

}  // namespace Tessarin
