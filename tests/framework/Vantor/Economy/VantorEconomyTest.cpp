/*
 * Checks the economy, which passes costs and rewards through its registered handlers and turns
 * backend models into operations. Each handler takes the operations it knows out of a shared list,
 * and what it leaves goes to the others; the economy returns those that were handled. A cost
 * usually goes through ForeseeCosts and then ApplyCosts, a reward through ApplyRewards and then
 * AcknowledgeRewards. The Shelf stands in for wallet and inventory, and the last tests use an
 * economy from the container, whose factories read the models.
 */
#include "framework/Vantor/Economy/VantorEconomy.h"

#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/Economy/Factories/APIModelFactories.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Vantor::Economy {
namespace {

namespace Models = API::Models;
using enum ItemType;

// Writes signed deltas, so a cost of 4 gold reads "gold -4" and a reward of 5 reads "gold 5". An
// unknown delta is written as a question mark.
template <class T>
std::string DescribeDeltas(const std::vector<T>& operations) {
  std::string text;
  for (const Operation& operation : operations) {
    const auto delta = operation.GetDelta();
    text += (text.empty() ? "" : ", ") + operation.GetItemId() + ' ' + (delta ? std::to_string(*delta) : "?");
  }
  return text;
}

// Has some of one kind of things, each of them once.
class Shelf final : public Service, public IOperationHandler {
 public:
  explicit Shelf(ItemType type) : _type(type) {}
  std::map<std::string, EconomicAmount> amounts;

  std::optional<bool> HasSufficientAmounts(Temporality temporality, OperationsLeft& costs,
                                           std::vector<Cost>* missing) override {
    std::optional<bool> result = true;
    Take(costs, [&](EconomicAmount& amount, const Operation& cost) {
      const auto answer = amount.IsSufficient(*cost.GetAmount(), temporality);
      if (answer != true) result = answer;
      if (answer == false && missing) missing->push_back(*cost.As<Cost>());
    });
    return result;
  }
  void ForeseeCosts(OperationsLeft& costs, bool foresee) override {
    Take(costs, [&](EconomicAmount& amount, const Operation& cost) {
      // The delta of a cost is negative. Foreseeing 4 gold adds -4 to the foreseen delta, and
      // taking it back adds 4.
      amount.ApplyDeltas({.foresee = foresee ? *cost.GetDelta() : -*cost.GetDelta()});
    });
  }
  void ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) override {
    // The foreseen costs are taken back before the real ones are synched; otherwise the foreseen
    // value would count the cost twice.
    ForeseeCosts(foreseenCosts, false);
    Take(costs, [](EconomicAmount& amount, const Operation& cost) {
      amount.ApplyDeltas({.sync = *cost.GetDelta()});
    });
  }
  void ApplyRewards(OperationsLeft& rewards) override {
    Take(rewards, [](EconomicAmount& amount, const Operation& reward) {
      // The opposite acknowledged delta keeps the reward out of the acknowledged value until
      // AcknowledgeRewards adds it back.
      amount.ApplyDeltas({.sync = *reward.GetDelta(), .acknowledge = -*reward.GetDelta()});
    });
  }
  void AcknowledgeRewards(OperationsLeft& rewards) override {
    Take(rewards, [](EconomicAmount& amount, const Operation& reward) {
      amount.ApplyDeltas({.acknowledge = *reward.GetDelta()});
    });
  }

 private:
  template <class Handle>
  void Take(OperationsLeft& operations, const Handle& handle) {
    // Handling and removing happen in one pass, so an operation can't be handled twice. Returning
    // false leaves it for another handler.
    std::erase_if(operations, [&](const Operation* operation) {
      const auto amount = amounts.find(operation->GetItemId());
      if (operation->GetItemType() != _type || amount == amounts.end()) return false;
      handle(amount->second, *operation);
      return true;
    });
  }
  ItemType _type;
};

class VantorEconomyTest : public engine::FrameworkTest {
 protected:
  VantorEconomyTest() {
    economy->Initialize(nullptr);
    economy->RegisterOperationHandler(items);
    economy->RegisterOperationHandler(currencies);
    items->amounts.emplace("sword", EconomicAmount("sword", {.synched = 2, .isFetched = true}));
    currencies->amounts.emplace("gold", EconomicAmount("gold", {.synched = 10, .isFetched = true}));
    // The gems are not fetched, unlike the sword and the gold, so questions about them have no
    // answer yet.
    currencies->amounts.emplace("gems", EconomicAmount("gems"));
  }
  const std::shared_ptr<VantorEconomy> economy = std::make_shared<VantorEconomy>();
  const std::shared_ptr<Shelf> items = std::make_shared<Shelf>(Inventory);
  const std::shared_ptr<Shelf> currencies = std::make_shared<Shelf>(Currency);
};

