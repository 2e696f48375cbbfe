/*
 * Makes random changes to scenes, both between frames and from within callbacks, and lets each
 * component check its own callbacks against a small state machine. Chaos picks the changes and
 * holds weak references to the objects, while Subjects call back into it through a global pointer,
 * so changes nest. The seed decides the choices, so that a failing run can be repeated. At the end
 * of a run the count of living components must be back at zero.
 */
#include "engine/maths/Random.h"
#include "engine/scene/SceneTest.h"
#include "engine/tasks/Routine.h"

// Changes scenes at random, also from within the callbacks, and checks what every component hears.
namespace engine {
namespace {

// An object counts as above itself, so this one test rules out both being one's own parent and
// forming a ring.
bool isAbove(const SceneObject& object, const SceneObject& other) {
  return &object == &other || (other.parent() && isAbove(object, *other.parent()));
}

struct Chaos {
  explicit Chaos(int seed) : random(seed) {}
  Random random;
  int depth = 0;  // callbacks that change things from within callbacks
  int alive = 0;
  // The entries turn null when their objects are freed, and any() removes them before it picks.
  std::vector<Ref<SceneObject>> objects;

  // Excludes the end: below(2) gives 0 or 1.
  int below(int end) { return random.intIn(0, end); }
  SceneObject* any() {
    std::erase(objects, nullptr);
    return objects.empty() ? nullptr
                           : objects[static_cast<std::size_t>(below(static_cast<int>(objects.size())))].get();
  }
  bool coin() { return below(2) == 0; }
  void add(SceneObject* parent);
  void change();
};
// Has to point to the current run from the first Subject's constructor to the last one's
// destructor, as both change its count.
Chaos* chaos = nullptr;

struct Subject : Component {
  // The allowed way is New, Off, then On and Off in turns, and from Off to Gone.
  enum { New, Off, On, Gone } state = New;

  Subject() { ++chaos->alive; }
  ~Subject() override {
    // New is allowed for components whose object was never active. Being freed as Off or On would
    // mean that a callback was left out.
    EXPECT_TRUE(state == New || state == Gone);
    --chaos->alive;
  }
  void maybeChange() {
    // One call in four changes something. The limit of three levels keeps changes that cause
    // callbacks that cause changes from going on without end.
    if (chaos->depth < 3 && chaos->below(4) == 0) {
      ++chaos->depth;
      chaos->change();
      --chaos->depth;
    }
  }
  void onCreated() override {
    EXPECT_EQ(state, New);
    EXPECT_TRUE(object().active());
    // Set before the change, because the change may lead to the next callback of this same
    // component.
    state = Off;
    maybeChange();
  }
  void onEnabled() override {
    EXPECT_EQ(state, Off);
    EXPECT_TRUE(activeAndEnabled());
    state = On;
    maybeChange();
  }
  void onUpdate() override {
    EXPECT_EQ(state, On);
    EXPECT_TRUE(activeAndEnabled());
    maybeChange();
  }
  void onDisabled() override {
    EXPECT_EQ(state, On);
    state = Off;
    maybeChange();
  }
  void onDestroyed() override {
    EXPECT_EQ(state, Off);
    state = Gone;
    maybeChange();
  }
  Steps wander() {
    // Also changes the scene while the routine is being ended, for instance in the middle of
    // switching its object off.
    const OnExit done([this] { maybeChange(); });
    for (;;) {
      maybeChange();
      co_yield frame;
    }
  }
};

void Chaos::add(SceneObject* parent) {
  auto tree = std::make_unique<SceneObject>("tree");
  tree->add<Subject>().setEnabled(coin());
  tree->addChild("child").add<Subject>();
  objects.emplace_back(tree.get());
  objects.emplace_back(&tree->child(0));
  if (parent)
    parent->addChild(std::move(tree));
  else
    Scenes::active().add(std::move(tree));
}

void Chaos::change() {
  SceneObject* const object = any();
  SceneObject* const parent = coin() ? any() : nullptr;
  // Below 60 known objects a third of the calls add a tree of two. Above that the number grows
  // only by the components of case 2, until objects end.
  if (!object || (objects.size() < 60 && below(3) == 0)) return add(parent);
  const bool isAllowed = !parent || !isAbove(*object, *parent);
  switch (below(10)) {
    case 0: return object->destroy();
    case 1: return object->setActive(coin());
    case 2: return void(object->add<Subject>());
    // A child is left alone; only roots are made survivors.
    case 3: return object->parent() ? void() : object->surviveSceneLoads();
    // Rare, since it ends almost everything. It uses loadEmpty() because load() in single mode
    // throws when it is called from a callback.
    case 4: return below(10) == 0 ? void(Scenes::loadEmpty(LoadMode::Single)) : void();
    case 5:
    case 6: return isAllowed ? object->setParent(parent, Keep::World) : void();
    // The values 7 to 9 go on to a component of the object.
    default: break;
  }
  Subject* const subject = object->find<Subject>();
  if (!subject) return;
  switch (below(3)) {
    case 0: return subject->destroy();
    case 1: return subject->setEnabled(coin());
    default: return void(subject->startRoutine(subject->wander()));
  }
}

class SceneTorture : public SceneTest {};  // errors in the log fail it

TEST_F(SceneTorture, EveryComponentHearsItsCallbacksInOrder) {
  // Stops after the first seed that fails, and the trace names that seed.
  for (int seed = 0; seed < 100 && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Loop::reset();
    Chaos run(seed);
    chaos = &run;
    // Thirty frames with five changes before each make 150 changes, besides those from the
    // callbacks.
    for (int i = 0; i < 30; ++i) {
      for (int j = 0; j < 5; ++j) run.change();
      Loop::frame(0.05);
    }
    // Frees the remaining components while the run still exists, since their last callbacks and
    // destructors use it.
    Loop::reset();
    EXPECT_EQ(run.alive, 0);
  }
}

}  // namespace
}  // namespace engine
