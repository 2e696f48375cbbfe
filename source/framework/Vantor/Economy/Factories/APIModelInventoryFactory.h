#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/Economy/IOperationFactory.h"

namespace Aldoran::Vantor::Economy {

// There is no inventory to compare with, so only a payload that states a change gives an operation.
class APIModelInventoryFactory : public BaseOperationFactory<API::Models::Inventory> {
 protected:
  void AddOperations(const API::Models::Inventory& data, OperationCollector& operations) const final;
  virtual void AddOperationsFromStateData(const API::Models::Inventory& /*data*/,
                                          OperationCollector& /*operations*/) const {}
};

}  // namespace Aldoran::Vantor::Economy
