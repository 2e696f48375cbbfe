/*
 * Decides whether an objective fits into this zone and picks a template for it, both by comparing
 * bit masks for each tag set. onCreated() fills the shared map from two parallel lists.
 * GetObjectiveTemplate() writes the objective's masks into that map for good, so later calls of
 * CanSpawnObjective() see them.
 */
#include "Game/Missions/Objectives/ObjectiveSpawnZone.h"

#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::ObjectiveSpawnZone, Tessarin::BridgedComponent,
                               Tessarin::ObjectiveSpawnZoneFields>;

namespace Tessarin {

void ObjectiveSpawnZone::onCreated() {
  BridgedComponent::onCreated();
  for (std::size_t i = 0; i < _maskTupleList.size(); ++i)
    _tagSetToMasksDict[_tagSetList[i]->Id] = _maskTupleList[i];
}

bool ObjectiveSpawnZone::CanSpawnObjective(const List<Tag>& objectiveTags) const {
  bool wasAnyChecked = false;
  for (const Tag& tag : objectiveTags) {
    const MaskTuple* masks = _tagSetToMasksDict.find(tag.tagSetType);
    if (!masks || tag.maskType != "Include") continue;
    // An include mask that is set decides alone: 6 accepts a tag of 4 and refuses 8. Only without
    // one does the exclude mask count.
    const bool passes =
        masks->IncludeMask != 0 ? (masks->IncludeMask & tag.mask) > 0 : (masks->ExcludeMask & tag.mask) == 0;
    if (!passes) return false;
    wasAnyChecked = true;
  }
  return wasAnyChecked;
}

const ObjectiveTemplate* ObjectiveSpawnZone::GetObjectiveTemplate(const List<Tag>& objectiveDataTags) {
  for (const Tag& tag : objectiveDataTags) {
    if (!isBlank(tag.overrideTargetTagSet)) {
      FindAndReplaceTagOverride(_tagSetToMasksDict, tag);
      continue;
    }
    MaskTuple& masks = _tagSetToMasksDict[tag.tagSetType];
    if (tag.maskType == "Include") masks.IncludeMask = tag.mask;
    if (tag.maskType == "Exclude") masks.ExcludeMask = tag.mask;
  }
  std::vector<const ObjectiveTemplate*> templates;
  _objectiveDatabase->FillFilteredTemplateObjects(_tagSetToMasksDict, templates);
  return templates.empty() ? nullptr : templates.front();
}

}  // namespace Tessarin
