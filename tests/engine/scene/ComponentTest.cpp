/*
 * Drives components through frames and compares what they hear with the expected order. Witnesses
 * append their calls to one shared list, and heard() empties it while returning it, so an
 * expectation covers just the calls since the list was last read. Creation and enabling are heard
 * inside the call that causes them, while start and destruction wait for a frame. The later tests
 * leave the list aside and follow routines and tasks, whose end depends on the object or the
 * component that they belong to.
 */
#include "engine/scene/Component.h"

#include "engine/device/Device.h"
#include "engine/scene/SceneTest.h"
#include "engine/tasks/Routine.h"

namespace engine {
namespace {

class ComponentTest : public SceneTest {};

TEST_F(ComponentTest, HearsItsCallbacksInOrder) {
  SceneObject& hero = SceneObject::create("hero");
  hero.add<Walker>();
  // Both calls come from within add(), before any frame has run.
  EXPECT_EQ(heard(), (Heard{"hero created", "hero enabled"}));
  frames();
  EXPECT_EQ(heard(), (Heard{"hero start", "hero fixed", "hero update", "hero late"}));
  frames();
  EXPECT_EQ(heard(), (Heard{"hero fixed", "hero update", "hero late"}));
  hero.destroy();
  // A second request changes nothing: the callbacks below are heard once.
  hero.destroy();
  EXPECT_EQ(heard(), Heard{});
  frames();
  // The frame ends the object without another fixed step or update, because it was destroyed
  // before the frame began.
  EXPECT_EQ(heard(), (Heard{"hero disabled", "hero destroyed"}));
}

TEST_F(ComponentTest, IsCreatedWhenItsObjectIsFirstActive) {
  SceneObject& parent = SceneObject::create("parent");
  // Below an inactive parent the child isn't active either, so the components added to it are not
  // created yet.
  parent.setActive(false);
  SceneObject& child = parent.addChild("child");
  auto& hidden = child.add<Witness>();
  auto& off = child.add<Witness>();
  off.label = "(off)";
  off.setEnabled(false);
  EXPECT_EQ(heard(), Heard{});
  parent.setActive(true);
  // Being created depends on the object alone, being enabled also on the component: the
  // switched-off witness hears the first but not the second.
  EXPECT_EQ(heard(), (Heard{"child created", "child enabled", "child(off) created"}));
  parent.setActive(false);
  off.setEnabled(true);
  hidden.setEnabled(false);
  // This comes from switching the parent off. The two setEnabled() calls after it are silent,
  // since below an inactive parent neither component is in effect.
  EXPECT_EQ(heard(), Heard{"child disabled"});
  parent.setActive(true);
  // Created is not repeated when the object becomes active again, and the other witness stays
  // silent because it was disabled in the meantime.
  EXPECT_EQ(heard(), Heard{"child(off) enabled"});
}

TEST_F(ComponentTest, WithoutHavingBeenActiveHearsNothing) {
  SceneObject& parent = SceneObject::create("parent");
  parent.setActive(false);
  parent.addChild("child").add<Walker>();
  frames();
  // A component that was never created hears neither disabled nor destroyed.
  parent.destroy();
  frames();
  EXPECT_EQ(heard(), Heard{});
}

TEST_F(ComponentTest, ThatDisablesItselfWhileBeingCreatedHearsNoEnabled) {
  SceneObject& object = SceneObject::create("object");
  object.setActive(false);
  // Whether to enable is decided after onCreated has returned, so this witness stops at "created".
  object.add<Witness>().on["created"] = [](Witness& self) { self.setEnabled(false); };
  auto& flickering = object.add<Witness>();
  flickering.label = "(flickering)";
  // Switching off and on again within onCreated leaves no trace: one enabled follows, and no
  // disabled.
  flickering.on["created"] = [](Witness& self) {
    self.setEnabled(false);
    self.setEnabled(true);
  };
  object.setActive(true);
  EXPECT_EQ(heard(), (Heard{"object created", "object(flickering) created", "object(flickering) enabled"}));
}

TEST_F(ComponentTest, AnErrorEndsOnlyOneCallback) {
  SceneObject& object = SceneObject::create("object");
  object.setActive(false);
  auto& walker = object.add<Walker>();
  const std::pair<const char*, const char*> callbacks[] = {
      {"created", "onCreated"}, {"enabled", "onEnabled"},   {"start", "onStart"},
      {"update", "onUpdate"},   {"disabled", "onDisabled"}, {"destroyed", "onDestroyed"}};
  for (const auto& [event, callback] : callbacks) {
    // hear() records the event before it runs the reaction, so a callback that throws still
    // appears in the list.
    walker.on[event] = [](Witness&) { throw Error("no"); };
    log.expect("Walker::" + std::string(callback) + " of \"object\" failed");
  }
  object.setActive(true);
  frames();
  object.destroy();
  frames();
  // The failed onEnabled doesn't leave the component disabled: it goes on to start and update, and
  // hears disabled at its end.
  EXPECT_EQ(heard(), (Heard{"object created", "object enabled", "object start", "object fixed",
                            "object update", "object late", "object disabled", "object destroyed"}));
}

TEST_F(ComponentTest, ChangesDuringAPass) {
  SceneObject& first = SceneObject::create("first");
  auto& walker = first.add<Walker>();
  SceneObject& destroyed = SceneObject::create("destroyed");
  // The walker sits on a child, which shows that destroying an object also ends what is below it.
  destroyed.addChild("child").add<Walker>();
  SceneObject& off = SceneObject::create("off");
  off.add<Walker>();
  SceneObject& on = SceneObject::create("on");
  on.add<Walker>().setEnabled(false);
  frames();
  // Drops the calls of the setup and of the first frame, so that the starts are out of the way.
  heard();

  // The first object is updated before the others, so these changes meet walkers that are still
  // waiting for their update in the same pass.
  walker.on["update"] = [&](Witness&) {
    destroyed.destroy();
    off.setActive(false);
    on.find<Walker>()->setEnabled(true);
    SceneObject::create("new").add<Walker>();
  };
  frames();
  // Without this the reaction would run again in the next frame and create another object.
  walker.on.clear();
  // The destroyed child and the switched-off walker miss the rest of the frame at once. Those that
  // were enabled or created during the pass join in the next frame. The child's last callbacks
  // come after the late updates.
  EXPECT_EQ(heard(),
            (Heard{"first fixed", "child fixed", "off fixed", "first update", "off disabled", "on enabled",
                   "new created", "new enabled", "first late", "child disabled", "child destroyed"}));
  off.setActive(true);
  heard();
  frames();
  // Both starts come before the first fixed step. The walker that was off and on again doesn't
  // start a second time and keeps its place ahead of the newer ones.
  EXPECT_EQ(heard(), (Heard{"on start", "new start", "first fixed", "off fixed", "on fixed", "new fixed",
                            "first update", "off update", "on update", "new update", "first late", "off late",
                            "on late", "new late"}));
}

TEST_F(ComponentTest, HearsWhatHappensToTheGame) {
  // Derives from Witness and not from Walker, so that the frame adds no steps or updates to the
  // list.
  struct Listener : Witness {
    void onFocus(bool hasFocus) override { hear(hasFocus ? "focus" : "no focus"); }
    void onPause(bool paused) override { hear(paused ? "paused" : "resumed"); }
    void onQuit() override { hear("quit"); }
  };
  SceneObject::create("object").add<Listener>();
  heard();
  for (const auto notice : {DeviceNotice::FocusLost, DeviceNotice::Paused, DeviceNotice::Resumed,
                            DeviceNotice::FocusGained, DeviceNotice::Quit})
    Device::notify(notice);
  frames();
  EXPECT_EQ(heard(),
            (Heard{"object no focus", "object paused", "object resumed", "object focus", "object quit"}));
}

// Its number tells how far a routine got: shine() counts its parts and leaves -1 when it is ended,
// close() leaves 10 before its yield and would leave 20 after it.
struct Lamp : Component {
  int lit = 0;
  Steps shine() {
    // The loop below never finishes, so this runs when the suspended routine is destroyed from
    // outside.
    OnExit done{[this] { lit = -1; }};
    for (;;) {
      ++lit;
      co_yield frame;
    }
  }
  Steps close() {
    object().setActive(false);
    lit = 10;
    co_yield frame;
    lit = 20;
  }
  Task<> wait() {
    for (;;) co_await nextFrame();
  }
};

TEST_F(ComponentTest, ItsRoutinesEndWithItsObjectNotWithItself) {
  SceneObject& object = SceneObject::create("object");
  auto& lamp = object.add<Lamp>();
  lamp.startRoutine(lamp.shine());
  lamp.setEnabled(false);
  frames();
  // The first part runs inside startRoutine() and makes it 1, the frame makes it 2. Disabling the
  // component didn't stop the routine.
  EXPECT_EQ(lamp.lit, 2);
  object.setActive(false);
  // Switching the object off ends the routine at once, without waiting for a frame.
  EXPECT_EQ(lamp.lit, -1);
  object.setActive(true);
  frames();
  // An ended routine is not resumed when its object becomes active again.
  EXPECT_EQ(lamp.lit, -1);
}

TEST_F(ComponentTest, ARoutineThatSwitchesItsObjectOffFinishesItsPart) {
  auto& lamp = SceneObject::create("object").add<Lamp>();
  const auto routine = lamp.startRoutine(lamp.close());
  // The routine switched its object off before it set this value, so its code ran on to the next
  // yield although it had already been ended.
  EXPECT_EQ(lamp.lit, 10);
  EXPECT_TRUE(routine->ended());
  log.expect("a routine was not started");
  // On an inactive object startRoutine() logs an error and returns nothing, so callers have to
  // check the result.
  EXPECT_FALSE(lamp.startRoutine(lamp.shine()));
}

TEST_F(ComponentTest, ItsTasksEndCancelledWhenItIsDestroyed) {
  auto& lamp = SceneObject::create("object").add<Lamp>();
  const Ref<Lamp> ref = &lamp;
  // Waits without end, so that nothing but the destruction can complete it. The test holds the
  // task itself and can still ask for its status when the component is gone.
  const Task<> task = lamp.wait();
  lamp.destroy();
  frames();
  EXPECT_FALSE(ref);
  EXPECT_EQ(task.status(), TaskStatus::Cancelled);
}

}  // namespace
}  // namespace engine
