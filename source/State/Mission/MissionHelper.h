#pragma once
#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Missions/MultiWavesEncounterData.h"
#include "Data/Requests/Missions.h"
#include "Game/Missions/MissionStatsController.h"
#include "State/Loading/LoadingScreenController.h"
#include "State/Mission/MissionLaunch.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "State/TessarinStateMachine.h"
#include "View/Mission/MissionLoadView.h"
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/Names.h"

namespace engine {
class Random;
}

namespace Tessarin {

class AddressableLODGroupCollectionController;
class AssetReferencePoolsController;
class CharacterAnimationAssetsController;
class CharacterAssetsController;
class CharactersController;
class CulledVfxCollectionController;
class ExitController;
class InteractiveObjectsController;
class LayoutController;
class MissionAnalytics;
class MissionBossFight;
class MissionScreens;
class ObjectiveTrackersController;
class ObjectivesController;
class RoomCollections;
class TextureAssetsController;
class VFXPlayerCollectionController;
class WeatherScenarioContainer;
struct WeatherScenario;

// The player's level and experience when the mission began.
struct LevelAndXp {
  std::int32_t Level = 0;
  std::int32_t Xp = 0;
};

// Everything that belongs to one attempt at a mission, from its loading screen to its results. The
// MissionState creates one for each attempt and passes it to the states inside it. The tutorial finds it
// among its dependencies.
//
// All random numbers of the mission come from one generator, in the order of the functions below. So a seed
// always gives the same room.
class MissionHelper final : public Service {
 public:
  // The id of the step that measures the whole load.
  static constexpr const char* kLoadingTimeStep = "play_mission_loading_time";

  MissionHelper(TessarinStateMachine& stateMachine, Ref<Transform> poolStorageParent, MissionLaunch launch);
  ~MissionHelper() override;

  TessarinStateMachine& GetStateMachine() const { return *_stateMachine; }
  const SessionServices& GetServices() const { return _stateMachine->GetServices(); }

  // ---- The attempt
  Text UniqueMissionId;  // The backend's, for analytics. Empty until its record of the attempt has come.
  std::optional<MultiWavesEncounterData> LastMultiWavesEncounterData;  // Of the objective, for the results.
  // Call it when the fight begins. If the game dies before, the player still has the attempt that an advert has paid for.
  void ForgetFreeAttempt() const;

  const CharacterSplinteredState& GetSelectedHero() const { return _launch.Hero; }
  const LevelAndXp& GetStartMissionValues() const { return _startMissionValues; }
  std::int32_t GetLevelGenerationSeed() const { return _levelGenerationSeed; }
  const Mission* GetNewlyUnlockedMission()
      const;  // Returns the mission that this victory has unlocked, or null.
  LastPlayedMissionData GetLastPlayedMissionData(List<Reward> collectedRewards = noItems) const;
  MissionController& GetMissionController() const { return *_missionController; }
  // Returns the last of the mandatory objectives, or null.
  const MissionObjectives* GetPrimaryMissionObjective() const { return _primaryMissionObjective.get(); }
  MissionStatsController& GetMissionStatsController() { return _missionStatsController; }
  const MissionAnalytics& GetAnalytics() const { return *_analytics; }
  MissionScreens& GetScreens() const { return *_screens; }
  MissionBossFight& GetBossFight() const { return *_bossFight; }
  LoadingScreenController<MissionLoadView>& GetLoadingScreenController() { return _loadingScreenController; }
  const std::shared_ptr<ILoadingContext>& GetLoadingContext() const { return _loadingContext; }

  // ---- The room and its contents
  RoomCollections& GetRoom() const { return *_room; }
  LayoutController& GetLayoutController() const { return *_layoutController; }
  CharacterAssetsController& GetCharacterAssetsController() const { return *_characterAssetsController; }
  CharacterAnimationAssetsController& GetCharacterAnimationAssetsController() const {
    return *_characterAnimationAssetsController;
  }
  CulledVfxCollectionController& GetCulledVfxCollectionController() const { return *_culledVfx; }
  VFXPlayerCollectionController& GetVFXPlayerCollectionController() const { return *_vfxPlayers; }
  AddressableLODGroupCollectionController& GetAddressableLODGroupCollectionController() const {
    return *_lodGroups;
  }
  ObjectivesController& GetObjectivesController() const { return *_objectivesController; }
  const std::vector<Ref<ScriptedSequenceManager>>& GetScriptedSequenceManagers() const {
    return _scriptedSequenceManagers->GetItems();
  }
  // These three are null until the room is prepared.
  const std::shared_ptr<CharactersController>& GetCharactersController() const {
    return _charactersController;
  }
  const std::shared_ptr<InteractiveObjectsController>& GetInteractiveObjectsController() const {
    return _interactiveObjectsController;
  }
  const std::shared_ptr<ExitController>& GetExitController() const { return _exitController; }

