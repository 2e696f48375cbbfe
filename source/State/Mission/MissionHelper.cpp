/*
 * Owns one run of a mission, from the launch choice to the release of its assets. The constructor
 * creates the room's collections and the controllers, then the preparation methods load the
 * layout, create the characters and connect them with the room, so their order matters. One random
 * generator, seeded from the player's history, runs through the whole preparation. At the end
 * FinishMissionBackend sends the report, and its answer together with the progression state
 * decides HasWon. ExitMissionStateAsync then tears the run down, collecting errors on the way so
 * that one failure doesn't keep the rest loaded.
 */
#include "State/Mission/MissionHelper.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/CharacterAnimationAssetsController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/AssetLoader/TextureAssetsController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rendering/LightmapDataTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "Game/Missions/Objectives/ObjectiveTrackersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/CulledVfxCollectionController.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFXPlayerCollectionController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionAnalytics.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionReport.h"
#include "State/Mission/MissionScreens.h"
#include "State/Sequences/DialogManager.h"
#include "TechnicalArt/AddressableLODGroupCollectionController.h"
#include "TechnicalArt/Lightmaps/LightingDataContainer.h"
#include "Utilities/Collections/RandomUtils.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Mission/GameView.h"
#include "engine/core/OnExit.h"
#include "engine/maths/Random.h"
#include "engine/text/Format.h"
#include "framework/ErrorCollector.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {
namespace {

// Empty companion slots are left out, so positions in the result can differ from the slots: A,
// empty, C gives A, C.
std::vector<Text> GetDefinitionIds(const std::vector<std::optional<CharacterSplinteredState>>& companions) {
  std::vector<Text> ids;
  for (const auto& companion : companions)
    if (companion) ids.push_back(companion->data.definitionId);
  return ids;
}

// Picks the tags that the layout gets a second time, in a list of their own.
bool IsThematicLayoutTagSetType(const Tag& tag) { return tag.tagSetType == "ThematicShellTags"; }

}  // namespace

// ---- The start

