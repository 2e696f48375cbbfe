#pragma once

namespace Aldoran::Vantor::Economy {

// Which of an amount's values counts.
enum class Temporality {
  Foreseen,      // With the costs of requests that are still under way: what the player may spend.
  Synched,       // What the backend has confirmed.
  Acknowledged,  // As the foreseen one, but without rewards that the player hasn't been shown yet.
};

// How much an amount changes. A cost that is foreseen, and later confirmed:
//
//   ApplyDeltas({.foresee = -5});
//   ApplyDeltas({.foresee = 5, .sync = -5});       or {.foresee = 5} when the request has failed
//
// A reward, and its acknowledgement:
//
//   ApplyDeltas({.sync = 5, .acknowledge = -5});
//   ApplyDeltas({.acknowledge = 5});
struct AmountDeltas {
  std::int64_t foresee = 0, sync = 0, acknowledge = 0;
};

// How much the player has of something that the backend counts: a currency, an item. None of its values is
// known before the backend has told it.
//
// The currency or item that it belongs to changes it; all others get it const. Sums stay within 32 bits.
class EconomicAmount {
 public:
  using Value = std::optional<std::int32_t>;
  struct State {
    std::int64_t synched = 0;
    std::int64_t foreseenDelta = 0, acknowledgedDelta = 0;
    bool isFetched = false;  // The backend has told the synched value itself.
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

  // None as long as the amount isn't fetched: then only the backend can say.
  std::optional<bool> IsSufficient(std::int64_t required,
                                   Temporality temporality = Temporality::Foreseen) const;
  Value GetMissing(std::int64_t required, Temporality temporality = Temporality::Foreseen) const;

  std::string ToString() const;  // "5? (Foreseen 5?, Acknowl. 0?, L. Fetc. ?)"

  // Each tells the old value and the new one. They are raised in this order, once all of them have changed.
  using ValueUpdated = Event<const EconomicAmount&, Value, Value>;
  mutable ValueUpdated OnForeseenValueUpdated, OnSynchedValueUpdated, OnAcknowledgedValueUpdated;

  void Set(const State& state);
  void ApplyDeltas(const AmountDeltas& deltas);
  // What the backend has just told. It may contain a removal that had been foreseen.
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
