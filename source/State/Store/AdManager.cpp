/*
 * Plays one rewarded advert at a time and reports whether the player's views then cover a cost.
 * Both public entry points claim _isRunning and end in WatchAd, which mutes the sound, shows the
 * video and then polls the backend until the balance covers the cost. The network's events only
 * change _currentAdStatus, and a loop in ShowRewardedVideo watches that field each frame. The
 * network itself starts once both the player's id and the tracking decision are there, in
 * whichever order they come. Dispose requests a stop, which the running tasks notice at their next
 * check and leave by TaskCancelled.
 */
#include "State/Store/AdManager.h"

#include "Core/Sound/AudioController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/AdDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Notice.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/Store/AdMediationSettings.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "View/WaitingView.h"
#include "engine/core/OnExit.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/FacebookAccounts.h"
#include "engine/services/Phone.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Analytics/VantorAnalytics.h"

namespace Tessarin {
namespace {

constexpr int kTimeoutErrorCode = 0;
// The seconds in the foreground after which an advert that hasn't started counts as failed.
constexpr double kSafeFallbackAdsRequest = 25;
// Each try sends one request and is followed by the pause below, so an unconfirmed view is given
// up after five requests and at least five seconds.
constexpr int kConfirmationRetries = 5;
constexpr float kSecondsBetweenConfirmations = 1;

// Any status other than NotDetermined counts as decided, whatever the player's answer was.
bool IsTrackingDecided() {
  return AdTrackingConsent::GetAuthorizationStatus() != TrackingConsentStatus::NotDetermined;
}

// Nobody awaits this task, so it holds its own shared pointer to keep the consent manager alive
// across the co_await. The consent is read only after the initialisation has ended.
Task<> StartFacebookForAdverts(std::shared_ptr<const TrackingConsentManager> consent) {
  co_await phone<FacebookAccounts>().initialise();
  phone<FacebookAccounts>().setAdvertiserTracking(consent->IsAllowed());
}

}  // namespace

AdManager::AdManager(Dependencies dependencies) : _with(std::move(dependencies)) {
  // Needed only while the decision is open; otherwise SetVantorId alone brings about the start.
  if (!IsTrackingDecided())
    AdTrackingConsent::OnAuthorizationStatusChanged->add(this, &AdManager::HandleAuthorizationStatusChanged);
}

void AdManager::Dispose() {
  AdTrackingConsent::OnAuthorizationStatusChanged->remove(this);
  _end.request_stop();
}

void AdManager::ThrowIfDisposed() const {
  // The exception unwinds the coroutine, so its OnExit handlers still restore the sound, the
  // listeners and _isRunning.
  if (_end.stop_requested()) throw TaskCancelled();
}

// ---- The start of the advert network

void AdManager::SetVantorId(const std::string& vantorId) {
  // Kept because the consent may still be undecided; InitializeAdMediationSdk then passes the id
  // on later. Once the network runs, the two calls below are what give it a changed id.
  _cachedVantorId = vantorId;
  phone<AdvertNetwork>().setUserId(vantorId);
  phone<AdvertNetwork>().setDynamicUserId(vantorId);
  TryInitializeAdMediationSdk();
}

void AdManager::HandleAuthorizationStatusChanged(TrackingConsentStatus) {
  if (IsTrackingDecided()) AdTrackingConsent::OnAuthorizationStatusChanged->remove(this);
  TryInitializeAdMediationSdk();
}

// Called when either condition changes, so the later of the two starts the network. Also returns
// true when it has been started before.
bool AdManager::TryInitializeAdMediationSdk() {
  if (!IsTrackingDecided() || _cachedVantorId.empty()) return false;
  InitializeAdMediationSdk();
  return true;
}

void AdManager::InitializeAdMediationSdk() const {
  // The flag is static, so a second AdManager in the same run doesn't start the network again.
  if (IsAdMediationSdkInitialized()) return;
  AdvertNetwork& network = phone<AdvertNetwork>();
  network.setUserId(_cachedVantorId);
  network.setDynamicUserId(_cachedVantorId);

  const auto& config = _with.backendCore->GetVantorCore().GetConfig();
  network.start(AdMediationSettingsProvider().Get()->GetAppKey(config ? config->GetId() : ""));
  *sIsAdMediationSdkInitialized = true;
  forget(StartFacebookForAdverts(_with.trackingConsent));
}

// ---- Conditions for an advert

Task<bool> AdManager::CheckIfRewardedVideoIsAvailableAsync() {
  // Without a started network there is no point in asking for the feature's status, which has to
  // be awaited.
  if (!IsAdMediationSdkInitialized()) co_return false;
  if (!co_await _with.featuresStatusMonitor->UpdateVantorFeatureStatus("ads")) co_return false;
  co_return phone<AdvertNetwork>().isVideoAvailable();
}

Task<AdManager::WatchAdStatus> AdManager::GetWatchAdStatusAsync(Cost cost) {
  if (cost.type != Constants::RewardTypes::kAdvert) co_return WatchAdStatus::NotAnAdCost;
  // Comes before the check for a video, so a player who has enough views isn't turned away when no
  // advert is available.
  if (IsCovered(cost)) co_return WatchAdStatus::AlreadyWatchedAd;
  const bool isAvailable = co_await CheckIfRewardedVideoIsAvailableAsync();
  co_return isAvailable ? WatchAdStatus::AdAvailable : WatchAdStatus::NoRewardedAdAvailable;
}

// A cost of 3 views is covered by a balance of 3 or more, but not by 2. Without a balance for the
// placement nothing is covered.
bool AdManager::IsCovered(const Cost& cost) const {
  const auto* balance = _with.userData->GetAdDataController().GetWatchedAdBalances().find(cost.id);
  return balance && balance->data.amount >= cost.amount;
}

// ---- Showing an advert

Task<bool> AdManager::TryShowAdAsync(Text sourceId, Cost cost) {
  // The flag is taken before the first co_await, so a second tap finds it set. That call returns
  // before it creates the OnExit, and so can't clear the flag of the first one.
  if (std::exchange(_isRunning, true)) co_return false;
  const OnExit done([this] { _isRunning = false; });
  // From the tap on: the advert would follow a player who leaves, and pay nothing.
  const WaitingScreen waiting(*_with.sessionUI);

  const WatchAdStatus status = co_await GetWatchAdStatusAsync(cost);
  // The manager may have been disposed of while the status was awaited.
  ThrowIfDisposed();
  if (status == WatchAdStatus::AdAvailable) co_return co_await WatchAd(sourceId, cost);
  if (status == WatchAdStatus::NoRewardedAdAvailable)
    _with.toastController->AddToastToQueue(MakeFailureToast("Offer_Store_Crate_Ads_noAdsAvailable_desc"));
  co_return status == WatchAdStatus::AlreadyWatchedAd;
}

// Skips the checks of TryShowAdAsync: the video is requested even if the views already cover the
// cost or none is known to be available.
Task<bool> AdManager::ShowAdAsync(Text sourceId, Cost cost) {
  if (std::exchange(_isRunning, true)) co_return false;
  const OnExit done([this] { _isRunning = false; });
  co_return co_await WatchAd(sourceId, cost);
}

Task<bool> AdManager::WatchAd(Text sourceId, Cost cost) {
  {
    // Both settings are read before muting, so that restoreSound can put them back. A player who
    // has never stored a choice has the sound on.
    const bool isMusicOn = KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::MusicEnabled, 1) != 0;
    const bool areEffectsOn = KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::SFXEnabled, 1) != 0;
    AudioController::ApplyAudioSettings(false, false);
    const OnExit restoreSound([=] { AudioController::ApplyAudioSettings(isMusicOn, areEffectsOn); });
    const WaitingScreen waiting(*_with.sessionUI);

