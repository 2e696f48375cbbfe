/*
 * Checks the controller that hands out loading contexts and initializes them with a catalog.
 * Contexts may be created before or after InitializeAsync, but they can load only once it has
 * finished. The fixture's Initialize runs enough frames for the task to end, and a failure shows
 * when the test calls result(). The other tests cover the choice of the catalog, a second start
 * after a failure, and disposing when a scene cannot go.
 */
#include "framework/AddressableAssets/AddressablesController.h"

#include "engine/assets/TextAsset.h"
#include "engine/device/Device.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Aldoran::AddressableAssets {
namespace {

class AddressablesControllerTest : public LoadingTest {
 protected:
  Task<> Initialize(const Text& contentVersion = {}) {
    Task<> task = controller->InitializeAsync(&downloads, &scenes, contentVersion);
    frames(5);
    return task;
  }
  std::shared_ptr<AddressablesController> controller = std::make_shared<AddressablesController>();
};

TEST_F(AddressablesControllerTest, MakesContextsReady) {
  const auto early = controller->CreateContext();
  EXPECT_THROW((void)early->Load<TextAsset>("Wind", false), StateError);
  // Initializing also makes the context ready that was created before.
  Initialize().result();
  const auto late = controller->CreateContext();
  const auto load = early->Load<TextAsset>("Wind", false);
  (void)late->Load<TextAsset>("Wind", false);
  frames();
  const Ref<TextAsset> wind = load->GetResult();
  EXPECT_TRUE(controller->ReleaseContext(early));
  EXPECT_FALSE(controller->ReleaseContext(early));
  frames();
  // The later context loaded Wind as well, so the asset outlives the release of the earlier one.
  EXPECT_TRUE(wind);
  controller->Dispose();
  frames();
  EXPECT_FALSE(wind);
}

// The catalog of a version tells which edition is its newest.
TEST_F(AddressablesControllerTest, TakesTheNewestCatalogOfItsVersion) {
  Loop::startUp();
  Device::facts().versionCode = 7;
  write("catalog.json", R"({"newest": "versions/#ContentVersion#.txt", "assets": [
    {"key": "Sky", "file": "#ContentVersion#.txt"}]})");
  write("versions/7.txt", "seven.json");
  write("seven.json", R"({"assets": [{"key": "Sky", "file": "Wind.txt"}]})");
  write("#ContentVersion#.txt", "blue");
  // For "8" there is no file versions/8.txt, so catalog.json itself serves, and its asset name is
  // taken literally: "blue". A blank version takes the device's code 7, and versions/7.txt leads
  // to seven.json, where Sky is Wind.txt. The path in the third case finds no edition either.
  const std::pair<const char*, const char*> cases[] = {{"8", "blue"}, {" ", "wind"}, {"../secret", "blue"}};
  for (const auto& [version, text] : cases) {
    controller = std::make_shared<AddressablesController>();
    Initialize(version).result();
    const auto load = controller->CreateContext()->Load<TextAsset>("Sky", false);
    frames();
    EXPECT_EQ(load->GetResult()->text(), text) << version;
  }
}

TEST_F(AddressablesControllerTest, CanStartAgainAfterAFailure) {
  log.expect("catalog.json");
  write("catalog.json", "{");
  EXPECT_THROW(Initialize().result(), IoError);
  write("catalog.json", "{}");
  Initialize().result();
  // The empty catalog does not know Wind. It matters here only that the context accepts the load
  // instead of throwing.
  EXPECT_NO_THROW((void)controller->CreateContext()->Load<TextAsset>("Wind", false));
}

TEST_F(AddressablesControllerTest, ReleasesOlderContextsThoughANewerOneStays) {
  Initialize().result();
  const auto older = controller->CreateContext()->Load<TextAsset>("Wind", false);
  (void)controller->CreateContext()->Load("Map", false, LoadMode::Single);
  frames();
  const Ref<TextAsset> wind = older->GetResult();
  scenes.hasOther = false;
  // The newer context cannot give up the last scene, so Dispose throws, yet the older one must
  // have released its asset.
  EXPECT_THROW(controller->Dispose(), Error);
  frames();
  EXPECT_FALSE(wind);
  scenes.hasOther = true;
  // Disposing again is allowed after a failure and succeeds once another scene can be prepared.
  controller->Dispose();
}

}  // namespace
}  // namespace Aldoran::AddressableAssets
