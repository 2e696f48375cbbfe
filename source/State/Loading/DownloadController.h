#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "framework/AddressableAssets/AddressablesController.h"
#include "framework/AddressableAssets/BaseDownloadController.h"

namespace Tessarin {

class BaseUISubsystem;
class PopupController;

// What the player sees while a group of assets is downloaded.
struct DownloadDisplay {
  bool AuthorizationPopup = false;  // Asks the player first.
  // Covers the screen with the DownloadView. When false, the download is invisible.
  bool ProgressBar = false;
  bool RetryPopup = false;  // After a failure, the player decides when to try again.
};

// Downloads groups of assets before they are needed. All other downloads of the session are allowed without
// asking, and are invisible.
//
//   const auto& downloads = GetServices().downloadController;
//   if (co_await downloads->GetDownloadSizeAsync(DownloadController::AllContentKeys) > 0)
//     co_await downloads->DownloadDependenciesAsync(DownloadController::AllContentKeys, {.ProgressBar = true});
class DownloadController final : public Aldoran::AddressableAssets::BaseDownloadController,
                                 public IDisposable {
 public:
  using Keys = ILoadingContext::Keys;
  using Operations = std::vector<std::shared_ptr<IDownloadOperation>>;

  // Labels of the catalog. The local content is that of the tutorial.
  static inline const Keys LocalContentKeys{"local"}, RemoteContentKeys{"remote"}, AllContentKeys{"default"};

  DownloadController(std::shared_ptr<AddressablesController> addressablesController,
                     std::shared_ptr<PopupController> popupController,
                     std::shared_ptr<BaseUISubsystem> uiSubsystem);
  // Call it before disposing the AddressablesController. Tasks that still wait for a download are cancelled.
  void Dispose() override;

  // Returns bytes, or 0 when the size is unknown.
  Task<std::int64_t> GetDownloadSizeAsync(Keys keys);
  // Ends only when everything is downloaded. A failed download is tried again when there is a network, or
  // when the player has pressed "Retry". Only one call may run at a time.
  Task<> DownloadDependenciesAsync(Keys keys, DownloadDisplay display);

  // Returns the data of a DownloadPopup, for code that asks the player itself.
  static std::shared_ptr<DownloadPopupData> GetDownloadPopupData(std::int64_t totalBytes);

  bool IsDownloadingInBackground() const { return !_backgroundDownloadOperations.empty(); }
  const Operations& GetBackgroundDownloadOperations() const { return _backgroundDownloadOperations; }

  // Set while only the local content is on the device. The first mission clears it and downloads the rest in
  // the background.
  bool ShouldDownloadRemoteAssetsInBackground = false;

  void NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) override;
  void NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) override;

 private:
  Task<bool> TryToDownloadAsync(Keys keys);
  void OnRequestQueued(IDownloadRequest& newRequest) override;
  void AuthorizeDownloads();

  std::shared_ptr<AddressablesController> _addressablesController;
  std::shared_ptr<PopupController> _popupController;
  std::shared_ptr<BaseUISubsystem> _uiSubsystem;
  std::shared_ptr<ILoadingContext> _context;
  std::shared_ptr<DownloadPopupData> _currentAuthorizationPopup;
  Operations _backgroundDownloadOperations;  // All other operations are in the base class.
  bool _shouldDisplayProgressBar = false;
  std::stop_source _stop;
};

}  // namespace Tessarin
