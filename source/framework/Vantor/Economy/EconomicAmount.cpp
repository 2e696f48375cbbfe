/*
 * Derives three views of one amount from a synched value and two deltas. Set(), SetFetched() and
 * ApplyDeltas() save the old values, change the fields and then let RaiseUpdates() compare, so
 * listeners see a finished change. The constructor uses Assign() directly and raises nothing. Sums
 * are formed in 64 bits before ConvertUnsupportedLong() brings them back to 32.
 */
#include "framework/Vantor/Economy/EconomicAmount.h"

#include "engine/text/Format.h"
#include "framework/Vantor/Core/Utils.h"

namespace Aldoran::Vantor::Economy {

using Core::ConvertUnsupportedLong;

EconomicAmount::EconomicAmount(std::string id, const State& state) : EconomicAmount(std::move(id)) {
  Assign(state);
}

// While the backend hasn't sent the value, only additions count, because these are certain.
EconomicAmount::Value EconomicAmount::Add(Value value, std::int32_t delta) {
  if (value) return ConvertUnsupportedLong(std::int64_t{*value} + delta);
  // With no value yet, a delta of 5 gives 5, but -5 stays unknown.
  return delta > 0 ? Value(delta) : std::nullopt;
}

EconomicAmount::Value EconomicAmount::GetValue(Temporality temporality) const {
  switch (temporality) {
    case Temporality::Foreseen: return GetForeseen();
    case Temporality::Acknowledged: return GetAcknowledged();
    case Temporality::Synched: break;
  }
  return GetSynched();
}

EconomicAmount::Value EconomicAmount::GetMissing(std::int64_t required, Temporality temporality) const {
  // A synched value can exist without a fetch, through ApplyDeltas() for example, but it isn't
  // enough for an answer.
  if (!IsFetched()) return std::nullopt;
  // With 5 available, 7 required gives 2, and 3 required gives 0 because a surplus is cut off.
  return ConvertUnsupportedLong(std::max<std::int64_t>(required - GetValue(temporality).value_or(0), 0));
}

std::optional<bool> EconomicAmount::IsSufficient(std::int64_t required, Temporality temporality) const {
  const Value missing = GetMissing(required, temporality);
  return missing ? std::optional(*missing == 0) : std::nullopt;
}

void EconomicAmount::Assign(const State& state) {
  _synched = ConvertUnsupportedLong(state.synched);
  _foreseenDelta = ConvertUnsupportedLong(state.foreseenDelta);
  _acknowledgedDelta = ConvertUnsupportedLong(state.acknowledgedDelta);
  // A state that isn't fetched keeps the earlier fetched value, so IsFetched() doesn't fall back
  // to false.
  if (state.isFetched) _lastFetched = _synched;
}

void EconomicAmount::Set(const State& state) {
  const Values old = GetValues();
  Assign(state);
  RaiseUpdates(old);
}

// Suppose 10 is synched and a cost of 5 is foreseen, so the foreseen value is 5. If the backend
// sends 5, a foreseenRemove of 5 clears the delta and the foreseen value stays 5. Otherwise the
// cost would count twice and give 0.
void EconomicAmount::SetFetched(std::int64_t value, std::int64_t foreseenRemove) {
  Set({.synched = value,
       .foreseenDelta = _foreseenDelta + foreseenRemove,
       .acknowledgedDelta = _acknowledgedDelta,
       .isFetched = true});
}

void EconomicAmount::ApplyDeltas(const AmountDeltas& deltas) {
  const Values old = GetValues();
  _foreseenDelta = ConvertUnsupportedLong(_foreseenDelta + deltas.foresee);
  _acknowledgedDelta = ConvertUnsupportedLong(_acknowledgedDelta + deltas.acknowledge);
  // Without the test, a change that only foresees something would turn an unknown value into 0.
  if (deltas.sync != 0) _synched = ConvertUnsupportedLong(_synched.value_or(0) + deltas.sync);
  RaiseUpdates(old);
}

void EconomicAmount::RaiseUpdates(const Values& old) const {
  // Taken once, so a listener that changes the amount again doesn't alter what the remaining
  // events of this round pass on.
  const Values current = GetValues();
  const auto raise = [&](const ValueUpdated& event, Value Values::* value) {
    if (current.*value != old.*value) event.callAll(*this, old.*value, current.*value);
  };
  raise(OnForeseenValueUpdated, &Values::foreseen);
  raise(OnSynchedValueUpdated, &Values::synched);
  raise(OnAcknowledgedValueUpdated, &Values::acknowledged);
}

std::string EconomicAmount::ToString() const {
  const auto describe = [&](Value value) {
    // A question mark after a number means that the backend hasn't sent a value yet, and one alone
    // means that there is no number.
    return value ? std::to_string(*value) + (IsFetched() ? "" : "?") : "?";
  };
  return format("{0} (Foreseen {1}, Acknowl. {2}, L. Fetc. {3})", describe(GetSynched()),
                describe(GetForeseen()), describe(GetAcknowledged()), describe(GetLastFetched()));
}

}  // namespace Aldoran::Vantor::Economy
