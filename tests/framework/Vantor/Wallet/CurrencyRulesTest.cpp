/*
 * Checks the rules for a currency: how tiers take over missing values, how conversions are
 * rounded, and when refills are credited. The tests need no backend, and times are passed in as
 * plain seconds. A refill is tested by setting the rules, giving it a known balance with its time,
 * and then asking for the predicted gain at a later time.
 */
#include <gtest/gtest.h>

#include "engine/reflection/Records.h"
#include "framework/Vantor/Wallet/ConversionRate.h"
#include "framework/Vantor/Wallet/RefillableComponent.h"

namespace Aldoran::Vantor::Wallet {
namespace {

// Writes a tier as its cap, then amount, period and maximum of the refill, with "-" for what is
// missing. "7 +1/60s<5" is a cap of 7 with 1 every 60 seconds up to 5.
std::string Describe(const CurrencyTier& tier) {
  const auto write = [](const auto& value) { return value ? std::to_string(*value) : "-"; };
  std::string text = write(tier.balanceCap);
  if (tier.refill)
    text += " +" + std::to_string(tier.refill->amountPerPeriod) + '/' +
            std::to_string(tier.refill->periodInSec) + "s<" + write(tier.refill->maxAmount);
  return text;
}

TEST(CurrencyTierTest, TakesWhatItDoesNotSayFromTheCurrency) {
  // Missing or empty tiers still give one tier, made from the currency. A refill is filled in
  // field by field: {"maxAmount": 6} keeps the currency's 1 per 60 seconds. In the last case the
  // currency has no refill, so a tier without a period, or with a period of 0, has none either.
  const struct {
    const char *definition, *tiers;
  } cases[] = {
      {R"({"maxLimit": 9})", "9"},
      {R"({"tiers": [], "refill": {"amountPerPeriod": 1, "periodInSec": 60}})", "- +1/60s<-"},
      {R"({"refill": {"amountPerPeriod": 1, "periodInSec": 60, "maxAmount": 5},
           "tiers": [{"maxLimit": 7}, {"refill": {"amountPerPeriod": 0}}, {"refill": {"maxAmount": 6}}]})",
       "7 +1/60s<5, - +0/60s<5, - +1/60s<6"},
      {R"({"tiers": [{"refill": {"amountPerPeriod": 2}}, {"refill": {"amountPerPeriod": 2, "periodInSec": 0}},
                     {"refill": {"amountPerPeriod": 2, "periodInSec": 30}}]})",
       "-, -, - +2/30s<-"},
  };
  for (const auto& [definition, expected] : cases) {
    std::string tiers;
    for (const auto& tier : CreateTiers(reflect::fromJson<API::Models::CurrencyForComponent>(definition)))
      tiers += (tiers.empty() ? "" : ", ") + Describe(tier);
    EXPECT_EQ(tiers, expected);
  }
}

TEST(ConversionRateTest, RoundsHalvesToEvenAndAmountsUp) {
  const ConversionRate half{"gems", "gold", 0.5f};
  // 2.5 goes down to 2 and 3.5 up to 4, each to the even neighbour.
  EXPECT_EQ(half.GetConversion(5), 2);
  EXPECT_EQ(half.GetConversion(7), 4);
  EXPECT_EQ(half.GetAmountForConversion(3), 6);
  // 4 / 3 is rounded up to 2, since an amount of 1 would only convert to 3.
  EXPECT_EQ((ConversionRate{"gems", "gold", 3}.GetAmountForConversion(4)), 2);
  // The product of 6'000'000'000 is capped at the largest 32-bit integer.
  EXPECT_EQ((ConversionRate{"gems", "gold", 3}.GetConversion(2'000'000'000)), 2'147'483'647);
  EXPECT_EQ(ConversionRate().GetAmountForConversion(3), 0);
}

class RefillableComponentTest : public testing::Test {
 protected:
  static constexpr std::int64_t now = 100'000;

  void ExpectTimestamps(std::optional<std::int64_t> last, std::optional<std::int64_t> next) {
    EXPECT_EQ(refill.GetLastRefillTimestamp(), last);
    EXPECT_EQ(refill.GetNextRefillTimestamp(), next);
  }
  RefillableComponent refill;
};

TEST_F(RefillableComponentTest, CreditsWholePeriodsUpToTheMaximum) {
  refill.SetRules({.amountPerPeriod = 1, .periodInSec = 600, .maxAmount = 5}, std::nullopt);
  // 1900 seconds hold three whole periods of 600. The 100 seconds left over count towards the next
  // one, so the last refill is at now - 100 and the next at now + 500.
  refill.Update(1, now - 1900);
  EXPECT_EQ(refill.UpdatePrediction(1, now), 3);
  ExpectTimestamps(now - 100, now + 500);
  EXPECT_EQ(refill.UpdatePrediction(4, now + 499), 0);

  // Three periods have passed, but only 2 fit below the maximum of 5. A full balance has no next
  // refill.
  refill.Update(3, now - 1900);
  EXPECT_EQ(refill.UpdatePrediction(3, now), 2);
  ExpectTimestamps(now - 100, {});
  EXPECT_EQ(refill.UpdatePrediction(5, now + 10'000), 0);

  refill.Update(1, now);
  EXPECT_EQ(refill.UpdatePrediction(1, -1), 0) << "the backend's time isn't known yet";

  // Without a maximum the gain is limited by the integer range: a balance of 1 plus 2'147'483'646
  // is the largest value that fits.
  refill.SetRules({.amountPerPeriod = 2'000'000'000, .periodInSec = 1}, std::nullopt);
  refill.Update(1, 0);
  EXPECT_EQ(refill.UpdatePrediction(1, now), 2'147'483'646);
}

TEST_F(RefillableComponentTest, TheClockStartsAnewWhenAFullBalanceIsSpent) {
  for (const bool hasGlobalStart : {false, true}) {
    refill.SetRules({.amountPerPeriod = 1, .periodInSec = 600, .maxAmount = 5},
                    hasGlobalStart ? RefillableComponent::Timestamp(0) : std::nullopt);
    refill.Update(5, now - 1900);
    ExpectTimestamps(now - 1900, {});
    // Leaving the full balance starts the clock. Without a global start it runs from the moment of
    // spending. With one, it goes on in whole periods from the last refill: now - 1900 + 3 * 600
    // is now - 100.
    refill.ApplyBalanceChange(5, 4, now);
    if (hasGlobalStart)
      ExpectTimestamps(now - 100, now + 500);
    else
      ExpectTimestamps(now, now + 600);
    // The balance was already below the maximum, so spending more doesn't move the next refill.
    refill.ApplyBalanceChange(4, 3, now + 50);
    EXPECT_EQ(refill.GetNextRefillTimestamp(), hasGlobalStart ? now + 500 : now + 600);
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::Wallet
