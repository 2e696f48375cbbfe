#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Models/Currencies.h"
#include "framework/Vantor/API/Wallet.h"

namespace backend {

struct Balance {
  std::int32_t amount = 0;
  std::int64_t lastRefill = 0;  // Unix seconds.
  std::int32_t tier = 0;
};

// The players' balances in the currencies of the document "currency". Some currencies refill over time.
class Wallets {
 public:
  explicit Wallets(Backend& backend);

  // Adds the amount, or subtracts it when it is negative. Refuses the request for an unknown currency and
  // when the player has too little. Amounts above the currency's limit are lost.
  Models::WalletAccount change(const Text& currency, std::int64_t amount, Call& call);
  // Never exceeds the currency's last tier.
  void raiseTier(const Text& currency, std::int32_t tiers, Call& call);

  // Includes the refills that are due. Returns nullopt for an unknown currency.
  std::optional<Models::WalletAccount> findAccount(const Text& currency, Call& call);
  List<Models::WalletAccount> accounts(Call& call);

 private:
  using Definition = Models::CurrencyForComponent;

  Models::WalletAccounts giveAll(const API::Wallet::GetActiveAccounts& asked, Call& call);
  Models::WalletEntry giveOne(const API::Wallet::GetAccount& asked, Call& call);
  Models::WalletConvertFundsV2Response convert(const API::Wallet::ConvertFundsV2& asked, Call& call);

  const List<Definition>& definitions() const;  // Includes disabled currencies.
  const Definition* findDefinition(const Text& currency) const;
  const Definition& definitionOf(const Text& currency) const;
  Balance& balanceOf(const Definition& definition, Call& call);  // Includes the refills that are due.

  const Documents& documents_;
  Map<Map<Balance>> balances_;  // By user id and currency.
};

}  // namespace backend
