/*
 * Fills a room's layout with set pieces in two phases. First each active zone chooses a template,
 * and its load is started or shared with an earlier zone. Then a coroutine waits for all loads and
 * puts an instance into each zone. The loads stay in a map until ReleaseSetPieces() gives them
 * back to the loading context.
 */
#include "Game/Missions/Room/RoomLayout.h"

#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::RoomLayout, engine::Component, Tessarin::RoomLayoutFields>;

namespace Tessarin {

void RoomLayout::validate() {
  if (!_spawnZones.present())
    for (auto* zone : object().findAllBelow<SetPieceSpawnZone>(Search::All)) _spawnZones.push_back(zone);
  if (!_waypoints.present())
    for (auto* waypoint : object().findAllBelow<Waypoint>(Search::All)) _waypoints.push_back(waypoint);
}

// Not a coroutine itself, so a missing context throws at the call, and the references to `random`
// and the tags aren't needed after it returns.
Task<> RoomLayout::SpawnSetPiecesAsync(Random& random, const List<Tag>& missionTags,
                                       std::shared_ptr<ILoadingContext> loadingContext) {
  if (!loadingContext) throw StateError("the room is released, and can load no more set pieces");
  _loadingContext = std::move(loadingContext);
  std::vector<Placement> placements;
  for (const Ref<SetPieceSpawnZone>& zone : _spawnZones) {
    if (!zone || !zone->object().active()) continue;
    zone->SetMissionTags(missionTags);
    const SetPieceTemplate* chosen = zone->SelectTemplateByTags(random);
    if (!chosen || isBlank(chosen->SetPiecePrefab.assetId())) continue;  // The zone stays empty.

    // Zones with the same template share an entry: if two zones choose one key, there is one load
    // but two placements.
    SetPieceLoad& load = _loadedSetPieces[chosen->SetPiecePrefab.assetId()];
    if (!load) load = _loadingContext->Load<SceneObject>(chosen->SetPiecePrefab, /*allowDownloads=*/true);
    placements.push_back({zone, load});
  }
  return PlaceWhenLoadedAsync(std::move(placements));
}

// Takes the placements by value, so that they live in the coroutine while it waits.
Task<> RoomLayout::PlaceWhenLoadedAsync(std::vector<Placement> placements) {
  std::vector<Task<Ref<SceneObject>>> loads;
  loads.reserve(placements.size());
  for (const Placement& each : placements) loads.push_back(RequireLoaded(each.Load));
  co_await whenAll(std::move(loads));
  for (const Placement& each : placements) SpawnSetPiece(*each.Load->GetResult(), *each.Zone);
}

void RoomLayout::SpawnSetPiece(const SceneObject& setPieceTemplateObject, SetPieceSpawnZone& spawnZone) {
  SceneObject& setPiece = instantiate(setPieceTemplateObject, &spawnZone.object());
  setPiece.transform().setLocalPosition({});
  // As a child, the set piece inherits the zone's rotation. With a zone turned by 90 degrees about
  // the vertical axis, the local turn of -90 cancels it.
  if (!spawnZone.UseSpawnZoneRotation())
    setPiece.transform().setLocalRotation(
        Quaternion::fromEuler(-spawnZone.transform().rotation().eulerAngles()));
  spawnZone.Initialize(setPiece.findBelow<Encounter>());
}

void RoomLayout::ReleaseSetPieces() {
  // The map is emptied first, so a second call releases nothing.
  for (const auto& [key, load] : std::exchange(_loadedSetPieces, {})) Release(_loadingContext.get(), load);
}

}  // namespace Tessarin
