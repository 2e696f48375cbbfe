#pragma once
#include <deque>

#include "framework/AddressableAssets/IDownloadController.h"

namespace Aldoran::AddressableAssets {

// Collects requests until the player has answered. While something is being downloaded already, or in silent
// mode, all requests are allowed at once.
class BaseDownloadController : public Service, public IDownloadController {
 public:
  bool IsSilent() const { return _silent; }
  void SetSilent(bool silent) { _silent = silent; }

  void RequestAuthorization(const std::shared_ptr<IDownloadRequest>& request) final;
  void NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) override;
  void NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) override;

 protected:
  virtual void OnRequestQueued(IDownloadRequest& newRequest) = 0;  // Override it to ask the player.
  void AuthorizeAllPendingDownloads();

  const std::deque<std::shared_ptr<IDownloadRequest>>& GetPendingRequests() const {
    return _pendingDownloadRequests;
  }
  const std::vector<std::shared_ptr<IDownloadOperation>>& GetRunningOperations() const {
    return _runningDownloadOperations;
  }

 private:
  std::deque<std::shared_ptr<IDownloadRequest>> _pendingDownloadRequests;
  std::vector<std::shared_ptr<IDownloadOperation>> _runningDownloadOperations;
  bool _silent = false;
};

}  // namespace Aldoran::AddressableAssets
