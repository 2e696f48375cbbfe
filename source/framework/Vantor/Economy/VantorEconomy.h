#pragma once
#include "framework/IDisposable.h"
#include "framework/Vantor/Economy/IOperationFactory.h"
#include "framework/Vantor/Economy/IOperationHandler.h"

namespace Aldoran::Vantor::Economy {

// Passes costs and rewards on to the owners of the amounts: the wallet and the inventory. A purchase does
// this:
//
//   const std::vector<Cost> costs = economy->CreateCosts(item.defaultCost);
//   if (economy->HasSufficientAmounts(costs) == false) …
//   request->RegisterLocks(EconomyLocks::AnyOperations());
//   economy->ForeseeCosts(costs, true);                          the player sees the new balance at once
//   co_await request->Send();
//   economy->ApplyCosts(economy->CreateCosts(*purchase), costs);
//   economy->ApplyRewards(economy->CreateRewards(*purchase));    or, on a failure: ForeseeCosts(costs, false)
//
// Rewards count as acknowledged when the player has seen them. Every call returns the operations that were
// handled. An operation that nobody can handle, such as a cost in an unknown currency, is not among them.
//
// Containers provide one that is ready to use, with all handlers and factories of the program. Before
// Initialize() and after Dispose(), its calls throw StateError.
class VantorEconomy final : public Service, public IDisposable {
 public:
  void Initialize(std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;
  bool IsValid() const { return _status == Status::Initialized; }
  const std::shared_ptr<IAldoranLogger>& GetLogger() const { return _logger; }

  // Returns whether the player can afford the costs, or nullopt when the backend hasn't sent the amounts yet.
  // Missing costs are returned as new ones, added up for each currency or item.
  std::optional<bool> HasSufficientAmounts(std::span<const Cost> costs,
                                           Temporality temporality = Temporality::Foreseen) const;
  std::optional<bool> HasSufficientAmounts(std::span<const Cost> costs, std::vector<Cost>& missingCosts,
                                           Temporality temporality = Temporality::Foreseen) const;

  // The same for one cost. Note that the second form returns nullopt, never true, when there is enough of an
  // item.
  std::optional<bool> HasSufficientAmount(const Cost& cost,
                                          Temporality temporality = Temporality::Foreseen) const {
    return HasSufficientAmounts({&cost, 1}, temporality);
  }
  std::optional<bool> HasSufficientAmount(const Cost& cost, std::optional<Cost>& missingCost,
                                          Temporality temporality = Temporality::Foreseen) const;

  std::vector<Reward> AcknowledgeRewards(std::vector<Reward> rewards) const;
  bool AcknowledgeReward(const Reward& reward) const { return !AcknowledgeRewards({reward}).empty(); }

  // For the modules that ask the backend for changes.

  std::vector<Cost> ForeseeCosts(std::vector<Cost> costs, bool foresee) const;
  std::vector<Cost> ApplyCosts(std::vector<Cost> costs, const std::vector<Cost>& foreseenCosts = {}) const;
  std::vector<Reward> ApplyRewards(std::vector<Reward> rewards) const;
  // The same for one operation. Returns true when it was handled.
  bool ForeseeCost(const Cost& cost, bool foresee) const { return !ForeseeCosts({cost}, foresee).empty(); }
  bool ApplyCost(const Cost& cost, const std::optional<Cost>& foreseenCost = {}) const {
    return !ApplyCosts({cost}, foreseenCost ? std::vector{*foreseenCost} : std::vector<Cost>()).empty();
  }
  bool ApplyReward(const Reward& reward) const { return !ApplyRewards({reward}).empty(); }

  // Returns the operations in a payload of the backend, or in a List of them. Empty when there is no factory
  // for it.
  template <class TData>
  std::vector<Cost> CreateCosts(const TData& data,
                                ModelInterpretation interpretation = ModelInterpretation::State) const {
    return Create<Cost>(data, interpretation);
  }
  template <class TData>
  std::vector<Reward> CreateRewards(const TData& data,
                                    ModelInterpretation interpretation = ModelInterpretation::State) const {
    return Create<Reward>(data, interpretation);
  }
  template <class TData>
  std::vector<Operation> CreateOperations(
      const TData& data, ModelInterpretation interpretation = ModelInterpretation::State) const {
    return Collect(data, OperationType::Unknown, interpretation);
  }

  // Handlers are called in the order of their registration. A factory replaces an earlier one for the same
  // payload.
  void RegisterOperationHandler(std::shared_ptr<IOperationHandler> handler);
  void UnregisterOperationHandler(const IOperationHandler& handler);
  void RegisterOperationFactory(std::shared_ptr<IOperationFactory> factory);
  void UnregisterOperationFactory(const IOperationFactory& factory);

 private:
  enum class Status { Uninitialized, Initialized, Disposed };

  void EnsureValidity() const;

  template <class T, class Call>
  std::vector<T> Handle(std::vector<T> operations, const Call& call) const;

  template <class TData>
  std::vector<Operation> Collect(const TData& data, OperationType expectedType,
                                 ModelInterpretation interpretation) const {
    EnsureValidity();
    OperationCollector operations(_factories, expectedType, interpretation, _logger.get());
    operations.AddFrom(data);
    return operations.TakeOperations();
  }
  template <class T, class TData>
  std::vector<T> Create(const TData& data, ModelInterpretation interpretation) const {
    std::vector<T> operations;
    for (const Operation& operation : Collect(data, T::type, interpretation))
      operations.push_back(*operation.As<T>());
    return operations;
  }

  Status _status = Status::Uninitialized;
  std::shared_ptr<IAldoranLogger> _logger;
  std::vector<std::shared_ptr<IOperationHandler>> _handlers;
  OperationFactories _factories;
};

}  // namespace Aldoran::Vantor::Economy
