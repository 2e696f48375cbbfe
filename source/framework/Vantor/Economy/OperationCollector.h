#pragma once
#include <typeindex>

#include "engine/reflection/List.h"
#include "framework/Names.h"
#include "framework/Vantor/Economy/Operation.h"

namespace Aldoran::Vantor::Economy {

class IOperationFactory;

using OperationFactories = std::map<std::type_index, std::shared_ptr<IOperationFactory>>;  // By payload type.

// What the numbers of an Inventory mean: how many the player has (State), or by how many that has changed
// (Operation).
enum class ModelInterpretation { State, Operation };

// Collects the operations that payloads describe, if they have the expected type.
class OperationCollector {
 public:
  // Unknown accepts both costs and rewards.
  OperationCollector(const OperationFactories& factories, OperationType expectedType,
                     ModelInterpretation interpretation, IAldoranLogger* logger)
      : _factories(factories),
        _expectedType(expectedType),
        _interpretation(interpretation),
        _logger(logger) {}

  ModelInterpretation GetInterpretation() const { return _interpretation; }

  void Add(const Operation& operation);

  // For payloads that don't distinguish costs from rewards. When both are accepted, a negative amount is a
  // cost.
  void AddChange(ItemType itemType, const std::string& itemId, std::optional<std::int64_t> amount,
                 const OperationData& data = {});

  // Uses the factory for this type of payload. Without one it adds nothing.
  template <class TData>
  void AddFrom(const TData& data) {
    AddFrom(typeid(TData), &data);
  }
  template <class TData>
  void AddFrom(const List<TData>& list) {
    for (const TData& data : list) AddFrom(data);
  }

  // Limits the backend's 64 bits to our 32.
  Operation::Amount ConvertAmount(std::optional<std::int64_t> amount) const;

  std::vector<Operation> TakeOperations() { return std::move(_operations); }

 private:
  void AddFrom(const std::type_info& dataType, const void* data);

  const OperationFactories& _factories;
  OperationType _expectedType;
  ModelInterpretation _interpretation;
  IAldoranLogger* _logger;
  std::vector<Operation> _operations;
};

}  // namespace Aldoran::Vantor::Economy
