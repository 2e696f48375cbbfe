/*
 * Joins the permission check and the actual load into one operation. The constructor follows a
 * chain in which Begin() runs after the check and returns either a failure or the handle from the
 * subclass's Load(). Begin() also reports the start of a download to the controller. Its end is
 * reported by EndDownload(), which runs on completion as well as on release.
 */
#pragma once
#include "framework/AddressableAssets/AddressableOperation.h"
#include "framework/AddressableAssets/CheckAndRequestDownloadAsyncOperation.h"

namespace Aldoran::AddressableAssets {

// Waits for permission to download, then loads.
template <class T>
class LoadAddressableAsyncOperationBase : public AddressableOperation<T>, public IDownloadOperation {
 public:
  DownloadStatus GetDownloadStatus() const override {
    return _loadOpHandle.valid() ? _loadOpHandle.download() : DownloadStatus();
  }

  void Release() override {
    AddressableOperation<T>::Release();
    // The check has a handle of its own, which the base class doesn't release.
    if (_downloadRequest->handle().valid()) _downloadRequest->handle().release();
    EndDownload();
  }

 protected:
  explicit LoadAddressableAsyncOperationBase(std::shared_ptr<CheckAndRequestDownloadAsyncOperation> request)
      : _downloadRequest(std::move(request)) {
    this->Follow(chain(_downloadRequest->StartOrGetHandle(),
                       [self = Ref(this)](const Operation<bool>& request) { return self->Begin(request); }));
  }

  virtual Operation<T> Load() = 0;
  // A load whose files are all there has a fraction of 1 and isn't reported; at 0.4 it is.
  virtual bool NeedsDownload(const DownloadStatus& status) const { return status.fraction() < 1; }
  const AssetSystem::Keys& GetKeys() const { return _downloadRequest->GetKeys(); }

  void OnCompleted() override {
    AddressableOperation<T>::OnCompleted();
    EndDownload();
  }

 private:
  Operation<T> Begin(const Operation<bool>& request) {
    // Kept apart from a refusal, so that the check's own error reaches the caller.
    if (request.status() == OperationStatus::Failed) return Operation<T>::failed(request.error());
    if (!request.result())
      return Operation<T>::failed("Assets need to be downloaded, but download was declined.");
    // Stored before the controller is notified, which may ask for GetDownloadStatus() right away.
    _loadOpHandle = Load();
    const Ref<IDownloadController>& controller = _downloadRequest->GetDownloadController();
    _isDownloading = controller && NeedsDownload(_loadOpHandle.download());
    if (_isDownloading) controller->NotifyDownloadStarted(Self());
    return _loadOpHandle;
  }
  void EndDownload() {
    const Ref<IDownloadController>& controller = _downloadRequest->GetDownloadController();
    // The exchange makes a second call harmless: a load that completes and is released later
    // reports its end once.
    if (std::exchange(_isDownloading, false) && controller) controller->NotifyDownloadCompleted(Self());
  }
  std::shared_ptr<IDownloadOperation> Self() {
    // Start and end are reported with the same object, so BaseDownloadController can find it again
    // by comparing pointers.
    return std::static_pointer_cast<LoadAddressableAsyncOperationBase>(this->shared_from_this());
  }

  std::shared_ptr<CheckAndRequestDownloadAsyncOperation> _downloadRequest;
  Operation<T> _loadOpHandle;
  bool _isDownloading = false;  // Whether the download controller was told of a download.
};

}  // namespace Aldoran::AddressableAssets
