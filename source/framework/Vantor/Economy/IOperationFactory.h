#pragma once
#include "engine/tasks/Service.h"
#include "framework/Vantor/Economy/OperationCollector.h"

namespace Aldoran::Vantor::Economy {

// Converts one type of the backend's payloads into operations.
class IOperationFactory {
 public:
  virtual ~IOperationFactory() = default;
  virtual const std::type_info& GetHandledDataType() const = 0;

 private:
  friend OperationCollector;
  virtual void AddOperationsOf(const void* data, OperationCollector& operations) const = 0;
};

// The base of factories:
//
//   class APIModelCatalogCostFactory : public BaseOperationFactory<API::Models::CatalogCost> {
//     void AddOperations(const API::Models::CatalogCost& data, OperationCollector& operations) const override {
//       operations.Add(Cost(ItemType::Currency, data.currencyId, data.price));
//     }
//   };
//   template struct reflect::Class<Aldoran::Vantor::Economy::APIModelCatalogCostFactory>;
template <class THandledType>
class BaseOperationFactory : public Service, public IOperationFactory {
 public:
  const std::type_info& GetHandledDataType() const final { return typeid(THandledType); }

 protected:
  virtual void AddOperations(const THandledType& data, OperationCollector& operations) const = 0;

 private:
  void AddOperationsOf(const void* data, OperationCollector& operations) const final {
    AddOperations(*static_cast<const THandledType*>(data), operations);
  }
};

}  // namespace Aldoran::Vantor::Economy
