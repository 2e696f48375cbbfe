/*
 * Walks through the asset folder and checks the authored JSON as a whole: each file must load
 * quietly, each text that looks like an asset key must lead to something, and each of the game's
 * asset classes needs an example. The tests share one list of files, gathered afresh from disk, so
 * a new file is covered without being named here.
 */
#include <filesystem>

#include "engine/assets/Asset.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetReader.h"
#include "engine/reflection/Json.h"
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
      // Paths are relative to the root, so the exclusions below and the asset readers can use them
      // as they are.
      const std::string file = std::filesystem::relative(each.path(), AssetFolder::root);
      if (file.ends_with(".json") && !file.starts_with("content/") && file != "catalog.json" &&
          file != "Theme.json")
        files.push_back(file);
    }
    return files;
  }

  // All texts in a document, but not its names.
  static void CollectTexts(const Json& value, std::set<std::string>& texts) {
    if (value.isText()) texts.emplace(value.text().view());
    if (value.isList())
      for (const Json& element : value.list()) CollectTexts(element, texts);
    if (value.isObject())
      for (const auto& [name, member] : value.object()) CollectTexts(member, texts);
  }
};

TEST_F(AuthoredFilesTest, AllCanBeLoadedWithoutAComplaint) {
  for (const std::string& file : Files()) {
    SCOPED_TRACE(file);
    EXPECT_NO_THROW(file == "application/Start.json" ? AssetReader().readScene(file)
                                                     : AssetReader().read(file));
    // Exchanging the log for an empty one charges each complaint to the file that caused it.
    for (const auto& line : std::exchange(log.lines, {})) ADD_FAILURE() << line.text;
  }
}

// What is loaded only when the game needs it. Such a key begins with a folder of the assets.
TEST_F(AuthoredFilesTest, EveryKeyLeadsToAFile) {
  std::set<std::string> folders, keys;
  for (const auto& each : std::filesystem::directory_iterator(AssetFolder::root))
    if (each.is_directory()) folders.insert(each.path().filename());
  // Keys carry no extension: "world/tags/Factions.json" becomes "world/tags/Factions".
  for (const auto& each : std::filesystem::recursive_directory_iterator(AssetFolder::root))
    keys.insert(each.path().lexically_relative(AssetFolder::root).replace_extension());

  for (const std::string& file : Files()) {
    std::set<std::string> texts;
    CollectTexts(Json::parse(AssetFolder::read(file)), texts);
    // A text counts as a key if the part before its first slash is a top folder, so "and/or" is
    // passed over.
    for (const std::string& text : texts)
      if (text.find('/') != text.npos && folders.contains(text.substr(0, text.find('/'))))
        EXPECT_TRUE(keys.contains(text)) << "there is no " << text << ", which " << file << " names";
  }
}

TEST_F(AuthoredFilesTest, ThereIsAnExampleOfEachKind) {
  std::set<std::string, std::less<>> kinds;
  for (const std::string& file : Files()) {
    const Json document = Json::parse(AssetFolder::read(file));
    const Json& type = document["type"];
    if (type.isText()) kinds.insert(reflect::classNamed(type.text()).name);
  }
  // The classes come from the registry, so a new one fails here until some file uses it.
  for (const auto* type : reflect::classesOf<Asset>())
    if (type->name.starts_with("Tessarin::") && !type->name.ends_with("Settings"))  // their defaults may do
      EXPECT_TRUE(kinds.contains(type->name)) << "no file in assets/ is a " << type->name;
}

}  // namespace
}  // namespace engine
