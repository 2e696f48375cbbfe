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
  ~AssetFile();  // its content goes at the end of the frame

  Asset& add(std::unique_ptr<Asset> asset);  // named after the file
  Owned<Asset> take(Asset& asset);
  void validate();
  void enable();

  // Both offer what there is to refer to, until `take` accepts something, and answer whether it did.
  using Take = std::function<bool(Tracked&)>;
  bool offer(const Take& take) const;  // the assets, or a template's top object, its transform and components
  bool offerPart(std::string_view path,
                 const Take& take) const;  // "Door/Hinge:Joint", from the top of the file

  const std::string path;  // below the asset folder; empty when code made the content
  SceneContent objects;    // a template, or the roots of a scene
  std::vector<std::weak_ptr<AssetFile>> references;  // where its references lead

 private:
  std::vector<Owned<Asset>> assets_;
};

}  // namespace engine
