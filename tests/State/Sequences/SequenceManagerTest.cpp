/*
 * Checks the base SequenceManager without a room or a hero: playing a timeline, skipping in it,
 * swapping objects and waiting for the player to continue. Place writes a timeline and a stage,
 * and it has to run before manager and director are used. The tests then move the time by frames,
 * or set it on the director, and read the objects that are active.
 */
#include "State/Sequences/SequenceManager.h"

#include "engine/assets/AssetTest.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"
#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {

// The using declarations make these three members public, so that the tests can call them
// directly.
struct TestSequenceManager : SequenceManager {
  using SequenceManager::HandleContinue;
  using SequenceManager::Init;
  using SequenceManager::PlayAsync;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TestSequenceManager, Tessarin::SequenceManager>;

namespace Tessarin {
namespace {

class SequenceManagerTest : public AssetTest {
 protected:
  void Place(const std::string& tracks) {
    write("Script.json", R"({"type": "Timeline", "tracks": [)" + tracks + "]}");
    // Both is active at first and stands in both lists, which shows what wins when an object is to
    // be switched on and off together.
    write("Stage.json", R"({"TimelineDirector": {"timeline": "@Script"},
      "TestSequenceManager": {"_objectsToActivate": ["#Loot", "#Both"], "_objectsToDeactivate": ["#Crate", "#Both"]},
      "/Loot": {"active": false}, "/Crate": {}, "/Both": {}})");
    _stage = AssetUse::of("Stage.json");
    manager = instantiate(*_stage.get<SceneObject>()).find<TestSequenceManager>();
    director = manager->object().find<TimelineDirector>();
    manager->Init();
  }
  std::string GetActive() const {
    std::string active;
    for (const SceneObject* child : manager->object().children())
      if (child->activeSelf()) active += child->name() + " ";
    return active;
  }

  Ref<TestSequenceManager> manager;
  Ref<TimelineDirector> director;

 private:
  AssetUse _stage;
};

TEST_F(SequenceManagerTest, ClipsSkipAndSwapObjectsEachTimeThatTheyAreEntered) {
  Place(R"({"Track": "Swaps", "clips": [{"ChangeObjectsActivation": null, "at": 1}]},
           {"Track": "Skips", "clips": [{"SkipPart": null, "at": 2}]},
           {"Track": "Skip Track", "markers": [[0.5, "PassSkipPoint"], [5, "PassSkipPoint"]]})");
  const Task<> play = manager->PlayAsync(director->timeline);
  EXPECT_TRUE(manager->IsPlaying());
  // Six frames of 0.2 reach 1.2, past the swap at 1. Loot is on, Crate is off, and Both is off
  // too.
  frames(6, 0.2);
  EXPECT_EQ(GetActive(), "Loot ");
  // Going back enters the clip a second time, which swaps Loot and Crate once more and leaves Both
  // off.
  director->setTime(1);
  frames(1, 0.2);
  EXPECT_EQ(GetActive(), "Crate ");
  // The time goes from 1.2 to at most 2.8 by itself, so the play can be done only because the clip
  // at 2 jumps to the point at 5.
  frames(8, 0.2);  // The first point lies behind it, and the second is the end.
  EXPECT_TRUE(play.done());
  EXPECT_FALSE(manager->IsPlaying());
}

TEST_F(SequenceManagerTest, APauseCountsAsPlayingExceptAtTheVeryBeginning) {
  Place(R"({"Track": "Marks", "markers": [[5]]})");
  const Task<> play = manager->PlayAsync(director->timeline);
  // The pause comes before the first frame, where it can't be told from a play that has not begun,
  // so the play counts as ended.
  director->pause();
  EXPECT_FALSE(manager->IsPlaying());
  frames();
  EXPECT_TRUE(play.done());

  const Task<> second = manager->PlayAsync(director->timeline);
  frames();
  director->pause();
  frames();
  EXPECT_TRUE(manager->IsPlaying());
  // This timeline has no skip points, so a skip must leave the time where it is.
  manager->Skip();
  EXPECT_LT(director->time(), 1);
}

TEST_F(SequenceManagerTest, EveryContinueHandlerIsCalledAndEachFailureIsLogged) {
  log.expect("first failed");
  log.expect("second failed");
  Place("");
  const auto fail = [](const char* text) -> std::function<Task<>()> {
    return [text] {
      // The text is passed as a parameter because the coroutine keeps its own copy. A capture
      // would live in the temporary lambda, which is gone while the task still waits for the next
      // frame.
      return [](std::string what) -> Task<> {
        co_await nextFrame();
        throw StateError(what);
      }(text);
    };
  };
  SceneObject& other = SceneObject::create("Other");
  // Each handler belongs to an owner, here an object and the manager, and the failure of one must
  // not keep the other from being called.
  manager->PrepareWaitContinue(other, fail("first failed"));
  manager->PrepareWaitContinue(*manager, fail("second failed"));
  manager->HandleContinue();
  frames(2);
  manager->EndWaitContinue(other);
  manager->EndWaitContinue(*manager);
  // Both owners have withdrawn, so this call finds no handler that could fail.
  manager->HandleContinue();
  frames(2);
}

}  // namespace
}  // namespace Tessarin
