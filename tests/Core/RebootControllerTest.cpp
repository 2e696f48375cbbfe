/*
 * Drives the reboot controller with a fixture that is both its handler and its listener and writes
 * down the steps in order. A reboot prepares, tells the plain listeners, waits for the slow ones
 * and then reboots. The tests cover who may start it, joining one that is under way, failure and
 * cancelled waiting.
 */
#include "Core/RebootController.h"

#include "support/LoopTest.h"

namespace Tessarin {
namespace {

class RebootControllerTest : public engine::LoopTest, public Tracked, public IRebootHandler {
 protected:
  RebootControllerTest() {
    controller->InitializeController(this);
    controller->OnBeforeReboot.add(this, [this] { Note("listener"); });
    controller->OnBeforeRebootAsync.add(this, [this] {
      Note("slow listener");
      return delay(100);
    });
  }
  Task<> TriggerBeforeReboot() override {
    Note("prepare");
    // This isn't a coroutine, so the exception leaves the call itself and not a returned task. The
    // controller still has to deliver it through its own task.
    if (failure) throw IoError("no way out");
    return delay(100);
  }
  Task<> TriggerReboot() override {
    Note("reboot");
    return delay(100);
  }
  void Note(const std::string& step) {
    // The mark shows in which phase a step ran: just the last of the expected steps may carry it.
    steps.push_back(step + (controller->GetState() == RebootController::Phase::Rebooting ? "!" : ""));
  }

  const std::shared_ptr<RebootController> controller = std::make_shared<RebootController>();
  std::vector<std::string> steps;
  bool failure = false;
  const std::vector<std::string> all{"prepare", "listener", "slow listener", "reboot!"};
};

TEST_F(RebootControllerTest, NeedsSomebodyWhoAllowsItAndNobodyWhoBlocksIt) {
  EXPECT_FALSE(controller->CanReboot());
  const AllowRebootHandle allowed = controller->AllowReboot();
  const BlockRebootHandle blocked = controller->BlockReboot();
  EXPECT_FALSE(controller->TryRebootAsync().result());
  EXPECT_TRUE(steps.empty());
  // An empty handle must not lift somebody else's block, and releasing the real one twice below
  // must not upset the count.
  controller->Release(BlockRebootHandle{});
  EXPECT_FALSE(controller->CanReboot());
  controller->Release(blocked);
  controller->Release(blocked);
  EXPECT_TRUE(controller->CanReboot());

  const Task<bool> reboot = controller->TryRebootAsync();
  // Twenty frames outlast the three delays of preparing, the slow listener and rebooting.
  frames(20);
  EXPECT_TRUE(reboot.result());
  EXPECT_EQ(steps, all);
  controller->Release(allowed);
  EXPECT_FALSE(controller->CanReboot());
}

TEST_F(RebootControllerTest, WhoeverAsksDuringARebootJoinsIt) {
  std::optional<Task<>> inner;
  // Asks from within the running reboot, before its rebooting phase. The steps must still appear
  // once, so this call joins and doesn't start over.
  controller->OnBeforeReboot.add(this, [&] { inner = controller->ForceRebootAsync(); });
  const Task<> first = controller->ForceRebootAsync(), second = controller->ForceRebootAsync();
  frames(20);
  first.result();
  second.result();
  inner->result();
  EXPECT_EQ(steps, all);
}

TEST_F(RebootControllerTest, AFailureEndsItThere) {
  failure = true;
  const Task<> failing = controller->ForceRebootAsync();
  EXPECT_THROW(failing.result(), IoError);
  // The phase stays where the failure happened, yet the next request must start afresh instead of
  // joining the failed one.
  EXPECT_EQ(controller->GetState(), RebootController::Phase::PreparingToReboot);
  EXPECT_EQ(steps, std::vector<std::string>{"prepare"});

  failure = false;
  const Task<> retry = controller->ForceRebootAsync();
  frames(20);
  retry.result();
}

TEST_F(RebootControllerTest, WaitsUntilItMayUnlessItIsCancelled) {
  std::stop_source stop;
  const Task<> cancelled = controller->RebootWhenAllowedAsync(stop.get_token());
  frames();
  stop.request_stop();
  frames(2);
  EXPECT_EQ(cancelled.status(), TaskStatus::Cancelled);
  EXPECT_EQ(controller->GetState(), RebootController::Phase::None);

  const Task<> waiting = controller->RebootWhenAllowedAsync();
  frames(3);
  // Without a permission the waiting task does nothing, not even the preparation. The permission
  // given next sets it going.
  EXPECT_TRUE(steps.empty());
  const AllowRebootHandle allowed = controller->AllowReboot();
  frames(20);
  waiting.result();
  EXPECT_EQ(steps, all);

  // Takes the permission back so that the next task really waits, and Dispose has something to
  // cancel.
  controller->Release(allowed);
  const Task<> late = controller->RebootWhenAllowedAsync();
  controller->Dispose();
  frames(2);
  EXPECT_EQ(late.status(), TaskStatus::Cancelled);
}

}  // namespace
}  // namespace Tessarin
