#pragma once

namespace Tessarin {

class AICharacter;
class BossFightArea;
class BossFightGateTrigger;
class BossFightHazardBase;

// A point on a boss's path between two areas.
class BossFightWaypoint : public Component {};

struct BossFightPathFields {
  Ref<BossFightArea> _destination;  // If null, the path ends the fight's loop.
  List<Ref<BossFightWaypoint>> _waypoints;
  List<Ref<BossFightGateTrigger>> _gatesToUnlock;
};

// A path on which the boss can leave an area.
class BossFightPath : public Component, BossFightPathFields {
 public:
  Event<> OnPathCompleted;

  const Ref<BossFightArea>& GetDestination() const { return _destination; }
  void Prepare();                           // Resets the path to its first waypoint, and opens the gates.
  BossFightWaypoint* TryGetNextWaypoint();  // Returns null after the last waypoint.
  void Complete() { OnPathCompleted(); }
  void LockGates();

 private:
  std::size_t _nextWaypointIndex = 0;
};

struct BossFightAreaFields {
  List<Ref<BossFightGateTrigger>> _entrances;
  List<Ref<BossFightPath>> _exitPaths;
  List<Ref<BossFightHazardBase>> _hazards;
  bool _exitsToRestArea = false;  // The boss is despawned at the end of the path.
  bool _stopHazardsOnFightEnded = true;
};

// An area of the room in which the boss fights. The functions are called in the order Enter(), StartFight(),
// EndFight(). Then the boss follows an exit path, whose end calls Exit().
class BossFightArea : public Component, BossFightAreaFields {
 public:
  Event<BossFightArea*> OnAreaExited;  // Passes the next area, or null at the end of a loop.
  Event<bool> OnIsFightActiveChanged;

  void Initialize(AICharacter& boss);
  void Enter();  // Unlocks the hazards.
  void StartFight();
  void EndFight();
  void Exit();

  void LockGates();  // Locks the entrances and the gates of all exit paths.
  void StopHazards();

  bool ExitsToRestArea() const { return _exitsToRestArea; }
  // Makes a random exit path the active one. Returns null if the area has none.
  BossFightPath* GetRandomExitPath();

 protected:
  void onStart() override;

 private:
  Ref<AICharacter> _boss;
  Ref<BossFightPath> _activePath;
};

}  // namespace Tessarin
