#pragma once
#include "framework/Vantor/Core/ClientRequests.h"
#include "framework/Vantor/Economy/EconomicAmount.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "framework/Vantor/Wallet/ConversionRate.h"
#include "framework/Vantor/Wallet/RawCurrencyState.h"
#include "framework/Vantor/Wallet/RefillableComponent.h"
#include "framework/Vantor/Wallet/Results.h"

namespace Aldoran::Vantor::Wallet {

using Economy::AmountDeltas;
using Economy::EconomicAmount;
using Economy::Temporality;

// One currency of the player: how much there is of it, and its rules.
//
// VantorWallet has all of them. One that the game's content doesn't define any more is disabled, and keeps
// its last rules. After a logout they are all gone: then this one throws StateError where it would change.
class Currency final : public Service {
 public:
  using Definition = API::Models::CurrencyForComponent;
  using Timestamp = std::optional<double>;  // Unix seconds, by the backend's time
  struct Status {
    bool isFetching = false;
    bool isFetched = false;
    bool hasFetchFailed = false;
    bool isConverting = false;

    friend bool operator==(const Status&, const Status&) = default;
  };

  Currency(std::shared_ptr<Core::VantorCore> core, std::shared_ptr<Time::VantorTime> time,
           const Definition& definition);

  const Text& GetId() const { return _definition.id; }
  std::int32_t GetInitialBalance() const { return _definition.initialBalance.value_or(0); }
  bool IsEnabled() const { return _isEnabled; }

  const EconomicAmount& GetBalance() const { return _balance; }
  const EconomicAmount& GetTierIndex() const { return _tierIndex; }

  const std::vector<CurrencyTier>& GetTiers() const { return _tiers; }
  // The player's, or none before the backend has told it.
  const CurrencyTier* GetTier(Temporality temporality = Temporality::Synched) const;

  bool IsRefillable() const;                         // in the player's tier
  const RefillableComponent* GetRefillable() const;  // none while the content doesn't define the currency

  const std::vector<ConversionRate>& GetConversionRates() const { return _conversionRates; }
  const ConversionRate* GetConversionRateTo(std::string_view currencyId) const;  // or none

  Task<FetchResult> Fetch();

  const Status& GetStatus() const { return _status; }
  Event<Currency&, const Status&, const Status&> OnStatusChanged;  // the old one and the new one

  const Timestamp& GetLastFetchTimestamp() const { return _lastFetchTimestamp; }
  const Timestamp& GetLastOperationTimestamp() const { return _lastOperationTimestamp; }
  const Timestamp& GetLastTierOperationTimestamp() const { return _lastTierOperationTimestamp; }

 private:
  friend class VantorWallet;
  friend class EconomyOperationHandler;

  void SetDefinition(const Definition* definition);  // none: the currency is disabled
  void Dispose();
  void EnsureValidity() const;

  void ApplyDeltas(const AmountDeltas& deltas);      // to the balance; not while disabled
  void ApplyTierDeltas(const AmountDeltas& deltas);  // to the tier index
  // The balance may contain a removal that had been foreseen.
  void ApplyFetchedState(const RawCurrencyState& state, std::int32_t foreseenRemove = 0);

  void UpdateRefillingState(RefillableComponent::Timestamp lastRefillTimestamp);
  void UpdateRefillPrediction();
  EconomicAmount::Value GetFetchedBalance() const;

  // Requests that begin count 1, those that end -1.
  void CountFetches(int difference);
  void CountConversions(int difference);
  void SetStatus(const Status& status);

  std::shared_ptr<Time::VantorTime> _time;
  Core::ClientRequests _requests;
  bool _isDisposed = false;

  Definition _definition;
  bool _isEnabled = false;
  std::vector<ConversionRate> _conversionRates;
  std::vector<CurrencyTier> _tiers;

  EconomicAmount _balance, _tierIndex;
  std::optional<RefillableComponent> _refillable;
  Timestamp _lastFetchTimestamp, _lastOperationTimestamp, _lastTierOperationTimestamp;

  int _runningFetches = 0;
  int _runningConversions = 0;
  Status _status;
};

}  // namespace Aldoran::Vantor::Wallet
