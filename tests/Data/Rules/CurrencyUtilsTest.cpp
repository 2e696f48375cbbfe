/*
 * Tests what the player is told when money is short, when a currency can be bought, and how
 * rewards are counted and merged for display. The fixture loads three currencies, then fills the
 * wallet through the same call that takes fetched balances. Tests change the stamina's balance or
 * tier to move between the cases.
 */
#include "Data/Rules/CurrencyUtils.h"

#include "Data/Rules/RewardDisplay.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/ContentTest.h"

namespace Tessarin {
namespace {

using enum NotEnoughCurrencyBehaviours;
using Aldoran::Vantor::API::Models::WalletAccount;
using Aldoran::Vantor::Wallet::VantorWallet;

// A player with 50 gold and 10 gems, and stamina in two tiers.
class CurrencyUtilsTest : public ContentTest {
 protected:
  CurrencyUtilsTest()
      : ContentTest({{"currency", R"([
          {"id": "gold"}, {"id": "gems"},
          {"id": "stamina", "refill": {"amountPerPeriod": 1, "periodInSec": 100, "maxAmount": 10},
           "tiers": [{"refill": {"amountPerPeriod": 1, "periodInSec": 100, "maxAmount": 10}},
                     {"refill": {"amountPerPeriod": 1, "periodInSec": 100, "maxAmount": 15}}]}])"}}) {
    // The definitions of the currencies are loaded before any balance is applied to them.
    resultOf(content->Update({.useContentPatches = false}));
    SetBalances({{.balance = 50, .currency = "gold"}, {.balance = 10, .currency = "gems"}});
    SetStamina(0, 0);
  }
  void SetBalances(const List<WalletAccount>& states) { wallet->ApplyFetchedCurrencyStates(states, false); }
  // Only stamina is passed on, and the gold and gems set before keep their balances.
  void SetStamina(std::int32_t balance, std::int32_t tier) {
    SetBalances({{.balance = balance, .currency = "stamina", .tier = tier}});
  }

