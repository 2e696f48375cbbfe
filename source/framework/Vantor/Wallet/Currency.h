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

class VantorWallet;

// One currency of the player: its balance and its rules.
//
// VantorWallet has all of them. A currency that the game's content no longer defines is disabled and keeps
// its last rules. After a logout the wallet creates new ones; changing an old one throws StateError.
class Currency final : public Service {
 public:
  using Definition = API::Models::CurrencyForComponent;
  using Timestamp = std::optional<double>;  // Unix seconds, by the backend's time.
  struct Status {
    bool isFetching = false;
    bool isFetched = false;
    bool hasFetchFailed = false;
    bool isConverting = false;

    friend bool operator==(const Status&, const Status&) = default;
  };

  Currency(VantorWallet& wallet, std::shared_ptr<Core::VantorCore> core,
           std::shared_ptr<Time::VantorTime> time, const Definition& definition);

  const Text& GetId() const { return _definition.id; }
  std::int32_t GetInitialBalance() const { return _definition.initialBalance.value_or(0); }
  bool IsEnabled() const { return _isEnabled; }
  bool IsDisposed() const { return _isDisposed; }
  bool IsValid() const { return !_isDisposed; }

  const EconomicAmount& GetBalance() const { return _balance; }
  const EconomicAmount& GetTierIndex() const { return _tierIndex; }

  const std::vector<CurrencyTier>& GetTiers() const { return _tiers; }
  // Returns the player's tier, or null before the backend has sent it.
  const CurrencyTier* GetTier(Temporality temporality = Temporality::Synched) const;

  bool IsRefillable() const;                         // Whether it refills in the player's tier.
  const RefillableComponent* GetRefillable() const;  // Null while the content doesn't define the currency.

  const std::vector<ConversionRate>& GetConversionRates() const { return _conversionRates; }
  // The rate from this currency to another one, or the reverse. They return null without a rate.
  const ConversionRate* TryGetConversionRateTo(std::string_view currencyId) const;
  const ConversionRate* TryGetConversionRateFrom(std::string_view currencyId) const;
  std::optional<std::int32_t> TryGetConversionTo(std::string_view currencyId,
                                                 std::int32_t originAmount) const;
  std::optional<std::int32_t> TryGetConversionFrom(std::string_view currencyId,
                                                   std::int32_t originAmount) const;
  std::optional<std::int32_t> TryGetAmountForConversionTo(std::string_view currencyId,
                                                          std::int32_t targetAmount) const;
  std::optional<std::int32_t> TryGetAmountForConversionFrom(std::string_view currencyId,
                                                            std::int32_t targetAmount) const;
  Task<ConversionResult> ConvertTo(Text targetCurrencyId, std::int32_t originAmount);
  Task<ConversionResult> ConvertFrom(Text originCurrencyId, std::int32_t originAmount);

  Task<FetchResult> Fetch();

  const Status& GetStatus() const { return _status; }
  Event<Currency&, const Status&, const Status&> OnStatusChanged;  // Passes the old and the new status.

  const Timestamp& GetLastFetchTimestamp() const { return _lastFetchTimestamp; }
  const Timestamp& GetLastOperationTimestamp() const { return _lastOperationTimestamp; }
  const Timestamp& GetLastTierOperationTimestamp() const { return _lastTierOperationTimestamp; }

  // For code that sends changes to the backend; see AmountDeltas. A disabled currency ignores changes of its
  // balance. foreseenRemove is the part of a removal that was foreseen.
  void ForeseeRemove(std::int32_t amount, bool foresee) { ApplyDeltas(Foreseeing(amount, foresee)); }
  void Add(std::int32_t amount, bool needsAcknowledgement) {
    ApplyDeltas(Adding(amount, needsAcknowledgement));
  }
  void Remove(std::int32_t amount, std::int32_t foreseenRemove) {
    ApplyDeltas(Removing(amount, foreseenRemove));
  }
  void AcknowledgeAdd(std::int32_t amount) { ApplyDeltas({.acknowledge = amount}); }
  void ForeseeTierRemove(std::int32_t amount, bool foresee) { ApplyTierDeltas(Foreseeing(amount, foresee)); }
  void AddTier(std::int32_t amount, bool needsAcknowledgement) {
    ApplyTierDeltas(Adding(amount, needsAcknowledgement));
  }
  void RemoveTier(std::int32_t amount, std::int32_t foreseenRemove) {
    ApplyTierDeltas(Removing(amount, foreseenRemove));
  }
  void AcknowledgeTierAdd(std::int32_t amount) { ApplyTierDeltas({.acknowledge = amount}); }
  // The fetched balance and tier may already include removals that were foreseen.
  void ApplyFetchedState(const RawCurrencyState& state, std::int32_t foreseenRemove = 0,
                         std::int32_t foreseenTierRemove = 0);

 private:
  friend class VantorWallet;
  friend class EconomyOperationHandler;

  void SetDefinition(const Definition* definition);  // Null disables the currency.
  void Dispose();
  void EnsureValidity() const;

  static AmountDeltas Foreseeing(std::int64_t amount, bool foresee) {
    return {.foresee = foresee ? -amount : amount};
  }
  static AmountDeltas Adding(std::int64_t amount, bool needsAcknowledgement) {
    return {.sync = amount, .acknowledge = needsAcknowledgement ? -amount : 0};
  }
  static AmountDeltas Removing(std::int64_t amount, std::int64_t foreseenRemove) {
    return {.foresee = foreseenRemove, .sync = -amount};
  }
  void ApplyDeltas(const AmountDeltas& deltas);      // Changes the balance, unless the currency is disabled.
  void ApplyTierDeltas(const AmountDeltas& deltas);  // Changes the tier index.

  void UpdateRefillRules();
  void UpdateRefillingState(RefillableComponent::Timestamp lastRefillTimestamp);
  void UpdateRefillPrediction();
  EconomicAmount::Value GetFetchedBalance() const;

  // Pass 1 when a request begins and -1 when it ends.
  void CountFetches(int difference);
  void CountConversions(int difference);
  void SetStatus(const Status& status);

  Ref<VantorWallet> _wallet;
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
