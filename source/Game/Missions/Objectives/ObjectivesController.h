#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Data/Missions/ObjectiveProgress.h"
#include "Data/Models/Missions.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "engine/maths/Vec3.h"

namespace engine {
class Random;
}

namespace Tessarin {

class IObjectiveDisplay;
class InteractiveObjectsController;
class LayoutController;
class ObjectiveLine;
class ObjectiveSpawnZone;
class RewardController;
struct ObjectiveTemplate;

// An objective of a mission.
struct ObjectiveToLoad {
  const DataModels::Objective* Objective = nullptr;  // Points into the content, which outlives the mission.
  Text TargetKey, MobOverrideId;
  bool IsHidden = false;  // It is counted, but not listed on any screen.

  static ObjectiveToLoad Of(const DataModels::Objective& definition, const MissionObjectives& record) {
    return {&definition, record.objectiveTargetLocalizationKey, record.objectiveMobIdOverride,
            record.isHidden};
  }
};

// Places the objectives of a mission in its room, and counts their progress. Mandatory objectives are called
// "primary" or "main", all others "secondary". The functions are listed in the order in which they are
// called.
class ObjectivesController final : public Service, public IDisposable {
 public:
  struct Setup {
    std::shared_ptr<AssetLoaderController> AssetLoader;
    std::span<const Ref<ObjectiveSpawnZone>> SpawnZones;
    std::vector<ObjectiveToLoad> Objectives;
    Ref<IObjectiveDisplay> Display;
    Ref<RewardController> Rewards;
    List<ObjectiveRewardsInfo> ObjectiveRewards;  // As sent by the backend.
  };

  explicit ObjectivesController(Ref<Aldoran::Vantor::Time::VantorTime> vantorTime);

  Event<> OnAllMandatoryObjectivesCompleted;  // This doesn't end the mission; its exit does.
  // Raised after it, when also what ends the mission has been used. Only the last scene follows.
  Event<> OnNothingLeftToDo;
  Event<> OnMainObjectiveFailed;
  Event<> OnMainObjectiveAudioZoneEntered, OnMainObjectiveAudioZoneExited;
  Event<Timer&> OnMainObjectiveTimerStarted;  // Raised again after each pause.
  // Raised when a step is completed. Passes the present count and the required one.
  Event<const DataModels::Objective&, std::int32_t, std::int32_t> OnMissionObjectiveContributed;

  // Chooses a random free zone for each instance before it returns, then loads and places the objectives. The
  // task fails if one can't be loaded. Objectives without a zone and duplicates are logged and left out.
  Task<> InitializeObjectives(Setup setup, Random& generatorRandom);
  // Call it when the mobs have been chosen, because a text may contain a mob's name.
  void InitializeObjectiveDisplay();
  // Adds the drops to the objects of secondary objectives. Primary objectives give a reward at each step
  // instead.
  void InitializeObjectiveRewards(InteractiveObjectsController& interactiveObjectsController,
                                  Ref<LayoutController> layoutController);
  // Replaces the contents of the list by the objectives that aren't hidden, the primary ones first.
  void FillObjectivesDataList(std::vector<ObjectiveData>& objectivesDataList) const;
  void ReleaseObjectives();  // The instances are destroyed with the room.
  void Dispose() override;

  // In the order in which they were placed. The mission sets the hero of each objective, and starts its timer
  // at the start of the fight.
  const std::vector<Ref<IObjective>>& GetCurrentObjectives() const { return _instantiatedObjectives; }
  // With several primary objectives, these belong to the last one.
  const Ref<Asset>& GetPrimaryObjectiveIntroSequence() const { return _primaryObjectiveIntroSequence; }
  const Text& GetPrimaryObjectiveLocalizationID() const { return _primaryObjectiveLocalizationID; }
  Vec3 GetPrimaryObjectivePosition() const { return _primaryObjectivePosition; }

 private:
  // By the asset's id.
  template <class T>
  using Loads = Map<std::shared_ptr<IAddressableOperation<Ref<T>>>>;
  struct Placement {
    ObjectiveToLoad Objective;
    Ref<const ObjectiveTemplate> Template;
    Ref<ObjectiveSpawnZone> Zone;
  };

  void ChooseZones(const ObjectiveToLoad& objective, std::span<const Ref<ObjectiveSpawnZone>> zones,
                   Random& random, std::vector<Placement>& placements);
  template <class T>
  void LoadOnce(Loads<T>& loads, const AssetReference& reference);
  Task<> PlaceWhenLoadedAsync(std::vector<Placement> placements);
  IObjective* InitializeObjectiveElement(const SceneObject& templateObject, const Placement& placement);
  void InitializeObjective(IObjective& instance, const Placement& placement);
  void ReleaseObjective(IObjective& instance);

  void HandleMainObjectiveUpdated(const DataModels::Objective& objective, bool success);
  void HandleSecondaryObjectiveUpdated(const DataModels::Objective& objective, bool success);
  void Contribute(const DataModels::Objective& objective, ObjectiveProgress& progress) const;
  void AnnounceEnd();
  ObjectiveRewardsInfo* FindRewardsOf(const DataModels::Objective& objective);

  Ref<Aldoran::Vantor::Time::VantorTime> _vantorTime;
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  // Null before InitializeObjectives() and after Dispose().
  std::shared_ptr<ILoadingContext> _assetLoadingContext;
  Ref<IObjectiveDisplay> _gameView;
  Ref<RewardController> _rewardController;
  List<ObjectiveRewardsInfo> _objectiveRewards;

  Loads<SceneObject> _loadedObjectives;
  Loads<Asset> _loadedTimelines;
  std::vector<Ref<IObjective>> _instantiatedObjectives;
  Map<ObjectiveData> _primaryObjectivesDict, _secondaryObjectivesDict;  // By the objective's id.
  // The first instance of each objective, until its line has been created.
  Map<Ref<IObjective>> _pendingObjectiveData;
  std::vector<Ref<ObjectiveLine>> _objectiveWidgets;

  Ref<Asset> _primaryObjectiveIntroSequence;
  Text _primaryObjectiveLocalizationID =
      "Call InitializeObjectiveDisplay before attempting to fetch this string!";
  Vec3 _primaryObjectivePosition;
};

}  // namespace Tessarin
