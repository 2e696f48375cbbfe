/*
 * Queues actions from the main thread and from others, and checks when the frame loop runs them.
 * The story string records the order in letters, with a bar for the update. Actions run on the
 * main thread, so they can touch a test's variables without a lock.
 */
#include "framework/MainThreadDispatcher/Dispatcher.h"

#include <thread>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "framework/MainThreadDispatcher/AndroidJavaProxyMainThread.h"
#include "support/LoopTest.h"

namespace Aldoran::MainThreadDispatcher {
namespace {

using DispatcherTest = LoopTest;

std::string story;
// Queues its action during the update, so "d" can appear in the same frame only if the queue is
// run again after it.
struct Actor : Component {
  void onUpdate() override {
    story += '|';
    Dispatcher::Dispatch([] { story += 'd'; });
  }
};

TEST_F(DispatcherTest, RunsActionsBeforeUpdateAndLateUpdate) {
  story.clear();
  SceneObject::create("actor").add<Actor>();
  // An empty action is accepted and has no effect.
  Dispatcher::Dispatch(nullptr);
  // An action queued by another runs in the same pass, but behind those that were waiting already,
  // so "c" comes after "b".
  Dispatcher::Dispatch([] {
    story += 'a';
    Dispatcher::Dispatch([] { story += 'c'; });
  });
  // The error is logged and does not stop the actions behind it.
  Dispatcher::Dispatch([] { throw Error("no action"); });
  Dispatcher::Dispatch([] { story += 'b'; });
  log.expect("no action");
  frames();
  EXPECT_EQ(story, "abc|d");
}

TEST_F(DispatcherTest, LosesNothingFromOtherThreads) {
  int sum = 0;
  // Counts the threads still at work, so that frames run while they are dispatching.
  std::atomic<int> busy = 4;
  std::array<std::jthread, 4> threads;
  for (std::jthread& thread : threads)
    thread = std::jthread([&] {
      for (int n = 0; n < 1000; ++n) Dispatcher::Dispatch([&] { ++sum; });
      --busy;
    });
  while (busy > 0) frames();
  // The last actions may be queued after the loop's last frame but before the counter is read as
  // 0, so one more pass is needed.
  frames();
  EXPECT_EQ(sum, 4000);
}

TEST_F(DispatcherTest, AndroidCallsArriveOnTheMainThread) {
  bool onMainThread = false;
  auto proxy = std::make_shared<AndroidJavaProxyMainThread>(
      "Listener", std::map<std::string, Native::AndroidJavaProxy::Method>{
                      {"Hear", [&](const auto&) { onMainThread = Loop::onMainThread(); }}});
  // The thread holds the test's only reference and has ended before the frame runs, so the queued
  // call must keep what it needs alive.
  std::jthread([proxy = std::move(proxy)] { proxy->Invoke("Hear"); }).join();
  frames();
  EXPECT_TRUE(onMainThread);
}

}  // namespace
}  // namespace Aldoran::MainThreadDispatcher
