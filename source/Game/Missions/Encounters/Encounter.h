#pragma once
#include "Data/Missions/MultiWavesEncounterData.h"
#include "Game/Missions/Encounters/Wave.h"
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

enum class EncounterTriggerCondition { RoomEnter, TriggerZoneEnter };

struct EncounterFields {
  bool IsOptional = false;  // The room doesn't wait for it.
  bool _ignoreWarpointBudget = false;
  bool _ignorePlayerProgressionLevel = false;  // Meant for the encounters of tutorials and objectives only.
  List<Ref<Wave>> _waves;                      // Without any, it never completes.

  EncounterTriggerCondition _triggerCondition = EncounterTriggerCondition::RoomEnter;
  Ref<TriggerZone> _triggerZone;
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;

  List<Ref<InteractiveObjectSpawner>> _objectsToSpawnOnEnd;
  List<Ref<TriggerableObject>> _objectsToTriggerOnEnd;

  // What all its mobs must be, beside what their own slots ask for. One pair of masks for each tag set.
  List<Ref<TagTypeSet>> _tagSetList;
  List<MaskTuple> _maskTupleList;
  Ref<MobTagDatabase> _mobTagDatabase;  // For tools. Each slot has its own database to choose from.
};

// A fight of one or more waves. The room's EncounterMonitor prepares and initialises it.
class Encounter : public BridgedComponent, EncounterFields {
 public:
  Event<Encounter&> OnCompleted;
  Event<DamageableBase&> OnMobDefeated;
  Event<CharacterBase&> OnMobSpawned;
  // When a wave starts or the status changes, and only with two waves or more.
  Event<const MultiWavesEncounterData&> OnMultiWavesEncounterUpdated;

  using EncounterFields::IsOptional;
  // At first what its slots contribute. After the mobs are chosen, what is left of the scaled budget.
  std::int32_t WarpointBudget = 0;

  // Only a wave that alerts the whole encounter makes it Started.
  EncounterStatus GetStatus() const { return _status; }
  int GetWavesCount() const { return static_cast<int>(_waves.size()); }
  const List<Ref<Wave>>& GetWaves() const { return _waves; }
  const List<Ref<TagTypeSet>>& GetTagSetList() const { return _tagSetList; }
  const List<MaskTuple>& GetMaskTupleList() const { return _maskTupleList; }
  const Ref<MobTagDatabase>& GetMobTagDatabase() const { return _mobTagDatabase; }
  void FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const;  // Appends them, wave by wave.

  // Scales the budget to the enemies' power, and lets the slots spend it in their order. Those that come after it is
  // used up bring no mob. A formula that the content lacks throws NotFoundError.
  void PrepareSpawnTemplatesWithWarpoints(const MobChoiceContext& context, std::int32_t enemyPower);
  void Initialize();  // Begins it, or lets it wait for its trigger zone.
  void CompleteEncounter();
  // Completes it, and lets its trigger zone bring the waves once more. Only Initialize() makes them count again.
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
  int _currentWave = 0;  // How many have started.
  EncounterStatus _status = EncounterStatus::Initialized;
};

}  // namespace Tessarin
