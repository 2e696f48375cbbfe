/*
 * Follows pooled instances from creation through hand-out and return to destruction, for a bare
 * pooler, a shared asset and a component. Idle instances wait below an inactive holder object, and
 * handed-out ones live below the parent the caller names. The pool depends on that holder: once it
 * is destroyed, nothing more can be spawned. Checks on destroyed objects run after frames().
 */
#include "Utilities/Pooling/GameObjectPooler.h"

#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {
namespace {

class GameObjectPoolerTest : public AssetTest {
 protected:
  // Held by the fixture itself, unlike the canvas, which is created in the scene.
  SceneObject number{"Number"};  // the template
  SceneObject& canvas = SceneObject::create("Canvas");
};

TEST_F(GameObjectPoolerTest, MakesInstancesOnlyWhenNoneIsIdle) {
  int made = 0;
  // Three instances are made in advance. The first spawn and two of the next three use them up,
  // and the last one needs a fourth, so a GrowPoolBy of -1 still lets the pool grow.
  GameObjectPooler pool(number, {.InitialCount = 3,
                                 .PoolStorageParent = &canvas,
                                 .GrowPoolBy = -1,
                                 .InitializePooledInstance = [&](SceneObject&) { ++made; }});
  const SceneObject& holder = *pool.GetParent();
  EXPECT_EQ(holder.name(), "Number-Pool");
  EXPECT_EQ(holder.parent(), &canvas);
  EXPECT_FALSE(holder.active());
  EXPECT_EQ(holder.childCount(), 3);

  SceneObject* const first = pool.SpawnFromPool(&canvas);
  EXPECT_TRUE(first->active());
  EXPECT_EQ(first->parent(), &canvas);
  for (int i = 0; i < 3; ++i) pool.SpawnFromPool(&canvas, false);
  EXPECT_EQ(made, 4);

  first->find<Poolable>()->ReturnToPool();
  EXPECT_FALSE(first->active());
  // The returned instance is reused, even without a parent, so the count of made ones stays at 4.
  EXPECT_EQ(pool.SpawnFromPool(nullptr), first);
  EXPECT_EQ(made, 4);
}

TEST_F(GameObjectPoolerTest, KeepsThePlaceInTheWorldOrBelowTheParent) {
  canvas.transform().setLocalPosition({10, 0, 0});
  number.transform().setLocalPosition({1, 0, 0});
  // The template stands at x = 1 and the canvas at x = 10. Keeping the world place gives 1,
  // keeping the local one gives 10 + 1 = 11.
  GameObjectPooler world(number, {.KeepsPosition = Keep::World});
  GameObjectPooler local(number, {.KeepsPosition = Keep::Local});
  EXPECT_EQ(world.SpawnFromPool(&canvas)->transform().position(), Vec3(1, 0, 0));
  EXPECT_EQ(local.SpawnFromPool(&canvas)->transform().position(), Vec3(11, 0, 0));
  // An explicit position and scale are taken as local to the parent, even in a pool that keeps
  // world positions.
  const Transform& given = world.SpawnFromPool(&canvas, true, Vec3{0, 2, 0}, Vec3{3, 3, 3})->transform();
  EXPECT_EQ(given.localPosition(), Vec3(0, 2, 0));
  EXPECT_EQ(given.localScale(), Vec3(3, 3, 3));
}

TEST_F(GameObjectPoolerTest, NobodyGetsAnInstanceThatAnotherHasOrThatIsDestroyed) {
  GameObjectPooler pool(number, {.InitialCount = 2});
  SceneObject& twice = *pool.SpawnFromPool(&canvas);
  pool.ReturnToPool(twice);
  // The second return must be ignored; otherwise two callers could be handed the same object.
  pool.ReturnToPool(twice);
  // This is the instance that was never handed out, since the returned one is placed behind it.
  // The pool has to skip it when it spawns again.
  pool.GetParent()->child(0).destroy();
  EXPECT_EQ(pool.SpawnFromPool(&canvas), &twice);
  SceneObject* const next = pool.SpawnFromPool(&canvas);
  EXPECT_NE(next, &twice);
  frames();
  EXPECT_EQ(canvas.childCount(), 2);
}

// Clearing destroys the two idle instances only. The one in use can still come back afterwards and
// be handed out again.
TEST_F(GameObjectPoolerTest, ClearingSparesWhatIsHandedOut) {
  GameObjectPooler pool(number, {.InitialCount = 3});
  SceneObject& out = *pool.SpawnFromPool(&canvas);
  pool.ClearPool();
  frames();
  EXPECT_EQ(pool.GetParent()->childCount(), 0);
  pool.ReturnToPool(out);
  EXPECT_EQ(pool.SpawnFromPool(&canvas), &out);
}

TEST_F(GameObjectPoolerTest, EndsWithItsHolder) {
  GameObjectPooler pool(number, {});
  // It lives below the canvas, so it outlives the holder.
  const Ref<SceneObject> out = pool.SpawnFromPool(&canvas);
  pool.GetParent()->destroy();
  // The plain spawn reports the dead pool with null, the typed one by throwing, so callers of the
  // plain form must check.
  EXPECT_FALSE(pool.SpawnFromPool(&canvas));
  EXPECT_THROW(pool.SpawnFromPool<Poolable>(&canvas), NotFoundError);
  // With no holder to go back to, a returned instance is destroyed instead of being left in the
  // scene.
  pool.ReturnToPool(*out);
  frames();
  EXPECT_FALSE(out);
}

TEST_F(GameObjectPoolerTest, AnAssetSharesOnePoolForEachTemplate) {
  auto& shared = Asset::create<GameObjectPoolerAsset>("Shared");
  shared.Initialize(&canvas);
  const auto pool = shared.GetGameObjectPooler(number);
  SceneObject* const holder = pool->GetParent();
  EXPECT_EQ(holder->parent(), &canvas);
  EXPECT_EQ(shared.GetGameObjectPooler(number), pool);

  const Ref<SceneObject> idle = pool->SpawnFromPool(&canvas);
  pool->ReturnToPool(*idle);
  // Idle instances go, but the holder stays, and the next request for the same template finds it
  // again.
  shared.ClearAllPoolers();
  frames();
  EXPECT_FALSE(idle);
  EXPECT_EQ(shared.GetGameObjectPooler(number)->GetParent(), holder);

  // A cached pool whose holder is gone must be replaced, or later spawns from it would yield null.
  holder->destroy();
  EXPECT_NE(shared.GetGameObjectPooler(number)->GetParent(), holder) << "its scene may have been unloaded";
}

TEST_F(GameObjectPoolerTest, AnAuthoredPoolBeginsWithItsChildren) {
  write("Number.json", R"({"name": "Number", "components": [{"type": "Poolable"}]})");
  write("Shared.json", R"({"type": "GameObjectPoolerAsset"})");
  write("resources/Own.json",
        R"({"components": [{"type": "GameObjectPoolerComponent", "_objectToPool": "@Number"}],
    "children": [{"name": "a", "components": [{"type": "Poolable"}]}, {"name": "Frame"},
                 {"name": "b", "components": [{"type": "Poolable"}]}]})");
  write("resources/Borrowed.json", R"({"components": [{"type": "GameObjectPoolerComponent",
    "_objectToPool": "@Number", "_sharedGameObjectPoolerAsset": "@Shared"}],
    "children": [{"name": "c", "components": [{"type": "Poolable"}]}]})");
  // Spawns three instances, one more than "Own" has poolable children, so that the last name shows
  // where new ones come from.
  const auto namesFrom = [&](const char* file) {
    auto& pool = *instantiate(*ResourceFolder::load<SceneObject>(file)).find<GameObjectPoolerComponent>();
    std::string names;
    for (int i = 0; i < 3; ++i) names += pool.SpawnFromPool(&canvas)->name() + " ";
    return names + pool.GetGameObjectPooler().GetParent()->name();
  };
  // "Frame" has no Poolable and is passed over. The component's own object serves as the holder.
  EXPECT_EQ(namesFrom("Own"), "a b Number(Clone) Own(Clone)");
  // With a shared asset the child "c" moves into the common pool, whose holder is named after the
  // template.
  EXPECT_EQ(namesFrom("Borrowed"), "c Number(Clone) Number(Clone) Number-Pool");
}

}  // namespace
}  // namespace Tessarin