TEST_F(VantorEconomyTest, KnowsWhatThePlayerCanAfford) {
  struct Case {
    std::vector<Cost> costs;
    std::optional<bool> answer;
    std::string missing;
  };
  // Having exactly enough suffices, and no costs at all can be paid. Unfetched gems make the
  // answer unknown, but a sword too few makes it false whatever the gems are. A cost that no
  // handler takes, like fame, counts as missing.
  const Case cases[] = {
      {{}, true, ""},
      {{{Inventory, "sword", 2}, {Currency, "gold", 10}}, true, ""},
      {{{Inventory, "sword", 2}, {Currency, "gems", 1}}, std::nullopt, ""},
      {{{Inventory, "sword", 3}, {Currency, "gems", 1}}, false, "sword -3"},
      {{{Inventory, "sword", 1}, {Custom, "fame", 1}}, false, "fame -1"},
  };
  for (const auto& [costs, answer, missing] : cases) {
    EXPECT_EQ(economy->HasSufficientAmounts(costs), answer);
    std::vector<Cost> missingCosts;
    // Asking for the missing costs must not change the answer. They come with their full amount: 3
    // swords, not the 1 that is lacking.
    EXPECT_EQ(economy->HasSufficientAmounts(costs, missingCosts), answer);
    EXPECT_EQ(DescribeDeltas(missingCosts), missing);
  }
}

TEST_F(VantorEconomyTest, AnswersWithWhatWasHandled) {
  const std::vector<Cost> costs{{Currency, "gold", 4}, {Currency, "shells", 1}, {Inventory, "sword", 1}};
  // No handler knows shells, so they are absent from the answer. Passing this answer on to
  // ApplyCosts takes back just what was really foreseen.
  const std::vector<Cost> foreseen = economy->ForeseeCosts(costs, true);
  EXPECT_EQ(DescribeDeltas(foreseen), "gold -4, sword -1");
  EXPECT_EQ(currencies->amounts.at("gold").GetForeseen(), 6);

  // The real cost differs from the foreseen one. Gold goes from 6 back to 10 and then down by 3 to
  // 7; the sword, foreseen but not charged, returns to 2.
  EXPECT_EQ(DescribeDeltas(economy->ApplyCosts({{Currency, "gold", 3}}, foreseen)), "gold -3");
  EXPECT_EQ(currencies->amounts.at("gold").GetForeseen(), 7);
  EXPECT_EQ(items->amounts.at("sword").GetForeseen(), 2);

  // Synched gold rises from 7 to 12, but the acknowledged value stays at 7 until the reward is
  // acknowledged.
  const std::vector<Reward> rewards = economy->ApplyRewards({{Currency, "gold", 5}, {Custom, "fame", 1}});
  EXPECT_EQ(DescribeDeltas(rewards), "gold 5");
  EXPECT_EQ(currencies->amounts.at("gold").GetAcknowledged(), 7);
  economy->AcknowledgeRewards(rewards);
  EXPECT_EQ(currencies->amounts.at("gold").GetAcknowledged(), 12);
}

TEST_F(VantorEconomyTest, ListenersMayAskItAndEndIt) {
  std::optional<bool> answer;
  // The listener runs while ForeseeCosts is still at work. It already sees 10 - 4 = 6 gold, too
  // few for 7, and then disposes the economy; the running call has to finish all the same, and a
  // new one throws.
  currencies->amounts.at("gold").OnForeseenValueUpdated.add(economy.get(), [&](const auto&, auto, auto) {
    answer = economy->HasSufficientAmounts(std::vector<Cost>{{Currency, "gold", 7}});
    economy->Dispose();
  });
  economy->ForeseeCosts({{Currency, "gold", 4}, {Inventory, "sword", 1}}, true);
  EXPECT_EQ(answer, false);
  EXPECT_THROW(economy->ForeseeCosts({}, true), StateError);
}

