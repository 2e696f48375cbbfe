/*
 * Checks how scenes are loaded, made active, unloaded and emptied, and when their objects hear of
 * it. A single load from outside the callbacks replaces everything at once, whereas loadEmpty()
 * and unload() change the scene count immediately but leave the objects whole until the frame
 * ends. Refs and searches show which objects and scenes still exist in between.
 */
#include "engine/scene/Scenes.h"

#include "engine/scene/SceneTest.h"

namespace engine {
namespace {

class ScenesTest : public SceneTest {
 protected:
  // Builds one root that is in no scene yet, so its witness is first heard when a load places it.
  static SceneContent witness(std::string name) {
    SceneContent content;
    content.push_back(std::make_unique<SceneObject>(std::move(name)));
    content.back()->add<Witness>();
    return content;
  }
};

TEST_F(ScenesTest, NewObjectsStandInTheActiveScene) {
  SceneObject& early = SceneObject::create("early");
  EXPECT_EQ(Scenes::active().name(), "Empty");
  Scene& map = Scenes::load("map", {}, LoadMode::Additive);
  // An additive load doesn't make the new scene the active one. That takes setActive().
  EXPECT_EQ(SceneObject::create("x").scene(), early.scene());
  EXPECT_TRUE(Scenes::setActive(&map));
  EXPECT_EQ(SceneObject::create("y").scene(), &map);
  EXPECT_EQ(Scenes::count(), 2);
}

TEST_F(ScenesTest, ASingleLoadDestroysEverythingButSurvivors) {
  Scenes::load("old", witness("old"), LoadMode::Single);
  SceneObject& survivor = SceneObject::create("survivor");
  survivor.add<Witness>();
  survivor.surviveSceneLoads();
  heard();
  const Scene& scene = Scenes::load("new", witness("new"), LoadMode::Single);
  // No frame has run: the old content ends inside load(), before the new content is created.
  EXPECT_EQ(heard(), (Heard{"old disabled", "old destroyed", "new created", "new enabled"}));
  EXPECT_EQ(&Scenes::active(), &scene);
  EXPECT_EQ(Scenes::count(), 1);

  Scenes::loadEmpty(LoadMode::Single);
  EXPECT_EQ(Scenes::active().name(), "Empty");
  EXPECT_EQ(Scenes::count(), 1);
  // The scene was replaced at once, but its objects hear of their end in the next frame.
  EXPECT_EQ(heard(), Heard{});
  frames();
  EXPECT_EQ(heard(), (Heard{"new disabled", "new destroyed"}));
  // The one that remains belongs to the survivor, which came through both loads.
  EXPECT_EQ(Scenes::findAll<Witness>().size(), 1U);
}

TEST_F(ScenesTest, ACallbackCannotReplaceItsOwnScene) {
  SceneObject::create("object").add<Walker>().on["update"] = [](Witness&) {
    // Replacing the scene at once would free the object whose update is still running. loadEmpty()
    // is accepted because it leaves the objects until the frame ends.
    EXPECT_THROW(Scenes::load("new", {}, LoadMode::Single), StateError);
    Scenes::loadEmpty(LoadMode::Single);
  };
  frames();
  EXPECT_FALSE(Scenes::find<Component>());
}

TEST_F(ScenesTest, AnUnloadedSceneStaysWholeUntilTheFrameEnds) {
  Scenes::loadEmpty(LoadMode::Additive);
  const Ref<Scene> scene = &Scenes::load("map", witness("map"), LoadMode::Additive);
  // Makes the scene that is about to go the active one, so that another has to take its place.
  Scenes::setActive(scene);
  Scenes::unload(*scene);
  EXPECT_TRUE(scene);
  EXPECT_FALSE(scene->loaded());
  // An unloaded scene that still exists is refused with false. Once it is freed the Ref is null,
  // which throws.
  EXPECT_FALSE(Scenes::setActive(scene));
  EXPECT_EQ(Scenes::active().name(), "Empty");
  EXPECT_EQ(Scenes::count(), 1);
  EXPECT_TRUE(Scenes::find<Witness>());
  frames();
  EXPECT_FALSE(scene);
  EXPECT_THROW(Scenes::setActive(scene), ArgumentError);
  EXPECT_FALSE(Scenes::find<Witness>());
}

TEST_F(ScenesTest, ObjectsMoveBetweenScenes) {
  Scene& from = Scenes::load("from", witness("pool"), LoadMode::Additive);
  Scene& to = Scenes::load("to", {}, LoadMode::Additive);
  SceneObject& pool = *from.roots().front();
  heard();
  // Moves the object out before its old scene goes. The move itself is silent too: nothing is
  // disabled or enabled.
  pool.moveTo(to);
  Scenes::unload(from);
  frames();
  EXPECT_EQ(heard(), Heard{});
  EXPECT_EQ(to.roots(), std::vector<SceneObject*>{&pool});
}

}  // namespace
}  // namespace engine
