#pragma once
#include "framework/Vantor/Inventory/InstanciableInventoryItem.h"

namespace Aldoran::Vantor::Inventory {

// Changes the player's instances of an item. The item raises its events for all changes together, at the end:
//
//   InstancesModification modification(item, InstancesModification::Mode::Operation);
//   modification.AddOrUpdate("42", customData);
//   modification.Apply();
class InstancesModification {
 public:
  using Instance = std::shared_ptr<InventoryItemInstance>;
  using Instances = InstanciableInventoryItem::Instances;

  enum class Mode {
    FullFetch,     // The backend has listed all instances, so those that it has not named are removed.
    PartialFetch,  // The backend has listed only some instances; the others stay.
    Operation,     // The player has gained or lost instances.
  };
  InstancesModification(InstanciableInventoryItem& item, Mode mode);

  // A null customData keeps the data of an existing instance. A new instance may wait for the player's
  // acknowledgement.
  void AddOrUpdate(const std::string& instanceId, const Json& customData, bool needsAcknowledgement = false);
  void ApplyFetched(const std::string& instanceId, const API::Models::Inventory& state);

  // Returns false when the player doesn't have the instance.
  bool UpdateInstance(const std::string& instanceId, const Json& customData);
  bool Remove(const std::string& instanceId, const Json& customData = {});

  // Only for Mode::Operation, else it throws StateError. Returns false when the removal was foreseen already.
  bool ForeseeRemove(const std::string& instanceId, bool foresee);
  bool AcknowledgeAdd(const std::string& instanceId);

  void Apply();  // Only the first call has an effect.
  bool IsApplied() const { return _isApplied; }

  // Whether the instance has been changed so far.
  bool Contains(const Instance& instance) const { return _changed.contains(instance); }
  const Instances& GetAddedInstances() const { return _all.added; }
  const Instances& GetUpdatedInstances() const { return _updated; }
  const Instances& GetRemovedInstances() const { return _all.removed; }
  const Instances& GetAddedToForeseenInstances() const { return _foreseen.added; }
  const Instances& GetRemovedFromForeseenInstances() const { return _foreseen.removed; }
  const Instances& GetAddedToAcknowledgedInstances() const { return _acknowledged.added; }
  const Instances& GetRemovedFromAcknowledgedInstances() const { return _acknowledged.removed; }

 private:
  struct Changes {
    Instances added, removed;
  };

  void AddTo(Instances& list, Changes& changes, const Instance& instance);
  void RemoveFrom(Instances& list, Changes& changes, const Instance& instance);
  void EnsureOperation(std::string_view change) const;
  void UpdateAmount();

  std::shared_ptr<InstanciableInventoryItem> _item;
  Mode _mode;
  double _timestamp;
  bool _isApplied = false;
  Changes _all, _foreseen, _acknowledged;
  Instances _updated;
  std::set<Instance> _changed;  // All instances that have changed in any way.
};

}  // namespace Aldoran::Vantor::Inventory