MissionHelper::MissionHelper(TessarinStateMachine& stateMachine, Ref<Transform> poolStorageParent,
                             MissionLaunch launch)
    : _stateMachine(&stateMachine),
      _launch(std::move(launch)),
      _missionStatsController(_launch.Hero.data.definitionId, GetDefinitionIds(_launch.Companions)),
      _loadingScreenController(GetServices().sessionUI.get()),
      _analytics(std::make_shared<MissionAnalytics>(*this)),
      _bossFight(std::make_shared<MissionBossFight>(*this)),
      _screens(std::make_shared<MissionScreens>(*this)) {
  const SessionServices& services = GetServices();
  const UserDataController& userData = *services.userDataController;
  const std::shared_ptr<AssetLoaderController>& assetLoader =
      services.assetController->GetAssetLoaderController();
  const Ref<BridgedComponentDispatcher> dispatcher = services.bridgedComponentDispatcher.get();
  const Databases& databases = *services.databaseController->GetDatabases();
  const MissionChoice& choice = _launch.Mission;

  // The collections miss what is created before them, so they come before the room.
  _loadingContext = assetLoader->CreateContext();
  _room = std::make_shared<RoomCollections>(dispatcher);
  _scriptedSequenceManagers = std::make_shared<ScriptedSequenceManagerCollectionController>(dispatcher);
  _objectiveTrackersController = std::make_shared<ObjectiveTrackersController>();
  // Takes the room's shells and the objective trackers, so it is created after both. The camera's
  // desaturation effect is switched off for a single mission, the one that the tutorial database
  // names.
  _layoutController = std::make_shared<LayoutController>(LayoutController::Dependencies{
      .Audio = services.audioController.get(),
      .AssetLoader = assetLoader,
      .Localization = services.localizationProvider.get(),
      .Shells = &_room->Shells,
      .ObjectiveTrackers = _objectiveTrackersController.get(),
      .IsCameraDesaturationFXEnabled =
          choice.MissionId != databases.FTUEDatabase->FTUEMissionIdWithInvincibility});
  // Needs the layout controller from above and gets the generated missions as well as the game
  // content, so the chosen mission can come from either.
  _missionController = std::make_shared<MissionController>(
      services.gameDefinitionDataController->GetGameContent(), services.assetController->GetSceneController(),
      choice, _layoutController.get(), userData.GetGeneratedMissionDataController().GetGeneratedMissions());

  _characterAssetsController = std::make_shared<CharacterAssetsController>(
      assetLoader, *databases.CharacterDatabase, *databases.MobTagDatabase);
  _characterAnimationAssetsController = std::make_shared<CharacterAnimationAssetsController>(assetLoader);
  _textureAssetsController = std::make_shared<TextureAssetsController>(assetLoader);
  // The visual effect controllers below are built on these pools, so the pools come first.
  _assetReferencePoolsController =
      std::make_shared<AssetReferencePoolsController>(assetLoader, std::move(poolStorageParent));
  _culledVfx =
      std::make_shared<CulledVfxCollectionController>(_assetReferencePoolsController.get(), dispatcher);
  _vfxPlayers = std::make_shared<VFXPlayerCollectionController>(dispatcher, _assetReferencePoolsController);
  _lodGroups = std::make_shared<AddressableLODGroupCollectionController>(assetLoader, dispatcher);
  _objectivesController = std::make_shared<ObjectivesController>(services.vantorTime.get());
  // This container is static and not a member. ReleaseControllersAsync has to clear it, or it
  // would outlast the textures of this run.
  LightingDataContainer::Initialize(databases.LightmapDataTemplate.get(), _textureAssetsController.get());

  const MissionHistoryDataController& histories = userData.GetMissionHistoryDataController();
  // Read before the mission starts. Once a victory has entered the history, both questions would
  // be answered with yes and nothing would look new any more.
  _hasMissionBeenCompletedBefore = histories.IsMissionCompleted(choice.MissionId);
  _hasChapterBeenCompletedBefore = histories.IsChapterCompleted(choice.ChapterId);
  // A mission that was won before can't unlock anything new, so the search is skipped and the
  // pointer keeps its initial value.
  if (!_hasMissionBeenCompletedBefore) DetermineUnlockableMission(choice.DifficultyId);
  _startMissionValues = {userData.GetPlayerDataController().GetLevel(),
                         userData.GetPlayerDataController().GetXp()};
}

MissionHelper::~MissionHelper() = default;

