#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Data/Tags/ObjectiveTemplate.h"

namespace Tessarin {

struct ObjectiveSpawnZoneFields {
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;  // One for each tag set, at the same index.
  Ref<ObjectivesDatabase> _objectiveDatabase;
};

// A place in a room for one instance of an objective.
class ObjectiveSpawnZone : public BridgedComponent, ObjectiveSpawnZoneFields {
 public:
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }

  // Considers only the including tags from the zone's own tag sets, of which there must be at least one. Each
  // of them must have a tag in common with those that the zone includes. If the zone includes none, it must
  // have none in common with those that the zone excludes.
  bool CanSpawnObjective(const List<Tag>& objectiveTags) const;
  // Returns the first one that fits, or null. The tags permanently replace the zone's own masks.
  const ObjectiveTemplate* GetObjectiveTemplate(const List<Tag>& objectiveDataTags);

 protected:
  void onCreated() override;

 private:
  Map<MaskTuple> _tagSetToMasksDict;
};

struct ObjectiveSpawnZoneCollectionController : BridgedComponentCollectionController<ObjectiveSpawnZone> {
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  const auto& GetObjectiveSpawnZones() const { return GetItems(); }
};

}  // namespace Tessarin
