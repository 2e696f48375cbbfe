/*
 * Runs the start-up load as one task, which OnEnter() starts and GetTransition() polls until it
 * has succeeded. LoadAsync() goes from the tutorial state through the asset system and the
 * downloads to the game data, whose parts load side by side, and then does the work that needs all
 * of it. After a failure the chain runs again from its start, so several steps first check what is
 * loaded already. Steps that resume after a wait ask GetServices() again, because the state may
 * have ended meanwhile. In anonymous mode the player is made up on the client.
 */
#include "State/Loading/LoadingState.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Inbox.h"
#include "Data/Requests/Player.h"
#include "Data/Templates/Databases.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Game/Missions/MobPowerController.h"
#include "GameData/GameContent.h"
#include "State/Loading/DownloadController.h"
#include "State/Loading/FontManager.h"
#include "State/Loading/HeavyNetworkOperation.h"
#include "State/Loading/LoadingDoneState.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Loading/ThirdPartyIds.h"
#include "State/Login/AttributionEvents.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Session/ContentUnlockController.h"
#include "State/Session/DailyObjectivesRequest.h"
#include "State/Session/FindDefinitionController.h"
#include "State/Session/FirebaseMessagingController.h"
#include "State/Store/StoreController.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "State/Tutorial/FTUEController.h"
#include "State/Update/Versions.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/FTUEEvents.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/StartUp/DownloadPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/UISpotlightController.h"
#include "engine/device/Preferences.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {
namespace {

// LoadAtlases() takes one reference to each of these tags and leaves it held when the state ends.
constexpr std::array kAtlases{"UI_Common",    "UI_Common_Uncompressed", "UI_Currencies", "CharactersAtlas",
                              "UI_Equipment", "UI_Abilities",           "UI_Shop"};

// The definition's id serves as the object id too, so two beginners are distinct only if their
// definitions differ.
CharacterSplinteredState MakeBeginner(const Id<Character>& id) {
  return {.stateName = "character", .objectId = id, .data = {.rank = 1, .definitionId = id, .level = 1}};
}

// Takes both controllers by value, because nobody awaits this task: the copies keep them alive
// until the offers have arrived and are registered.
Task<> InitializeStoreController(std::shared_ptr<StoreController> store,
                                 std::shared_ptr<FindDefinitionController> findDefinitions) {
  co_await store->InitializeAsync();
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, offer] : store->GetStoreOffers()) offers.push_back(offer);
  findDefinitions->AddStoreOfferFindDefinitions(offers);
}

}  // namespace

void LoadingState::OnEnter() {
  AssetSystem::background.priority = LoadingPriority::High;
  AttributionEvents::SendDayTwoRetentionOnce(*GetServices().vantorTime);
  _loadingTask = KeepTryingAsync([this] { return LoadAsync(); });
  Catch(*_loadingTask);
}

// Sets the normal priority rather than the one found in OnEnter(), so a different earlier value
// would be lost.
void LoadingState::OnExit() { AssetSystem::background.priority = LoadingPriority::Normal; }

// While the task is running, and also after it ended in an error, the state stays where it is.
Transition LoadingState::GetTransition() {
  return CompletedSuccessfully(_loadingTask) ? Transition::Sibling<LoadingDoneState>() : Transition::None();
}

Task<bool> LoadingState::LoadAsync() {
  // The order matters: the tutorial state decides how much is downloaded, the asset system must be
  // ready before its downloads, and PrepareGame() reads the databases and the player's data.
  if (!co_await LoadTutorialStateAsync()) co_return false;
  co_await InitializeAssetsAsync();
  co_await DownloadAssetsAsync();
  if (!co_await LoadGameDataAsync()) co_return false;
  PrepareGame();
  if (GetTessarinStateMachine().IsAnonymousMode()) co_return true;

  FetchWhatCanWait();
  // Unlike the requests before it, this one is awaited, so the game begins after it. If it throws,
  // the attempt counts as failed and the other requests are sent again too.
  co_await UpdateThirdPartyIdsAsync(GetServices().backendCore, GetServices().jsonSerializer,
                                    GetServices().vantorLoginHelper->GetVantorUserId(),
                                    GetServices().trackingConsentManager->IsAllowed());
  co_return true;
}