// Finds the first mission that is unlocked only by a victory at this difficulty, whatever its other
// requirements.
void MissionHelper::DetermineUnlockableMission(std::string_view difficultyId) {
  const SessionServices& services = GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const auto waitsForIt = [&](const Mission& mission) {
    // A mission qualifies when one of its requirements has this difficulty as its first value and
    // its requirements as a whole aren't fulfilled yet. Further values of a requirement are not
    // compared, and one without values is skipped. A mission that is already open is passed over.
    return std::ranges::any_of(mission.requirements,
                               [&](const Requirement& requirement) {
                                 return !requirement.values.empty() &&
                                        requirement.values.front() == difficultyId;
                               }) &&
           !RequirementsUtils::Evaluate(mission.requirements, *services.userDataController, content);
  };
  for (const auto& [id, group] : content.ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        if (waitsForIt(mission)) {
          _missionToUnlockUponCompletion = &mission;
          // Leaves all three loops at once, so the first match in the order of the content is the
          // one that counts.
          return;
        }
}

bool MissionHelper::HasWon() const {
  // The flag is false until the backend answers, so before that the progression state alone
  // decides. A victory that the backend refuses counts as none, here and in what the world map is
  // told.
  return _missionController->GetProgressionState() == MissionProgressionState::Succeeded && !_isReportRefused;
}

const Mission* MissionHelper::GetNewlyUnlockedMission() const {
  // Null when the mission wasn't won, when it had been won before, or when the search in the
  // constructor found nothing.
  return HasWon() && !_hasMissionBeenCompletedBefore ? _missionToUnlockUponCompletion : nullptr;
}

LastPlayedMissionData MissionHelper::GetLastPlayedMissionData(List<Reward> collectedRewards) const {
  // The chapter's completion and the level are the values from the constructor, so the world map
  // can show the difference between before and now.
  return {.WasMissionSuccessful = HasWon(),
          .Mission = &_missionController->GetMission(),
          .Chapter = _missionController->GetChapter(),
          .ChapterGroup = _missionController->GetChapterGroup(),
          .WasChapterCompletedBefore = _hasChapterBeenCompletedBefore,
          .CollectedRewards = std::move(collectedRewards),
          .PlayerLevelBefore = _startMissionValues.Level,
          .NewlyUnlockedMission = GetNewlyUnlockedMission()};
}

// ---- The preparation of the room

void MissionHelper::ThrowIfLeft() const {
  // Called after both waits in InitializeLayoutAsync. The player may leave during a wait, and the
  // controllers that the next lines use may be released by then. The exception ends the coroutine
  // at that point.
  if (_isLeft) throw TaskCancelled();
}

void MissionHelper::TakeSeedFromHistory() {
  const MissionHistory* history =
      GetServices().userDataController->GetMissionHistoryDataController().GetMissionHistory(
          _missionController->GetMission().identifier);
  const MissionDifficulty* difficulty = _missionController->GetDifficulty();
  // Each step may find nothing: no history, no difficulty, no entry for it. All of these end in a
  // null entry.
  const DifficultyHistory* entry =
      difficulty ? MissionHistoryUtils::FindDifficulty(history, difficulty->id) : nullptr;
  // The same number seeds the generator and goes into the report. An entry with seed 42 gives
  // Random(42) and a report with 42; without an entry both get -1.
  _levelGenerationSeed = entry ? entry->levelGenerationSeed : -1;
  _levelGenerationRandom = std::make_shared<Random>(_levelGenerationSeed);
}

Task<> MissionHelper::InitializeLayoutAsync() {
  // Comes before the early returns, because GetRandomWeather and MakeReport use the generator and
  // the seed even when the mission has no objectives.
  TakeSeedFromHistory();
  const Mission& mission = _missionController->GetMission();
  if (mission.tagObjectives.empty()) co_return;
  const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();

  // Further entries of tagObjectives are not used.
  const TagObjectives& entry = mission.tagObjectives.front();
  List<Tag> tags = entry.missionTags;  // Those of the mission and of its objectives.
  List<Tag> thematicTags = noItems;
  std::ranges::copy_if(entry.missionTags, std::back_inserter(thematicTags), &IsThematicLayoutTagSetType);
  std::vector<ObjectiveToLoad> objectives;
  for (const MissionObjectives& each : entry.missionObjectives) {
    const Objective* definition = content.Objectives.find(each.objectiveId);
    // An objective that the content doesn't know is dropped without an error. Its tags are missing
    // from the search for a layout too.
    if (!definition) continue;
    objectives.push_back(ObjectiveToLoad::Of(*definition, each));
    std::ranges::copy(definition->objectiveTags, std::back_inserter(tags));
    // If several objectives are mandatory, the last one in the list stays. The copy is independent
    // of the game content.
    if (definition->isMandatory) _primaryMissionObjective = std::make_shared<const MissionObjectives>(each);
  }
  if (mission.biomeLocations.empty()) co_return;

  // Layout, objectives, spawners and the weather draw from the same generator. Another order or
  // one extra draw would give a different room for the same seed.
  co_await _layoutController->LoadLayoutAsync(
      _levelGenerationRandom, tags, mission.biomeLocations.front().layoutOverrideList, thematicTags);
  ThrowIfLeft();
  if (!objectives.empty()) {
    const SessionServices& services = GetServices();
    // The spawn zones come from the room that has just been loaded, so the objectives can't be
    // prepared before the layout. An empty list of objectives skips this step, but not the
    // encounters below.
    co_await _objectivesController->InitializeObjectives(
        {.AssetLoader = services.assetController->GetAssetLoaderController(),
         .SpawnZones = _room->ObjectiveSpawnZones.GetObjectiveSpawnZones(),
         .Objectives = std::move(objectives),
         .Display = services.sessionUI->FindView<GameView>(),
         .Rewards = services.rewardController.get(),
         .ObjectiveRewards =
             services.userDataController->GetCurrentMissionDataController().GetObjectiveRewards()},
        *_levelGenerationRandom);
    ThrowIfLeft();
  }
  const MissionDifficulty* difficulty = _missionController->GetDifficulty();
  // A room without a monitor has no encounters to set up. Otherwise the encounters are added
  // first, because the random spawners are initialised through the monitor. Without a difficulty,
  // progression level and enemy power are both 0.
  if (EncounterMonitor* monitor = _room->EncounterMonitors.GetEncounterMonitor()) {
    monitor->AddEncounters(_room->Encounters.GetEncounters());
    monitor->InitializeRandomSpawnersWithWarpoints(
        {.LevelGenerationRandom = *_levelGenerationRandom,
         .MissionTags = tags,
         .Content = content,
         .DifficultyProgressionLevel = difficulty ? difficulty->playerProgressionLevel : 0},
        difficulty ? difficulty->enemyPower : 0);
  }
  _objectivesController->InitializeObjectiveDisplay();
}

void MissionHelper::InitializeLayoutControllers() {
  const SessionServices& services = GetServices();
  // The spawners belong to the room and are passed as pointers, so _room has to outlast this
  // controller's work. Until this method has run the controller is null, which the release at the
  // end allows for.
  _interactiveObjectsController = std::make_shared<InteractiveObjectsController>(
      services.assetController->GetAssetLoaderController(),
      InteractiveObjectsController::Spawners{.Crates = &_room->CrateSpawners,
                                             .CharacterDrops = &_room->CharacterDropSpawners,
                                             .BossDrops = &_room->BossDropSpawners},
      services.databaseController->GetDatabases()->PickUpItemDatabase.get(),
      services.localizationProvider.get(), services.spritesContainer.get());
  _exitController = std::make_shared<ExitController>();
}

// CreateNewCharacterController passes on the controller of the boss fight, so this has to run
// before it.
void MissionHelper::InitializeBossFightController() { _bossFight->Initialize(); }

void MissionHelper::CreateNewCharacterController() {
  const SessionServices& services = GetServices();
  _charactersController = std::make_shared<CharactersController>(
      *services.gameDefinitionDataController, *services.databaseController->GetDatabases(),
      CharactersController::Dependencies{.CharacterAssets = _characterAssetsController,
                                         .Pools = _assetReferencePoolsController,
                                         .SpriteAtlases = services.spriteAtlasController,
                                         .Mission = _missionController,
                                         .Player = services.userDataController,
                                         .Rewards = services.rewardController.get(),
                                         .Localization = services.localizationProvider.get(),
                                         .MobPower = services.mobPowerController,
                                         .BossFight = _bossFight->GetController()});
  // These references are static and point into this run. ExitMissionStateAsync clears them before
  // the controllers are released.
  FxHelper::SetReferences(_assetReferencePoolsController.get(), _charactersController.get(),
                          _layoutController.get());
}

void MissionHelper::SetCommonRoomParameters() {
  // Needs the characters controller from CreateNewCharacterController and a loaded layout, since
  // it reads what the room's collections have gathered.
  _charactersController->SetCommonRoomParameters(_layoutController.get(), *_room,
                                                 _room->MuzzleLights.GetScenarioContainer());
  // The mobs are taken from the encounter monitors, which InitializeLayoutAsync has filled by
  // then.
  _characterAssetsController->SetMobsToLoad(_room->EncounterMonitors);
  for (const Ref<CameraTriggerZones>& zones : _room->CameraZones.GetCameraTriggerZones())
    zones->Initialize(_layoutController->GetCamerasManager());
}

Ref<const WeatherScenario> MissionHelper::GetRandomWeather() {
  // A weather set by the mission goes first. Otherwise one is drawn among the scenarios that fit
  // the biome of the shell, so the layout must be loaded.
  const WeatherDatabase& database = *GetServices().databaseController->GetDatabases()->WeatherDatabase;
  if (const auto* scenario = database.GetTemplateById(_missionController->GetMission().weatherId))
    return scenario;
  const Shell& shell = _room->Shells.GetShell();
  std::vector<const WeatherScenario*> scenarios;
  database.GetScenariosByTagMask(shell.GetBiomeMask(), shell.GetBiomeTagSetId(), scenarios);
  // Draws from the level's generator and not from a general one, so the same seed with the same
  // earlier draws leads to the same weather.
  return RandomUtils::Pick(scenarios, _levelGenerationRandom.get());
}

void MissionHelper::ValidateRoomContext(WeatherScenarioContainer* weatherContainer) const {
  // Without a chosen weather there is nothing to compare the room's objects with, so they stay as
  // they are.
  if (!_currentWeatherScenario) return;
  for (const Ref<RoomContextOperator>& each : _room->RoomContextOperators.GetRoomContextOperators())
    if (each) each->ValidateRoomObject(_currentWeatherScenario.get(), weatherContainer);
}

void MissionHelper::ValidateOverdraw() const {
  for (const Ref<OverdrawOperator>& each : _room->OverdrawOperators.GetOverdrawOperators())
    if (each) each->ValidateOverdraw();
}

void MissionHelper::SetupInteractiveObjects(int bossLoop) const {
  const SessionServices& services = GetServices();
  const MissionInfo* info = services.userDataController->GetCurrentMissionDataController().GetMissionInfo();
  // Relies on InitializeLayoutControllers and CreateNewCharacterController having run, because
  // both controllers are used without a check.
  _interactiveObjectsController->SetupInteractiveObjects(
      _missionController->GetInteractiveObjectsMission(info), *_charactersController,
      services.rewardController.get(), bossLoop);
}

// ---- The fight

void MissionHelper::ForgetFreeAttempt() const {
  // The key is built from the store offer of this mission, so the marks of other offers stay. A
  // run that didn't use a free attempt deletes nothing.
  if (_launch.ShouldUseFreeAttempt)
    KeyValueStoreUtils::Delete(format(Constants::PlayerPrefStrings::kFreeAttemptIsPaid,
                                      _missionController->GetMission().freeAttemptStoreOfferId));
}

// ---- The end

void MissionHelper::KeepVictory() {
  // Set in anonymous mode as well. The report of the victory is kept only when there is an account
  // to report for.
  _isVictoryDecided = true;
  if (!_stateMachine->IsAnonymousMode())
    MissionReport::KeepVictory(MakeReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false));
}

