/*
 * Loads a mission and decides when it goes on to play, on to the results or back again. OnEnter
 * builds the mission helper and then starts three tasks that run side by side: the views, the
 * start on the backend and the shell. The helper has to exist first, because two of them work
 * through it. GetTransition looks at the tasks whenever it is asked. It goes on once all three
 * have succeeded, and back when one has failed or the mission could not be started. On exit the
 * helper is handed to a task that outlives the state.
 */
#include "State/Mission/MissionState.h"

#include "Core/Sound/AudioController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Missions.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "GameData/GameContent.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionDoneState.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionReport.h"
#include "State/Mission/PrepareMissionState.h"
#include "State/Notice.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/WorldMapState.h"
#include "TechnicalArt/Lightmaps/LightingUtils.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Device/MemoryUtils.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "engine/scene/Scenes.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {
namespace {

constexpr const char* kBackendShellAndViewsStep = "backend_shell_and_views";
constexpr std::string_view kNoFreeAttempt = "noFreeAttempt";
constexpr const char* kTutorialSoundBank = "SB_MissionGameplay_FTUE";
constexpr const char* kSoundBank = "SB_MissionGameplay";

// Empty companion slots are left out here, while the start request keeps them as empty ids.
void SetCharactersToLoad(CharacterAssetsController& assets, const MissionLaunch& launch) {
  assets.SetHeroToLoad(launch.Hero);
  std::vector<const CharacterSplinteredState*> companions;
  for (const auto& companion : launch.Companions)
    if (companion) companions.push_back(&*companion);
  assets.SetCompanionsToLoad(companions);
}

}  // namespace

// ---- The start

void MissionState::OnEnter() {
  const SessionServices& services = GetServices();
  const MissionLaunch& launch = GetParameters<MissionLaunch>();
  const Text& missionId = launch.Mission.MissionId;
  services.loadingTimeHelper->BeginStep(missionId, MissionHelper::kLoadingTimeStep);
  services.loadingTimeHelper->BeginStep(missionId, kBackendShellAndViewsStep);
  // OnExit gives this handle back before it looks at the helper, so an entry that fails halfway
  // releases it too.
  _allowRebootHandle = services.rebootController->AllowReboot();

  _poolStorageParent = &SceneObject::create("MissionState Pool");
  // Not in the scene of the world map, which is about to go.
  _poolStorageParent->moveTo(*GetServices().uiCamera->scene());
  _missionHelper =
      std::make_shared<MissionHelper>(GetTessarinStateMachine(), &_poolStorageParent->transform(), launch);
  services.ftueController->RegisterDependency(_missionHelper.get());
  SetCharactersToLoad(_missionHelper->GetCharacterAssetsController(), launch);
  _missionHelper->GetLoadingScreenController().PrepareLoadingState(kLoadingSteps);
  services.userDataController->GetCurrentMissionDataController().OnUniqueMissionIdReceived.add(
      this, [this](const Text& uniqueMissionId) { _missionHelper->UniqueMissionId = uniqueMissionId; });

  Catch(_loadViewsTask.emplace(LoadViewsAsync()));
  Catch(_startMissionTask.emplace(StartNewBackendMissionAsync()));
  Catch(_loadShellTask.emplace(LoadShellAsync()));
  services.audioController->LoadSoundBank(kTutorialSoundBank);
  // Nothing waits for this bank, and GetTransition doesn't ask for it, so a mission can begin
  // before it is there.
  if (!IsTutorialMission()) forget(LoadMissionSoundBankAsync());

  _audioStateManager.Initialize(GetTessarinStateMachine(), _missionHelper);
}

// The constants name the group of the tutorial's chapter.
bool MissionState::IsTutorialMission() const {
  // Mission and difficulty both have to match, so the same mission at another difficulty counts as
  // an ordinary one. The chapter isn't compared.
  const GameConstants& constants =
      GetServices().gameDefinitionDataController->GetGameContent().GetGameConstants();
  const MissionChoice& choice = GetParameters<MissionLaunch>().Mission;
  return choice.MissionId == constants.fTUEMissionId && choice.DifficultyId == constants.fTUEDifficultyId;
}

Task<> MissionState::LoadViewsAsync() { co_await ToTask(GetServices().sessionUI->LoadMissionViews()); }

