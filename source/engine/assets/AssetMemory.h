#pragma once
#include "engine/assets/AssetUse.h"

namespace engine {

// Knows which files of authored data are in memory and what keeps them there, and destroys their content.
class AssetMemory {
 public:
  static std::shared_ptr<AssetFile> find(const std::string& path);
  static void add(const std::shared_ptr<AssetFile>& file);

  static void keep(AssetUse use);             // The file stays in memory until forget() is called.
  static void forget(const AssetFile& file);  // The next load reads it anew.
  // Keeps the file until all of these objects are gone, also those that survive their scene.
  static void keep(AssetUse use, std::vector<Ref<SceneObject>> users);

  // Destroys the asset at the end of the frame, as with scene objects.
  static void end(Owned<Asset> asset);
  static void end(std::unique_ptr<SceneObject> object);
};

}  // namespace engine
