#pragma once
#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Missions/WorldMapTransitionType.h"
#include "State/Loading/HeavyNetworkOperation.h"
#include "State/Loading/LoadingScreenController.h"
#include "State/Loading/RebootBlock.h"
#include "State/Mission/MissionLaunch.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "View/WorldMap/WorldMapTransitionView.h"

namespace DataModels {
struct TessarinEvent;
}

namespace Tessarin {

class LoadedWorldMap;
class PostProcessingContainerBridge;

// Contains everything that the player does between two missions. The states inside it follow in this order:
//
//   WorldMapTransitionState      while the map is loaded
//   MainMenuState                with the IdleState, in which he chooses where to go
//   MissionLaunchSetupDoneState  inside them: here the MissionState replaces all of this
//
// When the map can't be loaded, the player can only start the session again.
class WorldMapState final : public TessarinStateBase, public IWorldMapState {
 public:
  struct Parameters {
    WorldMapTransitionType TransitionType = WorldMapTransitionType::Boot;
    // Set when the player comes from a mission.
    std::optional<Tessarin::LastPlayedMissionData> LastPlayedMissionData;
  };

  const Parameters& GetArrival() const { return GetParameters<Parameters>(); }
  // Null when the game has just started.
  const LastPlayedMissionData* GetLastPlayedMissionData() const;
  LoadedWorldMap& GetMap() const { return *_map; }
  const std::shared_ptr<PostProcessingContainerBridge>& GetPostProcessing() const { return _postProcessing; }

  bool IsLoadingComplete() const;
  // Lets the backend decide again in which live events the player may take part.
  void RefreshEventData() const;

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;
  void Update(float deltaTime) override;

 private:
  void RequestDailyMissionIfOpen() const;
  void RequestEventData(const DataModels::TessarinEvent& event) const;

  Task<> LoadAsync();
  Task<> SetupAsync();
  Task<> DownloadAsync();
  bool RememberCompletedChapter() const;
  void HandleMapIsReady();
  void BeginStep(const char* stepId) const;
  void EndStep(const char* stepId) const;

  void HandleToasterGoToRequested(const GoToData& goTo);
  void HandleMasteryLevelUp(const Text& masteryId, std::int32_t level, const List<Reward>& rewards);
  void HandleGeneratedMissionExpired(const DataModels::Mission& mission);

  std::shared_ptr<LoadedWorldMap> _map;
  std::shared_ptr<PostProcessingContainerBridge> _postProcessing;
  std::optional<LoadingScreenController<WorldMapTransitionView>> _loadingScreenController;
  // Set while the map is being loaded.
  std::optional<HeavyNetworkOperation> _heavyNetworkOperation;
  std::optional<RebootBlock> _rebootBlock;
  bool _isSetupComplete = false;
  std::optional<MissionLaunch> _launch;  // Set when the player goes to a mission.
};

}  // namespace Tessarin
