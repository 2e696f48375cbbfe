/*
 * Checks what states may rely on while they enter, exit or are cut off by the end of the session.
 * Small states record their hooks or start work that outlives them, and the tests then change
 * state, stop the machine or reboot and look at what still ran. Compile-time checks make sure that
 * states, views and popups accept just their own parameters. The last tests cover exit tasks that
 * delay a reboot and the services that follow the anonymous mode.
 */
#include "State/TessarinStateMachine.h"

#include "Application/TessarinApplication.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/TessarinStateBase.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Popups/ErrorPopup.h"
#include "View/Popups/PopupController.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/WaitingView.h"
#include "engine/scene/Scenes.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

using TessarinStateMachineTest = SessionTest;

// Both methods set a target context, each a different one, so the target found at the end tells
// which of them ran last.
class Worker : public TessarinStateBase {
 public:
  // Uses the machine after the wait. If the coroutine were resumed after the exit, it would
  // replace News with Credits.
  Task<> WorkAfter(Task<> wait) {
    co_await wait;
    GetTessarinStateMachine().SetTargetContext(ContextType::Credits);
  }

 protected:
  // Needs the machine during the exit, which is the first half of what the next test checks.
  void OnExit() override { GetTessarinStateMachine().SetTargetContext(ContextType::News); }
};

TEST_F(TessarinStateMachineTest, AStateHasItsMachineToTheEndOfItsExitAndItsTasksNoLonger) {
  enter<Worker>();
  const TaskSource<> answer;
  const Task<> work = machine().GetState<Worker>()->WorkAfter(answer.task());
  // Entering the same type again makes the first Worker exit. Its OnExit sets News, and its
  // pending work has to be cancelled.
  enter<Worker>();
  // The answer comes only after the exit, so a task that was still alive would now go on and set
  // Credits.
  answer.complete();
  frames();
  EXPECT_EQ(work.status(), TaskStatus::Cancelled);
  EXPECT_EQ(machine().GetTargetContext().Type, ContextType::News);
}

TEST_F(TessarinStateMachineTest, TheEndOfTheSessionCancelsTheTasksOfStatesThatNeverExited) {
  enter<Worker>();
  const TaskSource<> answer;
  const Task<> work = machine().GetState<Worker>()->WorkAfter(answer.task());
  // Keeps the machine in memory over the reboot. The cancellation must come from the end of the
  // session and not from the destruction of the machine.
  const auto stillHeld = machine().shared_from_this();
  TessarinApplication::Reboot();
  frames(10);
  answer.complete();
  frames();
  EXPECT_EQ(work.status(), TaskStatus::Cancelled);
}

// Its hooks call no base, and the test keeps it in memory after its exit.
class Listener : public TessarinStateBase {
 public:
  // The state only borrows both objects. They must be set and must outlive it, since the hooks use
  // them without a check.
  struct Parameters {
    Event<>* Bell = nullptr;
    std::string* Story = nullptr;
  };
  using TessarinStateBase::GetExitToken;

 private:
  void PrepareEntry() override { Note("prepare"); }
  void OnEnter() override {
    Note("enter");
    // The handler reads the services of the session, so a bell after the end of the session would
    // touch what is gone unless listening had ended by then.
    GetParameters<Parameters>().Bell->add(this, [this] { Note(GetServices().sessionUI ? "heard" : ""); });
  }
  // Rings the bell during its own exit. No second "heard" appears in the expected story, so
  // listening has already ended when this hook runs.
  void OnExit() override {
    (*GetParameters<Parameters>().Bell)();
    Note("exit");
  }
  void Note(const std::string& word) const { *GetParameters<Parameters>().Story += word + " "; }
};

// Its transition is empty until a test sets one, so it can be entered first and given an inner
// state afterwards.
struct Around : TessarinStateBase {
  Transition GetTransition() override { return inner; }
  Transition inner;
};

class StateSafetyTest : public SessionTest {
 protected:
  // Enters Around before the observers are added, so its entry leaves no trace in the story. The
  // transition is then processed directly, which puts the Listener at the back of the stack. The
  // returned pointer keeps the state readable after its exit.
  std::shared_ptr<Listener> enterListener() {
    enter<Around>();
    machine().OnStateEnter.add(&observer, [this](TessarinStateBase&) { story += "told "; });
    machine().OnStateExit.add(&observer, [this](TessarinStateBase&) { story += "told "; });
    machine().GetState<Around>()->inner = Transition::Inner<Listener>({&bell, &story});
    machine().ProcessStateTransitions();
    return std::static_pointer_cast<Listener>(machine().GetStateStack().back());
  }

  Event<> bell;
  std::string story;
  // Owns the two listeners on the machine, apart from the Listener whose own listening is being
  // tested.
  Tracked observer;
};

