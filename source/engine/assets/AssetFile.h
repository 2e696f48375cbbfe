#pragma once
#include "engine/scene/Scene.h"

namespace engine {

class Asset;

// The content of a file of authored data. It is in memory once, whoever uses it; see AssetUse.
class AssetFile {
 public:
  explicit AssetFile(std::string filePath);
  AssetFile(const AssetFile&) = delete;
  AssetFile& operator=(const AssetFile&) = delete;
  ~AssetFile();  // The content is destroyed at the end of the frame.

  Asset& add(std::unique_ptr<Asset> asset);  // The asset takes the file's name.
  Owned<Asset> take(Asset& asset);
  void validate();
  void enable();

  // Shows `take` what a reference to this file can mean, one object after the other, until it accepts one:
  // the assets, or the top object of a template with its transform and components. Returns whether one was
  // accepted.
  using Take = std::function<bool(Tracked&)>;
  bool offer(const Take& take) const;
  // The same for a scene object or one of its components: "Door/Hinge:Joint". The first name is that of the
  // nearest object at or below `from`, or else below its ancestors; two that are equally near throw. ".." is
  // the parent, no name is `from` itself, and ":Joint" alone is the nearest such component at or above
  // `from`.
  bool offerPart(std::string_view place, SceneObject* from, const Take& take) const;

  const std::string path;  // A path below the asset folder; empty when code made the content.
  SceneContent objects;    // A template, or the roots of a scene.
  std::vector<std::weak_ptr<AssetFile>> references;  // The files that this one refers to.

 private:
  SceneObject* objectAt(std::string_view path, SceneObject* from) const;
  void call(const char* name, void (Asset::*callback)());
  std::vector<Owned<Asset>> assets_;
};

}  // namespace engine
