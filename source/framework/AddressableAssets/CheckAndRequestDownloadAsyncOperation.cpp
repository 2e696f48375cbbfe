/*
 * Measures the download size first, then execute() either completes at once or leaves the
 * operation open until Authorize() answers.
 */
#include "framework/AddressableAssets/CheckAndRequestDownloadAsyncOperation.h"

namespace Aldoran::AddressableAssets {

Operation<bool> CheckAndRequestDownloadAsyncOperation::StartOrGetHandle() {
  if (_downloadSizeHandle.valid()) return handle();
  _downloadSizeHandle = AssetSystem::downloadSize(_keys);
  // Each link passes a size of 0 on and measures again otherwise: after 500 and then 0, the last
  // two checks are skipped.
  for (unsigned retry = 0; retry < kMaxDownloadSizeCheckRetries; ++retry)
    _downloadSizeHandle = chain(_downloadSizeHandle, [keys = _keys](const Operation<std::int64_t>& size) {
      return size.result() == 0 ? Operation<std::int64_t>::succeeded(0) : AssetSystem::downloadSize(keys);
    });
  return start(_downloadSizeHandle);
}

std::int64_t CheckAndRequestDownloadAsyncOperation::GetDownloadSize() const {
  return _downloadSizeHandle.valid() ? _downloadSizeHandle.result() : 0;
}

void CheckAndRequestDownloadAsyncOperation::execute() {
  if (GetDownloadSize() == 0 || !_downloadController) return complete(GetDownloadSize() == 0);
  // Set before the request, because a controller may answer within the call, as
  // BaseDownloadController does in silent mode. Authorize() would ignore that answer otherwise,
  // and the operation would stay open.
  _authorizationPending = true;
  _downloadController->RequestAuthorization(
      std::static_pointer_cast<CheckAndRequestDownloadAsyncOperation>(shared_from_this()));
}

void CheckAndRequestDownloadAsyncOperation::Authorize(bool authorization) {
  if (std::exchange(_authorizationPending, false)) complete(authorization);
}

void CheckAndRequestDownloadAsyncOperation::onReleased() {
  // An answer that comes after the release is ignored.
  _authorizationPending = false;
  _downloadSizeHandle.release();
}

}  // namespace Aldoran::AddressableAssets
