/*
 * Turns a currency definition from the content into the tiers that the wallet works with. What a
 * tier's refill leaves out comes from the currency's own refill, and a currency without tiers gets
 * one tier made of its own limit and refill.
 */
#include "framework/Vantor/Wallet/CurrencyTier.h"

namespace Aldoran::Vantor::Wallet {

using DefaultRefill = Shared<API::Models::CurrencyRefilledInfo>;
using TierRefill = Shared<API::Models::OptionalCurrencyRefilledInfo>;

static std::optional<RefillInfo> CreateRefill(const DefaultRefill& refill) {
  if (!refill) return std::nullopt;
  return RefillInfo{refill->amountPerPeriod, refill->periodInSec, refill->maxAmount};
}

static std::optional<RefillInfo> CreateRefill(const TierRefill& tier, const DefaultRefill& refill) {
  auto result = CreateRefill(refill);
  if (!tier) return result;
  // Without a default, the tier needs a nonzero amount and period of its own. One that only sets
  // maxAmount gets no refill.
  if (!result && (tier->amountPerPeriod.value_or(0) == 0 || tier->periodInSec.value_or(0) == 0))
    return std::nullopt;
  const RefillInfo byDefault = result.value_or(RefillInfo());
  // With a default of 5 per 60 seconds up to 20, a tier that only sets an amount of 10 gets 10 per
  // 60 seconds up to 20.
  return RefillInfo{tier->amountPerPeriod.value_or(byDefault.amountPerPeriod),
                    tier->periodInSec.value_or(byDefault.periodInSec),
                    tier->maxAmount ? tier->maxAmount : byDefault.maxAmount};
}

std::vector<CurrencyTier> CreateTiers(const API::Models::CurrencyForComponent& definition) {
  std::vector<CurrencyTier> tiers;
  for (const auto& tier : definition.tiers)
    tiers.push_back({tier.maxLimit, CreateRefill(tier.refill, definition.refill)});
  if (tiers.empty()) tiers.push_back({definition.maxLimit, CreateRefill(definition.refill)});
  return tiers;
}

}  // namespace Aldoran::Vantor::Wallet