// A step that is left by an exception doesn't reach EndStep(). Its start time stays until the next
// attempt overwrites it, so the reported duration is that of the last attempt.
void LoadingState::BeginStep(const char* step) const {
  GetServices().loadingTimeHelper->BeginStep(LoadingTimeHelper::kAppBootContext, step);
}
void LoadingState::EndStep(const char* step) const {
  GetServices().loadingTimeHelper->EndStep(LoadingTimeHelper::kAppBootContext, step);
}

// Must be done before anything asks for the player's progress in the tutorial.
Task<bool> LoadingState::LoadTutorialStateAsync() {
  const auto tutorial = GetServices().ftueController;
  if (GetTessarinStateMachine().IsAnonymousMode()) {
    tutorial->LoadOfflinePlayerState();
    co_return true;
  }
  BeginStep("load_ftue_player_state");
  const bool isLoaded = co_await tutorial->GetPlayerStateAsync();
  // Comes before the result is looked at, so the duration of a failed request is reported as well.
  EndStep("load_ftue_player_state");
  co_return isLoaded;
}

// ---- Downloads

Task<> LoadingState::InitializeAssetsAsync() {
  // True on a retry and on the second visit of a new player. The step is then not reported either.
  if (GetServices().assetController->IsInitialized()) co_return;
  BeginStep("initialize_addressables");
  co_await GetServices().assetController->InitializeAsync(Versions::GetBundleVersion());
  EndStep("initialize_addressables");
}

Task<> LoadingState::DownloadAssetsAsync() {
  using Downloads = DownloadController;
  BeginStep("get_download_size");
  // Asks for the size of all content, whichever part is chosen for the download below.
  const std::int64_t size =
      co_await GetServices().downloadController->GetDownloadSizeAsync(Downloads::AllContentKeys);
  EndStep("get_download_size");
  // With 0 bytes there is no popup, no heavy network operation and no change to the background
  // download.
  if (size < 1) co_return;

  BeginStep("wait_for_user_input");
  co_await AskForDownloadAsync(size);
  EndStep("wait_for_user_input");

  BeginStep("download_assets");
  // An optional, so that atExit can end the operation before this coroutine does. It must be
  // declared before atExit: locals are destroyed in reverse order, so the callback is gone before
  // the object that it resets.
  std::optional<HeavyNetworkOperation> download(std::in_place,
                                                *GetServices().tessarinWebRequestOperationProvider);
  // After a reboot the next session has the same network, and this task may still wait for its download then.
  const std::stop_callback atExit(GetExitToken(), [&] { download.reset(); });
  const bool isAll = ShouldDownloadRemoteContent();
  co_await GetServices().downloadController->DownloadDependenciesAsync(
      isAll ? Downloads::AllContentKeys : Downloads::LocalContentKeys,
      {.ProgressBar = true, .RetryPopup = true});
  // Set after the local content has arrived, so that the background download doesn't compete with
  // it.
  if (!isAll) GetServices().downloadController->ShouldDownloadRemoteAssetsInBackground = true;
  EndStep("download_assets");
}

Task<> LoadingState::AskForDownloadAsync(std::int64_t totalBytes) {
  const auto popup = DownloadController::GetDownloadPopupData(totalBytes);
  const Ref popups = GetServices().popupController.get();
  // Takes the popup away when the state ends before the player has answered. The reference is
  // tested because the controller may be gone by then.
  const std::stop_callback atExit(GetExitToken(), [&] {
    if (popups) popups->TryToCancelPopup(popup);
  });
  popup->OnDownloadRequested.add(this, [this] { _isDownloadAuthorized = true; });
  popups->ShowPopup<DownloadPopup>(popup);
  // Looks at the flag once per frame. The popup's callback sets it, and there is no time limit.
  while (!_isDownloadAuthorized) {
    co_await nextFrame();
    GetServices();  // Ends the wait with the state.
  }
}

