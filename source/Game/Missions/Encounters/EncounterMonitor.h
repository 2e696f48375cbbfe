#pragma once
#include "Game/Missions/Encounters/Encounter.h"

namespace Tessarin {

// What happens when the last mandatory encounter is completed.
struct EncounterMonitorFields {
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;
};

// Runs all encounters of a room, which has one monitor. The functions stand in the order in which a mission calls them.
class EncounterMonitor : public BridgedComponent, EncounterMonitorFields {
 public:
  // With the name of the encounter's object, and whether all mandatory ones are completed now. An optional encounter
  // always reports false.
  Event<const std::string&, bool> OnEncounterCompleted;

  const std::vector<Ref<Encounter>>& GetEncounters() const { return _encounters; }

  void AddEncounters(std::span<const Ref<Encounter>> encounters);
  // Chooses the mobs. Each encounter has a budget of its own.
  void InitializeRandomSpawnersWithWarpoints(const MobChoiceContext& context, std::int32_t enemyPower);
  void FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const;  // Appends them.
  void HoldWaves() const { SetWavesEnabled(false); }  // Until play begins, their timers don't run either.
  void InitializeEncounters();                        // When play begins.
  void Reset(bool shouldKillSpawns);                  // Completes all, and begins them anew.
  void FillCompletedWaveIds(std::vector<int>& completedWaveIds) const;  // Replaces what the list held.
  void ClearEncounters() { _encounters.clear(); }

 protected:
  void onCreated() override;

 private:
  EventObjects GetEndObjects() const { return {_objectsToSpawnOnEnd, _objectsToTriggerOnEnd}; }
  void SetWavesEnabled(bool enabled) const;
  void HandleEncounterCompleted(Encounter& encounter);

  std::vector<Ref<Encounter>> _encounters;
};

}  // namespace Tessarin
