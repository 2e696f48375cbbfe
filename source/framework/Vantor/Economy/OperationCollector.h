#pragma once
#include <typeindex>

#include "engine/reflection/List.h"
#include "framework/Names.h"
#include "framework/Vantor/Economy/Operation.h"

namespace Aldoran::Vantor::Economy {

class IOperationFactory;

using OperationFactories = std::map<std::type_index, std::shared_ptr<IOperationFactory>>;  // By payload type.

// What an Inventory of the backend says: how many the player has, or how many more or fewer they became.
enum class ModelInterpretation { State, Operation };

// Takes the operations that payloads describe, as far as they are wanted.
class OperationCollector {
 public:
  // The expected type is that of all operations; Unknown takes costs and rewards.
  OperationCollector(const OperationFactories& factories, OperationType expectedType,
                     ModelInterpretation interpretation, IAldoranLogger* logger)
      : _factories(factories),
        _expectedType(expectedType),
        _interpretation(interpretation),
        _logger(logger) {}

  ModelInterpretation GetInterpretation() const { return _interpretation; }

  void Add(const Operation& operation);

  // For payloads that don't tell costs from rewards. Where both are wanted, an amount below 0 is a cost.
  void AddChange(ItemType itemType, const std::string& itemId, std::optional<std::int64_t> amount,
                 const OperationData& data = {});

  // By the factory for this type of payload. Without one it adds nothing.
  template <class TData>
  void AddFrom(const TData& data) {
    AddFrom(typeid(TData), &data);
  }
  template <class TData>
  void AddFrom(const List<TData>& list) {
    for (const TData& data : list) AddFrom(data);
  }

  // The backend counts in 64 bits.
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
