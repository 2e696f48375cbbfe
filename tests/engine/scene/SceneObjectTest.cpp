/*
 * Checks trees of objects: how they are built and placed, searched, reordered and moved to other
 * parents, and how their transforms follow. Objects from SceneObject::create() stand in the active
 * scene at once. Those made directly belong to the test until they are added to a scene, and their
 * components stay silent until then.
 */
#include "engine/scene/SceneObject.h"

#include "engine/scene/SceneTest.h"

namespace engine {
namespace {

class SceneObjectTest : public SceneTest {};

struct IUsable {
  virtual ~IUsable() = default;
  virtual int use() = 0;
};
struct Tool : Component {};
// IUsable comes first, so the Component part has another address than the Lever. Searches and
// callbacks have to convert the pointer properly, or use() and onUpdate() would be called on the
// wrong address.
struct Lever : IUsable, Tool {  // the component is not what the object begins with
  int updates = 0;
  int use() override { return 7; }
  void onUpdate() override { ++updates; }
};

// Puts a space after each name, also after the last one, hence the trailing spaces in the
// expectations.
std::string names(const std::vector<SceneObject*>& objects) {
  std::string names;
  for (const SceneObject* object : objects) names += object->name() + " ";
  return names;
}

TEST_F(SceneObjectTest, IsBuiltFirstAndPlacedThen) {
  auto tree = std::make_unique<SceneObject>("parent");
  tree->addChild("first").add<Witness>();
  tree->addChild("second").add<Witness>();
  // The first callback already sees the whole tree as active. It switches the second child off
  // before its turn, so that child's witness is never created.
  tree->add<Witness>().on["created"] = [](Witness& self) {
    EXPECT_TRUE(self.object().child(1).active());
    self.object().child(1).setActive(false);
  };
  // The tree is in no scene yet, so a frame doesn't reach it.
  frames();
  EXPECT_EQ(heard(), Heard{});
  Scenes::active().add(std::move(tree));
  EXPECT_EQ(heard(), (Heard{"parent created", "parent enabled", "first created", "first enabled"}));
}

TEST_F(SceneObjectTest, FindsComponentsByClassBaseAndInterface) {
  SceneObject& room = SceneObject::create("room");
  SceneObject& hidden = room.addChild("hidden");
  hidden.setActive(false);
  auto& first = hidden.addChild("box").add<Lever>();
  SceneObject& shelf = room.addChild("shelf");
  auto& second = shelf.add<Lever>();
  SceneObject& end = shelf.addChild("left").addChild("end");

  EXPECT_EQ(shelf.find<Lever>(), &second);
  EXPECT_EQ(shelf.find<Tool>(), &second);
  EXPECT_EQ(shelf.find<IUsable>()->use(), 7);
  // find() looks at the object itself and not at its children.
  EXPECT_EQ(room.find<IUsable>(), nullptr);
  EXPECT_EQ(end.findAbove<Tool>(), &second);
  // The lever in the box comes first in the tree but is skipped, since an ancestor of it is
  // inactive. With Search::All it is the one found.
  EXPECT_EQ(room.findBelow<Tool>(), &second);
  EXPECT_EQ(room.findBelow<Tool>(Search::All), &first);
  EXPECT_EQ(room.findAllBelow<IUsable>(Search::All).size(), 2U);
  // The box is not switched off itself. It is left out because the object where the search begins
  // is inactive.
  EXPECT_EQ(hidden.findBelow<Tool>(), nullptr);
  EXPECT_EQ(Scenes::findAll<Tool>(), std::vector<Tool*>{&second});
  EXPECT_EQ(Scenes::find<IUsable>(Search::All), &first);
}

TEST_F(SceneObjectTest, FindsObjectsByNameAndPath) {
  SceneObject& room = SceneObject::create("room");
  SceneObject& deep = room.addChild("view").addChild("Content");
  SceneObject& late = room.addChild("content");
  // The search goes to any depth and minds the case, so it passes over "Content". Without regard
  // to case it takes that one, since the branch of "view" comes before "content".
  EXPECT_EQ(room.findChild("content"), &late);
  EXPECT_EQ(room.findChild("content", Letters::IgnoreCase), &deep);
  EXPECT_EQ(room.findChild("room"), nullptr);
  EXPECT_EQ(room.childAt("view/Content"), &deep);
  // A path begins at the direct children, and "Content" is one level deeper.
  EXPECT_EQ(room.childAt("Content"), nullptr);
}

TEST_F(SceneObjectTest, KeepsItsChildrenInOrder) {
  SceneObject& list = SceneObject::create("list");
  SceneObject& a = list.addChild("a");
  list.addChild("b");
  list.addChild("c");
  a.setIndex(1);
  // The index is the place after the move: a goes from 0 to 1, and b moves up.
  EXPECT_EQ(names(list.children()), "b a c ");
  list.child(2).setIndex(0);
  EXPECT_EQ(names(list.children()), "c b a ");
  // An index beyond the end means the last place.
  list.child(0).setIndex(100);
  EXPECT_EQ(names(list.children()), "b a c ");
  EXPECT_EQ(a.index(), 1);
}

TEST_F(SceneObjectTest, KeepsTheWorldOrTheLocalPlaceWithANewParent) {
  SceneObject& parent = SceneObject::create("parent");
  // The turn of 90 degrees and the uneven scale make a mix-up of axes show in the numbers below.
  parent.transform().setPosition({10, 0, 0});
  parent.transform().setRotation(Quaternion::about(Vec3::up, 90));
  parent.transform().setLocalScale({2, 2, 4});
  SceneObject& object = SceneObject::create("object");
  object.transform().setPosition({10, 0, 5});
  object.transform().setLocalScale({1, 2, 3});

  object.setParent(&parent, Keep::World);
  EXPECT_EQ(object.transform().position(), (Vec3{10, 0, 5}));
  EXPECT_EQ(object.transform().forward(), Vec3::forward);
  EXPECT_EQ(object.transform().scale(), (Vec3{1, 2, 3}));
  // In the world the object lies 5 ahead of the parent. After the parent's turn that is 5 against
  // its right, and its x scale of 2 makes it -2.5.
  EXPECT_EQ(object.transform().localPosition(), (Vec3{-2.5f, 0, 0}));
  // The object's x axis runs along the parent's z axis, so x is 1 / 4 and z is 3 / 2. The y axis
  // is not turned: 2 / 2.
  EXPECT_EQ(object.transform().localScale(), (Vec3{0.25f, 1, 1.5f}));

  object.setParent(nullptr, Keep::Local);
  // The local numbers are kept and now count from the world's origin.
  EXPECT_EQ(object.transform().position(), (Vec3{-2.5f, 0, 0}));
  EXPECT_EQ(object.scene(), parent.scene());
}

TEST_F(SceneObjectTest, RefusesAPlaceThatNobodyWouldOwn) {
  SceneObject& parent = SceneObject::create("parent");
  SceneObject& child = parent.addChild("child");
  // Stands in no scene and belongs to this function, so it can neither hand itself to a parent nor
  // take over an object that a scene owns.
  SceneObject unplaced("unplaced");
  // A parent below its own child would form a ring that hangs on no scene.
  EXPECT_THROW(parent.setParent(&child, Keep::World), ArgumentError);
  EXPECT_THROW(unplaced.setParent(&parent, Keep::World), StateError);
  EXPECT_THROW(child.setParent(&unplaced, Keep::World), StateError);
  // Without a parent the child would need a scene to become a root in, and its tree has none.
  EXPECT_THROW(unplaced.addChild("x").setParent(nullptr, Keep::World), StateError);
  EXPECT_THROW(unplaced.destroy(), StateError);
  EXPECT_THROW(child.setLayer(32), ArgumentError);
}

TEST_F(SceneObjectTest, TransformsAreMarkedWhenTheyOrAnAncestorChange) {
  SceneObject& parent = SceneObject::create("parent");
  Transform& child = parent.addChild("child").transform();
  // A new transform counts as changed until the mark is cleared.
  EXPECT_TRUE(child.changed());
  child.clearChanged();
  EXPECT_FALSE(child.changed());
  parent.transform().move({0, 0, 1});
  EXPECT_TRUE(child.changed());
  child.clearChanged();
  // The mark belongs to each transform: clearing the child's leaves the parent's.
  EXPECT_TRUE(parent.transform().changed());
}

TEST_F(SceneObjectTest, LookingAlongNothingLeavesItAsItIs) {
  Transform& transform = SceneObject::create("object").transform();
  transform.lookAt({5, 0, 0});
  EXPECT_EQ(transform.forward(), Vec3::right);
  // The target is the object's own place, which gives no direction, so the last rotation has to
  // stay.
  transform.lookAt(transform.position());
  EXPECT_EQ(transform.forward(), Vec3::right);
}

TEST_F(SceneObjectTest, ItsComponentsAreCalledWhateverTheirBasesAre) {
  auto& lever = SceneObject::create("object").add<Lever>();
  frames();
  // The update is called through the Component part, which is not at the start of a Lever.
  EXPECT_EQ(lever.updates, 1);
}

TEST_F(SceneObjectTest, ValidatesEveryComponentOfATree) {
  struct Checked : Component {
    int checks = 0;
    void validate() override { ++checks; }
  };
  SceneObject tree("tree");
  SceneObject& hidden = tree.addChild("hidden");
  hidden.setActive(false);
  auto& checked = hidden.add<Checked>();
  // Reaches components on inactive objects too, and needs no scene.
  tree.validate();
  EXPECT_EQ(checked.checks, 1);
}

}  // namespace
}  // namespace engine