MissionFinishedRequest::Body MissionHelper::MakeReport(bool isPlayerAlive, bool isMissionAbandoned) const {
  // A snapshot of the present moment: the statistics and the collected rewards are read on each
  // call, so a report made by KeepVictory can differ from the one sent at the end.
  MissionFinishedRequest::Body report{
      .isPlayerAlive = isPlayerAlive,
      .isMissionAbandoned = isMissionAbandoned,
      .levelGenerationSeed = _levelGenerationSeed,
      .dialogIds = noItems,  // The backend keeps a list of them, but no dialogue of a mission is on it.
      .missionStats = _missionStatsController.GetMissionStats(),
      .collectedRewardIds = GetServices().rewardController->GetCollectedRewardUniqueIds(),
      .missionUniqueId = UniqueMissionId};
  // Filled in by MissionControls, and only by encounters that are an objective. In other missions
  // reachedWave is left at its default.
  if (LastMultiWavesEncounterData) report.reachedWave = LastMultiWavesEncounterData->CurrentWave;
  return report;
}

Task<> MissionHelper::FinishMissionBackend(bool isPlayerAlive, bool isMissionAbandoned) {
  _isEndMissionRequestPending = true;
  // The guard runs however the coroutine ends: in anonymous mode, after the answer or through an
  // exception. So nobody waits forever for the end of the report. The flag falls before the
  // listeners are called, and the answer has been stored by then, so a listener sees the final
  // state.
  const OnExit done([this] {
    _isEndMissionRequestPending = false;
    OnEndMissionRequestDone.callAll();
  });
  // Nothing is sent without an account. The end is then announced at once, and the report counts
  // as not refused.
  if (_stateMachine->IsAnonymousMode()) co_return;

  _isReportRefused =
      !co_await MissionReport::SendAsync(_stateMachine, MakeReport(isPlayerAlive, isMissionAbandoned));
}

