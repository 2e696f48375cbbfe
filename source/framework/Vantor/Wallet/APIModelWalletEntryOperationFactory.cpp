/*
 * Compares the absolute values of a wallet entry with the synched ones of the currency and reports
 * a change of the balance and one of the tier. RegisterWallet() has to come first, because
 * AddOperations() looks the currency up in that wallet.
 */
#include "framework/Vantor/Wallet/APIModelWalletEntryOperationFactory.h"

#include "engine/reflection/Class.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Aldoran::Vantor::Wallet {

void APIModelWalletEntryOperationFactory::RegisterWallet(const std::shared_ptr<VantorWallet>& wallet) {
  _wallet = wallet.get();
}

void APIModelWalletEntryOperationFactory::AddOperations(const API::Models::WalletEntry& data,
                                                        Economy::OperationCollector& operations) const {
  const auto currency = _wallet->GetCurrency(data.currency);
  // Both amounts must be fetched, even for an entry with just one value; otherwise neither
  // difference is given.
  const bool isKnown = currency && currency->GetBalance().IsFetched() && currency->GetTierIndex().IsFetched();
  const auto getDifference = [&](std::optional<std::int32_t> value,
                                 const EconomicAmount& (Currency::*amount)() const) {
    // With 100 synched, a new 120 gives 20 and a new 70 gives -30. Two 32-bit values can differ by
    // more than 32 bits hold, hence the 64-bit subtraction.
    return isKnown && value ? std::optional(std::int64_t{*value} - *(*currency.*amount)().GetSynched())
                            : std::nullopt;
  };
  operations.AddChange(Economy::ItemType::Currency, data.currency,
                       getDifference(data.balance, &Currency::GetBalance));
  operations.AddChange(Economy::ItemType::CurrencyTier, data.currency,
                       getDifference(data.tier, &Currency::GetTierIndex));
}

}  // namespace Aldoran::Vantor::Wallet

template struct reflect::Class<Aldoran::Vantor::Wallet::APIModelWalletEntryOperationFactory>;
