#pragma once
#include <stop_token>

#include "GameData/Rewards.h"
#include "State/Tracking/AdTrackingConsent.h"
#include "framework/IDisposable.h"
#include "framework/Lifecycle/ILifecycleListener.h"

namespace Aldoran::Vantor::Analytics {
class VantorAnalytics;
}

namespace Tessarin {

class BackendCore;
class ErrorHandler;
class IToastController;
class PopupController;
class TessarinSessionUISubsystem;
class TrackingConsentManager;
class UserDataController;
class VantorFeaturesStatusMonitor;

// Plays rewarded adverts. A cost of the type "ad" names a placement and the number of views that it requires:
//
//   if (co_await ads->TryShowAdAsync(offer.GetId(), cost)) co_await store->PurchaseAsync(offer.GetId());
//
// The advert network reports each view to the backend. Only the number of views on the backend counts, not
// what the network tells the game.
class AdManager final : public Service,
                        public IDisposable,
                        public Aldoran::Application::Lifecycle::IPauseListener,
                        public Aldoran::Application::Lifecycle::IUnpauseListener {
 public:
  using Cost = DataModels::Cost;
  enum class WatchAdStatus { NotAnAdCost, AlreadyWatchedAd, NoRewardedAdAvailable, AdAvailable };

  struct Dependencies {
    std::shared_ptr<UserDataController> userData;
    std::shared_ptr<BackendCore> backendCore;
    std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
    std::shared_ptr<PopupController> popupController;
    Ref<ErrorHandler> errorHandler;
    std::shared_ptr<VantorFeaturesStatusMonitor> featuresStatusMonitor;
    std::shared_ptr<Aldoran::Vantor::Analytics::VantorAnalytics> analytics;
    std::shared_ptr<IToastController> toastController;
    std::shared_ptr<ILocalizationProvider> localization;
    std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher;
    std::shared_ptr<const TrackingConsentManager> trackingConsent;
  };
  explicit AdManager(Dependencies dependencies);
  void Dispose() override;  // Cancels the task of an advert that is being shown.

  // The advert network is started once in a run of the program, when the player is known and his consent to
  // tracking is decided.
  static bool IsAdMediationSdkInitialized() { return *sIsAdMediationSdkInitialized; }
  void SetVantorId(const std::string& vantorId);

  Task<bool> CheckIfRewardedVideoIsAvailableAsync();
  Task<WatchAdStatus> GetWatchAdStatusAsync(Cost cost);

  // Return true when the player's views now cover the cost. Otherwise he gets a message with the reason. The
  // source tells the backend where he has asked. Only one call of these two runs at a time; a second one
  // returns false.
  // The first function plays an advert only if one is needed and available.
  Task<bool> TryShowAdAsync(Text sourceId, Cost cost);
  Task<bool> ShowAdAsync(Text sourceId, Cost cost);

  void OnPause() override { _isPaused = true; }
  void OnUnpause() override;

 private:
  enum class AdStatus { Loading, Playing, Watched, Error };

  void HandleAuthorizationStatusChanged(TrackingConsentStatus status);
  bool TryInitializeAdMediationSdk();
  void InitializeAdMediationSdk() const;

  Task<bool> WatchAd(Text sourceId, Cost cost);
  Task<> ShowRewardedVideo(Text sourceId, Cost cost);
  Task<bool> WaitUntilAdConfirmationReceived(Cost cost, int maxRetries, float secondsBetweenRetries);
  bool IsCovered(const Cost& cost) const;
  void ThrowIfDisposed() const;

  void HandleAdStarted() { _currentAdStatus = AdStatus::Playing; }
  void HandleAdFinished() { _currentAdStatus = AdStatus::Watched; }
  void HandleAdError(const std::string& error);
  void ShowErrorPopup();
  void ShowUnconfirmedPopup() const;

  static inline Static<bool> sIsAdMediationSdkInitialized;

  Dependencies _with;
  std::stop_source _end;
  std::string _cachedVantorId;
  bool _isRunning = false;
  AdStatus _currentAdStatus = AdStatus::Loading;
  bool _isPaused = false;
  double _beginTimeStamp = 0;  // The backend's time at which the wait for the advert began.
};

}  // namespace Tessarin
