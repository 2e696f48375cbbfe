#pragma once

namespace Tessarin {

class BossFightArea;

// A point on a boss's way from one area to the next.
class BossFightWaypoint : public Component {};

struct BossFightPathFields {
  Ref<BossFightArea> _destination;  // Without one, the path ends the fight's loop.
  List<Ref<BossFightWaypoint>> _waypoints;
};

// One of the ways on which a boss leaves an area.
//
// Open place: the BossFightGateTriggers on the way, _gatesToUnlock, which Prepare unlocks and LockGates locks.
class BossFightPath : public Component, BossFightPathFields {
 public:
  Event<> OnPathCompleted;

  const Ref<BossFightArea>& GetDestination() const { return _destination; }
  void Prepare() { _nextWaypointIndex = 0; }
  BossFightWaypoint* TryGetNextWaypoint();  // Null after the last one.
  void Complete() { OnPathCompleted(); }

 private:
  std::size_t _nextWaypointIndex = 0;
};

struct BossFightAreaFields {
  List<Ref<BossFightPath>> _exitPaths;
  bool _exitsToRestArea = false;  // Leaving it ends a loop of the fight.
};

// One of the places of a room in which the boss fights.
//
// Open place: its entrances and hazards, and Initialize, Enter, StartFight, EndFight and Exit.
class BossFightArea : public Component, BossFightAreaFields {
 public:
  bool ExitsToRestArea() const { return _exitsToRestArea; }
  BossFightPath* GetRandomExitPath();  // It becomes the active path. Null when the area has none.
  const Ref<BossFightPath>& GetActivePath() const { return _activePath; }

 private:
  Ref<BossFightPath> _activePath;
};

}  // namespace Tessarin
