#pragma once
#include "Data/Missions/MultiWavesEncounterData.h"
#include "Game/Missions/Encounters/Wave.h"
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

enum class EncounterTriggerCondition { RoomEnter, TriggerZoneEnter };

struct EncounterFields {
  bool IsOptional = false;  // The room can be completed without it.
  bool _ignoreWarpointBudget = false;
  bool _ignorePlayerProgressionLevel = false;  // Only for encounters of tutorials and objectives.
  List<Ref<Wave>> _waves;                      // If empty, the encounter never completes.

  EncounterTriggerCondition _triggerCondition = EncounterTriggerCondition::RoomEnter;
  Ref<TriggerZone> _triggerZone;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;

  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;

  // Requirements for all mobs, in addition to those of each slot. One pair of masks for each tag set.
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;
  Ref<MobTagDatabase> _mobTagDatabase;  // For tools. Each slot has its own database.
};

// A fight of one or more waves. The room's EncounterMonitor prepares and initialises it.
class Encounter : public BridgedComponent, EncounterFields {
 public:
  Event<Encounter&> OnCompleted;
  Event<DamageableBase&> OnMobDefeated;
  Event<CharacterBase&> OnMobSpawned;
  // Raised when a wave starts or the status changes, if there are at least two waves.
  Event<const MultiWavesEncounterData&> OnMultiWavesEncounterUpdated;

  using EncounterFields::IsOptional;
  // At first the sum of its slots' contributions. When the mobs have been chosen, the unused part of the
  // scaled budget.
  std::int32_t WarpointBudget = 0;

  // The status Started is only reached through a wave that alerts the whole encounter.
  EncounterStatus GetStatus() const { return _status; }
  int GetWavesCount() const { return static_cast<int>(_waves.size()); }
  const List<Ref<Wave>>& GetWaves() const { return _waves; }
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }
  const Ref<MobTagDatabase>& GetMobTagDatabase() const { return _mobTagDatabase; }
  void FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const;  // Appends them in the order of the waves.

  // Adapts the budget to the enemies' power, and chooses the mobs slot by slot. When the budget is used up,
  // the remaining slots get no mob. Throws NotFoundError if the content has no such formula.
  void PrepareSpawnTemplatesWithWarpoints(const MobChoiceContext& context, std::int32_t enemyPower);
  void Initialize();  // Starts the encounter, or waits for its trigger zone.
  void CompleteEncounter();
  // Completes the encounter. Its trigger zone can then start the waves again, but they only count after
  // another Initialize().
  void Reset(bool shouldKillSpawns);

 protected:
  void onCreated() override;
  void onDestroyed() override;

 private:
  EventObjects GetEndObjects() const { return {_objectsToSpawnOnEnd, _objectsToTriggerOnEnd}; }
  std::vector<Ref<WaveSpawn>> GetSpawns() const;
  void ArmTriggerZone();
  void DisarmTriggerZone();
  void InitializeEncounter();
  void Follow(Wave& wave);
  void StopFollowing(Wave& wave);
  Task<> CompleteOnNextFrameAsync();
  void SetStatus(EncounterStatus status);
  void ReportProgress() const;

  void HandleTriggerZoneEntered(Collider& collider);
  void HandleWaveStarted(Wave& wave);
  void HandleWaveCompleted(Wave& wave);
  void HandleMobEngaged(Wave& wave, CharacterBase& mob);

  Map<MaskTuple> _tagIDToMaskDict;
  int _wavesLeft = 0;
  int _currentWave = 0;  // The number of waves with mobs that have started.
  EncounterStatus _status = EncounterStatus::Initialized;
};

}  // namespace Tessarin
