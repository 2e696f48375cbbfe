#pragma once
#include "framework/Vantor/API/Models/Currencies.h"

namespace Aldoran::Vantor::Wallet {

// A currency refills by this amount in each period, up to a limit.
struct RefillInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;
  std::optional<std::int32_t> maxAmount;
};

// The rules of a currency for some of the players, such as those of a higher level.
struct CurrencyTier {
  std::optional<std::int32_t> balanceCap;
  std::optional<RefillInfo> refill;
};

// Returns at least one tier. A currency without tiers has the same rules for everybody.
std::vector<CurrencyTier> CreateTiers(const API::Models::CurrencyForComponent& definition);

}  // namespace Aldoran::Vantor::Wallet
