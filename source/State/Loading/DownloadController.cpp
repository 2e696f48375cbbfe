/*
 * Runs downloads for the loading code and decides which of them the player sees.
 * DownloadDependenciesAsync() sets the display flags and repeats TryToDownloadAsync() until it
 * succeeds, while the base class calls back when requests are queued, started or completed.
 * Visible operations go to the base class and the DownloadView, the others to a list of their own.
 */
#include "State/Loading/DownloadController.h"

#include "State/StartUp/RetryPopup.h"
#include "View/BaseUISubsystem.h"
#include "View/Popups/PopupController.h"
#include "View/StartUp/DownloadPopup.h"
#include "View/StartUp/DownloadView.h"
#include "engine/device/Device.h"

namespace Tessarin {

static constexpr int kDownloadWarningPriority = 99;
static constexpr double kPauseBetweenTries = 3'000;  // Milliseconds.

DownloadController::DownloadController(std::shared_ptr<AddressablesController> addressablesController,
                                       std::shared_ptr<PopupController> popupController,
                                       std::shared_ptr<BaseUISubsystem> uiSubsystem)
    : _addressablesController(std::move(addressablesController)),
      _popupController(std::move(popupController)),
      _uiSubsystem(std::move(uiSubsystem)),
      _context(_addressablesController->CreateContext()) {
  SetSilent(true);
}

void DownloadController::Dispose() {
  // Ends the pauses in DownloadDependenciesAsync(). Its next try finds no context and throws
  // TaskCancelled, which leaves the loop.
  _stop.request_stop();
  if (const auto context = std::exchange(_context, nullptr)) _addressablesController->ReleaseContext(context);
}

Task<std::int64_t> DownloadController::GetDownloadSizeAsync(Keys keys) {
  const auto size = AssetSystem::downloadSize(std::move(keys));
  co_await size.ended();
  co_return size.result();
}

std::shared_ptr<DownloadPopupData> DownloadController::GetDownloadPopupData(std::int64_t totalBytes) {
  const auto popup = std::make_shared<DownloadPopupData>();
  popup->Priority = kDownloadWarningPriority;
  popup->DownloadBytes = totalBytes;
  return popup;
}

// ---- Downloading

Task<> DownloadController::DownloadDependenciesAsync(Keys keys, DownloadDisplay display) {
  const std::stop_token stop = _stop.get_token();
  SetSilent(!display.AuthorizationPopup);
  _shouldDisplayProgressBar = display.ProgressBar;
  // Also runs when the task is cancelled, so that later downloads are silent and invisible again.
  const OnExit showNothing([this] {
    SetSilent(true);
    _shouldDisplayProgressBar = false;
  });
  while (!co_await TryToDownloadAsync(keys)) {
    // Without the popup nobody slows the tries down when the fault isn't the device's own connection.
    co_await (display.RetryPopup ? AskToRetryAsync(_popupController.get(), stop)
                                 : delay(kPauseBetweenTries, stop));
    while (Device::facts().network == Network::None && !stop.stop_requested()) co_await nextFrame();
  }
}

Task<bool> DownloadController::TryToDownloadAsync(Keys keys) {
  // Checked at each try, because Dispose() may have run during the pause before it.
  if (!_context) throw TaskCancelled();
  const auto download = _context->DownloadDependencies(std::move(keys), MergeMode::Union);
  co_await download->GetTask();
  const bool isThere = download->GetStatus() == OperationStatus::Succeeded;
  // Dispose() may have released the context, and the download with it, during the wait.
  if (_context) _context->TryRelease(download);
  co_return isThere;
}

// ---- Callbacks of the assets

void DownloadController::OnRequestQueued(IDownloadRequest&) {
  // One popup stands for all pending requests, so a new request replaces it with one that shows
  // the new total. With 30 MB and 20 MB pending, the player is asked once, for 50 MB.
  if (_currentAuthorizationPopup) _popupController->TryToCancelPopup(_currentAuthorizationPopup);
  std::int64_t totalBytes = 0;
  for (const auto& request : GetPendingRequests()) totalBytes += request->GetDownloadSize();
  _currentAuthorizationPopup = GetDownloadPopupData(totalBytes);
  _currentAuthorizationPopup->OnDownloadRequested.add(this, &DownloadController::AuthorizeDownloads);
  _popupController->ShowPopup<DownloadPopup>(_currentAuthorizationPopup);
}

void DownloadController::AuthorizeDownloads() {
  // Forgotten first, so that a request that is queued from now on doesn't try to cancel the popup
  // that has just been answered.
  _currentAuthorizationPopup = nullptr;
  AuthorizeAllPendingDownloads();
}

void DownloadController::NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) {
  // The flag counts at the moment of the start. An operation that starts in the background stays
  // there, even if a visible download begins before it ends.
  if (!_shouldDisplayProgressBar) {
    _backgroundDownloadOperations.push_back(operation);
    return;
  }
  BaseDownloadController::NotifyDownloadStarted(operation);
  _uiSubsystem->ShowView<DownloadView>({GetRunningOperations()});
}

void DownloadController::NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) {
  // The list decides here and not the flag, which may have changed since the operation started.
  if (std::erase(_backgroundDownloadOperations, operation) > 0) return;
  BaseDownloadController::NotifyDownloadCompleted(operation);
  // The view stays open until the last visible operation has ended.
  if (GetRunningOperations().empty()) _uiSubsystem->CloseView<DownloadView>();
}

}  // namespace Tessarin
