#include "Data/Rules/RewardDisplay.h"

#include "Utilities/Constants.h"

namespace Tessarin {
namespace {

bool IsDNA(const Text& id) { return id.view().starts_with(Constants::Currencies::DNA); }

// How much more the currency refills to with so many tiers, which it may have got already.
std::int32_t GetCurrencyTierMaxRefillDiff(std::int32_t numTiers, std::string_view currencyId,
                                          bool hasAlreadyBeenRewarded, const WalletView& wallet) {
  const auto currency = wallet(currencyId);
  if (!currency) return 0;
  const auto maxAmount = [&](std::int64_t tier) -> std::optional<std::int32_t> {
    if (tier < 0 || tier >= std::ssize(currency->TierRefillMaxAmounts)) return std::nullopt;
    return currency->TierRefillMaxAmounts[static_cast<std::size_t>(tier)];
  };
  const std::int64_t tiers = hasAlreadyBeenRewarded ? -std::int64_t{numTiers} : numTiers;
  const auto present = maxAmount(currency->TierIndex);
  const auto other = maxAmount(currency->ForeseenTierIndex + tiers);
  if (!present || !other) return 0;
  return hasAlreadyBeenRewarded ? *present - *other : *other - *present;
}

}  // namespace

Text TryFindDNA(const List<Reward>& rewardsToSearch, const Map<LootTable>& allLootTables) {
  for (const Reward& reward : rewardsToSearch) {
    if (reward.type == Constants::RewardTypes::Currency && IsDNA(reward.id)) return reward.id;
    if (reward.type != Constants::RewardTypes::LootTable) continue;
    if (const LootTable* table = allLootTables.find(reward.id))
      for (const LootItem& item : table->lootItems)
        if (IsDNA(item.id)) return item.id;
  }
  return {};
}

std::int32_t GetDisplayAmount(const Reward& reward, const WalletView& wallet, bool hasAlreadyBeenRewarded) {
  if (reward.type != Constants::RewardTypes::WalletTier) return reward.amount;
  return GetCurrencyTierMaxRefillDiff(reward.amount, reward.id, hasAlreadyBeenRewarded, wallet);
}

void AggregateRewardsForDisplay(const List<Reward>& rewards, Map<DisplayedReward>& displayed,
                                const WalletView& wallet, bool haveAlreadyBeenRewarded) {
  for (const Reward& reward : rewards) {
    DisplayedReward& entry = displayed[reward.id];
    entry = {reward, entry.Amount + GetDisplayAmount(reward, wallet, haveAlreadyBeenRewarded)};
  }
}

}  // namespace Tessarin
