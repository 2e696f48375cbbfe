#pragma once
#include "engine/assets/AssetUse.h"
#include "engine/reflection/References.h"

namespace engine {

struct AuthoredObject;

// Reads a file of authored data with those that its references lead to, all or nothing. First the objects of
// a file are made, then their fields are filled: so references may run in circles. Last they are validated
// and enabled, what is referred to before what refers to it. An error names file, place and line.
class AssetReader : private reflect::ReferenceReader {
 public:
  AssetUse read(const std::string& path);
  AssetUse readScene(const std::string& path);  // the scene's roots are made anew each time

 private:
  struct Part {  // an object whose fields are still to be filled
    AssetFile& file;
    Tracked& object;
    std::string place;
    Json fields;
  };

  std::shared_ptr<AssetFile> open(const std::string& path);
  void readDocument(AssetFile& file, Json document);
  std::unique_ptr<SceneObject> makeObject(AssetFile& file, const AuthoredObject& authored,
                                          const std::string& place);
  void makeComponent(AssetFile& file, SceneObject& object, Json authored, const std::string& place);
  AssetUse finish(const std::shared_ptr<AssetFile>& file);
  void fill();
  std::vector<AssetFile*> openedFrom(AssetFile& file) const;  // those that a file refers to before it

  void find(std::string_view text, const std::type_info& type, const Take& take) override;

  std::vector<std::shared_ptr<AssetFile>> opened_;
  std::vector<Part> parts_;
  AssetFile* filling_ = nullptr;
};

}  // namespace engine
