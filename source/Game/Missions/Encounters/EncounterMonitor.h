#pragma once
#include "Game/Missions/Encounters/Encounter.h"

namespace Tessarin {

// The objects for the end of the last mandatory encounter.
struct EncounterMonitorFields {
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;
};

// Controls all encounters of a room, which has one monitor. The functions are listed in the order in which a
// mission calls them.
class EncounterMonitor : public BridgedComponent, EncounterMonitorFields {
 public:
  // Passes the name of the encounter's object, and whether all mandatory encounters are now completed. For an
  // optional encounter the flag is always false.
  Event<const std::string&, bool> OnEncounterCompleted;

  const std::vector<Ref<Encounter>>& GetEncounters() const { return _encounters; }

  void AddEncounters(std::span<const Ref<Encounter>> encounters);
  // Chooses the mobs. Each encounter has its own budget.
  void InitializeRandomSpawnersWithWarpoints(const MobChoiceContext& context, std::int32_t enemyPower);
  void FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const;  // Appends them.
  // Before the fight starts, timers of waves must not run either.
  void HoldWaves() const { SetWavesEnabled(false); }
  void InitializeEncounters();        // Call it when the fight starts.
  void Reset(bool shouldKillSpawns);  // Completes all encounters and initialises them again.
  void FillCompletedWaveIds(std::vector<int>& completedWaveIds) const;  // Replaces the contents of the list.
  void ClearEncounters() { _encounters.clear(); }

  // Returns whether a mandatory encounter is still to be won. One for which no mob was chosen doesn't count.
  bool IsFightLeft() const;
  // Where the nearest of these fights is: one of its mobs, or its place while none is there. Null after the last one.
  SceneObject* FindFightLeft(Vec3 from) const;

 protected:
  void onCreated() override;

 private:
  EventObjects GetEndObjects() const { return {_objectsToSpawnOnEnd, _objectsToTriggerOnEnd}; }
  void SetWavesEnabled(bool enabled) const;
  void HandleEncounterCompleted(Encounter& encounter);

  std::vector<Ref<Encounter>> _encounters;
};

}  // namespace Tessarin