// Returns false during the tutorial, when the rest of the content can wait.
bool LoadingState::ShouldDownloadRemoteContent() const {
  const Text& tutorial =
      GetServices().gameDefinitionDataController->GetGameContent().GetGameConstants().fTUESequenceId;
  // A player who has finished the sequence needs everything now, and one who is still in it starts
  // with the local content. This relies on the progress that LoadTutorialStateAsync() has loaded.
  if (!tutorial.empty()) return GetServices().ftueController->IsSequenceCompleted(tutorial);
  Loggers::ApplicationCore->LogError("LoadingState",
                                     "Could not find the FTUE sequence id, all content will be downloaded.");
  return true;
}

// ---- The services of the game

Task<bool> LoadingState::LoadGameDataAsync() {
  BeginStep("load_game_data");
  // All at once. None is left running when another one fails.
  const Task<bool> player = LoadPlayerDataAsync();
  // player.state() gives whenAll() a task without a result on the same work, so the answer can
  // still be read from player afterwards.
  co_await whenAll({LoadFontFallbacksAsync(), LoadAudioAsync(), LoadAtlases(), LoadViewsAsync(),
                    LoadDatabases(), Task<>(player.state())});
  // Leaves the step running, and the next attempt starts its time again.
  if (!player.result()) co_return false;

  const SessionServices& services = GetServices();
  services.contentUnlockController->UpdateViewedContentUnlocks();
  // Needs both the views and the databases, which load side by side above, so it can't move into
  // either of these tasks.
  services.sessionUI->ShowView<DoobersView>(
      {services.databaseController->GetDatabases()->DooberDatabase, services.rebootController.get()});
  EndStep("load_game_data");
  co_return true;
}

Task<> LoadingState::LoadFontFallbacksAsync() {
  const SessionServices& services = GetServices();
  // This is no coroutine: Initialize() runs at once, and must come first because it hands over the
  // loader that the fallbacks are loaded with. On a retry it keeps the fonts that are there.
  services.fontManager->Initialize(services.assetController->GetAssetLoaderController(),
                                   services.localizationProvider.get());
  return services.fontManager->LoadLanguageFallbacksAsync(services.localizationProvider->GetCurrentCulture());
}

Task<> LoadingState::LoadAudioAsync() {
  using namespace Constants::PlayerPrefStrings;
  // Leaves before the settings too, so a second visit doesn't apply them again.
  if (GetServices().audioController->IsInitialized()) co_return;
  co_await GetServices().audioController->InitializeAudioPackagesAsync();
  if (!IsActive()) throw TaskCancelled();  // The store may be another player's by now.
  // A missing key counts as enabled. The value is written back below as 0 or 1: a missing key
  // becomes 1, and so does a stored 5.
  const bool isMusicEnabled = KeyValueStoreUtils::GetInt(MusicEnabled, 1) != 0;
  const bool isSfxEnabled = KeyValueStoreUtils::GetInt(SFXEnabled, 1) != 0;
  AudioController::ApplyAudioSettings(isMusicEnabled, isSfxEnabled);
  KeyValueStoreUtils::SetInt(SFXEnabled, isSfxEnabled);
  KeyValueStoreUtils::SetInt(MusicEnabled, isMusicEnabled);
  Device::preferences().setInt(SFXEnabled, isSfxEnabled);  // For the next launch, until the player is known.
  Device::preferences().setInt(MusicEnabled, isMusicEnabled);
}

