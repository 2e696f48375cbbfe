/*
 * Runs the player's time on the world map, from arrival to the launch of the next mission.
 * OnEnter() creates the map's holders, sends the requests to the backend and starts LoadAsync(),
 * which wraps SetupAsync() and turns a failure into a retry popup and a reboot. SetupAsync()
 * downloads content, loads the scene, sets up the controllers and finishes in HandleMapIsReady(),
 * whose flag lets the inner transition state go on. Update() then waits for a finished mission
 * setup and stores the launch, which GetTransition() turns into the MissionState. OnExit() also
 * has to cope with a load that is still running.
 */
#include "State/WorldMap/WorldMapState.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Requests/Missions.h"
#include "Data/Requests/Player.h"
#include "Data/Requests/WelcomeBack.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/GameContent.h"
#include "State/Loading/DownloadController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Mission/MissionDoneState.h"
#include "State/Mission/MissionReport.h"
#include "State/Mission/MissionState.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/Navigation/GoBackController.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Session/PerformanceController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/StartUp/RetryPopup.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/MasteryNews.h"
#include "State/WorldMap/WorldMapTransitionState.h"
#include "TechnicalArt/PostProcessingContainer.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/Popups/PopupController.h"
#include "View/Sanctuary/MasteryLevelUpPopup.h"
#include "View/StartUp/DownloadView.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "engine/core/OnExit.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {
namespace {

constexpr const char* kLoadingContext = "worldmap";
constexpr const char* kAppLaunchStep = "launch_app_loading_time";
// Matches the single UpdateLoadingState() call in SetupAsync(), made once the scene is loaded.
// Change both together.
constexpr int kLoadingStepsCount = 1;
const Aldoran::Network::Lock kEventDataRequestLock{"EventDataRequestLock"};  // One request at a time.

// Sends a request that needs no parameters and doesn't wait for the answer.
template <class TRequest>
void SendRequest(const std::shared_ptr<BackendCore>& backend) {
  forget(backend->ManagedSend(backend->CreateRequest<TRequest>()));
}

}  // namespace

// The pointer leads into the state's own parameters, so it mustn't be kept longer than the state.
const LastPlayedMissionData* WorldMapState::GetLastPlayedMissionData() const {
  const auto& data = GetArrival().LastPlayedMissionData;
  return data ? &*data : nullptr;
}

void WorldMapState::OnEnter() {
  const SessionServices& services = GetServices();
  _map = std::make_shared<LoadedWorldMap>(services);
  _postProcessing =
      std::make_shared<PostProcessingContainerBridge>(services.bridgedComponentDispatcher.get());
  _loadingScreenController.emplace(services.sessionUI.get());
  // The steps must be announced before LoadAsync() starts below, because the setup reports its
  // progress to this controller.
  _loadingScreenController->PrepareLoadingState(kLoadingStepsCount);

  RefreshEventData();
  RequestDailyMissionIfOpen();
  services.toastController->OnRequestedGoTo.add(this, &WorldMapState::HandleToasterGoToRequested);
  SendRequest<VerifyExpiredCalendarsRequest>(services.backendCore);
  forget(services.vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus());
  forget(LoadAsync());
}

// ---- Requests to the backend

void WorldMapState::RefreshEventData() const {
  const SessionServices& services = GetServices();
  // Sends one request for each visible event. With three visible events, three requests are
  // created, and they share kEventDataRequestLock.
  for (const auto& [id, event] : services.gameDefinitionDataController->GetGameContent().Events)
    if (UserDataUtils::IsVisible(event, *services.vantorTime)) RequestEventData(event);
}

void WorldMapState::RequestEventData(const DataModels::TessarinEvent& event) const {
  const std::shared_ptr<BackendCore>& backend = GetServices().backendCore;
  const auto request = backend->CreateRequest<GetEventDataRequest>();
  request->data.path.eventId = event.id;
  request->RegisterLock(kEventDataRequestLock);
  forget(backend->ManagedSend(request));
}

