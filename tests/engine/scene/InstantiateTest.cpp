/*
 * Copies trees of objects and checks what a copy takes over. The originals are local objects
 * outside any scene, so their components hear no callbacks, while a copy is placed in the active
 * scene or below a parent. Authored fields and places are copied, references to something inside
 * the tree are turned to its counterpart in the copy, and references to the outside stay.
 */
#include "engine/scene/Instantiate.h"

#include "engine/reflection/Class.h"
#include "engine/reflection/References.h"
#include "engine/scene/SceneTest.h"

namespace instantiatetest {

struct IRung {
  virtual ~IRung() = default;
};
// Holds the authored fields apart from the component, so that the reflection below can name them
// as a group. The four references cover an interface, an object, a transform and a target outside
// the tree.
struct LadderFields {
  int _height = 1;
  engine::Ref<IRung> _rung;
  engine::Ref<engine::SceneObject> _top;
  engine::Ref<engine::Transform> _foot;
  engine::Ref<engine::SceneObject> _outside;
};
// The values that are not in LadderFields start afresh in a copy.
struct Ladder : engine::Component, IRung, LadderFields {
  int climbed = 0;  // no authored field
  int heightWhenCreated = 0;
  void onCreated() override { heightWhenCreated = _height; }
};

}  // namespace instantiatetest

// Makes the component, its base and its authored fields known to reflection, on which the copying
// of a Ladder relies.
template struct reflect::Class<instantiatetest::Ladder, engine::Component, instantiatetest::LadderFields>;

namespace engine {
namespace {

using instantiatetest::Ladder;
class InstantiateTest : public SceneTest {};

TEST_F(InstantiateTest, CopiesAuthoredFieldsAndKeepsReferencesInsideTheCopy) {
  SceneObject original("ladder");
  SceneObject outside("outside");
  SceneObject& top = original.addChild("top");
  top.setLayer(5);
  top.setActive(false);
  top.transform().setLocalPosition({0, 3, 0});
  auto& rung = top.add<Ladder>();
  rung.setEnabled(false);
  auto& ladder = original.add<Ladder>();
  ladder._height = 3;
  ladder._rung = &rung;
  ladder._top = &top;
  ladder._foot = &original.transform();
  ladder._outside = &outside;
  ladder.climbed = 7;

  auto& copy = instantiate(ladder);
  EXPECT_EQ(copy.object().name(), "ladder(Clone)");
  EXPECT_EQ(copy.object().scene(), &Scenes::active());
  // Still 1 if onCreated ran before the fields were copied. The 3 shows that the copy is complete
  // when its first callback comes.
  EXPECT_EQ(copy.heightWhenCreated, 3);
  EXPECT_EQ(copy.climbed, 0);
  SceneObject& copiedTop = copy.object().child(0);
  EXPECT_EQ(copy._top, &copiedTop);
  // The Ref points to the IRung part of the component, so the copy has to find the same part of
  // the copied Ladder.
  EXPECT_EQ(copy._rung, copiedTop.find<Ladder>());
  EXPECT_EQ(copy._foot, &copy.transform());
  EXPECT_EQ(copy._outside, &outside);
  EXPECT_EQ(copiedTop.name(), "top");
  EXPECT_EQ(copiedTop.layer(), 5);
  EXPECT_FALSE(copiedTop.activeSelf());
  EXPECT_FALSE(copiedTop.find<Ladder>()->enabled());
  EXPECT_EQ(copiedTop.transform().localPosition(), (Vec3{0, 3, 0}));
}

TEST_F(InstantiateTest, BelowAParentTheLocalPlaceStays) {
  SceneObject original("widget");
  original.transform().setLocalPosition({1, 0, 0});
  original.add<Ladder>();
  SceneObject& holder = SceneObject::create("holder");
  holder.transform().setPosition({10, 0, 0});
  holder.setActive(false);
  SceneObject& copy = instantiate(original, &holder);
  // The local 1 is kept below the holder at 10, which makes 11 in the world.
  EXPECT_EQ(copy.transform().position(), (Vec3{11, 0, 0}));
  // The holder is inactive, so onCreated has not run yet. It runs when the holder is switched on
  // and then sees the default height of 1.
  EXPECT_EQ(copy.find<Ladder>()->heightWhenCreated, 0);
  holder.setActive(true);
  EXPECT_EQ(copy.find<Ladder>()->heightWhenCreated, 1);
}

TEST_F(InstantiateTest, ReportsAComponentThatCannotBeCopied) {
  SceneObject original("object");
  original.add<Witness>();
  EXPECT_THROW(instantiate(original), NotFoundError);
  // A copy that fails halfway must not leave a partial object in the scene.
  EXPECT_TRUE(Scenes::active().roots().empty());
}

}  // namespace
}  // namespace engine
