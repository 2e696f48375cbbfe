/*
 * Makes the map's two components known to reflection and checks that a map is complete. A missing
 * canvas, camera, path pool or unlock sequence throws, as does a list with two pools for one
 * mission type.
 */
#include "Game/WorldMap/WorldMapContainer.h"

#include "Game/WorldMap/WorldMapCameraController.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::WorldMapOverlayCanvas, engine::Component,
                               Tessarin::WorldMapOverlayCanvasFields>;
template struct reflect::Class<Tessarin::WorldMapContainer, engine::Component,
                               Tessarin::WorldMapContainerFields>;

namespace Tessarin {

void WorldMapContainer::validate() {
  if (!_mapOverlayCanvas || !_worldMapCameraController || !_pathPooler || !_unlockSequenceConfig)
    throw FormatError("the world map lacks its canvas, camera, paths or unlock sequence");
  // The results are thrown away: building both dictionaries here makes a duplicate type fail
  // during validation, not when the map opens.
  GetChapterNodePoolers();
  GetEventNodePoolers();
}

WorldMapContainer::Poolers WorldMapContainer::SetupPoolerDictionary(
    const List<GameObjectPoolerMapping>& mappings) {
  Poolers poolers;
  for (const GameObjectPoolerMapping& mapping : mappings) {
    if (poolers.contains(mapping.Key))
      throw FormatError("two pools of nodes for missions of the type " + mapping.Key);
    poolers[mapping.Key] = mapping.Pooler;
  }
  return poolers;
}

}  // namespace Tessarin
