/*
 * Keeps account of the asset files that count as downloaded. The set goes by file and is shared by
 * all downloads, so an asset is no longer missing once another one has brought its file.
 */
#include "engine/assets/AssetDownload.h"

#include <set>

#include "engine/device/Device.h"
#include "engine/frame/LoopStep.h"

namespace engine {
namespace {

std::set<std::string> downloaded;  // files
const LoopHook forgetDownloads(LoopPlace::ShutDownServices, [] { downloaded.clear(); });

}  // namespace

std::int64_t AssetDownload::missingBytes(const std::vector<AssetLocation>& locations) {
  std::int64_t bytes = 0;
  for (const AssetLocation& each : locations)
    if (!downloaded.contains(each.file)) bytes += each.size;
  return bytes;
}

// The total is taken once, here; finish() doesn't count it again if another download was quicker.
AssetDownload::AssetDownload(std::vector<AssetLocation> locations)
    : locations_(std::move(locations)), status_{.totalBytes = missingBytes(locations_)} {}

void AssetDownload::finish() {
  // Files without a size need no network. A failure marks nothing, so finish() can be tried again.
  if (missingBytes(locations_) > 0 && Device::facts().network == Network::None)
    throw IoError("the device has no network to download assets");
  for (const AssetLocation& each : locations_) downloaded.insert(each.file);
  status_.downloadedBytes = status_.totalBytes;
}

}  // namespace engine
