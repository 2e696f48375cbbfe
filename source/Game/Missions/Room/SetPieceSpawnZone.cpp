/*
 * Chooses a set piece for a zone by combining the mission's tags with the zone's own masks. Zones
 * coordinate through the IsReadyToSpawn flag on the templates they share: choosing one clears the
 * flag, and destroying the zone sets it again.
 */
#include "Game/Missions/Room/SetPieceSpawnZone.h"

#include "Game/Missions/Encounters/Encounter.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::TagFilteringObject<Tessarin::SetPieceTemplate>, engine::Component,
                               Tessarin::TagFilteringFields<Tessarin::SetPieceTemplate>>;
template struct reflect::Class<Tessarin::SetPieceSpawnZone,
                               Tessarin::TagFilteringObject<Tessarin::SetPieceTemplate>,
                               Tessarin::SetPieceSpawnZoneFields>;
template struct reflect::Class<Tessarin::SetPieceGizmo, engine::Component, Tessarin::SetPieceGizmoFields>;

namespace Tessarin {

void SetPieceSpawnZone::SetMissionTags(const List<Tag>& missionTags) {
  // All affected masks are cleared before any are combined, so that several tags of one set add
  // up: include masks 1 and 4 give 5. Sets that no mission tag names keep their masks.
  for (const Tag& tag : missionTags)
    if (std::ranges::any_of(_tagSetList,
                            [&](const Ref<TagTypeSet>& set) { return set->Id == tag.tagSetType; }))
      _tagSetToMasksDict[tag.tagSetType] = {};

  for (const Tag& tag : missionTags) {
    if (!isBlank(tag.overrideTargetTagSet)) {
      FindAndReplaceTagOverride(_tagSetToMasksDict, tag);
    } else if (MaskTuple* masks = _tagSetToMasksDict.find(tag.tagSetType)) {
      const MaskTuple asked = MaskTuple::Of(tag);
      masks->IncludeMask |= asked.IncludeMask;
      masks->ExcludeMask |= asked.ExcludeMask;
    }
  }
}

const SetPieceTemplate* SetPieceSpawnZone::SelectTemplateByTags(Random& random) {
  FindContenders();
  if (_contenders.empty()) return PickAnyTemplate(random);

  // If all matches are taken, all become free again, so the pool is never empty after the next
  // step. With three matches, a fourth zone can choose any of the three.
  if (std::ranges::none_of(_contenders, &SetPieceTemplate::IsReadyToSpawn))
    for (const SetPieceTemplate* contender : _contenders) contender->IsReadyToSpawn = true;
  std::erase_if(_contenders, [](const SetPieceTemplate* contender) { return !contender->IsReadyToSpawn; });

  _selected = PickAmong(_contenders, random);
  _selected->IsReadyToSpawn = false;
  return _selected.get();
}

void SetPieceSpawnZone::Initialize(Encounter* encounter) {
  if (!encounter) return;
  _encounter = encounter;
  encounter->IsOptional = _isEncounterOptional;
}

void SetPieceSpawnZone::onDestroyed() {
  if (_selected) _selected->IsReadyToSpawn = true;
}

}  // namespace Tessarin