Task<> MissionHelper::ExitMissionStateAsync() {
  // Set before anything is released, so that a preparation still waiting in InitializeLayoutAsync
  // stops at its next ThrowIfLeft.
  _isLeft = true;
  Aldoran::ErrorCollector errors;
  errors.Try([this] { _screens->Close(); });
  errors.Try([this] {
    // The player can leave while the room is still loading, when no characters controller has been
    // created yet.
    if (_charactersController) _charactersController->CleanUp();
  });
  if (EncounterMonitor* monitor = _room->EncounterMonitors.GetEncounterMonitor()) monitor->ClearEncounters();
  // FxHelper refers to the pools, characters and layout of this run, so it lets go of them before
  // they are released.
  FxHelper::ClearReferences();
  const Task<> release = ReleaseControllersAsync();
  // Waits for the end without passing on a failure. The next line asks for the result inside Try,
  // so an error is collected with the others.
  co_await release.settled();
  errors.Try([&] { release.result(); });
  // Thrown at the very end, when the clean-up steps have had their turn.
  errors.Throw();
}

Task<> MissionHelper::ReleaseControllersAsync() {
  Aldoran::ErrorCollector errors;
  // The comma makes the steps run from left to right, and each has a Try of its own, so a failing
  // step doesn't stop the ones after it.
  const auto inOrder = [&errors](const auto&... steps) { (errors.Try(steps), ...); };
  // A null controller is skipped in this helper and the next.
  const auto release = [&errors](const auto& controller) {
    if (controller) errors.Try([&] { controller->ReleaseData(); });
  };
  const auto dispose = [&errors](const auto&... controllers) {
    (errors.Try([&] {
      if (controllers) controllers->Dispose();
    }),
     ...);
  };

  inOrder([this] { _layoutController->ReleaseData(); }, [this] { _layoutController->Dispose(); },
          [this] { GetServices().dialogManager->ReleaseDialogAssets(); });
  release(_characterAssetsController);
  release(_characterAnimationAssetsController);
  release(_textureAssetsController);
  LightingDataContainer::Clear();
  // Works on the pools, so it is disposed before they give back their assets.
  dispose(_culledVfx);
  errors.Try([this] { _assetReferencePoolsController->ReleaseAssets(); });

  // The shell is unloaded between the two halves: the assets above are given back before it, and
  // the room's collections are disposed after it, so they still exist while the objects of the
  // shell go.
  const Task<> unload = _missionController->UnloadShellAsync();
  co_await unload.settled();
  errors.Try([&] { unload.result(); });

  // The objectives release their data here and are disposed below, since disposing them is the
  // last thing done with them.
  inOrder([this] { GetServices().missionBannerSpriteController->ReleaseAllSprites(); },
          [this] { _objectivesController->ReleaseObjectives(); },
          [this] {
            if (_interactiveObjectsController) _interactiveObjectsController->Release();
          });
  // Releasing and disposing are two passes, so these controllers still exist while the steps above
  // use them. The arguments are disposed in the order written.
  dispose(_objectivesController, _interactiveObjectsController, _assetReferencePoolsController,
          _textureAssetsController, _characterAssetsController, _characterAnimationAssetsController, _room,
          _scriptedSequenceManagers, _vfxPlayers, _lodGroups);
  // The context was the first thing the constructor made, and it is given back last, after the
  // controllers that load through the same loader.
  errors.Try(
      [this] { GetServices().assetController->GetAssetLoaderController()->ReleaseContext(_loadingContext); });
  // Reaches ExitMissionStateAsync as the result of this task, where it joins the errors collected
  // there.
  errors.Throw();
}

}  // namespace Tessarin
