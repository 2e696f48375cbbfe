/*
 * Edits an item's instances in three parallel lists: all of them, those not foreseen as removed,
 * and of these the acknowledged ones. The calls change the lists and the id map at once and note
 * what was added, updated or removed. Apply() then removes what a full fetch left out, raises the
 * events from these notes and sums up the item's amount. Without Apply(), the changes would stay
 * in the lists unannounced.
 */
#include "framework/Vantor/Inventory/InstancesModification.h"

#include "engine/text/Format.h"
#include "framework/Vantor/Inventory/InventoryItemInstance.h"

namespace Aldoran::Vantor::Inventory {

// The time is taken once, so that the item and its instances carry the same timestamp.
InstancesModification::InstancesModification(InstanciableInventoryItem& item, Mode mode)
    : _item(InstanciableInventoryItem::Share(&item)), _mode(mode), _timestamp(item.GetTimestamp()) {
  item.EnsureValidity();
}

void InstancesModification::AddTo(Instances& list, Changes& changes, const Instance& instance) {
  list.push_back(instance);
  changes.added.push_back(instance);
  _changed.insert(instance);
}
// An instance that isn't in the list is not noted. A removal that was foreseen earlier is
// therefore not reported again for the foreseen list when it is confirmed.
void InstancesModification::RemoveFrom(Instances& list, Changes& changes, const Instance& instance) {
  if (!std::erase(list, instance)) return;
  changes.removed.push_back(instance);
  _changed.insert(instance);
}

void InstancesModification::AddOrUpdate(const std::string& instanceId, const Json& customData,
                                        bool needsAcknowledgement) {
  if (UpdateInstance(instanceId, customData)) return;
  const auto instance =
      std::make_shared<InventoryItemInstance>(*_item, instanceId, customData, !needsAcknowledgement);
  _item->_idToInstances[instanceId] = instance;
  AddTo(_item->_instances, _all, instance);
  AddTo(_item->_foreseenInstances, _foreseen, instance);
  if (!needsAcknowledgement) AddTo(_item->_acknowledgedInstances, _acknowledged, instance);
  if (_mode == Mode::Operation) instance->_lastOperation = _timestamp;
}

bool InstancesModification::UpdateInstance(const std::string& instanceId, const Json& customData) {
  const Instance instance = _item->GetInstance(instanceId);
  if (!instance) return false;
  if (_mode == Mode::Operation) instance->_lastOperation = _timestamp;
  instance->ApplyState(customData, false);
  _updated.push_back(instance);
  _changed.insert(instance);
  return true;
}

bool InstancesModification::Remove(const std::string& instanceId, const Json& customData) {
  // This copy keeps the instance alive once it has left the map and the lists, as ApplyState() is
  // still called on it below.
  const Instance instance = _item->GetInstance(instanceId);
  if (!instance) return false;
  _item->_idToInstances.erase(instanceId);
  RemoveFrom(_item->_instances, _all, instance);
  RemoveFrom(_item->_foreseenInstances, _foreseen, instance);
  RemoveFrom(_item->_acknowledgedInstances, _acknowledged, instance);
  if (_mode == Mode::Operation) instance->_lastOperation = _timestamp;
  instance->ApplyState(customData, true);
  return true;
}

void InstancesModification::ApplyFetched(const std::string& instanceId, const API::Models::Inventory& state) {
  if (state.quantity != 0)
    AddOrUpdate(instanceId, state.customData);
  else
    Remove(instanceId, state.customData);
}

void InstancesModification::EnsureOperation(std::string_view change) const {
  if (_mode != Mode::Operation)
    throw StateError(format("{0} not allowed within a {1} session", change, _mode));
}

bool InstancesModification::ForeseeRemove(const std::string& instanceId, bool foresee) {
  EnsureOperation("ForeseeRemove");
  const Instance instance = _item->GetInstance(instanceId);
  // Without the second check, revoking a removal that was never foreseen would list the instance
  // twice.
  if (!instance || instance->IsForeseenRemoved() == foresee) return false;
  const auto change = foresee ? &InstancesModification::RemoveFrom : &InstancesModification::AddTo;
  (this->*change)(_item->_foreseenInstances, _foreseen, instance);
  // The acknowledged list leaves out instances that are foreseen as removed, so an acknowledged
  // one leaves and rejoins both lists together.
  if (instance->IsAcknowledged()) (this->*change)(_item->_acknowledgedInstances, _acknowledged, instance);
  instance->_amount.ApplyDeltas({.foresee = foresee ? -1 : 1});
  return true;
}

bool InstancesModification::AcknowledgeAdd(const std::string& instanceId) {
  EnsureOperation("AcknowledgeAdd");
  const Instance instance = _item->GetInstance(instanceId);
  if (!instance || instance->IsAcknowledged()) return instance != nullptr;
  // An instance that is foreseen as removed stays out of the list here. If the removal is revoked,
  // ForeseeRemove() adds it, because it is acknowledged by then.
  if (!instance->IsForeseenRemoved()) AddTo(_item->_acknowledgedInstances, _acknowledged, instance);
  instance->_amount.ApplyDeltas({.acknowledge = 1});
  return true;
}

void InstancesModification::Apply() {
  if (std::exchange(_isApplied, true)) return;
  InstanciableInventoryItem& item = *_item;
  if (_mode == Mode::FullFetch) {
    item._lastFetch = _timestamp;
    // Goes through a copy, as Remove() erases from the list itself. With instances 1, 2 and 3 held
    // and 1 and 3 fetched, 2 is removed.
    for (const Instance& instance : Instances(item._instances.rbegin(), item._instances.rend()))
      if (!Contains(instance)) Remove(instance->GetInstanceId());
  }
  // Updates are not noted for each list, so one update makes all three events fire, even for a
  // list that gained and lost nothing.
  const auto hasChanged = [&](const Changes& changes) {
    return !changes.added.empty() || !changes.removed.empty() || !_updated.empty();
  };
  if (_mode != Mode::FullFetch && hasChanged(_all)) item._lastOperation = _timestamp;

  const auto raise = [&](const InstanciableInventoryItem::InstancesChanged& event, const Changes& changes) {
    if (hasChanged(changes)) event.callAll(item, changes.added, _updated, changes.removed);
  };
  raise(item.OnForeseenInstancesChanged, _foreseen);
  raise(item.OnInstancesChanged, _all);
  raise(item.OnAcknowledgedInstancesChanged, _acknowledged);

  // A full fetch sets the amount even without changes, since an empty answer settles that the
  // player has 0.
  if (_mode == Mode::FullFetch || hasChanged(_foreseen) || hasChanged(_all) || hasChanged(_acknowledged))
    UpdateAmount();
  if (_mode == Mode::FullFetch) item.SetStatus(&InventoryItemStatus::fetched, true);
}

// Three instances, one of them foreseen as removed, give 3 synchronised and a foreseen delta of
// -1.
void InstancesModification::UpdateAmount() {
  Economy::EconomicAmount::State state{.synched = std::ssize(_item->_instances),
                                       .isFetched = _mode == Mode::FullFetch};
  for (const Instance& instance : _item->_instances) {
    state.foreseenDelta += instance->_amount.GetForeseenDelta();
    state.acknowledgedDelta += instance->_amount.GetAcknowledgedDelta();
  }
  _item->_amount.Set(state);
}

}  // namespace Aldoran::Vantor::Inventory
