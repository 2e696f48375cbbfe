#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "framework/AddressableAssets/AddressablesController.h"
#include "framework/AddressableAssets/BaseDownloadController.h"

namespace Tessarin {

class BaseUISubsystem;
class PopupController;

// What the player sees of the download of a whole group of assets.
struct DownloadDisplay {
  bool AuthorizationPopup = false;  // He is asked first.
  bool ProgressBar = false;  // The DownloadView covers the screen. Without it, it happens in the background.
  bool RetryPopup = false;   // A failure is told, and he decides when to try again.
};

// Downloads groups of assets before they are needed, and decides on everything else that the session downloads:
// outside of DownloadDependenciesAsync() all is allowed, and shown nowhere.
//
//   const auto& downloads = GetServices().downloadController;
//   if (co_await downloads->GetDownloadSizeAsync(DownloadController::AllContentKeys) > 0)
//     co_await downloads->DownloadDependenciesAsync(DownloadController::AllContentKeys, {.ProgressBar = true});
class DownloadController final : public Aldoran::AddressableAssets::BaseDownloadController,
                                 public IDisposable {
 public:
  using Keys = ILoadingContext::Keys;
  using Operations = std::vector<std::shared_ptr<IDownloadOperation>>;

  // Labels of the catalog. The local content is what the tutorial needs.
  static inline const Keys LocalContentKeys{"local"}, RemoteContentKeys{"remote"}, AllContentKeys{"default"};

  DownloadController(std::shared_ptr<AddressablesController> addressablesController,
                     std::shared_ptr<PopupController> popupController,
                     std::shared_ptr<BaseUISubsystem> uiSubsystem);
  // Before the AddressablesController. Whoever still waits for a download is cancelled.
  void Dispose() override;

  Task<std::int64_t> GetDownloadSizeAsync(
      Keys keys);  // Returns bytes, and 0 when the size can't be found out.
  // Ends only when everything is there: a failed download is tried again as soon as there is a network, or after the
  // player has pressed "Retry". One call at a time.
  Task<> DownloadDependenciesAsync(Keys keys, DownloadDisplay display);

  // The record of a DownloadPopup, for whoever asks the player himself.
  static std::shared_ptr<DownloadPopupData> GetDownloadPopupData(std::int64_t totalBytes);

  bool IsDownloadingInBackground() const { return !_backgroundDownloadOperations.empty(); }
  const Operations& GetBackgroundDownloadOperations() const { return _backgroundDownloadOperations; }

  // Set while only the local content is there. The first mission clears it and downloads the rest meanwhile.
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
  Operations _backgroundDownloadOperations;  // The other ones stand in the base class.
  bool _shouldDisplayProgressBar = false;
  std::stop_source _stop;
};

}  // namespace Tessarin
