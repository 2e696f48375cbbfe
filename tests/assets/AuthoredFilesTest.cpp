#include <filesystem>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetReader.h"
#include "engine/reflection/Registry.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

// All that designers have made.
class AuthoredFilesTest : public LoopTest {
 protected:
  static std::vector<std::string> Files() {
    std::vector<std::string> files;
    for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root)) {
      const std::string file = std::filesystem::relative(each.path(), AssetFolder::root);
      if (file.ends_with(".json") && !file.starts_with("content/") && file != "catalog.json" &&
          file != "Theme.json")
        files.push_back(file);
    }
    return files;
  }
};

TEST_F(AuthoredFilesTest, AllCanBeLoadedWithoutAComplaint) {
  for (const std::string& file : Files()) {
    SCOPED_TRACE(file);
    EXPECT_NO_THROW(file == "application/Start.json" ? AssetReader().readScene(file)
                                                     : AssetReader().read(file));
    for (const auto& line : std::exchange(log.lines, {})) ADD_FAILURE() << line.text;
  }
}

TEST_F(AuthoredFilesTest, ThereIsAnExampleOfEachKind) {
  std::set<std::string, std::less<>> kinds;
  for (const std::string& file : Files()) {
    const Json document = Json::parse(AssetFolder::read(file));
    const Json& type = document["type"];
    if (type.isText()) kinds.insert(reflect::classNamed(type.text()).name);
  }
  for (const auto* type : reflect::classesOf<Asset>())
    if (type->name.starts_with("Tessarin::") && !type->name.ends_with("Settings"))  // their defaults may do
      EXPECT_TRUE(kinds.contains(type->name)) << "no file in assets/ is a " << type->name;
}

}  // namespace
}  // namespace engine
