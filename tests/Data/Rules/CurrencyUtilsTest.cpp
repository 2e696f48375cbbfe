#include "Data/Rules/CurrencyUtils.h"

#include <gtest/gtest.h>

#include "Data/Models/ActionQueues.h"
#include "Data/Rules/EventDates.h"
#include "Data/Rules/RewardDisplay.h"
#include "Data/Rules/SkipCost.h"
#include "engine/device/Clock.h"

namespace Tessarin {
namespace {

using enum NotEnoughCurrencyBehaviours;

class CurrencyUtilsTest : public testing::Test {
 protected:
  std::map<std::string, CurrencyView, std::less<>> currencies;
  const WalletView wallet = [this](std::string_view id) {
    const auto found = currencies.find(id);
    return found == currencies.end() ? std::nullopt : std::optional(found->second);
  };
};

TEST_F(CurrencyUtilsTest, WhatHappensWithoutEnoughMoney) {
  currencies = {{"gold", {.ForeseenBalance = 50}}, {"gems", {.ForeseenBalance = 10}}};
  struct Case {
    Text gold, gems;
    List<Cost> costs;
    NotEnoughCurrencyBehaviours behaviour;
    Text currency;
  };
  const Text onlyThis = "OpenShopPopupIfOnlyMissingThisCurrency", message = "NotEnoughCurrencyErrorMessage";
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
    const NotEnoughCurrency result = GetNotEnoughCurrencyBehaviour(data, costs, wallet);
    EXPECT_EQ(result.Behaviour, behaviour);
    EXPECT_EQ(result.Currency ? result.Currency->id : nullptr, currency);
  }
  EXPECT_THROW(
      (void)GetNotEnoughCurrencyBehaviour({{"gems", {.behaviour = "Laugh"}}}, {{"gems", 50}}, wallet),
      ArgumentError);
}

TEST_F(CurrencyUtilsTest, OnlyWhatRefillsCanBeBought) {
  EXPECT_FALSE(CanPurchaseCurrency({.ForeseenBalance = 0}));
  EXPECT_TRUE(CanPurchaseCurrency({.ForeseenBalance = 9, .RefillMaxAmount = 10}));
  EXPECT_FALSE(CanPurchaseCurrency({.ForeseenBalance = 10, .RefillMaxAmount = 10}));
}

Reward MakeReward(const Text& type, const Text& id, std::int32_t amount = 1) {
  Reward reward;
  reward.type = type;
  reward.id = id;
  reward.amount = amount;
  return reward;
}

TEST_F(CurrencyUtilsTest, ANewTierShowsHowMuchMoreItHolds) {
  const Reward tier = MakeReward("walletTier", "Stamina");
  EXPECT_EQ(GetDisplayAmount(tier, wallet, false), 0);
  CurrencyView& stamina = currencies["Stamina"] = {.TierRefillMaxAmounts = {10, 15, std::nullopt}};
  EXPECT_EQ(GetDisplayAmount(tier, wallet, false), 5);
  stamina.TierIndex = stamina.ForeseenTierIndex = 1;
  EXPECT_EQ(GetDisplayAmount(tier, wallet, true), 5);
  EXPECT_EQ(GetDisplayAmount(tier, wallet, false), 0);
  EXPECT_EQ(GetDisplayAmount(MakeReward("walletTier", "Stamina", 2), wallet, true), 0);
}

TEST_F(CurrencyUtilsTest, RewardsAreSummedUpById) {
  Map<DisplayedReward> displayed;
  AggregateRewardsForDisplay({MakeReward("currency", "SC", 5), MakeReward("xp", "SC", 3)}, displayed, wallet,
                             false);
  ASSERT_EQ(displayed.size(), 1);
  EXPECT_EQ(displayed.at("SC").Amount, 8);
  EXPECT_EQ(displayed.at("SC").Reward.type, "xp");
}

TEST_F(CurrencyUtilsTest, DNAIsAlsoFoundInLootTables) {
  const Map<LootTable> tables = {{"Eggs", {.lootItems = {{.id = "SC"}, {.id = "DNA_Rex"}}}}};
  EXPECT_EQ(TryFindDNA({MakeReward("character", "DNA_No"), MakeReward("lootTable", "Eggs")}, tables),
            "DNA_Rex");
  EXPECT_EQ(TryFindDNA({MakeReward("currency", "DNA_Raptor")}, tables), "DNA_Raptor");
  EXPECT_EQ(TryFindDNA({MakeReward("currency", "SC"), MakeReward("lootTable", "None")}, tables), nullptr);
}

TEST(SkipCostTest, FallsWithTheTimeLeft) {
  const ActionParameters parameters = {.skipCost = 10, .skipTime = 3600, .skipRatio = 1};
  EXPECT_EQ(CalculateSkipCost(1800.5f, parameters), 6);
  EXPECT_EQ(CalculateSkipCost(-1800, parameters), -5);
  Clock::simulate({DateTime::fromUnixSeconds(1000), {}, {}});
  EXPECT_EQ(CalculateSkipCost(ActionInstance{.computedEndDate = 4600}, parameters), 10);
  Clock::stopSimulation();
}

TEST(EventDatesTest, OccurrencesKeepTheirDistance) {
  TessarinEvent event = {.initialPreviewDate = 100,
                         .initialStartDate = 200,
                         .initialEndDate = 300,
                         .initialExpirationDate = 400,
                         .repetitionOffset = 604800};
  EXPECT_EQ(EventDates::Of(event).StartDate, 200);
  EXPECT_EQ(EventDates::Of(event, -1).StartDate, 200);
  EXPECT_EQ(EventDates::Of(event, 5000).ExpirationDate, 3024000400) << "beyond 32 bits";
}

}  // namespace
}  // namespace Tessarin