Task<> MissionState::StartNewBackendMissionAsync() {
  // If the start is refused, nothing may show the rewards of the mission before.
  GetServices().userDataController->GetCurrentMissionDataController().ForgetMissionInfo();
  // An anonymous player has no request to wait for. _hasNotStarted stays false, so GetTransition
  // treats the attempt as started.
  if (GetTessarinStateMachine().IsAnonymousMode()) {
    StartMissionWithoutAccount();
    co_return;
  }
  // A start that doesn't come about sets _hasNotStarted and need not throw. The task itself can
  // then end well, which is why GetTransition looks at the flag besides the task.
  _hasNotStarted = !co_await MissionReport::SendBeforeNextAsync(&GetTessarinStateMachine());
  if (_hasNotStarted) co_return;
  const MissionLaunch& launch = GetParameters<MissionLaunch>();
  const BackendCore& backend = *GetServices().backendCore;
  const auto request = backend.CreateRequest<StartMissionRequest>();
  request->data.body = {.chapterId = launch.Mission.ChapterId.view(),
                        .missionId = launch.Mission.MissionId.view(),
                        .difficultyId = launch.Mission.DifficultyId,
                        .characterIds = {launch.Hero.objectId},
                        .shouldUseFreeAttempt = launch.ShouldUseFreeAttempt};
  // An empty slot is sent as an empty id, so that the companions behind it keep their places. A
  // hero h with a companion a in the second of two slots gives h, an empty id, a.
  for (const auto& companion : launch.Companions)
    request->data.body.characterIds.push_back(companion ? companion->objectId : "");
  co_await GetServices().backendCore->ManagedSend(request);
  _hasNotStarted = request->GetState() != Network::RequestState::Succeeded;
  // The cast yields null for an operation of another type, and also when there is none. Such a
  // failure isn't a refusal, and the player goes back without the message from TellRefusal.
  const auto* operation = dynamic_cast<const TessarinWebRequestOperation*>(request->GetOperation());
  const bool isRefused = _hasNotStarted && operation && operation->IsRefused();
  if (isRefused && operation->GetRefusalCode() == kNoFreeAttempt) _missionHelper->ForgetFreeAttempt();
  if (isRefused) TellRefusal();
}

// Shows the message as soon as the player is on the map.
void MissionState::TellRefusal() const {
  const SessionServices& services = GetServices();
  const GameContent& content = services.gameDefinitionDataController->GetGameContent();
  const TessarinEvent* event = content.TryGetAssociatedEvent(
      content.TryGetChapterGroupFromMissionId(GetParameters<MissionLaunch>().Mission.MissionId));
  // The event's own text needs an event that isn't active now and has a text for its end. A
  // mission without an event gets the general text.
  const bool isOver = event && !UserDataUtils::IsActive(*event, *services.vantorTime) &&
                      !event->endedDescriptionLocalizationKey.empty();
  const auto notice = MakeNotice("mission_refused_title", isOver ? event->endedDescriptionLocalizationKey
                                                                 : Text("mission_refused_desc"));
  notice->ListType = PopupListType::ReturnToWorldMap;
  services.popupController->ShowPopup<InformationPopup>(notice);
}

// Does what the backend would do.
void MissionState::StartMissionWithoutAccount() const {
  UserDataController& userData = *GetServices().userDataController;
  const MissionController& mission = _missionHelper->GetMissionController();
  const MissionChoice& choice = GetParameters<MissionLaunch>().Mission;
  List<Reward> rewards = noItems;
  if (mission.GetDifficulty())
    UserDataUtils::PopulateMissionRewards(mission.GetMission(), *mission.GetDifficulty(), userData,
                                          GetServices().gameDefinitionDataController->GetGameContent(),
                                          rewards);
  // No backend hands out a unique id here, so the mission id takes its place. Two anonymous
  // attempts at one mission therefore carry the same id.
  MissionInfo info{.missionUniqueId = choice.MissionId,
                   .chapterId = choice.ChapterId.view(),
                   .missionId = choice.MissionId.view(),
                   .difficultyId = choice.DifficultyId,
                   .missionRewards = noItems};
  // Rewards that aren't currency are dropped: from 50 coins and one item, only the coins reach the
  // mission info.
  std::ranges::copy_if(rewards, std::back_inserter(info.missionRewards),
                       [](const Reward& reward) { return reward.type == Constants::RewardTypes::kCurrency; });
  userData.GetServerDataDispatcher().ProcessServerResponse({.updatedData = {.missionInfo = std::move(info)}});
}

// The shell waits, frame by frame, until earlier exit tasks have ended. ExitAsync of a mission
// just left is one of them, and it unloads views and assets.
Task<> MissionState::LoadShellAsync() {
  while (GetTessarinStateMachine().IsRunningExitTasks()) co_await nextFrame();
  MissionController& mission = _missionHelper->GetMissionController();
  co_await mission.LoadShellAsync();
  (void)GetServices();  // Nothing more for a mission that was left meanwhile.
  // Throwing here turns a load without a request into a failed task, which GetTransition answers
  // with the way back.
  if (!mission.GetShellLoadRequest())
    throw NotFoundError("the mission \"" + mission.GetMission().identifier + "\" has no place");
  _poolStorageParent->moveTo(*mission.GetShellLoadRequest()->GetResult());
}

