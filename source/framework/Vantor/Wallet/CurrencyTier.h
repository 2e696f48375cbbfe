#pragma once
#include "framework/Vantor/API/Models/Currencies.h"

namespace Aldoran::Vantor::Wallet {

// Gives an amount every so often, until there is enough.
struct RefillInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;
  std::optional<std::int32_t> maxAmount;
};

// The rules of a currency that hold for some players, such as those of a higher level.
struct CurrencyTier {
  std::optional<std::int32_t> balanceCap;
  std::optional<RefillInfo> refill;
};

// At least one: without tiers of its own, a currency has the same rules for everybody.
std::vector<CurrencyTier> CreateTiers(const API::Models::CurrencyForComponent& definition);

}  // namespace Aldoran::Vantor::Wallet
