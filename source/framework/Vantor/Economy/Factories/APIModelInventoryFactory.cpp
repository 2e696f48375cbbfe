/*
 * Turns an inventory payload into a reward or cost when its quantity states a change, and
 * otherwise passes it to a hook that adds nothing unless a derived class overrides it.
 */
#include "framework/Vantor/Economy/Factories/APIModelInventoryFactory.h"

#include "engine/reflection/Class.h"

namespace Aldoran::Vantor::Economy {

void APIModelInventoryFactory::AddOperations(const API::Models::Inventory& data,
                                             OperationCollector& operations) const {
  if (operations.GetInterpretation() == ModelInterpretation::Operation)
    operations.AddChange(ItemType::Inventory, data.objectId, data.quantity, {.itemCustom = data.customData});
  else
    AddOperationsFromStateData(data, operations);
}

}  // namespace Aldoran::Vantor::Economy

template struct reflect::Class<Aldoran::Vantor::Economy::APIModelInventoryFactory>;
