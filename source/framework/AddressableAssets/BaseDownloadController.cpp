/*
 * Answers a download request at once or queues it, depending on the silent mode and the list of
 * running downloads.
 */
#include "framework/AddressableAssets/BaseDownloadController.h"

namespace Aldoran::AddressableAssets {

void BaseDownloadController::RequestAuthorization(const std::shared_ptr<IDownloadRequest>& request) {
  if (_silent || !_runningDownloadOperations.empty()) return request->Authorize(true);
  // Queued before the notification, so that OnRequestQueued() already finds it in
  // GetPendingRequests().
  _pendingDownloadRequests.push_back(request);
  OnRequestQueued(*request);
}

void BaseDownloadController::NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) {
  _runningDownloadOperations.push_back(operation);
}

void BaseDownloadController::NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) {
  std::erase(_runningDownloadOperations, operation);
}

void BaseDownloadController::AuthorizeAllPendingDownloads() {
  while (!_pendingDownloadRequests.empty()) {
    // Taken out of the queue before it is answered, so that code run by Authorize() can't meet it
    // there again.
    const auto request = std::move(_pendingDownloadRequests.front());
    _pendingDownloadRequests.pop_front();
    request->Authorize(true);
  }
}

}  // namespace Aldoran::AddressableAssets