    co_await ShowRewardedVideo(sourceId, cost);
    // Any other status here means an error, for which HandleAdError has already shown a popup.
    if (_currentAdStatus != AdStatus::Watched) co_return false;
    if (co_await WaitUntilAdConfirmationReceived(cost, kConfirmationRetries, kSecondsBetweenConfirmations))
      co_return true;
  }
  // Reached only when the video was closed but the views didn't cover the cost in time. The inner
  // block has ended by now, so the sound is back and its waiting screen is gone.
  ShowUnconfirmedPopup();
  co_return false;
}

// Ends when the advert was closed, even before its end, or has failed.
Task<> AdManager::ShowRewardedVideo(Text sourceId, Cost cost) {
  const auto now = [this] { return VantorTimeExtensions::NowInSeconds(_with.userData->GetTime()); };
  const Ref<AdvertNetwork> network = &phone<AdvertNetwork>();
  // Set up before the listeners are added, so they are removed on each way out, including a throw
  // from the loop below.
  const OnExit stopListening([this, network] {
    _with.lifecycleDispatcher->Unregister(this);
    if (!network) return;
    for (EventBase* event : std::initializer_list<EventBase*>{
             &network->onVideoClosed, &network->onVideoOpened, &network->onVideoStarted,
             &network->onVideoLoadFailed, &network->onVideoShowFailed})
      event->remove(this);
  });
  _isPaused = false;
  _beginTimeStamp = now();
  _with.lifecycleDispatcher->Register(this);
  network->onVideoClosed.add(this, &AdManager::HandleAdFinished);
  network->onVideoOpened.add(this, &AdManager::HandleAdStarted);
  network->onVideoStarted.add(this, &AdManager::HandleAdStarted);
  network->onVideoLoadFailed.add(this, &AdManager::HandleAdError);
  network->onVideoShowFailed.add(this, &AdManager::HandleAdError);

  // Must be set before showVideo: an event raised during that call would otherwise be overwritten.
  _currentAdStatus = AdStatus::Loading;
  network->clearServerParameters();
  network->setServerParameters({{"location", sourceId}, {"sessionId", _with.analytics->GetSessionId()}});
  network->showVideo(cost.id);

  // The handlers end this loop by changing the status. Only Loading has a time limit; once the
  // video plays, the loop waits for its close or failure. A wait that began at second 100 fails in
  // the first frame at or after 125.
  while (_currentAdStatus == AdStatus::Loading || _currentAdStatus == AdStatus::Playing) {
    co_await nextFrame();
    ThrowIfDisposed();
    if (_currentAdStatus == AdStatus::Loading && !_isPaused &&
        now() - _beginTimeStamp >= kSafeFallbackAdsRequest)
      HandleAdError("it has not started in time");
  }
}

