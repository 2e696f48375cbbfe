#pragma once
#include "engine/assets/AssetUse.h"

namespace engine {

// Which files of authored data are in memory, what keeps them there, and the end of their content.
class AssetMemory {
 public:
  static std::shared_ptr<AssetFile> find(const std::string& path);
  static void add(const std::shared_ptr<AssetFile>& file);

  static void keep(AssetUse use);             // The file stays in memory until forget() is called.
  static void forget(const AssetFile& file);  // The next load reads it anew.
  // Until all of these have gone, also those that survive their scene.
  static void keep(AssetUse use, std::vector<Ref<SceneObject>> users);

  // At the end of the frame, as with scene objects.
  static void end(Owned<Asset> asset);
  static void end(std::unique_ptr<SceneObject> object);
};

}  // namespace engine
