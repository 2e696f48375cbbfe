/*
 * Runs the asset controller against catalog and scene files that the tests write or break,
 * stepping frames until its tasks finish. Initialisation has to succeed before a scene can be
 * loaded, and errors surface when a task's result is taken.
 */
#include "Core/AssetLoader/AssetController.h"

#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {
namespace {

class AssetControllerTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  // Disposes the controller while the base fixture, whose downloads it was given, still exists.
  ~AssetControllerTest() override { controller->Dispose(); }

  void Initialize() {
    const Task<> task = controller->InitializeAsync();
    frames(5);
    task.result();
  }
  Ref<Scene> LoadMap(LoadMode mode) {
    const auto load = controller->GetSceneController()->Load("Map", false, mode);
    frames(3);
    return load->GetResult();
  }

  std::shared_ptr<AssetController> controller =
      std::make_shared<AssetController>(std::make_shared<AddressablesController>(), &downloads);
};

TEST_F(AssetControllerTest, CallersWaitForTheSameInitialisation) {
  const Task<> first = controller->InitializeAsync();
  const Task<> second = controller->InitializeAsync();
  EXPECT_FALSE(second.done());
  EXPECT_FALSE(controller->IsInitialized());
  frames(5);
  second.result();
  EXPECT_TRUE(controller->IsInitialized());
}

TEST_F(AssetControllerTest, CanInitializeAgainAfterAFailure) {
  log.expect("catalog.json");
  // A lone brace is broken JSON. The failed attempt must not be remembered as the shared
  // initialisation, or the repaired catalog would never be read.
  write("catalog.json", "{");
  EXPECT_THROW(Initialize(), IoError);
  EXPECT_THROW(LoadMap(LoadMode::Single), StateError);
  write("catalog.json", "{}");
  Initialize();
  EXPECT_TRUE(LoadMap(LoadMode::Single));
}

TEST_F(AssetControllerTest, TheEmptySceneTakesThePlaceOfTheLastOne) {
  Initialize();
  const Ref<Scene> map = LoadMap(LoadMode::Single);
  const Task<> unloading = controller->GetSceneController()->UnloadAsync(map);
  frames(3);
  unloading.result();
  EXPECT_FALSE(map);
  EXPECT_EQ(Scenes::active().name(), "Empty");
  EXPECT_EQ(Scenes::count(), 1);
  // The reference is dead by now, so a second unload fails through its task and not at the call.
  const Task<> again = controller->GetSceneController()->UnloadAsync(map);
  frames(3);
  EXPECT_THROW(again.result(), NotFoundError);
}

}  // namespace
}  // namespace Tessarin
