/*
 * Ties objectives and timers to the widgets that show them during a mission and in its results. A
 * line subscribes to its objective's progress, so a change to the shared ObjectiveProgress reaches
 * the text without another call to the widget. Initialize() may be called again with another
 * objective, and the tests count the listeners to see that no old subscription is left. The
 * results take their lines from a pool, and the timer widget lets go of its timer once the time is
 * over.
 */
#include "Data/Missions/ObjectiveProgress.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Utilities/Time/Timer.h"
#include "View/Mission/ObjectiveDisplayWidget.h"
#include "View/Mission/ObjectiveResultWidget.h"
#include "View/Mission/ObjectiveTimerWidget.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

using ObjectiveWidgetsTest = WidgetTest;

TEST_F(ObjectiveWidgetsTest, ALineFollowsItsObjective) {
  const auto progress = std::make_shared<ObjectiveProgress>(4, 1);
  auto& line = Show<ObjectiveDynamicDisplayWidget>("ui/mission/widgets/PrimaryObjective");
  const Ref<Label> label = Part(line, "Text").find<Label>();
  const auto& clips = *line.object().find<ClipPlayer>();

  // Without an id for the target the text still names the guards, and it reads the same as with
  // the id given below.
  line.Initialize(progress, "objective_clear", "Objective_Tracker", "", localization.get());
  EXPECT_EQ(label->text(), "Drive off the guards 1/4");
  line.Initialize(progress, "objective_clear", "Objective_Tracker", "objective_target_guards",
                  localization.get());
  progress->Increment();
  EXPECT_EQ(label->text(), "Drive off the guards 2/4");
  EXPECT_TRUE(clips.playing("Update"));
  // The two further steps bring the progress from 2 to 4 of 4, and a completed line plays its
  // closing clip.
  progress->Increment();
  progress->Increment();
  EXPECT_TRUE(clips.playing("Close"));

  const auto lost = std::make_shared<ObjectiveProgress>(5, 3);
  line.Initialize(lost, "objective_clear", "Objective_Tracker", "objective_target_guards",
                  localization.get());
  // Failure keeps the count as it stood, 3 of 5, and strikes the whole text out.
  lost->SetAsFailed();
  EXPECT_EQ(label->text(), "<s>Drive off the guards 3/5</s>");
  // The line was given another objective without a Teardown() in between, so Initialize() itself
  // has to drop the old subscription. Otherwise progress on the first objective would still write
  // into this line.
  EXPECT_EQ(progress->OnProgressUpdated.size(), 0);
  line.Teardown();
  EXPECT_EQ(lost->OnProgressUpdated.size(), 0);
}

TEST_F(ObjectiveWidgetsTest, ResultsTellTheDoneFromTheRest) {
  auto& results = Show<ObjectiveResultsCollectionWidget>(R"({
    "ObjectiveResultsCollectionWidget": {"_layoutParent": "#", "_objectiveWidgetPool": "#Pool"}, "LinearLayout": {"axis": "Vertical"},
    "/Pool": {"GameObjectPoolerComponent": {"_objectToPool": "@ui/mission/widgets/ObjectiveResult"}}})");
  const std::vector<ObjectiveData> objectives = {
      {std::make_shared<ObjectiveProgress>(5, 5),
       {"objective_clear", "objective_target_guards", "Objective_Tracker"}},
      {std::make_shared<ObjectiveProgress>(5, 4), {"objective_crates", "", "Objective_Tracker"}}};
  // The crates stand at 4 of 5 and were never set as failed, but with the last argument true an
  // unfinished objective is shown as a failure here.
  results.Setup(objectives, localization.get(), true);
  std::vector<std::string> shown;
  for (const auto* line : results.object().findAllBelow<ObjectiveResultWidget>())
    shown.push_back(TextOf(*line, "Text") + (Part(*line, "Success").active() ? " +" : "") +
                    (Part(*line, "Failure").active() ? " -" : ""));
  EXPECT_EQ(shown, (std::vector<std::string>{"Drive off the guards 5/5 +", "Open the supply crates 4/5 -"}));
  results.Teardown();
  // After Teardown() no line may remain below the results, so a later Setup() doesn't add to old
  // ones.
  EXPECT_TRUE(results.object().findAllBelow<ObjectiveResultWidget>().empty());
}

TEST_F(ObjectiveWidgetsTest, TheTimerShowsFromItsStartToItsEnd) {
  auto& widget = Show<ObjectiveTimerWidget>("ui/mission/widgets/ObjectiveTimer");
  auto& timer = SceneObject::create("Timer").add<Timer>();
  auto& other = SceneObject::create("Other").add<Timer>();
  EXPECT_FALSE(widget.object().active());
  widget.Initialize(localization.get());

  const auto time = Resolver::GetInstance<Timer::VantorTime>();
  timer.Initialize(89, time.get());  // Before the backend has answered, its time stands at -1.
  widget.SetTimer(&timer);
  // A second timer is ignored while the first is in use.
  widget.SetTimer(&other);
  EXPECT_EQ(widget.GetTimer(), &timer);
  // Initialize() takes the moment of the end, not a length: from -1 to 89 there are 90 seconds,
  // shown as 1:30.
  EXPECT_EQ(TextOf(widget, "Time"), "1:30");
  // The end is now the same moment as the present, so no time is left. Within 1.5 seconds the
  // widget has to notice this, hide and give up its timer.
  timer.Initialize(-1, time.get());
  Pass(1.5);
  EXPECT_FALSE(widget.object().active());
  EXPECT_FALSE(widget.GetTimer());
}

}  // namespace
}  // namespace Tessarin
