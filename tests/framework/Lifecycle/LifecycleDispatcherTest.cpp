/*
 * Registers small listeners with a dispatcher and checks whom it calls, in which order and how
 * often. All listeners append to one string, so the order of calls can be read from it. The tests
 * cover weights, registration for single notifications, changes made in the middle of a
 * notification, and errors. The dispatcher doesn't own its listeners; the fixture keeps them
 * alive.
 */
#include "framework/Lifecycle/LifecycleDispatcher.h"

#include "Utilities/Logging/TessarinLogger.h"
#include "framework/Logger/LogHandler.h"
#include "support/LoopTest.h"

namespace Aldoran {
namespace {

// Says its name when it is called, and does what else a test wants.
class Listener : public Service, public IUpdateListener, public IPauseListener, public IUnpauseListener {
 public:
  Listener(std::string& heard, char name) : heard(heard), name(name) {}
  void OnUpdate(float) override {
    heard += name;
    // The action is taken out before it runs, so it happens only once. It also outlives the
    // listener, which one of the actions below releases while it is being called.
    if (onUpdate) std::exchange(onUpdate, nullptr)();
  }
  void OnPause() override { heard += "-pause"; }
  void OnUnpause() override { heard += "-unpause"; }

  std::string& heard;
  char name;
  std::function<void()> onUpdate;
};

class LifecycleDispatcherTest : public LoopTest {
 protected:
  std::shared_ptr<Listener> make(char name) { return std::make_shared<Listener>(heard, name); }
  // Starts from an empty string, so the answer holds the calls of this one update.
  std::string update() {
    heard.clear();
    dispatcher.DispatchUpdate(0.05f);
    return heard;
  }

  LifecycleDispatcher dispatcher;
  // Stands before the listeners because they are made with a reference to it.
  std::string heard;
  std::shared_ptr<Listener> a = make('a'), b = make('b'), c = make('c'), d = make('d');
};

TEST_F(LifecycleDispatcherTest, CallsTheHeavierOnesFirstAndEqualOnesInTheirOrder) {
  EXPECT_TRUE(dispatcher.Register(a.get(), 5));
  EXPECT_TRUE(dispatcher.Register(b.get(), LifecyclePriorityWeight::Update::Highest));
  EXPECT_TRUE(dispatcher.Register(c.get(), 5));
  EXPECT_EQ(update(), "bac");

  // The same weight again changes nothing and answers false.
  EXPECT_FALSE(dispatcher.Register(a.get(), 5)) << "it stays before the others";
  EXPECT_EQ(update(), "bac");
  // A new weight moves the listener behind those that already have it, so b goes from the first
  // place to the last.
  EXPECT_TRUE(dispatcher.Register(b.get(), 5));
  EXPECT_EQ(update(), "acb");
  // A destroyed listener drops out without having been unregistered.
  c = nullptr;
  EXPECT_EQ(update(), "ab") << "nobody is kept alive";
}

TEST_F(LifecycleDispatcherTest, RegistersForEverythingOrForOneNotification) {
  dispatcher.Register(a.get());
  dispatcher.DispatchPause(true);
  dispatcher.DispatchPause(false);
  dispatcher.DispatchFocus(false);
  EXPECT_EQ(heard, "-pause-unpause");

  // Takes away the pause alone; the other notifications, such as the end of the pause, still
  // arrive. A second try finds nothing to remove.
  EXPECT_TRUE(dispatcher.Unregister<IPauseListener>(a.get()));
  EXPECT_FALSE(dispatcher.Unregister<IPauseListener>(a.get()));
  EXPECT_FALSE(dispatcher.Register<IQuitListener>(a.get())) << "it doesn't listen to that";
  heard.clear();
  dispatcher.DispatchPause(true);
  dispatcher.DispatchPause(false);
  EXPECT_EQ(heard, "-unpause");

  EXPECT_TRUE(dispatcher.Unregister(a.get()));
  EXPECT_EQ(update(), "");
  Listener* const none = nullptr;
  EXPECT_FALSE(dispatcher.Register(none));
}

// Whatever a listener changes while it is called, each registered one is called once.
TEST_F(LifecycleDispatcherTest, ListenersMayComeGoAndMoveDuringANotification) {
  // The weights are 3, 2 and 1 for a, b and c. Whoever is removed before its turn isn't called any
  // more. A newcomer is still called in the same round even if its place has already gone by: d
  // with weight 9 gives "abdc" now and "dabc" next time. One that moves isn't called a second
  // time.
  const struct {
    const char* what;
    std::function<void()> change;  // made by b
    const char* heard;
    const char* heardNext;
  } cases[] = {
      {"unregisters itself", [this] { dispatcher.Unregister(b.get()); }, "abc", "ac"},
      {"unregisters an earlier one", [this] { dispatcher.Unregister(a.get()); }, "abc", "bc"},
      {"unregisters a later one", [this] { dispatcher.Unregister(c.get()); }, "ab", "ab"},
      {"brings one in before", [this] { dispatcher.Register(d.get(), 9); }, "abdc", "dabc"},
      {"brings one in behind", [this] { dispatcher.Register(d.get(), 0); }, "abcd", "abcd"},
      {"moves itself behind", [this] { dispatcher.Register(b.get(), 0); }, "abc", "acb"},
      {"moves a later one before", [this] { dispatcher.Register(c.get(), 9); }, "abc", "cab"},
      {"lets go of itself", [this] { b = nullptr; }, "abc", "ac"},
  };
  for (const auto& [what, change, heardNow, heardNext] : cases) {
    // New listeners for each case: the old ones are released here, and their registrations go with
    // them.
    for (auto* each : {&a, &b, &c, &d}) *each = make("abcd"[each - &a]);
    int weight = 4;
    for (const auto& each : {a, b, c}) dispatcher.Register(each.get(), static_cast<float>(--weight));
    b->onUpdate = change;
    EXPECT_EQ(update(), heardNow) << what;
    // The change was made in the first round, so this one shows the order that it leaves behind.
    EXPECT_EQ(update(), heardNext) << what;
  }
}

TEST_F(LifecycleDispatcherTest, AnErrorIsLoggedAndEndsOnlyThatListenersCall) {
  dispatcher.Register(a.get());
  dispatcher.Register(b.get());
  // Without a logger the error goes nowhere, and b still gets its call.
  a->onUpdate = [] { throw StateError("not for the log"); };
  EXPECT_EQ(update(), "ab") << "also without a logger";

  dispatcher.SetLogger(
      std::make_shared<Tessarin::TessarinLogger>("Lifecycle", std::make_shared<Logger::LogHandler>()));
  a->onUpdate = [] { throw StateError("it hurts"); };
  log.expect("it hurts");
  EXPECT_EQ(update(), "ab");
}

TEST_F(LifecycleDispatcherTest, AWeightThatIsNoNumberComesLast) {
  // NaN equals nothing, not even itself, and would upset a plain comparison. Here it ranks below
  // Lowest, and registering with it again counts as the same weight. Those that have it keep their
  // order, a before c.
  dispatcher.Register(a.get(), NAN);
  dispatcher.Register(b.get(), LifecyclePriorityWeight::Update::Lowest);
  dispatcher.Register(c.get(), NAN);
  EXPECT_FALSE(dispatcher.Register(a.get(), NAN));
  EXPECT_EQ(update(), "bac");
}

}  // namespace
}  // namespace Aldoran
