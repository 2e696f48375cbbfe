#pragma once
#include "engine/assets/AssetSystem.h"

namespace Aldoran {
namespace AddressableAssets {

// Something has to be downloaded before it can be loaded, and waits for permission.
class IDownloadRequest {
 public:
  virtual ~IDownloadRequest() = default;
  virtual void Authorize(bool authorization) = 0;    // Only the first answer counts.
  virtual std::int64_t GetDownloadSize() const = 0;  // Bytes; 0 when nobody waits for it any more.
  virtual const AssetSystem::Keys& GetKeys() const = 0;
};

class IDownloadOperation {
 public:
  virtual ~IDownloadOperation() = default;
  virtual DownloadStatus GetDownloadStatus() const = 0;
};

// Decides on downloads and shows them to the player. Every download that is started is also completed, even
// if it fails or is released meanwhile.
class IDownloadController {
 public:
  virtual ~IDownloadController() = default;
  virtual void RequestAuthorization(const std::shared_ptr<IDownloadRequest>& request) = 0;
  virtual void NotifyDownloadStarted(const std::shared_ptr<IDownloadOperation>& operation) = 0;
  virtual void NotifyDownloadCompleted(const std::shared_ptr<IDownloadOperation>& operation) = 0;
};

}  // namespace AddressableAssets

using AddressableAssets::IDownloadController;
using AddressableAssets::IDownloadOperation;
using AddressableAssets::IDownloadRequest;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::IDownloadController;
using Aldoran::IDownloadOperation;
using Aldoran::IDownloadRequest;
}  // namespace Tessarin
