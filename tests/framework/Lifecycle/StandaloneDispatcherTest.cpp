/*
 * Follows notifications from the engine through the dispatcher's scene object to a listener that
 * writes them down. The dispatcher comes from the resolver and makes its object only when somebody
 * registers. The tests check the order within a frame, the device notices, and that the object
 * outlives a scene load and is replaced after it has been destroyed.
 */
#include "framework/Lifecycle/StandaloneDispatcher.h"

#include "engine/scene/Scenes.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Lifecycle/LifecycleBehaviour.h"
#include "framework/Logger/IAldoranLogger.h"
#include "support/FrameworkTest.h"

namespace Aldoran {
namespace {

class Diary : public Service,
              public IUpdateListener,
              public ILateUpdateListener,
              public IFixedUpdateListener,
              public IFocusListener,
              public IUnfocusListener,
              public IPauseListener,
              public IUnpauseListener,
              public IQuitListener {
 public:
  void OnUpdate(float deltaTime) override { Note("update", deltaTime); }
  void OnLateUpdate(float deltaTime) override { Note("late", deltaTime); }
  void OnFixedUpdate(float deltaTime) override { Note("fixed", deltaTime); }
  void OnFocus() override { Note("focus"); }
  void OnUnfocus() override { Note("unfocus"); }
  void OnPause() override { Note("pause"); }
  void OnUnpause() override { Note("unpause"); }
  void OnQuit() override { Note("quit"); }
  std::vector<std::string> notes;

 private:
  void Note(const std::string& what, float deltaTime = 0) {
    // Times are noted in whole milliseconds, so 0.1 seconds reads "update 100". A time of zero is
    // left out, as are the times of notifications that have none.
    notes.push_back(deltaTime > 0 ? what + ' ' + std::to_string(std::lround(deltaTime * 1000)) : what);
  }
};

class StandaloneDispatcherTest : public FrameworkTest {
 protected:
  static std::vector<LifecycleBehaviour*> behaviours() { return Scenes::findAll<LifecycleBehaviour>(); }
  std::shared_ptr<ILifecycleDispatcher> dispatcher = Resolver::GetInstance<ILifecycleDispatcher>();
  std::shared_ptr<Diary> diary = std::make_shared<Diary>();
};

TEST_F(StandaloneDispatcherTest, HandsOnWhatTheEngineTellsItsObject) {
  ASSERT_TRUE(dispatcher);
  EXPECT_EQ(dispatcher->GetLogger()->GetId(), "Application - Lifecycle");
  EXPECT_TRUE(behaviours().empty()) << "without listeners it needs no object";
  // The first registration brings the object into being; until then the scenes hold none.
  dispatcher->Register(diary.get());
  frames(1, 0.1);
  // The frame of 100 ms holds two fixed steps of 50 ms, and both come before the update.
  EXPECT_EQ(diary->notes, (std::vector<std::string>{"fixed 50", "fixed 50", "update 100", "late 100"}));

  diary->notes.clear();
  // With time standing still there are no fixed updates, and the other two arrive without a time.
  Loop::timeScale = 0;
  using enum DeviceNotice;
  for (const auto notice : {FocusLost, Paused, Resumed, FocusGained, Quit}) Device::notify(notice);
  frames();
  EXPECT_EQ(diary->notes,
            (std::vector<std::string>{"unfocus", "pause", "unpause", "focus", "quit", "update", "late"}));
}

TEST_F(StandaloneDispatcherTest, ItsObjectSurvivesSceneLoadsAndIsReplacedWhenItIsDestroyed) {
  dispatcher->Register(diary.get());
  // A single load replaces the scenes that are open, but the object has to be there afterwards,
  // and only once.
  Scenes::loadEmpty(LoadMode::Single);
  frames();
  ASSERT_EQ(behaviours().size(), 1);
  EXPECT_EQ(behaviours().front()->object().name(), "ApplicationLifecycleDispatcher");

  behaviours().front()->object().destroy();
  frames();
  diary->notes.clear();
  // Registering again brings a new object. The diary still hears each notification only once, and
  // a frame of 10 ms is too short here for a fixed step.
  dispatcher->Register(diary.get());
  frames(1, 0.01);
  EXPECT_EQ(diary->notes, (std::vector<std::string>{"update 10", "late 10"}));
}

}  // namespace
}  // namespace Aldoran