void AdManager::OnUnpause() {
  // The limit starts anew rather than continuing: after a return at second 140, the advert has
  // until 165 to start.
  _beginTimeStamp = VantorTimeExtensions::NowInSeconds(_with.userData->GetTime());
  _isPaused = false;
}

Task<bool> AdManager::WaitUntilAdConfirmationReceived(Cost cost, int maxRetries,
                                                      float secondsBetweenRetries) {
  // The balance may cover the cost already, and then no request is needed.
  if (IsCovered(cost)) co_return true;
  for (int tries = 0; tries < maxRetries; ++tries) {
    ThrowIfDisposed();
    co_await _with.backendCore->ManagedSend(_with.backendCore->CreateRequest<GetAdsWatchedRequest>());
    if (IsCovered(cost)) co_return true;
    // The token cuts the pause short when the manager is disposed of.
    co_await TaskUtils::WaitForSeconds(secondsBetweenRetries, _end.get_token());
  }
  co_return false;
}

// ---- Failures

void AdManager::HandleAdError(const std::string& error) {
  Loggers::Ads->LogWarning("AdManager", "The advert has failed: " + error);
  ShowErrorPopup();
  // Ends the loop in ShowRewardedVideo, after which WatchAd returns false without asking the
  // backend.
  _currentAdStatus = AdStatus::Error;
}

void AdManager::ShowErrorPopup() {
  _with.popupController->ShowPopup<InformationPopup>(MakeNotice("adsError_title", "adsError_desc"));
}

void AdManager::ShowUnconfirmedPopup() const {
  // A popup that is open now is asked to close first, so the error doesn't have to share the
  // screen with it.
  if (const Popup* current = _with.popupController->GetCurrentPopup(); current && current->Data)
    _with.popupController->TryToCancelPopup(std::shared_ptr(current->Data));
  _with.popupController->ShowPopup<ErrorPopup>(
      _with.errorHandler->GetTemporaryAdTimeoutErrorPopupData()->CreateErrorPopupData(
          {.ErrorCode = _with.localization->GetInt(kTimeoutErrorCode)}));
}

}  // namespace Tessarin
