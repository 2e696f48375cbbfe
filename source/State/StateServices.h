#pragma once
#include "State/SessionServices.h"

namespace Aldoran::AddressableAssets {
class IDownloadController;
}

namespace Tessarin {

class AddressableViewProvider;
class AppVersionController;
class AssetController;
class AudioController;
class BridgedComponentDispatcher;
class GoBackController;
class GoToController;
class IAdManager;
class IDatabaseController;
class IDialogManager;
class IFirebaseMessagingController;
class LoadingTimeHelper;
class MultiSourceSpriteController;
class SpriteAtlasController;

class FindDefinitionController;
class GachaManager;
class MobPowerController;
class PerformanceController;
class PlayerProfileController;
class RateAppController;
class SalesFlowController;
class StoreDisplayController;
class VantorFeaturesStatusMonitor;

// What the state machine adds to the services of the session, in the order in which it creates them: each may
// use those above it. A place is empty while the game has no such service; until then its type is
// only what the machine itself calls.
struct StateServices {
  std::shared_ptr<BridgedComponentDispatcher> bridgedComponentDispatcher;
  std::shared_ptr<IDisposable> scriptedSequenceHiddenBase;                   // empty
  std::shared_ptr<VantorFeaturesStatusMonitor> vantorFeaturesStatusMonitor;  // empty
  std::shared_ptr<IAdManager> adManager;                                     // empty
  std::shared_ptr<IDisposable> offerwallManager;                             // empty
  // A stand-in with nothing to dispose. The real one is to be disposed just before the asset controller.
  std::shared_ptr<Aldoran::AddressableAssets::IDownloadController> downloadController;
  std::shared_ptr<AssetController> assetController;
  std::shared_ptr<AudioController> audioController;
  std::shared_ptr<SpriteAtlasController> spriteAtlasController;
  std::shared_ptr<IDatabaseController> databaseController;             // empty
  std::shared_ptr<MobPowerController> mobPowerController;              // empty
  std::shared_ptr<FindDefinitionController> findDefinitionController;  // empty
  std::shared_ptr<PlayerProfileController> playerProfileController;    // empty
  std::shared_ptr<IDialogManager> dialogManager;                       // empty
  std::shared_ptr<GoToController> goToController;
  std::shared_ptr<GoBackController> goBackController;
  std::shared_ptr<AppVersionController> appVersionController;
  Ref<AddressableViewProvider> addressableViewProvider;  // stands on the session's object
  std::shared_ptr<LoadingTimeHelper> loadingTimeHelper;
  std::shared_ptr<GachaManager> gachaManager;            // empty
  std::shared_ptr<IDisposable> frozenCurrenciesManager;  // empty
  std::shared_ptr<IDisposable> unlockDinoManager;        // empty
  std::shared_ptr<IDisposable> contentUnlockController;  // empty
  std::shared_ptr<MultiSourceSpriteController> missionBannerSpriteController;
  std::shared_ptr<PerformanceController> performanceController;               // empty
  std::shared_ptr<RateAppController> rateAppController;                       // empty
  std::shared_ptr<IFirebaseMessagingController> firebaseMessagingController;  // empty
  std::shared_ptr<StoreDisplayController> storeDisplayController;             // empty
  std::shared_ptr<SalesFlowController> salesFlowController;                   // empty
};

}  // namespace Tessarin
