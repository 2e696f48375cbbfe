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

// One objective of a mission.
struct ObjectiveToLoad {
  const DataModels::Objective* Objective = nullptr;  // Owned by the content, which outlives the mission.
  Text TargetKey, MobOverrideId;
  bool IsHidden = false;  // It counts, but no screen lists it.

  static ObjectiveToLoad Of(const DataModels::Objective& definition, const MissionObjectives& record) {
    return {&definition, record.objectiveTargetLocalizationKey, record.objectiveMobIdOverride,
            record.isHidden};
  }
};

// Places the objectives of one mission in its room, and counts their progress. Mandatory objectives are called primary
// or main, the others secondary. The functions stand in the order in which they are called.
class ObjectivesController final : public Service, public IDisposable {
 public:
  struct Setup {
    std::shared_ptr<AssetLoaderController> AssetLoader;
    std::span<const Ref<ObjectiveSpawnZone>> SpawnZones;
    std::vector<ObjectiveToLoad> Objectives;
    Ref<IObjectiveDisplay> Display;
    Ref<RewardController> Rewards;
    List<ObjectiveRewardsInfo> ObjectiveRewards;  // As the backend has rolled them.
  };

  explicit ObjectivesController(Ref<Aldoran::Vantor::Time::VantorTime> vantorTime);

  Event<> OnAllMandatoryObjectivesCompleted;  // That doesn't end the mission; its exit does.
  Event<> OnMainObjectiveFailed;
  Event<> OnMainObjectiveAudioZoneEntered, OnMainObjectiveAudioZoneExited;
  Event<Timer&> OnMainObjectiveTimerStarted;  // Again after each pause.
  // A step is done: with the objective's count now, and the count that it needs.
  Event<const DataModels::Objective&, std::int32_t, std::int32_t> OnMissionObjectiveContributed;

  // Draws a free zone for each instance inside the call, then loads and places them. A load that fails, fails the task.
  // What finds no zone or is named twice is logged and left out.
  Task<> InitializeObjectives(Setup setup, Random& generatorRandom);
  void InitializeObjectiveDisplay();  // After the mobs are chosen, because a line may name one.
  // Fills the objects of secondary objectives with what they drop. The steps of primary ones pay at once instead.
  void InitializeObjectiveRewards(InteractiveObjectsController& interactiveObjectsController,
                                  Ref<LayoutController> layoutController);
  // Replaces what the list held: those that aren't hidden, the primary ones first.
  void FillObjectivesDataList(std::vector<ObjectiveData>& objectivesDataList) const;
  void ReleaseObjectives();  // The instances themselves go with the room.
  void Dispose() override;

  // In the order in which they were placed. The mission gives each its hero, and starts its timer when play begins.
  const std::vector<Ref<IObjective>>& GetCurrentObjectives() const { return _instantiatedObjectives; }
  // With several primary objectives, these are of the last.
  const Ref<Asset>& GetPrimaryObjectiveIntroSequence() const { return _primaryObjectiveIntroSequence; }
  const Text& GetPrimaryObjectiveLocalizationID() const { return _primaryObjectiveLocalizationID; }
  Vec3 GetPrimaryObjectivePosition() const { return _primaryObjectivePosition; }

 private:
  template <class T>
  using Loads = Map<std::shared_ptr<IAddressableOperation<Ref<T>>>>;  // By the asset's id.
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
  ObjectiveRewardsInfo* FindRewardsOf(const DataModels::Objective& objective);

  Ref<Aldoran::Vantor::Time::VantorTime> _vantorTime;
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  // Null before InitializeObjectives and after Dispose.
  std::shared_ptr<ILoadingContext> _assetLoadingContext;
  Ref<IObjectiveDisplay> _gameView;
  Ref<RewardController> _rewardController;
  List<ObjectiveRewardsInfo> _objectiveRewards;

  Loads<SceneObject> _loadedObjectives;
  Loads<Asset> _loadedTimelines;
  std::vector<Ref<IObjective>> _instantiatedObjectives;
  Map<ObjectiveData> _primaryObjectivesDict, _secondaryObjectivesDict;  // By the objective's id.
  Map<Ref<IObjective>> _pendingObjectiveData;  // The first instance of each, until its line is made.
  std::vector<Ref<ObjectiveLine>> _objectiveWidgets;

  Ref<Asset> _primaryObjectiveIntroSequence;
  Text _primaryObjectiveLocalizationID =
      "Call InitializeObjectiveDisplay before attempting to fetch this string!";
  Vec3 _primaryObjectivePosition;
};

}  // namespace Tessarin