void WorldMapState::RequestDailyMissionIfOpen() const {
  const SessionServices& services = GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const Mission* daily = content.GetDailyMission();
  // Sends nothing when the content has no daily mission or the player doesn't meet its
  // requirements yet.
  if (daily && RequirementsUtils::Evaluate(daily->requirements, *services.userDataController, content))
    SendRequest<GetDailyMissionRequest>(services.backendCore);
}

// Asks the backend for a replacement: a daily mission is requested directly, and a mission that
// belongs to an event comes with that event's data. For other missions nothing happens.
void WorldMapState::HandleGeneratedMissionExpired(const Mission& mission) {
  const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();
  if (mission.type == reflect::nameOf(MissionType::Daily))
    SendRequest<GetDailyMissionRequest>(GetServices().backendCore);
  else if (const DataModels::TessarinEvent* event = content.TryGetAssociatedEvent(mission))
    RequestEventData(*event);
}

// ---- Loading the map

Task<> WorldMapState::LoadAsync() {
  // The task is kept, so that its outcome can be examined after it has settled instead of being
  // thrown here. Otherwise a failure would skip the retry popup.
  const Task<> setup = SetupAsync();
  Catch(setup);
  co_await setup.settled();
  // A setup that was cut short because the state has been left also counts as unsuccessful, but
  // then there is nobody to ask.
  if (CompletedSuccessfully(setup) || !IsActive()) co_return;
  // Half a map is of no use, and what has failed may be broken for this session.
  co_await AskToRetryAsync(GetServices().popupController.get(), GetExitToken());
  // The setup has ended by now, so its guard has released the reboot block.
  forget(GetServices().rebootController->ForceRebootAsync());
}

Task<> WorldMapState::SetupAsync() {
  // The mission, or another map, is still being unloaded.
  while (GetTessarinStateMachine().IsRunningExitTasks()) co_await nextFrame();
  // Both are taken only after the exit tasks have finished, and both stay set during the downloads
  // and the loading of the scene.
  _heavyNetworkOperation.emplace(*GetServices().tessarinWebRequestOperationProvider);
  _rebootBlock.emplace(*GetServices().rebootController);
  // Runs however the coroutine ends, also by an exception, so a failed load can't leave reboots
  // blocked. Resetting an empty optional does nothing, which allows the earlier resets below and
  // in OnExit().
  const engine::OnExit release([this] {
    _rebootBlock.reset();
    _heavyNetworkOperation.reset();
  });

  // What it tells the player waits for the map, on which popups are shown again.
  GetServices().popupController->PauseWaitingList(PopupListType::ReturnToWorldMap);
  // The report is sent while the downloads and the scene load are running, and is awaited only
  // before the controllers are created. Its failure doesn't stop the map from loading.
  const Task<> report = MissionReport::SendKeptAsync(&GetTessarinStateMachine());
  Catch(report);
  co_await DownloadAsync();
  co_await GetServices().audioController->InitializeRemoteAudioPackagesAsync();
  (void)GetServices();  // Ends it here when the state has left, like every other call after a wait.
  co_await _map->LoadSpeakerAsync();

  BeginStep("load_worldmap_scene");
  co_await _map->LoadSceneAsync();
  EndStep("load_worldmap_scene");
  _loadingScreenController->UpdateLoadingState();
  co_await report.settled();  // The map shows what it brings.
  GetServices().userDataController->GetPlayerDataController().OnMasteryLevelUp.add(
      this, &WorldMapState::HandleMasteryLevelUp);
  // This has to come before the lines that use the WorldMapController and the
  // ChapterSetupController, and after the scene is loaded.
  _map->CreateControllers(GetLastPlayedMissionData());
  _map->GetWorldMapController()->OnGeneratedMissionExpired.add(this,
                                                               &WorldMapState::HandleGeneratedMissionExpired);
  // Evaluated before Setup(), which receives the result and needs it to choose where the map
  // leads.
  const bool hasCompletedChapter = RememberCompletedChapter();

  co_await ToTask(GetServices().sessionUI->LoadWorldmapViews());
  co_await ToTask(GetServices().sessionUI->LinkLoadedWorldMapHeaderConfiguringViews());
  co_await GetServices().contentUnlockController->PrepareContentUnlockData();

  BeginStep("worldmap_setup_controller");
  const ChapterSetupController& chapters = *_map->GetChapterSetupController();
  _map->GetWorldMapController()->Setup({.LastPlayedMission = GetLastPlayedMissionData(),
                                        .Chapter = chapters.GetSelectedChapter(),
                                        .Event = chapters.GetSelectedEvent(),
                                        .IsInEventMode = chapters.IsInEventMode,
                                        .HasCompletedChapter = hasCompletedChapter});
  EndStep("worldmap_setup_controller");
  // Reboots are allowed again from here, although the shaders are still to be warmed up. The heavy
  // network operation lasts until the coroutine ends.
  _rebootBlock.reset();

  BeginStep("load_shader_variants");
  co_await _map->WarmUpShadersAsync();
  EndStep("load_shader_variants");
  HandleMapIsReady();
}

