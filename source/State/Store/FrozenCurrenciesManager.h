#pragma once
#include "GameData/Rewards.h"
#include "framework/IDisposable.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/Economy/EconomicAmount.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

class UserDataController;

struct CurrencyAmount {
  std::shared_ptr<const Aldoran::Vantor::Economy::EconomicAmount> Currency;  // The currency's balance.
  std::optional<std::int32_t> Amount;
};

// Counts the amounts that the player has got but not seen yet. Every increase of a balance is frozen, and a
// screen that has shown the rewards releases them. Spending changes nothing. Releasing too much gives a
// negative amount.
class FrozenCurrenciesManager final : public Service, public IDisposable {
 public:
  explicit FrozenCurrenciesManager(const UserDataController& userData);
  void Dispose() override;

  // Does nothing for an absent list.
  void UnfreezeCurrencies(const List<DataModels::Reward>& rewards, bool skipSequence = false,
                          bool isReturningFromMission = false);
  void UnfreezeCurrencies(const List<Aldoran::Vantor::API::Models::Reward>& rewards);
  void UnfreezeAllCurrencies(bool skipSequence);

  // Raised by each release. Passes the balance that may now be shown for each released currency, and the two
  // flags.
  Event<const std::vector<CurrencyAmount>&, bool, bool> OnUnfrozenCurrencies;

 private:
  using EconomicAmount = Aldoran::Vantor::Economy::EconomicAmount;

  void RegisterCurrenciesEvents();
  void HandleValueUpdated(const EconomicAmount& amount, EconomicAmount::Value oldValue,
                          EconomicAmount::Value newValue);

  Ref<Aldoran::Vantor::Wallet::VantorWallet> _wallet;
  // The balances of the currencies that were enabled when the wallet was loaded.
  Map<std::shared_ptr<const EconomicAmount>> _balances;
  Map<std::int64_t> _frozenCurrencies;
};

}  // namespace Tessarin
