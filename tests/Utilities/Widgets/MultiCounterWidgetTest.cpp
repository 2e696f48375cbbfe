/*
 * Drives one counter widget through set values and animations and reads back what a player would
 * see. The fixture shows the widget, gives it the localization and boils its state down to a short
 * string, so a test compares "xx-" or "2/4" in one step. Animations run as routines on the loop
 * and advance only while a test lets time pass, so the order of Animate, Pass and SetValue is what
 * each test is about.
 */
#include "Utilities/Widgets/MultiCounterWidget.h"

#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class MultiCounterWidgetTest : public WidgetTest {
 protected:
  MultiCounterWidgetTest() { counter.Setup(localization.get()); }
  // The marks as "xx-", or the fraction.
  std::string Shown() const {
    std::string shown = TextOf(counter, "Text");
    for (const auto* box : counter.object().findAllBelow<CheckmarkWidget>())
      shown += Part(*box, "Mark").active() ? 'x' : '-';
    return shown;
  }
  std::shared_ptr<Routine> Animate(int from, int to, int max) {
    return Routine::start(counter.AnimateToValue(from, to, max));
  }

  MultiCounterWidget& counter = Show<MultiCounterWidget>("ui/kit/Counter");
};

TEST_F(MultiCounterWidgetTest, TheMaximumChoosesMarksOrAFraction) {
  EXPECT_EQ(Shown(), "");
  // The rows share one counter, so their order matters: 4 of 3 is expected to show the same marks
  // as the row before it. Maxima 3 and 5 give marks, 4 gives a fraction, and -1 gives nothing.
  for (const auto& [value, max, shown] :
       {std::tuple{2, 3, "xx-"}, {4, 3, "xx-"}, {1, 5, "x----"}, {2, 4, "2/4"}, {2, -1, ""}}) {
    counter.SetValue(value, max);
    EXPECT_EQ(Shown(), shown);
  }
}

TEST_F(MultiCounterWidgetTest, MarksCompleteInTurnAndCancellingTakesThemBack) {
  counter.SetValue(2, 3);
  const auto first = Animate(1, 3, 3);
  Pass(0.2);
  EXPECT_EQ(Shown(), "xx-");
  Pass(0.4);
  EXPECT_EQ(Shown(), "xxx");
  // The marks fall back to the 1 the animation began from, not to the 2 set before it. The extra
  // second shows that no later step brings them back.
  counter.CancelAnimation();
  Pass(1);
  EXPECT_EQ(Shown(), "x--");
  EXPECT_TRUE(first->ended());
}

TEST_F(MultiCounterWidgetTest, AMarkThatIsSetWhileItGrowsHasItsFullSize) {
  counter.SetValue(0, 3);
  Animate(0, 1, 3);
  Pass(0.1);
  const Transform& mark = Part(counter, "Mark").transform();
  ASSERT_LT(mark.localScale().x, 1);
  counter.SetValue(1, 3);
  EXPECT_EQ(mark.localScale().x, 1);
}

TEST_F(MultiCounterWidgetTest, AnAnimationThatWasReplacedDoesNotTakeTheNewOnesHandle) {
  counter.SetValue(0, 3);
  Animate(0, 1, 3);
  // The first animation is still running here. If its end cleared the handle of the second,
  // SetValue could no longer stop that one, and more marks would appear during the two seconds
  // that follow.
  Pass(0.15);
  Animate(0, 3, 3);
  Pass(0.6);
  counter.SetValue(1, 3);
  Pass(2);
  EXPECT_EQ(Shown(), "x--");
}

TEST_F(MultiCounterWidgetTest, AFractionGrowsAtItsClipsEventUnlessThatWasCancelled) {
  counter.SetValue(1, 4);
  const auto animation = Animate(1, 2, 4);
  Pass(0.15);
  EXPECT_EQ(Shown(), "1/4");
  Pass(0.5);
  EXPECT_EQ(Shown(), "2/4");
  EXPECT_TRUE(animation->ended());

  Animate(2, 3, 4);
  Pass(0.1);
  // After 0.1 seconds the text hasn't changed yet, as 0.15 seconds into the animation above it
  // still read the old value. The value set here must outlast the moment at which the clip would
  // have acted.
  counter.SetValue(3, 4);
  Pass(1);
  EXPECT_EQ(Shown(), "3/4");
}

}  // namespace
}  // namespace Tessarin
