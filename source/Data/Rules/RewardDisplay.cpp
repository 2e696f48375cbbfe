/*
 * Prepares rewards for display: it finds DNA among them, and works out and sums the amounts to
 * show. An amount is the reward's own, unless the reward raises a currency's tier; then it is the
 * growth of the refill limit between two of the wallet's tiers. Which two depends on whether the
 * rewards were granted already, which the caller has to say.
 */
#include "Data/Rules/RewardDisplay.h"

#include "Utilities/Constants/Rewards.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

using Aldoran::Vantor::Wallet::CurrencyTier;
using Aldoran::Vantor::Wallet::VantorWallet;

namespace {

bool IsDNA(const Text& id) { return id.view().starts_with(Constants::Currencies::kDNA); }

// Returns how much more a currency refills to with this number of tiers, which the player may have already.
std::int32_t GetCurrencyTierMaxRefillDiff(std::int32_t numTiers, std::string_view currencyId,
                                          bool hasAlreadyBeenRewarded, VantorWallet& wallet) {
  const auto currency = wallet.GetCurrency(currencyId);
  const auto foreseenIndex = currency ? currency->GetTierIndex().GetForeseen() : std::nullopt;
  if (!foreseenIndex) return 0;
  // With the foreseen tier at index 2, a reward of one tier leads to 3 if it is still to come, and
  // started from 1 if it was granted. The sum is made in 64 bits so that a large number of tiers
  // can't overflow.
  const std::int64_t index = *foreseenIndex + (hasAlreadyBeenRewarded ? -std::int64_t{numTiers} : numTiers);
  if (index < 0 || index >= std::ssize(currency->GetTiers())) return 0;

  const auto maxAmount = [](const CurrencyTier* tier) {
    return tier && tier->refill ? tier->refill->maxAmount : std::nullopt;
  };
  const auto present = maxAmount(currency->GetTier());
  const auto other = maxAmount(&currency->GetTiers()[static_cast<std::size_t>(index)]);
  // Unless both tiers have a maximum, there is no difference to show.
  if (!present || !other) return 0;
  // Subtracts the lower index from the higher: a step from 100 to 150 gives 50, before the grant
  // and after it.
  return hasAlreadyBeenRewarded ? *present - *other : *other - *present;
}

}  // namespace

Text TryFindDNA(const List<Reward>& rewardsToSearch, const Map<LootTable>& allLootTables) {
  for (const Reward& reward : rewardsToSearch) {
    if (reward.type == Constants::RewardTypes::kCurrency && IsDNA(reward.id)) return reward.id;
    if (reward.type != Constants::RewardTypes::kLootTable) continue;
    // A table is searched at its place in the list, so its DNA comes before that of a later
    // reward.
    if (const LootTable* table = allLootTables.find(reward.id))
      for (const LootItem& item : table->lootItems)
        if (IsDNA(item.id)) return item.id;
  }
  return {};
}

std::int32_t GetDisplayAmount(const Reward& reward, VantorWallet& wallet, bool hasAlreadyBeenRewarded) {
  if (reward.type != Constants::RewardTypes::kWalletTier) return reward.amount;
  return GetCurrencyTierMaxRefillDiff(reward.amount, reward.id, hasAlreadyBeenRewarded, wallet);
}

void AggregateRewardsForDisplay(const List<Reward>& rewards, Map<DisplayedReward>& displayed,
                                VantorWallet& wallet, bool haveAlreadyBeenRewarded) {
  for (const Reward& reward : rewards) {
    const bool raisesALimit = reward.type == Constants::RewardTypes::kWalletTier;
    DisplayedReward& entry = displayed[raisesALimit ? Text(format("{0}_Limit", reward.id)) : reward.id];
    // The old amount is read before the entry is replaced: 5 and then 10 give 15.
    entry = {reward, entry.Amount + GetDisplayAmount(reward, wallet, haveAlreadyBeenRewarded)};
  }
}

}  // namespace Tessarin
