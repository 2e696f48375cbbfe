/*
 * Tests two movers that carry an icon to a counter: one flies along given positions for a computed
 * time, the other homes in on a transform. Listeners add words to the shared string reports, so
 * its content shows how many flights ended. A flight has to be configured before it is played, and
 * Pass moves the time on.
 */
#include "TechnicalArt/Tweeners/DooberPositionTweener.h"
#include "TechnicalArt/Tweeners/DooberTransformTweener.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class DooberTweenersTest : public WidgetTest {
 protected:
  // The fields go behind the common ones in the configuration, so each test sets its own speed,
  // positions or limits.
  DooberPositionTweener& ShowCoin(const std::string& fields) {
    auto& coin =
        Show<DooberPositionTweener>(R"({"Rectangle": {}, "DooberPositionTweener": {"_rectTransform": "#"}})");
    coin.SetDooberConfig(
        Load<PositionTweenerConfiguration>(R"({"type": "PositionTweenerConfiguration", "Id": "SC",
      "ShouldUpdateCurrencyOnCompletion": true, "DooberType": "Rect2DLocal", )" +
                                           fields + "}"));
    coin.OnDooberFinished.add(&counter, [this](const Text& id) { reports += id + " "; });
    return coin;
  }

  Transform& counter = Show(R"({"Rectangle": {}, "position": [400, 300]})").transform();
  std::string reports;
};

TEST_F(DooberTweenersTest, AFlightTakesItsTimeFromTheStraightLines) {
  const std::pair<const char*, double> durations[] = {
      {R"("SpeedOrDuration": 5, "Positions": [[0, 0, 0], [3, 4, 0], [3, 4, 12]])", 3.4},
      {R"("SpeedOrDuration": 2, "Positions": [[30, 0, 0]])", 2},
      {R"("SpeedOrDuration": 0.5, "DooberControlType": "DriveByDuration", "Positions": [[0, 0, 0], [90, 0, 0]])",
       0.5}};
  for (const auto& [fields, seconds] : durations) {
    DooberPositionTweener& coin = ShowCoin(fields);
    coin.PlayDoober();
    // Stops just short of the end to show that the flight doesn't finish early; the rest follows
    // below.
    Pass(seconds - 0.05);
    EXPECT_FALSE(coin.CanPlayDoober(&counter)) << fields;
    Pass(0.05);
    // Takes the text out and empties it, so that the next case starts afresh.
    EXPECT_EQ(std::exchange(reports, {}), "SC ") << fields;
    EXPECT_FALSE(coin.object().active());
  }
}

TEST_F(DooberTweenersTest, EachFlightReportsOnceAlsoWhenItIsKilledButNotWhenItsIconIsGone) {
  DooberPositionTweener& coin = ShowCoin(
      R"("MinimumValue": 1, "MaximumValue": 10, "HasMaximumValue": false, "StartPosition": [7, 0, 0])");
  EXPECT_FALSE(coin.CanShowDoober(0) || coin.CanPlayDoober(nullptr));
  // The maximum of 10 is switched off, so 50 is fine, while 0 lies below the minimum of 1.
  EXPECT_TRUE(coin.CanShowDoober(50));
  coin.PlayDoober(coin.GetPositions(&counter));
  Pass(0.5);
  // Playing again cuts off the running flight, which reports at once. The new one reports when it
  // lands.
  coin.PlayDoober(coin.GetPositions(&counter));
  EXPECT_EQ(reports, "SC ");
  Pass(1);
  EXPECT_EQ(coin.transform().position(), counter.position());
  coin.ResetDoober();
  EXPECT_EQ(coin.transform().localPosition(), (Vec3{7, 0, 0}));

  coin.object().setActive(true);
  coin.PlayDoober(coin.GetPositions(&counter));
  // The third flight loses its icon and adds nothing, so the two reports from before remain.
  coin.destroy();
  Pass(2);
  EXPECT_EQ(reports, "SC SC ");
}

TEST_F(DooberTweenersTest, TheHomingMoverStopsWhenToldAndBeginsSlowlyEachTime) {
  auto& mover = Show<DooberTransformTweener>(R"({"Rectangle": {}, "DooberTransformTweener": {}})");
  mover.SetDooberProperties(Load<TransformTweenerConfiguration>("ui/mission/FloatingMove"), &counter);
  mover.OnEndTransformReached.add(&mover, [this] { reports += "arrived "; });
  const Vec3 start = mover.transform().position();
  // A reset before the first flight must not move it.
  mover.ResetDoober();
  EXPECT_EQ(mover.transform().position(), start);

  mover.PlayDoober();
  Pass(0.5);
  const Vec3 afterHalfASecond = mover.transform().position();
  EXPECT_GT(distanceBetween(start, afterHalfASecond), 30);
  mover.KillDoober();
  Pass(1);
  EXPECT_EQ(mover.transform().position(), afterHalfASecond);

  mover.ResetDoober();
  mover.PlayDoober();
  Pass(0.5);
  // The same distance in the same time shows that the speed was built up anew and not carried over
  // from the killed flight.
  EXPECT_EQ(mover.transform().position(), afterHalfASecond);
  Pass(3);
  EXPECT_EQ(reports, "arrived ");
  EXPECT_LE(distanceBetween(mover.transform().position(), counter.position()), 5);
}

}  // namespace
}  // namespace Tessarin
