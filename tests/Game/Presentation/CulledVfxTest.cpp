/*
 * Checks that ambient effects exist just where the camera can see them. Markers name an effect;
 * the collection controller preloads a pool, watches the camera and tells markers when they come
 * into or leave view, and these borrow or return instances. Loading takes several frames, so the
 * tests also cover markers that vanish, loads that fail and a mission that ends in between.
 * Initialization must finish before frames are expected to show effects.
 */
#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/CulledVfxCollectionController.h"
#include "Game/Presentation/FxHelper.h"
#include "engine/camera/Camera.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

class CulledVfxTest : public DressingTest {
 protected:
  CulledVfxTest() {
    // The scale of 3 is there to be overridden: a placed instance must end up with a scale of 1.
    write("Smoke.json", R"({"scale": [3, 3, 3]})");
    FxHelper::SetReferences(pools.get());
  }

  // The camera stands at the origin and looks along z.
  CulledVfxBehaviour& PlaceMarker(int z, const std::string& effect = "Smoke") {
    // The yaw of 90 turns the marker's forward to x, so a test can tell whether the instance took
    // over its rotation.
    return Place<CulledVfxBehaviour>(R"({"rotation": [0, 90], "position": [0, 0, )" + std::to_string(z) +
                                     R"(], "CulledVfxBehaviour": {"_vfxReference": ")" + effect + R"("}})");
  }
  Task<> Initialize() {
    return culling->InitializeAsync(&camera, [this](SceneObject&) { ++instancesMade; });
  }
  // Idle instances are the children of the pool's object, so borrowed ones drop out of the count.
  int CountIdle() const { return storage.findChild("Smoke-Pool")->childCount(); }

  Camera& camera = Place<Camera>(R"({"Camera": {}})");
  SceneObject& storage = SceneObject::create("Storage");
  std::shared_ptr<AssetReferencePoolsController> pools =
      std::make_shared<AssetReferencePoolsController>(assetLoader, &storage.transform());
  std::shared_ptr<CulledVfxCollectionController> culling =
      std::make_shared<CulledVfxCollectionController>(pools.get(), dispatcher.get());
  int instancesMade = 0;
};

TEST_F(CulledVfxTest, OnlyMarkersInViewHoldAnInstanceOfTheSharedPool) {
  SceneObject &ahead = PlaceMarker(10).object(), &behind = PlaceMarker(-10).object();
  Finish(Initialize());
  frames();
  // Two markers name the same effect, yet one set of four instances is made, not one for each
  // marker.
  EXPECT_EQ(instancesMade, 4);
  ASSERT_EQ(ahead.childCount(), 1);
  EXPECT_EQ(behind.childCount(), 0);
  const Transform& smoke = ahead.child(0).transform();
  EXPECT_EQ(smoke.position(), (Vec3{0, 0, 10}));
  EXPECT_NEAR(smoke.forward().x, 1, 1e-4);
  EXPECT_EQ(smoke.localScale(), (Vec3{1, 1, 1}));

  camera.transform().turn({0, 180, 0});
  frames();
  EXPECT_EQ(ahead.childCount(), 0);
  EXPECT_EQ(behind.childCount(), 1);
  // One of the four is lent to the marker now in view and three are idle, so the other marker has
  // given its instance back.
  EXPECT_EQ(CountIdle(), 3);

  // The marker is destroyed while it holds an instance. Culling must go on for the one that
  // remains.
  behind.destroy();
  frames();
  camera.transform().turn({0, 180, 0});
  frames();
  EXPECT_EQ(ahead.childCount(), 1);
}

TEST_F(CulledVfxTest, AnEffectThatFailsToLoadLeavesTheOthersAlone) {
  log.allow("Missing");
  const SceneObject &missing = PlaceMarker(10, "Missing").object(), &blank = PlaceMarker(10, "").object(),
                    &smoke = PlaceMarker(10).object();
  Finish(Initialize());
  frames(5);
  EXPECT_TRUE(log.contains("an ambient effect is left out"));
  EXPECT_EQ(missing.childCount() + blank.childCount(), 0);
  EXPECT_EQ(smoke.childCount(), 1);
}

// The collection is never initialized here, so visibility is reported by hand. Two markers ask for
// an instance and are hidden or destroyed before it comes; both instances must return, which
// leaves four idle.
TEST_F(CulledVfxTest, AnInstanceThatArrivesTooLateGoesBackToItsPool) {
  CulledVfxBehaviour &hidden = PlaceMarker(10), &removed = PlaceMarker(10), &waiting = PlaceMarker(10);
  for (CulledVfxBehaviour* marker : {&hidden, &removed})
    marker->SetAssetReferencePoolsController(pools.get());
  for (CulledVfxBehaviour* marker : {&hidden, &removed, &waiting}) marker->HandleCullingGroupEvent(true);
  hidden.HandleCullingGroupEvent(false);
  removed.destroy();
  frames(10);
  EXPECT_EQ(CountIdle(), 4);

  // This marker became visible before it had any pools. It remembers that and asks as soon as they
  // are set.
  waiting.SetAssetReferencePoolsController(pools.get());
  frames(2);
  EXPECT_EQ(waiting.object().childCount(), 1);
}

TEST_F(CulledVfxTest, AMissionThatEndsDuringThePreloadShowsNothing) {
  const SceneObject& marker = PlaceMarker(10).object();
  const Task<> initialization = Initialize();
  // Disposed while the preload is still running; finishing it afterwards must not bring the marker
  // to life.
  culling->Dispose();
  Finish(initialization);
  frames(2);
  EXPECT_EQ(marker.childCount(), 0);
}

}  // namespace
}  // namespace Tessarin
