#pragma once
#include "engine/reflection/Records.h"

namespace engine {

// What the catalog says about an asset.
struct AssetLocation {
  Text key;               // The name by which the game asks for the asset.
  Text file;              // Below the asset folder, with or without its ending.
  List<Text> labels;      // A label lets the game ask for many assets at once.
  Text type;              // The asset's class. When absent, it may be requested as any class.
  std::int64_t size = 0;  // Bytes to download before the first use.
};

// Keys, labels and sizes of assets, from assets/catalog.json. A file that isn't listed there has its path,
// without the ending, as its key.
class AssetCatalog {
 public:
  static void read();                            // Happens by itself when the catalog is first needed.
  static void read(const std::string& edition);  // Reads another catalog file in place of the usual one.

  static std::vector<AssetLocation> find(const std::string& keyOrLabel);  // Empty when there is none.

  // Both throw NotFoundError when there is none.
  static std::string fileOf(const AssetLocation& location);
  static std::string fileOf(const std::string& key);

  // Returns the file of a location in place of what the catalog says.
  static inline std::string (*fileHook)(const AssetLocation& location) = nullptr;

  // A catalog may name a file that holds the name of its newest edition. Answers that edition, unless it is
  // the present one. The file goes through the hook as the location with this key.
  static std::vector<std::string> findUpdates();
  static constexpr const char* newestKey = "AddressablesMainContentCatalogRemoteHash";
};

}  // namespace engine
