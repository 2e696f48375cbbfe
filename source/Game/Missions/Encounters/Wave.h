#pragma once
#include "Game/Missions/Encounters/EventObjects.h"
#include "Game/Missions/Encounters/WaveSpawn.h"

namespace Tessarin {

class Target;
class Wave;

enum class WaveTriggerCondition {
  None,            // It starts with its encounter.
  WavesCompleted,  // It starts when the listed waves are done, and its mobs go for the hero.
  Timer            // It counts down from when its mobs are preloaded, whether its encounter has begun or not.
};

struct WaveList {
  List<Ref<Wave>> Waves;

  // For tools that check a room: the first listed wave that waits for itself, or null.
  const Wave* ContainsCyclicReferences() const;
};

struct WaveFields {
  List<Ref<WaveSpawn>> _spawns;
  WaveTriggerCondition _triggerCondition = WaveTriggerCondition::None;
  float _startTimeDelay = 0;  // Seconds. It is counted down in place, and a reset doesn't restore it.
  // A wave that waits for this list never starts when the list names no other wave.
  WaveList _wavesToComplete;
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnStart;
  List<Ref<TriggerableObject>> _objectsToTriggerOnStart;
  bool _aggroAllMobsWhenFirstEngaged = false;  // Its first fight alerts the whole encounter.
  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;
};

// A step of an Encounter: mobs that arrive together. It completes when all of them are killed or, if it got none, on
// the frame after its start.
class Wave : public Component, WaveFields {
 public:
  Event<Wave&> OnStarted, OnCompleted;
  Event<Wave&, CharacterBase&> OnMobEngaged;  // Once, and only with _aggroAllMobsWhenFirstEngaged.
  Event<DamageableBase&> OnMobDefeated;
  Event<CharacterBase&> OnMobSpawned;

  const List<Ref<WaveSpawn>>& GetSpawns() const { return _spawns; }
  WaveTriggerCondition GetTriggerCondition() const { return _triggerCondition; }
  const WaveList& GetWavesToComplete() const { return _wavesToComplete; }
  // Directly, or through the waves that it waits for.
  bool IsRequiringWaveToCompleteInOrderToStart(const Wave* requiredWave) const;

  bool HasAnyMobBeenEngaged() const { return _hasAnyMobBeenEngaged; }
  bool IsInitialized() const { return _isInitialized; }
  bool IsStarted() const { return _isStarted; }      // Still false while OnStarted is raised.
  bool IsCompleted() const { return _isCompleted; }  // Already true while OnCompleted is raised.
  int GetWaveId() const { return object().id(); }    // What its mobs drop is kept under this number.

  void Initialize();  // Does nothing a second time, until it is reset.
  void StartWave();
  void CompleteWave();
  void Reset(bool shouldKillSpawns);  // Does nothing unless it is initialised.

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

  std::vector<Ref<Wave>> _cachedWavesToComplete;  // Those that it still waits for.
  int _charactersLeft = 0;
  int _resetCount = 0;
  bool _hasAnyMobBeenEngaged = false;
  bool _isInitialized = false, _isStarted = false, _isCompleted = false;
};

}  // namespace Tessarin
