/*
 * Follows the loading screen from its opening to its delayed closing: the bar that moves towards
 * each step, the tips and their wording, and the pause before it disappears. The percentage is
 * read from the label, so the checks see what the bar shows at the moment and not the step it is
 * heading for. For that reason frames are run before a value is expected to have arrived.
 */
#include "View/Mission/MissionLoadView.h"

#include "Utilities/Texts/LoadingMessagesData.h"
#include "View/Mission/LoadingMessageWidget.h"
#include "View/ScreenTest.h"
#include "View/Tutorial/FTUEDialogView.h"
#include "View/WorldMap/WorldMapTransitionView.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"

namespace Tessarin {
namespace {

class MissionLoadViewTest : public ScreenTest {
 protected:
  std::string TextOf(const char* part) const {
    return view.object().findChild(part)->find<Label>()->visibleText();
  }
  std::string Percentage() const { return TextOf("Percentage"); }

  MissionLoadView& view = load<MissionLoadView>();
};

TEST_F(MissionLoadViewTest, TheBarGlidesFromStepToStep) {
  ui->ShowView<MissionLoadView>();
  EXPECT_EQ(Percentage(), "0%");
  // With seven steps the first ends at 1/7, shown as 14%, and the third at 3/7, shown as 43%.
  view.SetTotalSteps(7);
  view.ShowNextStep();
  EXPECT_NE(TextOf("Step"), texts->GetText("loading_initial"));
  frames(10);
  EXPECT_EQ(Percentage(), "14%");
  view.ShowNextStep();
  frames(1);
  // The third step comes just one frame after the second, while the bar is still on its way. The
  // bar must neither jump to the new goal nor stop at the old one.
  view.ShowNextStep();
  EXPECT_NE(Percentage(), "43%");
  frames(20);
  EXPECT_EQ(Percentage(), "43%");
  view.ShowNextStep();
  // Finishing leads to 100% although only four of the seven steps were shown, so a total that was
  // set too high doesn't leave the bar short.
  view.FinishLoading();
  frames(5);
  EXPECT_EQ(Percentage(), "100%");
  view.ResetLoadingBar();
  frames(5);
  EXPECT_EQ(Percentage(), "0%");
}

TEST_F(MissionLoadViewTest, ATapShowsTheNextTip) {
  ui->ShowView<MissionLoadView>();
  frames();
  const std::string first = TextOf("Message");
  EXPECT_FALSE(first.empty());
  frames(10);
  EXPECT_EQ(TextOf("Message"), first);
  tap(*view.object().findChild("Tip"));
  frames();
  EXPECT_NE(TextOf("Message"), first);
}

TEST_F(MissionLoadViewTest, WhoPlaysWithKeysReadsOfThem) {
  ui->ShowView<MissionLoadView>();
  auto& tips = *view.object().findChild("Tip")->find<LoadingMessageWidget>();
  tips.DisplayMessage({.Key = "loadingTip_dash"});
  EXPECT_TRUE(TextOf("Message").starts_with("Tap the running figure"));
  *FTUEDialogView::KeyNames = {"key_WASD", "key_Space", "key_LeftShift", "key_Digit1"};
  // The key of the message is the same as before. Only the names of the keys have been set since,
  // and they alone change the wording.
  tips.DisplayMessage({.Key = "loadingTip_dash"});
  EXPECT_TRUE(TextOf("Message").starts_with("Press " + texts->GetText("key_LeftShift")));
}

TEST_F(MissionLoadViewTest, EachLoadShowsAnotherTip) {
  load<WorldMapTransitionView>();
  std::string last;
  for (int i = 0; i < 5; ++i) {
    auto& transition = *ui->ShowView<WorldMapTransitionView>();
    frames(3);
    const std::string tip = transition.object().findChild("Message")->find<Label>()->visibleText();
    // The exchange returns the tip of the previous round and stores the present one, so each tip
    // is compared with the one just before it. An older tip may come back.
    EXPECT_NE(tip, std::exchange(last, tip));
    ui->CloseView<WorldMapTransitionView>();
    frames(60);
  }
}

// The player is to see that the bar is full.
TEST_F(MissionLoadViewTest, StaysForAMomentWhenItCloses) {
  ui->ShowView<MissionLoadView>();
  ui->CloseView<MissionLoadView>();
  // After five frames the closed view is still there, and ten frames later it has to be gone.
  frames(5);
  EXPECT_TRUE(view.object().active());
  frames(10);
  EXPECT_FALSE(view.object().active());
}

}  // namespace
}  // namespace Tessarin
