/*
 * Runs a LoadingScreenController against a view that notes each call in one string: the announced
 * steps, a plus for a step, a bang for the end. The view has to be registered with the session UI,
 * which is all the controller is given.
 */
#include "State/Loading/LoadingScreenController.h"

#include "View/TessarinView.h"
#include "engine/scene/SceneObject.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

struct BarView : TessarinView, ILoadingView {
  void SetTotalSteps(int steps) override { shown += std::to_string(steps); }
  void ShowNextStep() override { shown += "+"; }
  void FinishLoading() override { shown += "!"; }
  void ResetLoadingBar() override { shown.clear(); }
  std::string shown;
};

using LoadingScreenControllerTest = SessionTest;

TEST_F(LoadingScreenControllerTest, TheBarFinishesAlsoAfterAWrongNumberOfSteps) {
  Loggers::UIViewController->SetLogEnabled(true);
  BarView& bar = SceneObject::create("Bar").add<BarView>();
  services().sessionUI->GetViewController()->RegisterViewInstance(&bar);
  LoadingScreenController<BarView> controller(services().sessionUI.get());
  const auto load = [&](int announced, int taken) {
    controller.ResetLoadingState();
    controller.PrepareLoadingState(announced);
    for (int step = 0; step < taken; ++step) controller.UpdateLoadingState();
    controller.FinishLoadingState();
    return bar.shown;
  };
  EXPECT_EQ(load(2, 2), "2++!");
  // Three steps announced and one taken: the mismatch is logged, yet FinishLoading still reaches
  // the view and gives "3+!".
  log.expect("The loading of BarView was finished with 1 steps. Expected : 3");
  EXPECT_EQ(load(3, 1), "3+!");
}

}  // namespace
}  // namespace Tessarin