  // ---- The preparation of the room, in the order of the calls
  Task<> InitializeLayoutAsync();  // Prepares the layout, the objectives and the choice of the mobs.
  void InitializeLayoutControllers();
  void InitializeBossFightController();
  void CreateNewCharacterController();
  void SetCommonRoomParameters();                 // Call it when the room's own objects exist.
  Ref<const WeatherScenario> GetRandomWeather();  // Null when none fits the room.

  const Ref<const WeatherScenario>& GetCurrentWeatherScenario() const { return _currentWeatherScenario; }
  void SetCurrentWeatherScenario(Ref<const WeatherScenario> scenario) {
    _currentWeatherScenario = std::move(scenario);
  }
  // Call both again whenever the quality changes.
  void ValidateRoomContext(WeatherScenarioContainer* weatherContainer) const;
  void ValidateOverdraw() const;

  // Fills the room's crates and drops. In a boss fight, call it again for each loop.
  void SetupInteractiveObjects(int bossLoop) const;

  // ---- The end
  // Call it as soon as the mission can't be lost any more, and again when more has been won. It then counts even if the game
  // ends before the report.
  void KeepVictory();
  bool IsVictoryDecided() const { return _isVictoryDecided; }

  // Reports the result to the backend. The task ends with the request, whatever its result; without an
  // account it ends at once.
  Task<> FinishMissionBackend(bool isPlayerAlive, bool isMissionAbandoned);
  bool IsEndMissionRequestPending() const { return _isEndMissionRequestPending; }
  bool IsReportRefused() const { return _isReportRefused; }  // The mission counts for nothing.
  Event<> OnEndMissionRequestDone;

  // Closes the mission's screens and releases everything that it has loaded. The data for the results stays
  // until the shell is unloaded, which never happens in the same frame.
  Task<> ExitMissionStateAsync();

 private:
  bool HasWon() const;
  MissionFinishedRequest::Body MakeReport(bool isPlayerAlive, bool isMissionAbandoned) const;
  void ThrowIfLeft() const;  // Ends a preparation that is still running after its mission.
  void TakeSeedFromHistory();
  void DetermineUnlockableMission(std::string_view difficultyId);
  Task<> ReleaseControllersAsync();

  Ref<TessarinStateMachine> _stateMachine;
  MissionLaunch _launch;
  LevelAndXp _startMissionValues;
  bool _hasMissionBeenCompletedBefore = false, _hasChapterBeenCompletedBefore = false;
  const Mission* _missionToUnlockUponCompletion = nullptr;
  bool _isEndMissionRequestPending = false;
  bool _isReportRefused = false;
  bool _isVictoryDecided = false;
  bool _isLeft = false;

  std::int32_t _levelGenerationSeed = -1;
  std::shared_ptr<Random> _levelGenerationRandom;
  // A copy, because the backend may generate a daily mission again while it is being played.
  std::shared_ptr<const MissionObjectives> _primaryMissionObjective;
  Ref<const WeatherScenario> _currentWeatherScenario;

  std::shared_ptr<ILoadingContext> _loadingContext;
  std::shared_ptr<RoomCollections> _room;
  std::shared_ptr<ScriptedSequenceManagerCollectionController> _scriptedSequenceManagers;
  std::shared_ptr<ObjectiveTrackersController> _objectiveTrackersController;
  std::shared_ptr<LayoutController> _layoutController;
  std::shared_ptr<MissionController> _missionController;
  std::shared_ptr<CharacterAssetsController> _characterAssetsController;
  std::shared_ptr<CharacterAnimationAssetsController> _characterAnimationAssetsController;
  std::shared_ptr<TextureAssetsController> _textureAssetsController;
  std::shared_ptr<AssetReferencePoolsController> _assetReferencePoolsController;
  std::shared_ptr<CulledVfxCollectionController> _culledVfx;
  std::shared_ptr<VFXPlayerCollectionController> _vfxPlayers;
  std::shared_ptr<AddressableLODGroupCollectionController> _lodGroups;
  std::shared_ptr<ObjectivesController> _objectivesController;
  std::shared_ptr<CharactersController> _charactersController;
  std::shared_ptr<InteractiveObjectsController> _interactiveObjectsController;
  std::shared_ptr<ExitController> _exitController;

  MissionStatsController _missionStatsController;
  LoadingScreenController<MissionLoadView> _loadingScreenController;
  std::shared_ptr<MissionAnalytics> _analytics;
  std::shared_ptr<MissionBossFight> _bossFight;
  std::shared_ptr<MissionScreens> _screens;
};

}  // namespace Tessarin