TEST_F(VantorEconomyTest, ReadsWhatTheBackendSays) {
  // The fixture's economy was made by hand. This one comes from the container, which supplies the
  // factories that read the models.
  const auto fromContainer = Resolver::GetInstance<VantorEconomy>();
  const auto costs = [&](const auto& data) { return DescribeDeltas(fromContainer->CreateCosts(data)); };
  const auto rewards = [&](const auto& data) { return DescribeDeltas(fromContainer->CreateRewards(data)); };
  const auto both = [&](const auto& data) {
    return DescribeDeltas(fromContainer->CreateOperations(data, ModelInterpretation::Operation));
  };

  const List<Models::CatalogCost> price{{"gold", 100}, {"gems", 5}};
  EXPECT_EQ(costs(price), "gold -100, gems -5");
  // Catalog costs have a fixed direction: asked for rewards, they give nothing.
  EXPECT_EQ(rewards(price), "");
  EXPECT_EQ(rewards(Models::CatalogConsumptionCurrenciesList{"gold", 7}), "gold 7");

  // The amounts keep their sign, so a reward of -4 stays -4. "luck" is not a known type and yields
  // no operation.
  const List<Models::Reward> changes{{"currency", -4, "gold"}, {"walletTier", 1, "gold"}, {"luck", 1, "x"}};
  EXPECT_EQ(both(changes), "gold -4, gold 1");
  EXPECT_EQ(rewards(changes), "gold -4, gold 1");
  EXPECT_EQ(both(List<Models::Inventory>{{"sword", 5}, {"shield", -2}}), "sword 5, shield -2");

  Models::PurchaseData data;
  // 5,000,000,000 does not fit into 32 bits. It is capped at 2147483647 and, being a cost, appears
  // as -2147483647.
  data.costs = {{"inventoryItem", 5'000'000'000, "sword"}, {"walletTier", 1, "gold"}};
  data.receivedRewards = {{.id = "shield", .type = "inventory", .amount = 1, .itemSpecificData = 3}};
  Models::Purchase purchase;
  // A purchase without data is valid and yields no operations.
  EXPECT_EQ(both(purchase), "");
  purchase.data = data;
  EXPECT_EQ(both(purchase), "sword -2147483647, gold -1, shield 1");
  EXPECT_EQ(fromContainer->CreateRewards(purchase)[0].GetItemCustomData(), Json(3));
}

class QuestCost final : public CustomOperation {
 public:
  QuestCost(std::string id, std::int32_t amount)
      : CustomOperation(OperationType::Cost, std::move(id), amount) {}

 private:
  // Multiply calls this to get a new object. It has to be a QuestCost again, or the check for
  // IsCustomCost<QuestCost> after multiplying would fail.
  std::shared_ptr<const CustomOperation> CreateMultiplied(std::int32_t multiplicator) const override {
    return std::make_shared<QuestCost>(GetItemId(), *GetAmount() * multiplicator);
  }
};
// Reads the same model as the standard factory but wraps an operation type of the game, which the
// economy carries along without knowing it.
class QuestCostFactory final : public APIModelCostItemFactory {
  void AddCustomOperations(const Models::CostItem& data, OperationCollector& operations) const override {
    operations.Add(Operation(std::make_shared<QuestCost>(data.id, data.amount)));
  }
};

using EconomyInstallerTest = FrameworkTest;

TEST_F(EconomyInstallerTest, TheFirstFactoryOfATypeCountsAndMayAddTheGamesOwnOperations) {
  const auto session = Resolver::CreateContainer("session");
  // Both factories read CostItem. The one in the session is used rather than the one registered on
  // the Resolver, which is why a QuestCost comes out.
  session->RegisterInstance<IOperationFactory>(std::make_shared<QuestCostFactory>());
  Resolver::RegisterInstance<IOperationFactory>(std::make_shared<APIModelCostItemFactory>());
  session->RegisterInstance<IOperationHandler>(std::make_shared<Shelf>(Currency));

  const auto created = session->GetInstance<VantorEconomy>()->CreateCosts(
      Models::CostItem{.type = "quest", .amount = 2, .id = "hunt"});
  const std::vector<Cost> costs = Multiply(created, 3);
  // The amount 2 is tripled by CreateMultiplied, and the operation type Cost makes the delta -6.
  EXPECT_EQ(DescribeDeltas(costs), "hunt -6");
  EXPECT_TRUE(costs.at(0).IsCustomCost<QuestCost>());
  EXPECT_FALSE(costs.at(0).IsCustomReward<QuestCost>());
}

}  // namespace
}  // namespace Aldoran::Vantor::Economy
