#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Data/Tags/ObjectiveTemplate.h"

namespace Tessarin {

struct ObjectiveSpawnZoneFields {
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;  // One for each tag set, at the same index.
  Ref<ObjectivesDatabase> _objectiveDatabase;
};

// A place of a room that can take one instance of an objective.
class ObjectiveSpawnZone : public BridgedComponent, ObjectiveSpawnZoneFields {
 public:
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }

  // Only including tags of the zone's own tag sets count. There has to be one, and each has to share a tag with what
  // the zone includes or, where it includes nothing, none with what it excludes.
  bool CanSpawnObjective(const List<Tag>& objectiveTags) const;
  // The first that fits; null when there is none. The tags replace the zone's own masks for good.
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