TEST_F(StateSafetyTest, AnExitEndsListeningAndStopsTheTokenWithoutAnyCallOfTheBase) {
  const auto state = enterListener();
  bell();
  machine().Stop();
  bell();
  // Entering gives "prepare told enter", with the machine's event between the two hooks. The first
  // bell gives "heard". Stopping makes both Listener and Around exit, hence "told" twice but
  // "exit" once, and the last bell adds nothing.
  EXPECT_EQ(story, "prepare told enter heard told exit told ");
  EXPECT_TRUE(state->GetExitToken().stop_requested());
}

TEST_F(StateSafetyTest, TheEndOfTheSessionEndsListening) {
  const auto state = enterListener();
  TessarinApplication::Reboot();
  frames(10);
  bell();
  // The session ends without running the exit hook or the exit event, so neither "exit" nor a
  // further "told" may follow.
  EXPECT_EQ(story, "prepare told enter ");
}

// Tells at compile time whether a transition to T can be written with these values. A wrong call
// makes it false instead of breaking the build.
template <class T, class... Values>
constexpr bool canEnter = requires(Values... values) { Transition::Sibling<T>(values...); };
// A state with parameters needs exactly those, and a state without any takes none.
static_assert(canEnter<Listener, Listener::Parameters> && canEnter<Around>);
static_assert(!canEnter<Listener> && !canEnter<Listener, int> && !canEnter<Around, int>);

template <class T, class... Values>
constexpr bool canShow = requires(BaseUISubsystem& ui, Values... values) { ui.ShowView<T>(values...); };
static_assert(canShow<AppUpdateView, AppUpdateView::Parameters> && canShow<WaitingView>);
// An AppUpdateView can't be shown without its parameters or with the general Args, and a
// WaitingView refuses a value it has no use for.
static_assert(!canShow<AppUpdateView> && !canShow<AppUpdateView, Args> && !canShow<WaitingView, int>);

template <class T, class Record>
constexpr bool canPopUp =
    requires(PopupController& popups) { popups.ShowPopup<T>(std::shared_ptr<Record>()); };
// The popup type decides which record it accepts, so data meant for another popup is refused when
// compiling.
static_assert(canPopUp<ErrorPopup, BannedErrorPopupData> && !canPopUp<ErrorPopup, InformationPopupData>);

TEST_F(TessarinStateMachineTest, ARebootWaitsForExitTasksAlsoWhenOneOfThemFails) {
  // This reference turns false once the machine is gone, so it can be asked about the old machine
  // after the reboot.
  const Ref old = &machine();
  EXPECT_FALSE(old->IsRunningExitTasks());
  const TaskSource<> slow, failing;
  old->RunExitTask(slow.task());
  old->RunExitTask(failing.task());
  const Task<> reboot = old->GetServices().rebootController->ForceRebootAsync();
  // The reboot state takes over the stack at once, even though both exit tasks are still running.
  EXPECT_EQ(old->GetStateStackAsString(), "Tessarin::RebootState");

  // The error has to be announced before the task fails, because the failure is logged.
  log.expect("the map could not be unloaded");
  failing.fail(std::make_exception_ptr(IoError("the map could not be unloaded")));
  wait(2);
  // One task has failed but the slow one is still open, so the old machine must not be disposed
  // yet.
  ASSERT_TRUE(old && !old->IsDisposed());
  EXPECT_TRUE(old->IsRunningExitTasks());

  // With the last task done the reboot can finish. It counts as completed in spite of the failed
  // task, and only then is the old machine gone.
  slow.complete();
  EXPECT_FALSE(old->IsRunningExitTasks());
  ASSERT_TRUE(waitFor(reboot));
  EXPECT_EQ(reboot.status(), TaskStatus::Completed);
  EXPECT_FALSE(old);
}

TEST_F(TessarinStateMachineTest, TheTutorialAndTheServicesFollowTheAnonymousMode) {
  const auto& analytics = *services().analyticsDispatcher;
  // Switches on and then off again, so that each service is seen to follow in both directions.
  for (const bool isAnonymous : {true, false}) {
    machine().SetAnonymousMode(isAnonymous);
    EXPECT_EQ(services().tessarinWebRequestOperationProvider->isAnonymous, isAnonymous);
    EXPECT_EQ(analytics.GetSolution<VantorAnonymousAnalyticsSolution>()->IsEnabled(), isAnonymous);
    // The two analytics solutions take turns: the usual one is enabled just when the anonymous one
    // is not. Saving of the tutorial is likewise off in anonymous mode.
    EXPECT_NE(analytics.GetSolution<Aldoran::Vantor::Analytics::AnalyticsSolution>()->IsEnabled(),
              isAnonymous);
    EXPECT_NE(services().ftueController->IsSaveEnabled(), isAnonymous);
  }
}

}  // namespace
}  // namespace Tessarin
