#pragma once

namespace Tessarin {

class AICharacter;
class BossFightArea;
class BossFightGateTrigger;
class BossFightHazardBase;

// A point on a boss's way from one area to the next.
class BossFightWaypoint : public Component {};

struct BossFightPathFields {
  Ref<BossFightArea> _destination;  // Without one, the path ends the fight's loop.
  List<Ref<BossFightWaypoint>> _waypoints;
  List<Ref<BossFightGateTrigger>> _gatesToUnlock;
};

// One of the ways on which a boss leaves an area.
class BossFightPath : public Component, BossFightPathFields {
 public:
  Event<> OnPathCompleted;

  const Ref<BossFightArea>& GetDestination() const { return _destination; }
  void Prepare();                           // Goes back to the first waypoint, and opens the gates.
  BossFightWaypoint* TryGetNextWaypoint();  // Null after the last one.
  void Complete() { OnPathCompleted(); }
  void LockGates();

 private:
  std::size_t _nextWaypointIndex = 0;
};

struct BossFightAreaFields {
  List<Ref<BossFightGateTrigger>> _entrances;
  List<Ref<BossFightPath>> _exitPaths;
  List<Ref<BossFightHazardBase>> _hazards;
  bool _exitsToRestArea = false;  // The boss is despawned when it has left.
  bool _stopHazardsOnFightEnded = true;
};

// One of the places of a room in which the boss fights. A visit is Enter, StartFight, EndFight, and the boss's walk
// along an exit path, whose completion calls Exit.
class BossFightArea : public Component, BossFightAreaFields {
 public:
  Event<BossFightArea*> OnAreaExited;  // With the next area, or null at the end of a loop.
  Event<bool> OnIsFightActiveChanged;

  void Initialize(AICharacter& boss);
  void Enter();  // Unlocks the hazards.
  void StartFight();
  void EndFight();
  void Exit();

  void LockGates();  // The entrances, and the gates of all exit paths.
  void StopHazards();

  bool ExitsToRestArea() const { return _exitsToRestArea; }
  BossFightPath* GetRandomExitPath();  // It becomes the active path. Null when the area has none.
  const Ref<BossFightPath>& GetActivePath() const { return _activePath; }

 protected:
  void onStart() override;

 private:
  Ref<AICharacter> _boss;
  Ref<BossFightPath> _activePath;
};

}  // namespace Tessarin
