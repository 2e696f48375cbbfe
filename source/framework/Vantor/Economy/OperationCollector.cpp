/*
 * Gathers operations from payloads by handing each to the factory registered for its type, which
 * calls back into the collector to add its results.
 */
#include "framework/Vantor/Economy/OperationCollector.h"

#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Economy/IOperationFactory.h"

namespace Aldoran::Vantor::Economy {

void OperationCollector::Add(const Operation& operation) {
  if (_expectedType == OperationType::Unknown || _expectedType == operation.GetType())
    _operations.push_back(operation);
}

void OperationCollector::AddChange(ItemType itemType, const std::string& itemId,
                                   std::optional<std::int64_t> amount, const OperationData& data) {
  OperationType type = _expectedType;
  if (type == OperationType::Unknown) {
    // Zero and an absent amount count as rewards, and -5 becomes a Cost of 5. If one type is
    // expected, the amount keeps its sign.
    type = amount.value_or(0) < 0 ? OperationType::Cost : OperationType::Reward;
    if (amount) amount = std::abs(*amount);
  }
  _operations.emplace_back(type, itemType, itemId, ConvertAmount(amount), data);
}

Operation::Amount OperationCollector::ConvertAmount(std::optional<std::int64_t> amount) const {
  return Core::ConvertUnsupportedLong(amount, _logger);
}

void OperationCollector::AddFrom(const std::type_info& dataType, const void* data) {
  // The key is the payload's exact type, so a factory for a base class isn't found for a derived
  // payload.
  const auto factory = _factories.find(dataType);
  if (factory != _factories.end()) factory->second->AddOperationsOf(data, *this);
}

}  // namespace Aldoran::Vantor::Economy
