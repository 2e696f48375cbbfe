#pragma once
#include "engine/assets/AssetUse.h"
#include "engine/assets/ShortForm.h"
#include "engine/reflection/References.h"

namespace engine {

// Reads a file of authored data and all files that its references lead to. When one fails, none is kept.
// First all objects are made, then their fields are filled, so references may run in circles. At the end they
// are validated and enabled, each after what it refers to. An error names the file, the place and the line.
class AssetReader : private reflect::ReferenceReader {
 public:
  AssetUse read(const std::string& path);
  AssetUse readScene(const std::string& path);  // The scene's root objects are made anew each time.

 private:
  struct Part {  // An object whose fields are still to be filled.
    AssetFile& file;
    Tracked& object;
    AuthoredPlace place;
    AuthoredComponent authored;  // An asset uses only the fields of this.
  };

  std::shared_ptr<AssetFile> open(const std::string& path);
  void readDocument(AssetFile& file, Json document);
  std::unique_ptr<SceneObject> makeObject(AssetFile& file, const AuthoredObject& authored);
  void makeComponent(AssetFile& file, SceneObject& object, const AuthoredPlace& place,
                     AuthoredComponent authored);
  AssetUse finish(const std::shared_ptr<AssetFile>& file);
  void fill();
  void fill(const Part& part);
  // Returns the new files that this one needs, itself included, each after those that it refers to.
  std::vector<AssetFile*> openedFrom(AssetFile& file) const;

  void find(std::string_view text, const std::type_info& type, const Take& take) override;

  std::vector<std::shared_ptr<AssetFile>> opened_;
  std::vector<Part> parts_;
  AssetFile* filling_ = nullptr;
  SceneObject* referring_ = nullptr;  // The object whose component is being filled; null for an asset.
  ShortForm shortForm_;
};

}  // namespace engine
