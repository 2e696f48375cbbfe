/*
 * Checks what stays intact, and what can still change, while objects and components end. destroy()
 * is a request that the next frame carries out: it calls disabled and destroyed, and frees the
 * objects afterwards, which the tests see by their Refs turning false. Reactions of witnesses
 * change the scene in the middle of this. The last test ends the whole loop in place of a frame.
 */
#include "engine/scene/Destruction.h"

#include "engine/scene/SceneTest.h"

namespace engine {
namespace {

class DestructionTest : public SceneTest {};

TEST_F(DestructionTest, EverythingIsWholeUntilAllCallbacksHaveRun) {
  SceneObject& parent = SceneObject::create("parent");
  SceneObject& child = parent.addChild("child");
  child.add<Witness>();
  const Ref<Witness> other = &SceneObject::create("other").add<Witness>();
  parent.add<Witness>().on["destroyed"] = [&](Witness& self) {
    // The other object has already heard its destroyed callback at this point, but its memory must
    // outlive the callbacks of the whole batch.
    EXPECT_TRUE(other);
    EXPECT_EQ(self.object().findChild("child"), &child);
  };
  heard();
  child.destroy();  // before its parent
  other->object().destroy();
  parent.destroy();
  EXPECT_TRUE(other);
  frames();
  EXPECT_FALSE(other);
  // The child was requested first and yet ends together with its parent, after the other object.
  // Within a tree, each disabled comes before the first destroyed, and nobody is called twice.
  EXPECT_EQ(heard(), (Heard{"other disabled", "other destroyed", "parent disabled", "child disabled",
                            "parent destroyed", "child destroyed"}));
}

TEST_F(DestructionTest, TakesOneComponentAndLeavesTheObject) {
  SceneObject& object = SceneObject::create("object");
  auto& gone = object.add<Witness>();
  gone.label = "(gone)";
  auto& stays = object.add<Witness>();
  heard();
  gone.destroy();
  frames();
  EXPECT_EQ(heard(), (Heard{"object(gone) disabled", "object(gone) destroyed"}));
  // The search finds the remaining component alone, so the destroyed one has also left its
  // object's list.
  EXPECT_EQ(object.findAll<Component>(), std::vector<Component*>{&stays});
}

TEST_F(DestructionTest, ChangesWhileObjectsEnd) {
  SceneObject& holder = SceneObject::create("holder");
  SceneObject& elsewhere = SceneObject::create("elsewhere");
  SceneObject& pooled = SceneObject::create("pooled");
  pooled.add<Witness>();
  SceneObject& child = holder.addChild("child");
  const Ref<SceneObject> refs[] = {&holder, &pooled, &child};
  // Runs when the holder has begun to end but has not been destroyed yet. What is below the holder
  // at that moment shares its fate, whichever way it is moved now.
  holder.add<Witness>().on["disabled"] = [&](Witness& self) {
    self.object().setActive(true);                  // too late
    self.object().addChild("new").add<Witness>();   // never called
    pooled.setParent(&self.object(), Keep::Local);  // shares its end
    child.setParent(&elsewhere, Keep::Local);       // doesn't escape it
  };
  heard();
  holder.destroy();
  frames();
  // The pooled object joined late but still hears both calls, and is destroyed before the holder.
  // The new witness was never created and therefore hears nothing.
  EXPECT_EQ(heard(), (Heard{"holder disabled", "pooled disabled", "pooled destroyed", "holder destroyed"}));
  for (const auto& ref : refs) EXPECT_FALSE(ref);
  EXPECT_EQ(elsewhere.childCount(), 0);
}

TEST_F(DestructionTest, WhatTheLastCallbacksDestroyGoesAFrameLater) {
  SceneObject& second = SceneObject::create("second");
  second.add<Witness>();
  SceneObject& first = SceneObject::create("first");
  // This request arrives while a batch is being carried out, so it waits for the next frame and
  // doesn't extend the current one.
  first.add<Witness>().on["destroyed"] = [&](Witness&) { second.destroy(); };
  heard();
  first.destroy();
  frames();
  EXPECT_EQ(heard(), (Heard{"first disabled", "first destroyed"}));
  frames();
  EXPECT_EQ(heard(), (Heard{"second disabled", "second destroyed"}));
}

TEST_F(DestructionTest, ReachesATemplateThatIsGone) {
  auto tree = std::make_unique<SceneObject>("template");
  tree->addChild("child").destroy();
  // Frees the child before the frame that would carry out its destroy(), so the frame meets a
  // request whose object no longer exists.
  tree.reset();
  frames();
}

TEST_F(DestructionTest, AtTheProgramsEndNothingNewBegins) {
  SceneObject::create("first").add<Witness>().on["destroyed"] = [](Witness&) {
    // The object made here must neither be heard nor remain in a scene after the shutdown.
    SceneObject::create("new").add<Witness>();
  };
  // Surviving scene loads doesn't mean surviving the loop: no scene is left below.
  SceneObject::create("survivor").surviveSceneLoads();
  heard();
  Loop::shutDown();
  EXPECT_EQ(heard(), (Heard{"first disabled", "first destroyed"}));
  EXPECT_EQ(Scenes::count(), 0);
  EXPECT_FALSE(Scenes::find<Component>());
}

}  // namespace
}  // namespace engine
