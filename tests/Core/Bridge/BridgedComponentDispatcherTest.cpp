/*
 * Creates components on scene objects and checks which of them reach the controllers registered
 * with the dispatcher. A controller registers through its constructor, collects the living
 * components of its type and hears of their start, enabling and disabling. The tests also cover
 * changes in the middle of a notification and disposal in either order.
 */
#include "Core/Bridge/BridgedComponentDispatcher.h"

#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

struct Crate : BridgedComponent {};
// Stands for a derived component, which a controller of Crate must receive too; Door is unrelated
// and must be left out.
struct IronCrate : Crate {};
struct Door : BridgedComponent {};

class Crates final : public BridgedComponentCollectionController<Crate>,
                     public IComponentStartListener<Crate>,
                     public IComponentEnableEventsListener<Crate> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
  void OnComponentStart(Crate&) override { heard += "start "; }
  void OnComponentEnable(Crate& crate) override {
    heard += "enable ";
    if (onEnable) onEnable(crate);
  }
  void OnComponentDisable(Crate&) override { heard += "disable "; }

  std::string heard;
  // Runs inside the enable notification, so a test can create components while the dispatcher is
  // still telling its listeners.
  std::function<void(Crate&)> onEnable;
};

class BridgedComponentDispatcherTest : public engine::LoopTest {
 protected:
  std::shared_ptr<BridgedComponentDispatcher> dispatcher = std::make_shared<BridgedComponentDispatcher>();
  std::shared_ptr<Crates> crates = std::make_shared<Crates>(dispatcher.get());
};

TEST_F(BridgedComponentDispatcherTest, AControllerKnowsTheComponentsOfItsTypeThatLive) {
  dispatcher->Register<Crate>(*crates);  // twice is once
  SceneObject& object = SceneObject::create("crates");
  const Ref<Crate> iron = &object.add<IronCrate>();
  object.add<Door>();
  EXPECT_EQ(crates->GetItems(), std::vector{iron});
  const auto late = std::make_shared<Crates>(dispatcher.get());
  frames();
  object.setActive(false);
  EXPECT_EQ(crates->GetItems(), std::vector{iron});
  // Enabling is heard at once and the start with the next frame. Each comes a single time despite
  // the double registration, and a disabled crate stays in the list until it is destroyed.
  EXPECT_EQ(crates->heard, "enable start disable ");

  object.destroy();
  frames();
  EXPECT_TRUE(crates->GetItems().empty());
  EXPECT_TRUE(late->GetItems().empty());
}

TEST_F(BridgedComponentDispatcherTest, AListenerMayCreateComponents) {
  const auto second = std::make_shared<Crates>(dispatcher.get());
  crates->onEnable = [](Crate& crate) {
    // The name check stops the recursion: "inner" is enabled through the same hook and creates
    // nothing.
    if (crate.object().name() == "first") SceneObject::create("inner").add<Crate>();
  };
  SceneObject::create("first").add<Crate>();
  EXPECT_EQ(crates->GetItems().size(), 2);
  EXPECT_EQ(second->GetItems().size(), 2);
  // Two crates give exactly two notifications, so the nested one is neither lost nor repeated. No
  // frame has run, hence no "start".
  EXPECT_EQ(second->heard, "enable enable ");
}

TEST_F(BridgedComponentDispatcherTest, WhoeverIsDisposedHearsNothing) {
  const auto other = std::make_shared<Crates>(dispatcher.get());
  crates->Dispose();
  crates->Dispose();
  SceneObject::create("crate").add<Crate>();
  EXPECT_TRUE(crates->GetItems().empty());
  EXPECT_EQ(other->GetItems().size(), 1);
  EXPECT_THROW(dispatcher->Unregister<Door>(*other), NotFoundError);

  // Once the dispatcher is disposed, new crates go unreported, but the list that a controller
  // already has stays. Disposing the controller afterwards must still work.
  dispatcher->Dispose();
  SceneObject::create("crate").add<Crate>();
  EXPECT_EQ(other->GetItems().size(), 1);
  other->Dispose();
  dispatcher->Dispose();
}

}  // namespace
}  // namespace Tessarin