// Works in two stages. It first waits for a download that already runs in the background, then
// asks how much is still missing and downloads that with a popup and a progress bar. When both are
// needed, the download step is begun and ended twice.
Task<> WorldMapState::DownloadAsync() {
  constexpr const char* download = "download_assets";
  if (GetServices().downloadController->IsDownloadingInBackground()) {
    BeginStep(download);
    // Holds its own copy of the UI pointer, because the guard also runs when the state has left
    // during the wait, and GetServices() can't be used then.
    const engine::OnExit close([ui = GetServices().persistentUI] { ui->CloseView<DownloadView>(); });
    while (GetServices().downloadController->IsDownloadingInBackground()) {
      // Called again in each frame, so that the view gets the current list of operations.
      GetServices().persistentUI->ShowView<DownloadView>(
          {GetServices().downloadController->GetBackgroundDownloadOperations()});
      co_await nextFrame();
    }
    EndStep(download);
  }
  BeginStep("get_download_size");
  const std::int64_t size =
      co_await GetServices().downloadController->GetDownloadSizeAsync(DownloadController::AllContentKeys);
  EndStep("get_download_size");
  // Nothing is missing, so the player sees no authorization popup.
  if (size <= 0) co_return;
  BeginStep(download);
  co_await GetServices().downloadController->DownloadDependenciesAsync(
      DownloadController::AllContentKeys,
      {.AuthorizationPopup = true, .ProgressBar = true, .RetryPopup = true});
  EndStep(download);
}

// Returns true when the player's last mission has completed a chapter of the story. Then the map leads him on to the
// next one; whoever plays in an old chapter again stays there.
bool WorldMapState::RememberCompletedChapter() const {
  const LastPlayedMissionData* last = GetLastPlayedMissionData();
  const SessionServices& services = GetServices();
  // Without a last mission, as after a start of the game, or with one that belongs to no chapter,
  // there is nothing to remember.
  if (!last || !last->Chapter ||
      !services.userDataController->GetMissionHistoryDataController().IsChapterCompleted(
          last->Chapter->identifier))
    return false;
  const ChapterGroup* group =
      services.gameDefinitionDataController->GetGameContent().TryGetChapterGroupFromChapterId(
          last->Chapter->identifier);
  // Chapters of other categories neither set the key nor lead the player on.
  if (!group || group->category != reflect::nameOf(ChapterCategory::Standard)) return false;
  // The chapter's identifier itself is the key. It is written on replays too, so only the return
  // value tells a first completion from a repeated one.
  KeyValueStoreUtils::SetInt(last->Chapter->identifier, 1);
  // When the last mission completes the chapter for the first time, this gives true. When the
  // chapter had been completed before that mission, it gives false and the player stays.
  return !last->WasChapterCompletedBefore;
}

