#include "State/TessarinStateMachine.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSession.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/FeatureDisableController.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/Navigation/GoToController.h"
#include "State/TessarinStateBase.h"
#include "engine/scene/Scenes.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "support/FakeTutorial.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

using TessarinStateMachineTest = SessionTest;

class Worker : public TessarinStateBase {
 public:
  Task<> WorkAfter(Task<> wait) {
    co_await wait;
    GetTessarinStateMachine().SetTargetContext(ContextType::Credits);
  }

 protected:
  void OnExit() override {
    TessarinStateBase::OnExit();
    GetTessarinStateMachine().SetTargetContext(ContextType::News);
  }
};

TEST_F(TessarinStateMachineTest, AStateHasItsMachineToTheEndOfItsExitAndItsTasksNoLonger) {
  enter<Worker>();
  const TaskSource<> answer;
  const Task<> work = machine().GetState<Worker>()->WorkAfter(answer.task());
  enter<Worker>();
  answer.complete();
  frames();
  EXPECT_EQ(work.status(), TaskStatus::Cancelled);
  EXPECT_EQ(machine().GetTargetContext().Type, ContextType::News);
}

TEST_F(TessarinStateMachineTest, TheEndOfTheSessionCancelsTheTasksOfStatesThatNeverExited) {
  enter<Worker>();
  const TaskSource<> answer;
  const Task<> work = machine().GetState<Worker>()->WorkAfter(answer.task());
  const auto stillHeld = machine().shared_from_this();
  TessarinApplication::Reboot();
  frames(10);
  answer.complete();
  frames();
  EXPECT_EQ(work.status(), TaskStatus::Cancelled);
}

TEST_F(TessarinStateMachineTest, ARebootWaitsForExitTasksAlsoWhenOneOfThemFails) {
  const Ref old = &machine();
  EXPECT_FALSE(old->IsRunningExitTasks());
  const TaskSource<> slow, failing;
  old->RunExitTask(slow.task());
  old->RunExitTask(failing.task());
  const Task<> reboot = old->GetRebootController().ForceRebootAsync();
  EXPECT_EQ(old->GetStateStackAsString(), "Tessarin::RebootState");

  log.expect("the map could not be unloaded");
  failing.fail(std::make_exception_ptr(IoError("the map could not be unloaded")));
  wait(2);
  ASSERT_TRUE(old && !old->IsDisposed());
  EXPECT_TRUE(old->IsRunningExitTasks());

  slow.complete();
  EXPECT_FALSE(old->IsRunningExitTasks());
  ASSERT_TRUE(waitFor(reboot));
  EXPECT_EQ(reboot.status(), TaskStatus::Completed);
  EXPECT_FALSE(old);
}

// No session has a tutorial yet: this one is wired beside the one that runs.
TEST_F(TessarinStateMachineTest, TheTutorialAndTheServicesFollowTheAnonymousMode) {
  const auto tutorial = std::make_shared<FakeTutorial>();
  SessionParts parts{.services = {.ftueController = tutorial}};
  SessionWiring(TessarinApplication::Instance(), *Scenes::find<TessarinSessionBehaviour>(),
                *Resolver::CreateContainer("Tutorial"), parts)
      .Run();
  TessarinStateMachine& states = *parts.stateMachine;
  const auto& analytics = states.GetAnalyticsDispatcher();
  for (const bool isAnonymous : {true, false}) {
    EXPECT_EQ(states.IsAnonymousMode(), isAnonymous);
    EXPECT_EQ(states.GetOperationProvider().isAnonymous, isAnonymous);
    EXPECT_EQ(analytics.GetSolution<VantorAnonymousAnalyticsSolution>()->IsEnabled(), isAnonymous);
    EXPECT_NE(analytics.GetSolution<Aldoran::Vantor::Analytics::AnalyticsSolution>()->IsEnabled(),
              isAnonymous);
    EXPECT_NE(tutorial->isSaveEnabled, isAnonymous);
    states.SetAnonymousMode(false);
  }

  EXPECT_EQ(tutorial->dependencies[typeid(GoToController)], &states.GetGoToController());
  EXPECT_EQ(tutorial->dependencies[typeid(TessarinStateMachine)], &states);
  states.Dispose();
  EXPECT_EQ(tutorial->dependencies.size(), 1) << "the session's own";
  EXPECT_TRUE(tutorial->dependencies.contains(typeid(FeatureDisableController)));
}

}  // namespace
}  // namespace Tessarin