Task<> LoadingState::LoadAtlases() {
  // This reference is used before the first wait only. Afterwards the controller is fetched anew.
  const auto& controller = GetServices().spriteAtlasController;
  std::vector<Task<Ref<Atlas>>> atlases;
  // Skips atlases that are held already, since acquiring them on each retry would take further
  // references. If all seven are held, there is nothing to wait for.
  for (const char* tag : kAtlases)
    if (controller->GetManagedReferenceCount(tag) == 0)
      atlases.push_back(controller->AcquireSpriteAtlasAsync(tag, /*useVariants=*/true));
  co_await whenAll(std::move(atlases));
  // Comes after the atlases, so that requests that were waiting for one of them can be answered.
  co_await GetServices().spriteAtlasController->ProcessPendingSpriteAtlasRequests();
}

Task<> LoadingState::LoadViewsAsync() {
  co_await ToTask(GetServices().sessionUI->LoadSessionViews());
  GetServices().spotlightController->Setup();
}

Task<> LoadingState::LoadDatabases() {
  // The receivers below get their databases only after this wait, so the tasks that run beside
  // this one must not count on them.
  co_await GetServices().databaseController->LoadAsync();
  const SessionServices& services = GetServices();
  const Databases& databases = *services.databaseController->GetDatabases();
  services.spritesContainer->SetCrateDatabase(databases.CrateDatabase);
  services.popupController->SetFTUEController(services.ftueController.get());
  services.ftueController->Initialize(databases.FTUEDatabase);
}

// Fails when the answer doesn't contain the player, because the game must never continue with an empty one.
Task<bool> LoadingState::LoadPlayerDataAsync() {
  if (GetTessarinStateMachine().IsAnonymousMode()) {
    MakeUpPlayerData();
    co_return true;
  }
  const auto request = GetServices().backendCore->CreateRequest<FullDataRequest>();
  co_await GetServices().backendCore->ManagedSend(request);
  const TessarinRequestResponse* answer = request->GetSuccess();
  // False makes LoadGameDataAsync() and then LoadAsync() return false, which leads to another
  // attempt.
  co_return answer && answer->updatedData.player;
}

void LoadingState::MakeUpPlayerData() const {
  const SessionServices& services = GetServices();
  const DataModels::GameConstants& constants =
      services.gameDefinitionDataController->GetGameContent().GetGameConstants();
  TessarinRequestResponse beginner;
  beginner.updatedData.characters = {MakeBeginner(constants.fTUEHeroId),
                                     MakeBeginner(constants.fTUECompanionId)};
  beginner.updatedData.player = PlayerSplinteredState{.data = {.sanctuary = {.level = 1}}};
  // Takes the same way as an answer of the backend, so the rest of the game needs no special case
  // for the invented player.
  services.userDataController->GetServerDataDispatcher().ProcessServerResponse(beginner);
}

// ---- Consequences of the loaded data

void LoadingState::PrepareGame() const {
  const SessionServices& services = GetServices();
  BeginStep("calculate_mob_power");
  services.mobPowerController->BuildAllMobPowerLevels();
  EndStep("calculate_mob_power");

  BeginStep("create_find_data");
  // Must come before FetchWhatCanWait(), whose store task adds the definitions of the offers to
  // these.
  services.findDefinitionController->CreateFindDefinitions();
  EndStep("create_find_data");

  services.firebaseMessagingController->CheckForDeltaDNANotification();
  // Without this database no event is sent, and the loading goes on.
  if (const Ref<FTUEDatabase>& tutorial = services.databaseController->GetDatabases()->FTUEDatabase)
    FTUEEvents::SendEvent(tutorial->FTUEUpdateEvent);
}

// These requests may still be under way when the game begins.
void LoadingState::FetchWhatCanWait() const {
  const SessionServices& services = GetServices();
  const std::shared_ptr<BackendCore>& backend = services.backendCore;
  // Nothing waits for these four tasks, so a slow or failed one doesn't hold the game up.
  forget(backend->ManagedSend(backend->CreateRequest<GetAllMessagesRequest>()));
  forget(backend->ManagedSend(backend->CreateRequest<GetAllAchievementsRequest>()));
  forget(FetchDailyObjectivesAsync(backend));
  forget(InitializeStoreController(services.storeController, services.findDefinitionController));
}

}  // namespace Tessarin
