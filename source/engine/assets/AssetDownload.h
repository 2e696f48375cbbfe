#pragma once
#include "engine/assets/AssetCatalog.h"
#include "engine/assets/Operation.h"

namespace engine {

// Stands in for the server that has the larger files: each file to which the catalog gives a size has to be
// downloaded once in each run. That takes until the next frame, and needs a network.
class AssetDownload {
 public:
  static std::int64_t missingBytes(const std::vector<AssetLocation>& locations);

  explicit AssetDownload(std::vector<AssetLocation> locations);
  void finish();  // Throws IoError without a network.
  DownloadStatus status() const { return status_; }
  const std::vector<AssetLocation>& locations() const { return locations_; }

 private:
  std::vector<AssetLocation> locations_;
  DownloadStatus status_;
};

}  // namespace engine
