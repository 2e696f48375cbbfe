#pragma once
#include "engine/assets/AssetUse.h"

namespace engine {

// Which files of authored data are in memory, what keeps them there, and the end of their content.
class AssetMemory {
 public:
  static std::shared_ptr<AssetFile> find(const std::string& path);
  static void add(const std::shared_ptr<AssetFile>& file);

  static void keep(AssetUse use);                           // until forget()
  static void keep(AssetUse use, const Ref<Scene>& scene);  // until the scene has gone
  static void forget(const AssetFile& file);                // the next load reads it anew

  // At the end of the frame, as with scene objects.
  static void end(Owned<Asset> asset);
  static void end(std::unique_ptr<SceneObject> object);
};

}  // namespace engine
