/*
 * Drives the economy and the wallet of one session together: costs and rewards go in through the
 * economy, and their effect is read from the balance and the tier of "gems". The numbers rest on
 * the player's start with 50 gems at tier 0, while "dust" is in no content. Amounts count only
 * after the currencies are fetched, so the tests fetch first, except where the unknown state is
 * itself checked.
 */
#include "framework/Vantor/Wallet/EconomyOperationHandler.h"

#include "framework/Vantor/Economy/DescribeOperations.h"
#include "framework/Vantor/Wallet/WalletTest.h"

namespace Aldoran::Vantor::Wallet {
namespace {

using Economy::Cost;
using Economy::Reward;
using enum Economy::ItemType;

class WalletOperationsTest : public WalletTest {
 protected:
  const std::shared_ptr<Economy::VantorEconomy> economy = session->GetInstance<Economy::VantorEconomy>();
  const VantorWallet::CurrencyPointer gems = wallet->GetCurrency("gems");
};

TEST_F(WalletOperationsTest, SayWhatIsMissing) {
  // Before the first fetch the answer is neither yes nor no.
  EXPECT_EQ(economy->HasSufficientAmounts(std::vector<Cost>{{Currency, "gems", 1}}), std::nullopt);
  resultOf(wallet->FetchAllCurrencies());
  // Costs of one currency are summed before they are compared: 20 + 30 is just the balance of 50,
  // and 20 + 31 lacks 1. Two times 2'000'000'000 lacks more than 32 bits hold, so the missing
  // amount stops at 2147483647.
  const struct {
    std::vector<Cost> costs;
    std::string missing;
  } cases[] = {
      {{{Currency, "gems", 20}, {Currency, "gems", 30}}, ""},
      {{{Currency, "gems", 20}, {Currency, "gems", 31}}, "CurrencyCost {Cost of 1 Currency 'gems'}\n"},
      {{{CurrencyTier, "gems", 2}}, "CurrencyTierCost {Cost of 2 CurrencyTier 'gems'}\n"},
      {{{Currency, "dust", 1}, {Currency, "gems", {}}},
       "CurrencyCost {Cost of 1 Currency 'dust'}\n"
       "CurrencyCost {Cost of unknown amount of Currency 'gems'}\n"},
      {{{Currency, "gems", 2'000'000'000}, {Currency, "gems", 2'000'000'000}},
       "CurrencyCost {Cost of 2147483647 Currency 'gems'}\n"},
  };
  for (const auto& [costs, missing] : cases) {
    std::vector<Cost> missingCosts;
    EXPECT_EQ(economy->HasSufficientAmounts(costs, missingCosts), missing.empty());
    EXPECT_EQ(economy->HasSufficientAmounts(costs), missing.empty());
    EXPECT_EQ(Describe(missingCosts), missing);
  }
}

TEST_F(WalletOperationsTest, ChangeABalanceOnceForAllOfThem) {
  resultOf(wallet->FetchAllCurrencies());
  int updates = 0;
  // Added after the fetch, so that only the operations below are counted.
  gems->GetBalance().OnForeseenValueUpdated.add(gems.get(), [&](const auto&, auto, auto) { ++updates; });

  const std::vector<Cost> costs{{Currency, "gems", 20}, {Currency, "gems", 10}, {CurrencyTier, "gems", 1}};
  economy->ForeseeCosts(costs, true);
  // The foreseen costs are handed over as well, so applying them doesn't subtract again: 50 - 20 -
  // 10 stays 20, with the one update from foreseeing.
  EXPECT_EQ(economy->ApplyCosts(costs, costs).size(), 3);
  EXPECT_EQ(updates, 1);
  EXPECT_EQ(gems->GetBalance().ToString(), "20 (Foreseen 20, Acknowl. 20, L. Fetc. 50)");
  EXPECT_EQ(gems->GetTierIndex().GetSynched(), -1);

  const std::vector<Reward> rewards{{Currency, "gems", 5}, {Currency, "gems", 6}, {Currency, "dust", 1}};
  // The reward in "dust" is left out, which makes two of three. The balance rises by 5 + 6 in one
  // update, but the acknowledged value waits for AcknowledgeRewards.
  EXPECT_EQ(economy->ApplyRewards(rewards).size(), 2);
  EXPECT_EQ(updates, 2);
  EXPECT_EQ(gems->GetBalance().GetAcknowledged(), 20);
  economy->AcknowledgeRewards(rewards);
  EXPECT_EQ(gems->GetBalance().GetAcknowledged(), 31);
}

TEST_F(WalletOperationsTest, AreTheDifferenceToWhatTheBackendTells) {
  const API::Models::WalletEntry entry{.balance = 30, .currency = "gems", .tier = 2};
  EXPECT_EQ(Describe(economy->CreateRewards(entry)),
            "CurrencyReward {Reward of unknown amount of Currency 'gems'}\n"
            "CurrencyTierReward {Reward of unknown amount of CurrencyTier 'gems'}\n");
  resultOf(wallet->FetchAllCurrencies());
  // Once the state is known, the entry is compared with it: 30 instead of 50 is a cost of 20, and
  // tier 2 instead of 0 a reward of 2.
  EXPECT_EQ(Describe(economy->CreateOperations(entry)),
            "CurrencyCost {Cost of 20 Currency 'gems'}\n"
            "CurrencyTierReward {Reward of 2 CurrencyTier 'gems'}\n");
}

}  // namespace
}  // namespace Aldoran::Vantor::Wallet
