/*
 * Checks the arithmetic of a single amount, which is kept as a synched value with two deltas on
 * top. Foreseen is synched plus the foreseen delta, and acknowledged is foreseen plus the
 * acknowledged delta. ApplyDeltas moves these parts together, SetFetched brings the number of the
 * backend, and each value that changes raises its own event. Until something is fetched, questions
 * about sufficiency have no answer.
 */
#include "framework/Vantor/Economy/EconomicAmount.h"

#include <gtest/gtest.h>

#include <limits>

namespace Aldoran::Vantor::Economy {
namespace {

constexpr auto unknown = std::nullopt;

// Tells which values an amount has said to have changed: "F10>7 S10>7".
class Listener : public Tracked {
 public:
  explicit Listener(const EconomicAmount& amount) {
    // The name is copied into the inner function, as the parameter is gone by the time an event
    // arrives.
    const auto listen = [this](EconomicAmount::ValueUpdated& event, const std::string& name) {
      event.add(this, [this, name](const EconomicAmount&, EconomicAmount::Value from,
                                   EconomicAmount::Value to) {
        const auto write = [](EconomicAmount::Value value) { return value ? std::to_string(*value) : "?"; };
        _heard += (_heard.empty() ? "" : " ") + name + write(from) + '>' + write(to);
      });
    };
    listen(amount.OnForeseenValueUpdated, "F");
    listen(amount.OnSynchedValueUpdated, "S");
    listen(amount.OnAcknowledgedValueUpdated, "A");
  }
  // Empties the record, so that each check sees just what changed since the one before.
  std::string Hear() { return std::exchange(_heard, {}); }

 private:
  std::string _heard;
};

TEST(EconomicAmountTest, AnswersNothingBeforeTheBackendHas) {
  EconomicAmount amount("gold");
  EXPECT_EQ(amount.IsSufficient(0), unknown);
  EXPECT_EQ(amount.ToString(), "? (Foreseen ?, Acknowl. ?, L. Fetc. ?)");

  // Before a fetch, a foreseen -2 makes no sense as an amount and is unknown, whereas -2 + 5 = 3
  // can be given.
  amount.ApplyDeltas({.foresee = -2});
  EXPECT_EQ(amount.GetForeseen(), unknown);
  amount.ApplyDeltas({.foresee = 5});
  EXPECT_EQ(amount.GetForeseen(), 3);

  amount.ApplyDeltas({.foresee = -3, .sync = 5, .acknowledge = -5});
  // The question mark after a number says that it rests on deltas alone. Five are counted, but
  // even a need of 1 gets no answer.
  EXPECT_EQ(amount.ToString(), "5? (Foreseen 5?, Acknowl. 0?, L. Fetc. ?)");
  EXPECT_EQ(amount.IsSufficient(1), unknown);
}

TEST(EconomicAmountTest, TellsWhatIsMissingAtEachTime) {
  // The values are 10 synched, 10 - 4 = 6 foreseen and 6 - 2 = 4 acknowledged. A need of 6 is
  // therefore met in the foreseen value and short by 2 in the acknowledged one.
  const EconomicAmount amount("gold", {10, -4, -2, true});
  using enum Temporality;
  EXPECT_EQ(amount.GetMissing(6, Foreseen), 0);
  EXPECT_EQ(amount.GetMissing(6, Acknowledged), 2);
  EXPECT_EQ(amount.IsSufficient(10, Synched), true);
  EXPECT_EQ(amount.IsSufficient(7), false);
}

TEST(EconomicAmountTest, CostsAndRewardsChangeOnlyWhatTheyShould) {
  EconomicAmount amount("gold");
  Listener listener(amount);
  amount.SetFetched(10);
  EXPECT_EQ(listener.Hear(), "F?>10 S?>10 A?>10");
  amount.ApplyDeltas({.foresee = -3});
  EXPECT_EQ(listener.Hear(), "F10>7 A10>7");
  // The cost becomes real: taking back the foreseen -3 and synching -3 cancel out, so just the
  // synched value reports a change.
  amount.ApplyDeltas({.foresee = 3, .sync = -3});
  EXPECT_EQ(listener.Hear(), "S10>7");
  // A reward raises the synched and foreseen values at once, but the opposite delta holds the
  // acknowledged one at 7 until it is released below.
  amount.ApplyDeltas({.sync = 5, .acknowledge = -5});
  EXPECT_EQ(listener.Hear(), "F7>12 S7>12");
  amount.ApplyDeltas({.acknowledge = 5});
  EXPECT_EQ(listener.Hear(), "A7>12");
  amount.SetFetched(12);
  EXPECT_EQ(listener.Hear(), "");
}

TEST(EconomicAmountTest, StopsAtTheLargestNumber) {
  constexpr std::int32_t largest = std::numeric_limits<std::int32_t>::max();
  EconomicAmount amount("gold");
  amount.SetFetched(largest - 1);
  // The sum would pass the 32-bit range, so it stops at the largest number instead of wrapping
  // round to a negative one.
  amount.ApplyDeltas({.sync = 10});
  EXPECT_EQ(amount.GetSynched(), largest);
  // The needed amount is 64 bits wide, so a need above the largest amount is compared as it is.
  EXPECT_EQ(amount.IsSufficient(std::int64_t{largest} + 5), false);
}

}  // namespace
}  // namespace Aldoran::Vantor::Economy
