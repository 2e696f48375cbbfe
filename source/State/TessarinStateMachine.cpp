#include "State/TessarinStateMachine.h"

#include "Core/AssetLoader/AssetController.h"
#include "Core/Bridge/BridgedComponentDispatcher.h"
#include "Core/GameDefinitionDataController.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Tutorial/IFTUEController.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/Errors/ErrorHandler.h"
#include "State/IAdManager.h"
#include "State/IDatabaseController.h"
#include "State/IDialogManager.h"
#include "State/IFirebaseMessagingController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Loading/SilentDownloadController.h"
#include "State/Navigation/GoBackController.h"
#include "State/Navigation/GoToController.h"
#include "State/Update/AppVersionController.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "View/AddressableViewProvider.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/ErrorCollector.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "framework/Utils/Async/TaskExtensions.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "framework/Vantor/Core/Settings.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

TessarinStateMachine::TessarinStateMachine(SessionServices services) : _session(std::move(services)) {
  _own.bridgedComponentDispatcher = std::make_shared<BridgedComponentDispatcher>();
  GetRebootController().InitializeController(this);
  CreateAssetServices();
  CreateNavigation();
  CreateGameServices();

  if (const auto analytics = GetAnalyticsDispatcher().GetSolution<VantorAnonymousAnalyticsSolution>())
    analytics->Initialize(GetBackendCore(), GetVantorTime());
  if (IFTUEController* tutorial = GetFTUEController())
    for (const auto& [type, dependency] : GetTutorialDependencies())
      tutorial->RegisterDependency(type, dependency);
  SetAnonymousMode(true);
}

void TessarinStateMachine::CreateAssetServices() {
  _own.downloadController = std::make_shared<SilentDownloadController>();
  _own.assetController = std::make_shared<AssetController>(std::make_shared<AddressablesController>(),
                                                           _own.downloadController.get());
  const auto& assetLoader = GetAssetController().GetAssetLoaderController();
  _own.audioController =
      std::make_shared<AudioController>(assetLoader, _session.uiCamera, _session.audioListener);
  const ExtendedQualitySettings* quality =
      TessarinQualitySettingsManager::Instance().GetExtendedQualitySettings();
  _own.spriteAtlasController = std::make_shared<SpriteAtlasController>(assetLoader, _session.spritesContainer,
                                                                       quality && quality->UseHDAtlases);
}

void TessarinStateMachine::CreateNavigation() {
  _own.goToController = std::make_shared<GoToController>(_targetContext, _session.ftueController,
                                                         _session.gameDefinitionDataController);
  _own.goBackController = std::make_shared<GoBackController>(
      StateContext{ContextType::MissionSelection}, *_session.goBackConfiguration, _own.goToController, *this);
}

void TessarinStateMachine::CreateGameServices() {
  const auto& assetLoader = GetAssetController().GetAssetLoaderController();
  _own.appVersionController = std::make_shared<AppVersionController>(_session.backendCore);
  _own.addressableViewProvider =
      GetSessionUI().GetViewController()->GetControllerBehaviour()->object().find<AddressableViewProvider>();
  _own.addressableViewProvider->SetAssetLoader(assetLoader.get());
  _own.loadingTimeHelper = std::make_shared<LoadingTimeHelper>(_session.analyticsDispatcher);
  _own.missionBannerSpriteController = std::make_shared<MultiSourceSpriteController>(assetLoader);
}

std::vector<std::pair<std::type_index, Ref<Tracked>>> TessarinStateMachine::GetTutorialDependencies() {
  const auto byType = []<class T>(T& service) {
    return std::pair<std::type_index, Ref<Tracked>>(typeid(T), dynamic_cast<Tracked*>(&service));
  };
  return {byType(GetGoToController()),
          byType(*this),
          byType(*GetSessionUI().GetViewController()),
          byType(GetAnalyticsDispatcher()),
          byType(GetUserDataController().GetWallet()),
          byType(*GetFTUEController())};
}

void TessarinStateMachine::SetAnonymousMode(bool isAnonymous) {
  _anonymousMode = isAnonymous;
  if (IFTUEController* tutorial = GetFTUEController()) tutorial->SetSaveEnabled(!isAnonymous);
  GetOperationProvider().isAnonymous = isAnonymous;
  if (const auto named =
          GetAnalyticsDispatcher().GetSolution<Aldoran::Vantor::Analytics::AnalyticsSolution>())
    named->SetEnabled(!isAnonymous);
  if (const auto anonymous = GetAnalyticsDispatcher().GetSolution<VantorAnonymousAnalyticsSolution>())
    anonymous->SetEnabled(isAnonymous);
}

void TessarinStateMachine::RunExitTask(Task<> task) {
  std::erase_if(_unloadingTasks, std::mem_fn(&Task<>::done));
  Catch(task);
  _unloadingTasks.push_back(std::move(task));
}

bool TessarinStateMachine::IsRunningExitTasks() const {
  return !std::ranges::all_of(_unloadingTasks, &Task<>::done);
}

Task<> TessarinStateMachine::TriggerBeforeReboot() {
  SetTargetContext(ContextType::Reboot);
  ProcessStateTransitions();
  while (!_unloadingTasks.empty()) {
    const Task<> task = _unloadingTasks.back();
    co_await task.settled();
    std::erase_if(_unloadingTasks, std::mem_fn(&Task<>::done));
  }
  co_await _session.rebootHandler->TriggerBeforeReboot();
}

Task<> TessarinStateMachine::TriggerReboot() {
  GetMissionBannerSpriteController().ReleaseAllSprites();
  _own.addressableViewProvider->ReleaseAllAssets();
  GetSpriteAtlasController().ReleaseAssets();
  if (_own.databaseController) _own.databaseController->Release();
  co_await _session.rebootHandler->TriggerReboot();
}

void TessarinStateMachine::Unload() {
  if (_own.dialogManager) _own.dialogManager->ReleaseDialogAssets();
}

void TessarinStateMachine::Dispose() {
  if (std::exchange(_isDisposed, true)) return;
  Aldoran::ErrorCollector errors;
  const auto dispose = [&](const auto&... services) {
    (errors.Try([&] {
      if (services) services->Dispose();
    }),
     ...);
  };
  dispose(_session.popupController, _own.addressableViewProvider, _own.audioController,
          _own.scriptedSequenceHiddenBase, _own.bridgedComponentDispatcher, _own.databaseController,
          _session.gameDefinitionDataController, _session.rebootController, _own.spriteAtlasController,
          _own.missionBannerSpriteController, _own.assetController, _own.frozenCurrenciesManager,
          _own.unlockDinoManager, _session.storeController, _own.goBackController,
          _own.contentUnlockController, _own.adManager, _own.offerwallManager,
          _own.firebaseMessagingController);
  if (IFTUEController* tutorial = GetFTUEController())
    for (const auto& [type, dependency] : GetTutorialDependencies()) tutorial->UnregisterDependency(type);
  errors.Throw();
}

ErrorHandler& TessarinStateMachine::GetErrorHandler() const { return *_session.errorHandler; }

Aldoran::Vantor::Core::Settings& TessarinStateMachine::GetVantorSettings() const {
  return *_session.vantorSettings;
}

GameObjectPoolerAsset& TessarinStateMachine::GetGameObjectPoolerAsset() const {
  return *_session.gameObjectPoolerAsset;
}

}  // namespace Tessarin
