/*
 * Drives a back button controller over persistent and session views and checks who is asked about
 * a key press, in what order, and where the asking stops. Listening views append their names to
 * one shared string, which Press returns and empties, so an expectation covers one press only.
 */
#include "State/BackButtonController.h"

#include "engine/canvas/CanvasGroup.h"
#include "support/FakeTutorial.h"
#include "support/Touches.h"
#include "support/UITest.h"

namespace Tessarin {
namespace {

class BackButtonControllerTest : public UITest {
 protected:
  template <class T>
  T& Listen(const BaseUISubsystem& ui, int layer, const std::string& name) {
    T& view = Add<T>(ui, R"("_defaultActive": true, "_defaultLayer": )" + std::to_string(layer));
    view.OnBackRequested.add(&view, [this, name] {
      asked += name + ' ';
      // Until a test sets handler, no name matches it, so all views decline and the full order
      // shows.
      return name == handler;
    });
    return view;
  }
  std::string Press() {
    pressBackKey();
    controller.Update();
    frames();
    controller.Update();
    return std::exchange(asked, {});
  }

  FakeTutorial tutorial;
  BackButtonController controller{persistentUI, sessionUI, &tutorial};
  std::string asked, handler;
};

TEST_F(BackButtonControllerTest, AsksPersistentViewsFirstThenFromTheTopUntilOneHandlesIt) {
  Add<DiaryView>(R"("_defaultActive": true)");
  auto& low = Listen<FirstScreen>(*sessionUI, 10, "low");
  auto& high = Listen<SecondScreen>(*sessionUI, 20, "high");
  Listen<SecondScreen>(*persistentUI, 10, "first");
  Listen<FirstScreen>(*persistentUI, 10, "second");
  EXPECT_EQ(Press(), "first second high low ");
  handler = "second";
  EXPECT_EQ(Press(), "first second ");
  handler = "high";
  EXPECT_EQ(Press(), "first second high ");

  // A hidden view and a fully transparent one are both passed over.
  high.Hide();
  low.GetCanvasGroup()->alpha = 0;
  EXPECT_EQ(Press(), "first second ");
  tutorial.isPlaying = true;
  EXPECT_EQ(Press(), "");
}

}  // namespace
}  // namespace Tessarin
