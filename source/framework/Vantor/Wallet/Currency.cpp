/*
 * Keeps a currency's balance, tier and refilling consistent while they change through operations,
 * fetched states and predicted refills. The refill rules depend on the definition and on the
 * synched tier, so a change of either works them out again. Fetch() sends a request, hands the
 * answer to ApplyFetchedState() and shows its progress in the status. Conversions go to the
 * wallet, since they involve two currencies.
 */
#include "framework/Vantor/Wallet/Currency.h"

#include "framework/Vantor/API/Wallet.h"
#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Economy/EconomyLocks.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Aldoran::Vantor::Wallet {

Currency::Currency(VantorWallet& wallet, std::shared_ptr<Core::VantorCore> core,
                   std::shared_ptr<Time::VantorTime> time, const Definition& definition)
    : _wallet(&wallet),
      _time(std::move(time)),
      _requests(std::move(core)),
      _balance(definition.id),
      _tierIndex(definition.id) {
  // Before anybody else hears of the new tier, and asks for its maximum.
  _tierIndex.OnForeseenValueUpdated.add(this, [this](auto&&...) { UpdateRefillRules(); });
  SetDefinition(&definition);
}

void Currency::SetDefinition(const Definition* definition) {
  if (!definition) {
    // The definition, rates and tiers stay, so GetId() and GetTier() still work. Only the
    // refilling is dropped, which is why other methods check _refillable first.
    _isEnabled = false;
    _refillable.reset();
    return;
  }
  _definition = *definition;
  _isEnabled = !_definition.disabled.value_or(false);
  _conversionRates.clear();
  for (const auto& [currency, rate] : _definition.conversionData)
    if (rate) _conversionRates.push_back({GetId(), currency, *rate});
  _tiers = CreateTiers(_definition);
  // An existing component is kept, so its last refill timestamp survives a new definition. A
  // currency that its definition marks as disabled has one too, but UpdateRefillingState() gives
  // it neither balance nor timestamp.
  if (!_refillable) _refillable.emplace();
  UpdateRefillingState(_refillable->GetLastRefillTimestamp());
}

void Currency::Dispose() {
  // Set before the requests are aborted, so that code which runs because of an abort already finds
  // the currency disposed.
  _isDisposed = true;
  _requests.AbortAll();
}

void Currency::EnsureValidity() const {
  if (_isDisposed) throw StateError("the currency '" + GetId() + "' is disposed");
}

const CurrencyTier* Currency::GetTier(Temporality temporality) const {
  const EconomicAmount::Value index = _tierIndex.GetValue(temporality);
  // An index outside the list is clamped: with 3 tiers, -1 gives the first and 5 the last. The
  // list needs at least one tier, or size() - 1 would wrap around. The pointer leads into _tiers,
  // so it is good only until SetDefinition() replaces them.
  return index ? &_tiers[std::min<std::size_t>(std::max(*index, 0), _tiers.size() - 1)] : nullptr;
}

const RefillableComponent* Currency::GetRefillable() const { return _refillable ? &*_refillable : nullptr; }

bool Currency::IsRefillable() const {
  const CurrencyTier* tier = _refillable ? GetTier() : nullptr;
  return tier && tier->refill;
}

const ConversionRate* Currency::TryGetConversionRateTo(std::string_view currencyId) const {
  const auto rate = std::ranges::find_if(
      _conversionRates, [&](const ConversionRate& each) { return each.targetCurrencyId == currencyId; });
  return rate == _conversionRates.end() ? nullptr : &*rate;
}

const ConversionRate* Currency::TryGetConversionRateFrom(std::string_view currencyId) const {
  const auto origin = _wallet->GetCurrency(currencyId);
  // Rates are stored with the currency they start from, so the other currency is asked for its
  // rate to this one.
  return origin ? origin->TryGetConversionRateTo(GetId()) : nullptr;
}

std::optional<std::int32_t> Currency::TryGetConversionTo(std::string_view currencyId,
                                                         std::int32_t originAmount) const {
  const ConversionRate* rate = TryGetConversionRateTo(currencyId);
  return rate ? std::optional(rate->GetConversion(originAmount)) : std::nullopt;
}

std::optional<std::int32_t> Currency::TryGetConversionFrom(std::string_view currencyId,
                                                           std::int32_t originAmount) const {
  const ConversionRate* rate = TryGetConversionRateFrom(currencyId);
  return rate ? std::optional(rate->GetConversion(originAmount)) : std::nullopt;
}

std::optional<std::int32_t> Currency::TryGetAmountForConversionTo(std::string_view currencyId,
                                                                  std::int32_t targetAmount) const {
  const ConversionRate* rate = TryGetConversionRateTo(currencyId);
  return rate ? std::optional(rate->GetAmountForConversion(targetAmount)) : std::nullopt;
}

std::optional<std::int32_t> Currency::TryGetAmountForConversionFrom(std::string_view currencyId,
                                                                    std::int32_t targetAmount) const {
  const ConversionRate* rate = TryGetConversionRateFrom(currencyId);
  return rate ? std::optional(rate->GetAmountForConversion(targetAmount)) : std::nullopt;
}

Task<ConversionResult> Currency::ConvertTo(Text targetCurrencyId, std::int32_t originAmount) {
  return _wallet->Convert(GetId(), std::move(targetCurrencyId), originAmount);
}

Task<ConversionResult> Currency::ConvertFrom(Text originCurrencyId, std::int32_t originAmount) {
  return _wallet->Convert(std::move(originCurrencyId), GetId(), originAmount);
}

EconomicAmount::Value Currency::GetFetchedBalance() const {
  return _balance.IsFetched() ? _balance.GetSynched() : std::nullopt;
}

