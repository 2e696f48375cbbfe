#pragma once

namespace Tessarin {

// What the rules look at in the player's wallet. "Foreseen" counts what the game has done and the backend has not
// confirmed yet.
struct CurrencyView {
  std::int32_t ForeseenBalance = 0;
  std::optional<std::int32_t> RefillMaxAmount;  // up to which it refills by itself
  std::int32_t TierIndex = 0;
  std::int32_t ForeseenTierIndex = 0;
  std::vector<std::optional<std::int32_t>> TierRefillMaxAmounts;  // the same in each of its tiers
};

// None for a currency that the wallet doesn't have.
using WalletView = std::function<std::optional<CurrencyView>(std::string_view currencyId)>;

}  // namespace Tessarin
