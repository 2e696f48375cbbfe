#pragma once

namespace Aldoran::Vantor::Economy {

// The values that an amount has.
enum class Temporality {
  Foreseen,      // Includes the costs of requests that have not ended: what the player may spend.
  Synched,       // The value that the backend has confirmed.
  Acknowledged,  // Like the foreseen value, but without rewards that the player hasn't seen yet.
};

// The changes of an amount's values. A cost is foreseen first and confirmed later:
//
//   ApplyDeltas({.foresee = -5});
//   ApplyDeltas({.foresee = 5, .sync = -5});       or {.foresee = 5} when the request has failed
//
// A reward, and later the player's acknowledgement:
//
//   ApplyDeltas({.sync = 5, .acknowledge = -5});
//   ApplyDeltas({.acknowledge = 5});
struct AmountDeltas {
  std::int64_t foresee = 0, sync = 0, acknowledge = 0;
};

// How much the player has of something that the backend counts: a currency or an item. No value is known
// before the backend has sent it.
//
// Only the currency or item that owns the amount changes it; others get it as const. Sums are limited to 32
// bits.
class EconomicAmount {
 public:
  using Value = std::optional<std::int32_t>;
  struct State {
    std::int64_t synched = 0;
    std::int64_t foreseenDelta = 0, acknowledgedDelta = 0;
    bool isFetched = false;  // Whether the backend itself has sent the synched value.
  };

  explicit EconomicAmount(std::string id) : _id(std::move(id)) {}
  EconomicAmount(std::string id, const State& state);

  const std::string& GetId() const { return _id; }  // The id of the currency, item or instance.

  Value GetForeseen() const { return Add(_synched, _foreseenDelta); }
  Value GetSynched() const { return _synched; }
  Value GetAcknowledged() const { return Add(GetForeseen(), _acknowledgedDelta); }
  Value GetValue(Temporality temporality) const;

  Value GetLastFetched() const { return _lastFetched; }
  bool IsFetched() const { return _lastFetched.has_value(); }
  std::int32_t GetForeseenDelta() const { return _foreseenDelta; }
  std::int32_t GetAcknowledgedDelta() const { return _acknowledgedDelta; }

  // Returns nullopt while the amount isn't fetched, because only the backend can decide then.
  std::optional<bool> IsSufficient(std::int64_t required,
                                   Temporality temporality = Temporality::Foreseen) const;
  Value GetMissing(std::int64_t required, Temporality temporality = Temporality::Foreseen) const;

  std::string ToString() const;  // "5? (Foreseen 5?, Acknowl. 0?, L. Fetc. ?)"

  // Each passes the old and the new value. They are raised in this order, when all values have changed.
  using ValueUpdated = Event<const EconomicAmount&, Value, Value>;
  mutable ValueUpdated OnForeseenValueUpdated, OnSynchedValueUpdated, OnAcknowledgedValueUpdated;

  void Set(const State& state);
  void ApplyDeltas(const AmountDeltas& deltas);
  // Sets the value that the backend has just sent. It may already include a removal that was foreseen.
  void SetFetched(std::int64_t value, std::int64_t foreseenRemove = 0);

 private:
  struct Values {
    Value foreseen, synched, acknowledged;
  };
  Values GetValues() const { return {GetForeseen(), GetSynched(), GetAcknowledged()}; }
  void RaiseUpdates(const Values& old) const;
  void Assign(const State& state);
  static Value Add(Value value, std::int32_t delta);

  std::string _id;
  Value _synched, _lastFetched;
  std::int32_t _foreseenDelta = 0;
  std::int32_t _acknowledgedDelta = 0;
};

}  // namespace Aldoran::Vantor::Economy
