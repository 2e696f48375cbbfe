#pragma once
#include "Game/Missions/Encounters/EventObjects.h"
#include "Game/Missions/Encounters/WaveSpawn.h"

namespace Tessarin {

class Target;
class Wave;

enum class WaveTriggerCondition {
  None,            // Starts with its encounter.
  WavesCompleted,  // Starts when the listed waves are completed. Its mobs attack the hero at once.
  Timer            // Starts some time after its mobs are loaded, even if its encounter has not started.
};

struct WaveList {
  List<Ref<Wave>> Waves;

  // For tools that check rooms: returns the first wave in the list that waits for itself, or null.
  const Wave* ContainsCyclicReferences() const;
};

struct WaveFields {
  List<Ref<WaveSpawn>> _spawns;
  WaveTriggerCondition _triggerCondition = WaveTriggerCondition::None;
  float _startTimeDelay = 0;  // In seconds. Counted down, and not restored by a reset.
  // If the list is empty or contains only this wave, a wave that waits for it never starts.
  WaveList _wavesToComplete;
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnStart;
  List<Ref<TriggerableObject>> _objectsToTriggerOnStart;
  bool _aggroAllMobsWhenFirstEngaged = false;  // The first fight of a mob alerts the whole encounter.
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;
};

// A part of an Encounter: mobs that appear together. It is completed when all of them are killed. A wave
// without mobs is completed one frame after its start.
class Wave : public Component, WaveFields {
 public:
  Event<Wave&> OnStarted, OnCompleted;
  Event<Wave&, CharacterBase&> OnMobEngaged;  // Raised once, and only with _aggroAllMobsWhenFirstEngaged.
  Event<DamageableBase&> OnMobDefeated;
  Event<CharacterBase&> OnMobSpawned;

  const List<Ref<WaveSpawn>>& GetSpawns() const { return _spawns; }
  WaveTriggerCondition GetTriggerCondition() const { return _triggerCondition; }
  const WaveList& GetWavesToComplete() const { return _wavesToComplete; }
  // Considers the waves for which it waits, and those for which they wait.
  bool IsRequiringWaveToCompleteInOrderToStart(const Wave* requiredWave) const;

  bool HasMobs() const;  // False when the encounter's budget bought none.
  bool HasAnyMobBeenEngaged() const { return _hasAnyMobBeenEngaged; }
  bool IsInitialized() const { return _isInitialized; }
  bool IsStarted() const { return _isStarted; }      // Still false while OnStarted is raised.
  bool IsCompleted() const { return _isCompleted; }  // Already true while OnCompleted is raised.
  int GetWaveId() const { return object().id(); }    // Drops of its mobs are stored under this number.

  void Initialize();  // Only the first call after a reset has an effect.
  void StartWave();
  void CompleteWave();
  void Reset(bool shouldKillSpawns);  // Does nothing before Initialize().

 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  EventObjects GetStartObjects() const { return {_objectsToSpawnOnStart, _objectsToTriggerOnStart}; }
  EventObjects GetEndObjects() const { return {_objectsToSpawnOnEnd, _objectsToTriggerOnEnd}; }
  bool AreMobsPreloaded() const;
  void AwaitListedWaves();
  void Follow(WaveSpawn& spawn, AICharacter& mob);
  Task<> CompleteOnNextFrameAsync();

  void HandleAwaitedWaveCompleted(Wave& wave);
  void HandleTargetChanged(CharacterBase& mob, Target* target);
  void HandleMobKilled(DamageableBase& mob);
  void HandleMobSpawned(CharacterBase& mob) { OnMobSpawned(mob); }

  std::vector<Ref<Wave>> _cachedWavesToComplete;  // The waves for which it is still waiting.
  int _charactersLeft = 0;
  int _resetCount = 0;
  bool _hasAnyMobBeenEngaged = false;
  bool _isInitialized = false, _isStarted = false, _isCompleted = false;
};

}  // namespace Tessarin