void WorldMapState::HandleMapIsReady() {
  const SessionServices& services = GetServices();
  LoadingTimeHelper& loadingTime = *services.loadingTimeHelper;
  // The step belongs to the launch of the app and not to this map. Once it has been ended, later
  // maps find it no longer running and skip it.
  if (loadingTime.IsStepRunning(LoadingTimeHelper::kAppBootContext, kAppLaunchStep))
    loadingTime.EndStep(LoadingTimeHelper::kAppBootContext, kAppLaunchStep);
  if (AudioUtils::IsInstantiated()) _map->PostEvent(AudioUtils::GetEvent().MenuEnter);
  _loadingScreenController->FinishLoadingState();
  services.performanceController->Start("Menu");
  services.goToController->TryGoToDelayedLocation();
  // Set last, because IsLoadingComplete() lets the WorldMapTransitionState proceed as soon as it
  // sees this flag.
  _isSetupComplete = true;
}

bool WorldMapState::IsLoadingComplete() const {
  // The exit tasks are checked as well, so the cover stays while something is still being
  // unloaded.
  return _isSetupComplete && !GetTessarinStateMachine().IsRunningExitTasks();
}

void WorldMapState::BeginStep(const char* stepId) const {
  GetServices().loadingTimeHelper->BeginStep(kLoadingContext, stepId);
}
void WorldMapState::EndStep(const char* stepId) const {
  GetServices().loadingTimeHelper->EndStep(kLoadingContext, stepId);
}

// ---- The way on

void WorldMapState::Update(float) {
  // The setup controller is asked for a launch only when the player has finished preparing the
  // mission. Before that, _launch stays empty and GetTransition() keeps to the inner states.
  if (!IsInInnerState<MissionLaunchSetupDoneState>()) return;
  _launch = _map->GetStandardMissionSetupController()->TryGetLaunch();
  GetTessarinStateMachine().SetTargetContext(ContextType::None);
}

Transition WorldMapState::GetTransition() {
  // A sibling replaces this state with everything inside it, which leads to OnExit(). The launch
  // is passed by value, since it has to outlive this state.
  if (_launch) return Transition::Sibling<MissionState>(*_launch);
  return Transition::InnerEntry<WorldMapTransitionState>();
}

// During a lesson a tapped toast only closes: elsewhere the player couldn't press what the lesson points at.
void WorldMapState::HandleToasterGoToRequested(const GoToData& goTo) {
  if (!GetServices().ftueController->IsAnyFTUEFlowSequencePlaying())
    GetServices().goToController->GoToLocation(goTo);
}

void WorldMapState::HandleMasteryLevelUp(const Text& masteryId, std::int32_t level,
                                         const List<Reward>& rewards) {
  // MakeMasteryNews() may return nothing for a level-up, and then no popup is shown.
  if (auto popup = MakeMasteryNews(GetServices().gameDefinitionDataController->GetGameContent(), masteryId,
                                   level, rewards))
    GetServices().popupController->ShowPopup<MasteryLevelUpPopup>(std::move(popup));
}

void WorldMapState::OnExit() {
  // The state may be left while SetupAsync() is still waiting. Its guard would run only when the
  // coroutine ends, so both are released here at once.
  _rebootBlock.reset();
  _heavyNetworkOperation.reset();
  if (!_map) return;  // The entry has failed.
  const SessionServices& services = GetServices();
  if (AudioUtils::IsInstantiated()) _map->PostEvent(AudioUtils::GetEvent().MenuExit);
  // The unloading goes on after this method returns. The next WorldMapState waits for it at the
  // start of SetupAsync(), by polling IsRunningExitTasks().
  GetTessarinStateMachine().RunExitTask(_map->UnloadAsync());
  _postProcessing->Dispose();
  services.toastController->PauseQueue();
  services.goBackController->ClearStack();
  services.gameObjectPoolerAsset->ClearAllPoolers();
}

}  // namespace Tessarin
