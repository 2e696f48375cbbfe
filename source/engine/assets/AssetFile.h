#pragma once
#include "engine/scene/Scene.h"

namespace engine {

class Asset;

// What a file of authored data holds, in memory once for all who use it (AssetUse).
class AssetFile {
 public:
  explicit AssetFile(std::string filePath);
  AssetFile(const AssetFile&) = delete;
  AssetFile& operator=(const AssetFile&) = delete;
  ~AssetFile();  // Its content goes at the end of the frame.

  Asset& add(std::unique_ptr<Asset> asset);  // The asset takes the file's name.
  Owned<Asset> take(Asset& asset);
  void validate();
  void enable();

  // Offers what there is to refer to, until `take` accepts something, and returns whether it did: the assets, or
  // the top object of a template with its transform and components.
  using Take = std::function<bool(Tracked&)>;
  bool offer(const Take& take) const;
  // The same for a scene object, or a component of it: "Door/Hinge:Joint". The first name is that of the nearest
  // object at or below `from`, else below its ancestors; two that are equally near throw. ".." is the parent, no name
  // is `from` itself, and ":Joint" alone is the nearest such component at or above `from`.
  bool offerPart(std::string_view place, SceneObject* from, const Take& take) const;

  const std::string path;  // Below the asset folder; empty when code made the content.
  SceneContent objects;    // A template, or the roots of a scene.
  std::vector<std::weak_ptr<AssetFile>> references;  // The files that this one refers to.

 private:
  SceneObject* objectAt(std::string_view path, SceneObject* from) const;
  void call(const char* name, void (Asset::*callback)());
  std::vector<Owned<Asset>> assets_;
};

}  // namespace engine