void Currency::UpdateRefillRules() {
  if (!_refillable) return;
  const auto& refill = _definition.refill;
  const RefillInfo byDefault =
      refill ? RefillInfo{refill->amountPerPeriod, refill->periodInSec, refill->maxAmount} : RefillInfo();
  const CurrencyTier* tier = GetTier();
  // A tier's own refill takes precedence over the one in the definition; with neither, the rules
  // are empty. The start date comes from the definition in either case.
  _refillable->SetRules(tier ? tier->refill.value_or(byDefault) : byDefault,
                        refill ? refill->globalStartDate : std::nullopt);
}

void Currency::UpdateRefillingState(RefillableComponent::Timestamp lastRefillTimestamp) {
  if (!_refillable) return;
  UpdateRefillRules();
  if (_isEnabled)
    _refillable->Update(GetFetchedBalance(), lastRefillTimestamp);
  else
    _refillable->Update({}, {});
}

void Currency::UpdateRefillPrediction() {
  // The order matters: IsRefillable() is true only if _refillable exists, so the last check can
  // use it.
  if (!_isEnabled || !IsRefillable() || !_refillable->GetNextRefillTimestamp()) return;
  const auto now = static_cast<std::int64_t>(_time->GetEstimatedTimestamp());
  // Goes to _balance directly, not through ApplyDeltas(), so a predicted refill neither counts as
  // an operation nor reaches ApplyBalanceChange().
  _balance.ApplyDeltas({.sync = _refillable->UpdatePrediction(*_balance.GetSynched(), now)});
}

void Currency::ApplyDeltas(const AmountDeltas& deltas) {
  EnsureValidity();
  if (!_isEnabled) return;
  if (deltas.sync != 0) {
    _lastOperationTimestamp = _time->GetEstimatedTimestamp();
    const EconomicAmount::Value balance = GetFetchedBalance();
    // Worked out ahead, as _balance itself changes only at the end: a balance of 100 and a sync of
    // -30 pass on 100 and 70. Before the first fetch both are absent.
    const EconomicAmount::Value newBalance =
        balance ? std::optional(Core::ConvertUnsupportedLong(*balance + deltas.sync)) : std::nullopt;
    // Listeners to the balance find the next refill up to date.
    _refillable->ApplyBalanceChange(balance, newBalance, static_cast<std::int64_t>(*_lastOperationTimestamp));
  }
  _balance.ApplyDeltas(deltas);
}

void Currency::ApplyTierDeltas(const AmountDeltas& deltas) {
  EnsureValidity();
  if (deltas.sync != 0) _lastTierOperationTimestamp = _time->GetEstimatedTimestamp();
  _tierIndex.ApplyDeltas(deltas);
  // A new tier can bring other refill rules, which now apply from the same last refill. Unlike the
  // balance, the tier also changes while the currency is disabled.
  if (deltas.sync != 0 && _refillable) UpdateRefillingState(_refillable->GetLastRefillTimestamp());
}

void Currency::ApplyFetchedState(const RawCurrencyState& state, std::int32_t foreseenRemove,
                                 std::int32_t foreseenTierRemove) {
  EnsureValidity();
  _lastFetchTimestamp = _time->GetEstimatedTimestamp();
  _balance.SetFetched(state.balance, foreseenRemove);
  // An answer without a tier counts as tier 0, so GetTier() finds one after a fetch.
  _tierIndex.SetFetched(state.tier.value_or(0), foreseenTierRemove);
  // Has to follow both SetFetched() calls, because it reads the fetched balance and takes the
  // rules from the new tier.
  UpdateRefillingState(state.lastRefillTimestamp);
  Status status = _status;
  status.isFetched = true;
  SetStatus(status);
}

void Currency::CountFetches(int difference) {
  _runningFetches += difference;
  Status status = _status;
  // Fetches can overlap, so this ends only with the last one: counts of 1, 2 and 1 keep it true,
  // and 0 clears it.
  status.isFetching = _runningFetches > 0;
  if (!status.isFetching) {
    status.isFetched = _balance.IsFetched();
    // Judged by the balance and not by the latest result: when a later fetch fails but the balance
    // still counts as fetched, this stays false.
    status.hasFetchFailed = !status.isFetched;
  }
  SetStatus(status);
}

void Currency::CountConversions(int difference) {
  _runningConversions += difference;
  Status status = _status;
  status.isConverting = _runningConversions > 0;
  SetStatus(status);
}

void Currency::SetStatus(const Status& status) {
  // Stored before the event is raised, so listeners that call GetStatus() get the new status. An
  // equal status raises nothing.
  const Status old = std::exchange(_status, status);
  if (old != status) OnStatusChanged.callAll(*this, old, status);
}

Task<FetchResult> Currency::Fetch() {
  EnsureValidity();
  if (!_isEnabled) co_return FetchResult::CreateFailure(FetchError::CurrencyDisabled);
  const auto request =
      _requests.Create<API::Wallet::GetAccount>(Economy::WalletLocks::SpecificOverride(GetId()));
  request->data.path.currencyName = GetId();
  CountFetches(1);
  // Balances the count above on each way out, also when the wait throws. On success it runs after
  // ApplyFetchedState(), so CountFetches() already sees the fetched balance.
  const OnExit end{[this] { CountFetches(-1); }};
  const FetchResult result = co_await Core::SendFor<FetchResult>(request, FetchError::InvalidResponse);
  // ApplyFetchedState() checks the validity again, as the currency may have been disposed during
  // the wait.
  if (result.success) ApplyFetchedState(RawCurrencyState(*request->GetSuccess()));
  co_return result;
}

}  // namespace Aldoran::Vantor::Wallet