  // This is set after the base class has made the session and before the constructor's body runs,
  // which already needs it.
  const std::shared_ptr<VantorWallet> wallet = session->GetInstance<VantorWallet>();
};

TEST_F(CurrencyUtilsTest, WhatHappensWithoutEnoughMoney) {
  struct Case {
    // These two hold the name of the behaviour configured for each currency, while currency below
    // is the id expected in the result.
    Text gold, gems;
    List<Cost> costs;
    NotEnoughCurrencyBehaviours behaviour;
    Text currency;
  };
  const Text onlyThis = "OpenShopPopupIfOnlyMissingThisCurrency", message = "NotEnoughCurrencyErrorMessage";
  // With 50 gold and 10 gems, the first case lacks gold alone. When both are short, the last
  // missing currency is reported, unless an earlier one always opens the shop. In the fifth case
  // 10 gold would be affordable by itself, but after the 100 it counts as a second shortage. Wood
  // has no entry in the data, so the last case names no currency.
  for (const auto& [gold, gems, costs, behaviour, currency] : {
           Case{onlyThis,
                message,
                {{"gold", 100}, {"gems", 5}},
                OpenShopPopupIfOnlyMissingThisCurrency,
                "gold"},
           Case{message,
                message,
                {{"gold", 100}, {"gems", 50}},
                NotEnoughMultipleCurrenciesErrorMessage,
                "gems"},
           Case{message, "Nothing", {{"gold", 100}, {"gems", 50}}, Nothing, "gems"},
           Case{"OpenShopPopupAlways", message, {{"gold", 100}, {"gems", 50}}, OpenShopPopupAlways, "gold"},
           Case{message,
                message,
                {{"gold", 100}, {"gold", 10}},
                NotEnoughMultipleCurrenciesErrorMessage,
                "gold"},
           Case{message, message, {{"gold", 10}, {"gold", 100}, {"wood", 9}}, Nothing, nullptr},
       }) {
    const Map<CurrencyGameSpecificData> data = {{"gold", {.id = "gold", .behaviour = gold}},
                                                {"gems", {.id = "gems", .behaviour = gems}}};
    const NotEnoughCurrency result = GetNotEnoughCurrencyBehaviour(data, costs, *wallet);
    EXPECT_EQ(result.Behaviour, behaviour);
    EXPECT_EQ(result.Currency ? result.Currency->id : nullptr, currency);
  }
  // A behaviour name that isn't known is an error once that currency is short, here 50 gems
  // against 10.
  EXPECT_THROW(
      (void)GetNotEnoughCurrencyBehaviour({{"gems", {.behaviour = "Laugh"}}}, {{"gems", 50}}, *wallet),
      ArgumentError);
}

TEST_F(CurrencyUtilsTest, OnlyWhatRefillsCanBeBought) {
  // Gold has no refill. Stamina has one, and can be bought until its balance reaches the maximum
  // of 10.
  EXPECT_FALSE(CanPurchaseCurrency(*wallet->GetCurrency("gold")));
  EXPECT_TRUE(CanPurchaseCurrency(*wallet->GetCurrency("stamina")));
  SetStamina(10, 0);
  EXPECT_FALSE(CanPurchaseCurrency(*wallet->GetCurrency("stamina")));
}

Reward MakeReward(const Text& type, const Text& id, std::int32_t amount = 1) {
  Reward reward;
  reward.type = type;
  reward.id = id;
  reward.amount = amount;
  return reward;
}

TEST_F(CurrencyUtilsTest, ANewTierShowsHowMuchMoreItHolds) {
  const Reward tier = MakeReward("walletTier", "stamina");
  // The flag tells whether the wallet already has the new tier. Here it doesn't, so the step is
  // from tier 0 to tier 1: 15 - 10 = 5.
  EXPECT_EQ(GetDisplayAmount(tier, *wallet, false), 5);
  SetStamina(0, 1);
  // The tier has been raised already, so the comparison goes back to the one before and still
  // gives 5.
  EXPECT_EQ(GetDisplayAmount(tier, *wallet, true), 5);
  EXPECT_EQ(GetDisplayAmount(tier, *wallet, false), 0) << "there is no higher tier";
  // Two steps back from tier 1 would be tier -1, which doesn't exist, so nothing is shown.
  EXPECT_EQ(GetDisplayAmount(MakeReward("walletTier", "stamina", 2), *wallet, true), 0);
  EXPECT_EQ(GetDisplayAmount(MakeReward("walletTier", "wood"), *wallet, false), 0);
}

TEST_F(CurrencyUtilsTest, RewardsAreSummedUpById) {
  Map<DisplayedReward> displayed;
  AggregateRewardsForDisplay({MakeReward("currency", "SC", 5), MakeReward("xp", "SC", 3)}, displayed, *wallet,
                             false);
  ASSERT_EQ(displayed.size(), 1);
  EXPECT_EQ(displayed.at("SC").Amount, 8);
  // The amounts add up, 5 + 3, while the other details come from the reward added last.
  EXPECT_EQ(displayed.at("SC").Reward.type, "xp");
}

TEST_F(CurrencyUtilsTest, WhatACurrencyGainsIsNotAddedToItsLimit) {
  Map<DisplayedReward> displayed;
  // Both rewards have the id "stamina", but 10 units and 5 more room are different things, so a
  // tier gets an entry of its own.
  AggregateRewardsForDisplay({MakeReward("currency", "stamina", 10), MakeReward("walletTier", "stamina")},
                             displayed, *wallet, false);
  std::vector<std::tuple<Text, Text, int>> shown;
  for (const auto& [key, item] : displayed) shown.emplace_back(item.Reward.id, item.Reward.type, item.Amount);
  EXPECT_EQ(shown, (std::vector<std::tuple<Text, Text, int>>{{"stamina", "currency", 10},
                                                             {"stamina", "walletTier", 5}}));
}

TEST(RewardDisplayTest, DNAIsAlsoFoundInLootTables) {
  const Map<LootTable> tables = {{"Eggs", {.lootItems = {{.id = "SC"}, {.id = "DNA_Rex"}}}}};
  // The character reward is passed over in spite of its id, and the search goes on into the items
  // of the table.
  EXPECT_EQ(TryFindDNA({MakeReward("character", "DNA_No"), MakeReward("lootTable", "Eggs")}, tables),
            "DNA_Rex");
  EXPECT_EQ(TryFindDNA({MakeReward("currency", "DNA_Raptor")}, tables), "DNA_Raptor");
  // A table that isn't in the map is skipped, and null means that nothing was found.
  EXPECT_EQ(TryFindDNA({MakeReward("currency", "SC"), MakeReward("lootTable", "None")}, tables), nullptr);
}

}  // namespace
}  // namespace Tessarin
