#include "Game/Missions/BossFight/BossFightArea.h"

#include "Utilities/Collections/RandomUtils.h"

template struct reflect::Class<Tessarin::BossFightWaypoint, engine::Component>;
template struct reflect::Class<Tessarin::BossFightPath, engine::Component, Tessarin::BossFightPathFields>;
template struct reflect::Class<Tessarin::BossFightArea, engine::Component, Tessarin::BossFightAreaFields>;

namespace Tessarin {

BossFightWaypoint* BossFightPath::TryGetNextWaypoint() {
  return _nextWaypointIndex < _waypoints.size() ? _waypoints[_nextWaypointIndex++].get() : nullptr;
}

BossFightPath* BossFightArea::GetRandomExitPath() {
  if (_exitPaths.empty()) return nullptr;
  _activePath = RandomUtils::PickEvenly(_exitPaths);
  return _activePath.get();
}

}  // namespace Tessarin
