#pragma once
#include "engine/reflection/Records.h"

namespace engine {

// What the catalog says about an asset.
struct AssetLocation {
  Text key;               // The name by which the game asks for the asset.
  Text file;              // A path below the asset folder, with or without its ending.
  List<Text> labels;      // A label lets the game ask for many assets at once.
  Text type;              // The asset's class. When absent, it may be requested as any class.
  std::int64_t size = 0;  // Bytes to download before the first use.
};

// Keys, labels and sizes of assets, from assets/catalog.json. A file that isn't listed there has its path,
// without the ending, as its key.
class AssetCatalog {
 public:
  static void read();                            // Called by itself when the catalog is first needed.
  static void read(const std::string& edition);  // Reads another catalog file in place of the usual one.

  // Returns an empty list when there is none.
  static std::vector<AssetLocation> find(const std::string& keyOrLabel);

  // These two throw NotFoundError when there is no such file or location.
  static std::string fileOf(const AssetLocation& location);
  static std::string fileOf(const std::string& key);

  // When it is set, it returns the file of a location in place of what the catalog says.
  static inline std::string (*fileHook)(const AssetLocation& location) = nullptr;

  // A catalog may name a file that holds the name of its newest edition. Returns that edition, unless it is
  // the present one. The file's location has this key when it goes through the hook.
  static std::vector<std::string> findUpdates();
  static constexpr const char* newestKey = "AddressablesMainContentCatalogRemoteHash";
};

}  // namespace engine
