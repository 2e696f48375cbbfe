#include "engine/assets/AssetSystem.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/TextAsset.h"
#include "engine/assets/Texture.h"
#include "engine/device/Device.h"

namespace engine {
namespace {

using Keys = AssetSystem::Keys;

class AssetSystemTest : public AssetTest {
 protected:
  AssetSystemTest() {
    write("catalog.json", R"({"assets": [
      {"key": "Wind", "file": "audio/Wind.pck", "type": "TextAsset", "labels": ["Audio", "local"], "size": 10},
      {"key": "Rain", "file": "audio/Rain.pck", "type": "TextAsset", "labels": ["Audio", "remote"], "size": 5},
      {"key": "Logo", "file": "Logo", "type": "Texture", "labels": ["local"]}]})");
    write("audio/Wind.pck", "wind");
    write("audio/Rain.pck", "rain");
  }

  template <class T>
  static std::string namesOf(const Keys& keys, MergeMode mode) {
    const auto found = AssetSystem::locations<T>(keys, mode);
    frames();
    std::string names;
    for (const AssetLocation& each : found.result()) names += each.key + " ";
    return found.status() == OperationStatus::Succeeded ? names : found.error();
  }
};

TEST_F(AssetSystemTest, FindsByKeyLabelAndType) {
  EXPECT_EQ(namesOf<TextAsset>({"Audio", "local"}, MergeMode::Intersection), "Wind ");
  EXPECT_EQ(namesOf<TextAsset>({"local", "Audio"}, MergeMode::Union), "Wind Rain ");
  EXPECT_EQ(namesOf<Asset>({"local"}, MergeMode::None), "Wind Logo ");
  EXPECT_EQ(namesOf<TextAsset>({"Logo", "Rain", "Wind"}, MergeMode::UseFirst), "Rain ");
  EXPECT_EQ(namesOf<TextAsset>({"audio/Wind.pck"}, MergeMode::None), "audio/Wind.pck ");
  EXPECT_EQ(namesOf<TextAsset>({"Snow"}, MergeMode::None), "");
}

TEST_F(AssetSystemTest, KeepsWhatIsLoadedUntilTheRelease) {
  const auto one = AssetSystem::load<TextAsset>({.key = "Wind", .file = "audio/Wind.pck"});
  const auto all = AssetSystem::loadAll<TextAsset>(AssetCatalog::find("Audio"));
  EXPECT_FALSE(one.done());
  frames();
  const Ref<TextAsset> wind = one.result().get();
  EXPECT_EQ(wind->name(), "Wind.pck");
  EXPECT_EQ(all.result().front(), wind);
  EXPECT_EQ(all.result().back()->bytes(), "rain");
  one.release();
  frames();
  EXPECT_TRUE(wind);
  all.release();
  EXPECT_TRUE(wind) << "it goes with the frame";
  frames();
  EXPECT_FALSE(wind);
}

TEST_F(AssetSystemTest, FailsWithTheReason) {
  log.expect("Broken.json");
  write("Broken.json", "{");
  const auto broken = AssetSystem::load<Asset>({.file = "Broken"});
  const auto missing = AssetSystem::load<Asset>({.file = "Missing"});
  const auto other = AssetSystem::load<Texture>({.file = "audio/Wind.pck"});
  const auto outside = AssetSystem::load<TextAsset>({.file = "../secret"});
  const auto scene = AssetSystem::loadScene("Nowhere", LoadMode::Single);
  frames();
  for (const AnyOperation& each :
       std::initializer_list<AnyOperation>{broken, missing, other, outside, scene}) {
    EXPECT_EQ(each.status(), OperationStatus::Failed);
    EXPECT_NE(each.error(), "");
  }
  EXPECT_EQ(missing.result(), nullptr);
}

TEST_F(AssetSystemTest, DownloadsOnceAndNeedsANetwork) {
  const auto sizeOf = [](const Keys& keys) {
    const auto size = AssetSystem::downloadSize(keys);
    frames();
    return size.result();
  };
  EXPECT_EQ(sizeOf({"Audio", "Wind", "Logo"}), 15);
  Device::facts().network = Network::None;
  const auto refused = AssetSystem::download({"Audio"}, MergeMode::Union);
  frames();
  EXPECT_EQ(refused.status(), OperationStatus::Failed);
  EXPECT_EQ(sizeOf({"Audio"}), 15);

  Device::facts().network = Network::Local;
  const auto loaded = AssetSystem::load<TextAsset>(AssetCatalog::find("Wind").front());
  EXPECT_EQ(loaded.download().totalBytes, 10);
  EXPECT_EQ(loaded.download().fraction(), 0);
  frames();
  EXPECT_TRUE(loaded.download().done());
  EXPECT_EQ(sizeOf({"Audio"}), 5);
}

TEST_F(AssetSystemTest, ChainsTellWhatTheyWillDownload) {
  const auto rain = chain(AssetSystem::locations<TextAsset>({"Rain"}, MergeMode::None),
                          [](const Operation<AssetSystem::Locations>& found) {
                            return AssetSystem::load<TextAsset>(found.result().front());
                          });
  EXPECT_EQ(rain.download().totalBytes, 5);
  frames();
  EXPECT_TRUE(rain.download().done());
  const Ref<TextAsset> text = rain.result().get();
  rain.release();
  frames();
  EXPECT_FALSE(text);
}

std::string versioned(const AssetLocation& location) {
  std::string file = location.file;
  if (location.key == AssetCatalog::newestKey)
    file.replace(file.find('#'), 1, AssetSystem::properties["Version"]);
  return file;
}

TEST_F(AssetSystemTest, ChangesToTheNewestCatalogOfItsVersion) {
  const auto updates = [] {
    const auto found = AssetSystem::findCatalogUpdates();
    frames();
    return found;
  };
  EXPECT_TRUE(updates().result().empty());
  write("catalog.json", R"({"newest": "catalogs/#.txt", "assets": []})");
  write("catalogs/2.txt", "catalogs/b.json\n");
  write("catalogs/b.json",
        R"({"newest": "catalogs/#.txt", "assets": [{"key": "Storm", "file": "audio/Wind.pck"}]})");
  const auto begun = AssetSystem::initialise();
  AssetCatalog::fileHook = &versioned;
  AssetSystem::properties["Version"] = "1";
  EXPECT_EQ(updates().status(), OperationStatus::Failed);
  AssetSystem::properties["Version"] = "2";
  const auto changed = AssetSystem::updateCatalogs(updates().result());
  EXPECT_EQ(namesOf<TextAsset>({"Storm"}, MergeMode::None), "Storm ");
  EXPECT_TRUE(updates().result().empty());
}

}  // namespace
}  // namespace engine