Task<> MissionState::LoadMissionSoundBankAsync() {
  co_await GetServices().audioController->InitializeRemoteAudioPackagesAsync();
  GetServices().audioController->LoadSoundBank(kSoundBank);
  // Set after the bank has been loaded, so OnExit can tell whether that load has to be undone. If
  // the packages fail before that, it stays false.
  _isRemoteSoundBankLoaded = true;
}

// ---- The ways on

Transition MissionState::GetTransition() {
  // Failures are looked at first, so they also win over an inner state that is already running.
  if (_hasNotStarted || IsMissionStartTaskContainingErrors()) return GetWayBack();
  if (IsInInnerState<MissionDoneState>())
    return Transition::Sibling<MissionCompletedState>({.MissionHelper = _missionHelper});
  if (!CompletedSuccessfully(_loadViewsTask) || !CompletedSuccessfully(_startMissionTask) ||
      !CompletedSuccessfully(_loadShellTask))
    return Transition::None();
  FinishLoading();
  return Transition::InnerEntry<PrepareMissionState>({.MissionHelper = _missionHelper});
}

bool MissionState::IsMissionStartTaskContainingErrors() const {
  // A task that is missing was not reached by an entry that has failed.
  const auto hasFailed = [](const std::optional<Task<>>& task) {
    // A task that is still running hasn't failed. It counts here once it is done without success.
    return !task || (task->done() && !CompletedSuccessfully(task));
  };
  const auto* preparation = GetInnerState<PrepareMissionState>();
  return hasFailed(_loadViewsTask) || hasFailed(_startMissionTask) || hasFailed(_loadShellTask) ||
         (preparation && preparation->HasFailed());
}

Transition MissionState::GetWayBack() {
  // A shell that is still being loaded could not be unloaded yet.
  if (_loadShellTask && !_loadShellTask->done()) return Transition::None();
  // The helper is missing when the entry failed before building it, and the map then gets no data
  // about a last mission.
  if (!GetTessarinStateMachine().IsAnonymousMode())
    return Transition::Sibling<WorldMapState>(
        {.TransitionType = WorldMapTransitionType::Mission,
         .LastPlayedMissionData =
             _missionHelper ? std::optional(_missionHelper->GetLastPlayedMissionData()) : std::nullopt});
  // Without an account there is no world map. The tutorial mission is the only one, and the player goes on without it.
  GetTessarinStateMachine().SetTargetContext(ContextType::AnonymousModeEnd);
  return Transition::None();
}

void MissionState::FinishLoading() {
  // GetTransition can get here more than once, so the exchange lets just the first call through.
  // Otherwise the loading screen would be updated and the step ended again.
  if (std::exchange(_isLoaded, true)) return;
  RestoreBackgroundLoadingSettings();
  _missionHelper->GetLoadingScreenController().UpdateLoadingState();
  GetServices().loadingTimeHelper->EndStep(GetParameters<MissionLaunch>().Mission.MissionId,
                                           kBackendShellAndViewsStep);
}

// ---- The end

void MissionState::OnExit() {
  const SessionServices& services = GetServices();
  services.rebootController->Release(_allowRebootHandle);
  if (!_missionHelper) return;  // The entry has failed.
  GetTessarinStateMachine().RunExitTask(ExitAsync(_missionHelper));
  services.ftueController->UnregisterDependency<MissionHelper>();
  _poolStorageParent->destroy();

  services.audioController->UnloadSoundBank(kSoundBank);
  _audioStateManager.Destroy();
  LightingUtils::ClearAllLightmapsFromScene();
  // A bank stays until it is unloaded once more than it was loaded.
  if (_isRemoteSoundBankLoaded) services.audioController->UnloadSoundBank(kSoundBank);
  services.gameObjectPoolerAsset->ClearAllPoolers();
}

// The state is destroyed before this ends.
Task<> MissionState::ExitAsync(std::shared_ptr<MissionHelper> missionHelper) {
  // A failure on the way out must not keep the views and assets from being freed. So the wait
  // covers both outcomes, and result raises the failure after the cleaning up. The helper is
  // passed by value, which keeps it alive until then.
  const Task<> exit = missionHelper->ExitMissionStateAsync();
  co_await exit.settled();
  missionHelper->GetServices().sessionUI->UnloadMissionViews();
  co_await MemoryUtils::UnloadUnusedAssetsFullyAsync();
  exit.result();
}

}  // namespace Tessarin
