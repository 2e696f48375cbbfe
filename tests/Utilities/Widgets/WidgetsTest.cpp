/*
 * Checks small widgets by stepping the loop in fixed frames and comparing fill amounts, sizes,
 * corners and directions. Each progress bar is built from a JSON asset written on the spot, so
 * that a test can add fields or another fill method. Its fixture counts full bars and completed
 * moves through the bar's own events. The layout, the skewed image and the spinner need no asset
 * and are added to a bare object with a rectangle.
 */
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "Utilities/Widgets/SkewedImage.h"
#include "Utilities/Widgets/Spinner.h"
#include "Utilities/Widgets/SquareLayout.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/reflection/Registry.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {
namespace {

class ProgressBarWidgetTest : public engine::AssetTest {
 protected:
  // Moves for a second.
  ProgressBarWidget& Create(const std::string& fields = "", const std::string& fillMethod = "Horizontal") {
    // The number keeps file names apart, because a test may create several bars.
    const std::string name = "Bar" + std::to_string(++bars) + ".json";
    write(name, R"({"name": "Bar", "components": [{"type": "Rectangle", "size": {"x": 200, "y": 50}},
        {"type": "ProgressBarWidget", "_staticProgressBar": "#Bar/Static:Picture",
         "_smoothedProgressBar": "#Bar/Smoothed:Picture", "_smoothedMarkerObject": "#Bar/Marker:Rectangle")" +
                    fields + R"(}],
        "children": [{"name": "Static", "components": [{"type": "Picture"}]},
                     {"name": "Smoothed", "components": [{"type": "Picture", "fillMethod": ")" +
                    fillMethod + R"("}]},
                     {"name": "Marker", "components": [{"type": "Rectangle"}]}]})");
    file = AssetReader().read(name);
    auto& bar = *instantiate(*file.get<SceneObject>()).find<ProgressBarWidget>();
    // The counts belong to the fixture and not to the bar. They keep adding up over several bars
    // unless a test sets them back.
    bar.OnProgressBarFilled.add(&bar, [this] { ++filled; });
    bar.OnProgressBarMoveComplete.add(&bar, [this] { ++completed; });
    bar.Setup(1, false);
    bar.Initialize(true);
    return bar;
  }
  static float Shown(const ProgressBarWidget& bar, const char* layer = "Smoothed") {
    // Reads the picture itself, so the result is the drawn part after the range between _minRatio
    // and _maxRatio is applied, not the plain ratio.
    return bar.object().findChild(layer)->find<Picture>()->fillAmount();
  }
  AssetUse file;
  int bars = 0, filled = 0, completed = 0;
};

TEST_F(ProgressBarWidgetTest, RunsThroughFullBars) {
  for (const bool isLooping : {false, true}) {
    filled = completed = 0;
    auto& bar = Create();
    bar.Setup(1, isLooping);
    // Two full bars and a half make 2.5 bars in one second. After 4 frames of 0.125 seconds, 1.25
    // bars have passed: a looping bar shows 0.25, the other stays full at 1. Five more frames go
    // beyond the second, so the move is over.
    bar.UpdateProgressBarFillRatio(0.5f, 2);
    EXPECT_EQ(Shown(bar, "Static"), 0.5f);
    EXPECT_EQ(Shown(bar), 0);
    frames(4, 0.125);
    EXPECT_TRUE(bar.IsMoving());
    EXPECT_EQ(Shown(bar), isLooping ? 0.25f : 1);
    frames(5, 0.125);
    EXPECT_FALSE(bar.IsMoving());
    EXPECT_EQ(Shown(bar), isLooping ? 0.5f : 1);
    EXPECT_EQ(filled, 2);
    EXPECT_EQ(completed, 1);
  }
}

TEST_F(ProgressBarWidgetTest, EachBarHasItsOwnFullValue) {
  auto& bar = Create();
  // The full value depends on the bar's number. Starting from 0 with one full bar to pass, the
  // static layer shows 30 / 120 = 0.25, which is the full value for number 2. GetFillRatio then
  // measures against the same 120, so 60 gives 0.5.
  bar.UpdateProgressBarFill(30, 0, 1, [](int number) { return 60.0f * static_cast<float>(number); });
  EXPECT_EQ(Shown(bar, "Static"), 0.25f);
  frames(20, 0.125);
  EXPECT_EQ(filled, 1);
  EXPECT_EQ(Shown(bar), 0.25f);
  EXPECT_EQ(bar.GetFillRatio(60), 0.5f);
}

TEST_F(ProgressBarWidgetTest, WhoHearsOfAFullBarMayBeginAnew) {
  auto& bar = Create();
  // This handler is called besides the counting one and resets the bar in the middle of its move.
  // That drops the rest: the second full bar and the completion never come, and 1 of 4 stays on
  // show.
  bar.OnProgressBarFilled.add(&bar, [&] { bar.ResetProgressBarFill(1, 4); });
  bar.UpdateProgressBarFillRatio(0.5f, 2);
  frames(20, 0.125);
  EXPECT_EQ(filled, 1);
  EXPECT_EQ(completed, 0);
  EXPECT_FALSE(bar.IsMoving());
  EXPECT_EQ(Shown(bar), 0.25f);

  bar.UpdateProgressBarFillRatio(0.5f, 0);
  // The bar goes away with its move unfinished, and the frames that follow must not report a
  // completion.
  bar.object().destroy();
  frames(20, 0.125);
  EXPECT_EQ(completed, 0);
}

TEST_F(ProgressBarWidgetTest, NothingIsDividedByZero) {
  // Both ends of the range are equal, so the picture stays at 0.5 whatever the ratio is. A full
  // value of 0 gives the ratio 0, and the move still has to complete.
  auto& bar = Create(R"(, "_minRatio": 0.5, "_maxRatio": 0.5)");
  bar.Initialize(3, 0);
  EXPECT_EQ(bar.GetFillRatio(3), 0);
  bar.UpdateProgressBarFillRatio(0.75f, 0);
  frames(20, 0.125);
  EXPECT_EQ(Shown(bar), 0.5f);
  EXPECT_EQ(completed, 1);

  auto& quick = Create();
  // A move of no length still waits for a frame: the smoothed layer shows 0 right after the call
  // and 3 / 4 = 0.75 one frame later.
  quick.Setup(0, false);
  quick.UpdateProgressBarFill(3, 0, 0, [](int) { return 4.0f; });
  EXPECT_EQ(Shown(quick), 0);
  frames();
  EXPECT_EQ(Shown(quick), 0.75f);
}

TEST_F(ProgressBarWidgetTest, ShowsAPartOfThePictureWithAMarkerAtItsEdge) {
  auto& bar = Create(R"(, "_minRatio": 0.25, "_maxRatio": 0.75)");
  // Half full, within 0.25 to 0.75, is 0.25 + 0.5 * 0.5 = 0.5 of the picture. The marker's 75 is
  // the width 200 times the ratio 0.5 times the upper end 0.75.
  bar.Initialize(1, 2);
  EXPECT_EQ(Shown(bar), 0.5f);
  const SceneObject& marker = *bar.object().findChild("Marker");
  EXPECT_EQ(marker.transform().localPosition(), (Vec3{75, 0, 0}));
  EXPECT_TRUE(marker.active());
  bar.Initialize(2, 2);
  EXPECT_EQ(Shown(bar), 0.75f);
  // A full bar has no edge left to mark, so the marker is hidden.
  EXPECT_FALSE(marker.active());

  auto& gauge = Create(R"(, "_minRatio": 0.25, "_maxRatio": 0.75, "_reverseFill": true)", "Radial180");
  gauge.Initialize(1, 4);
  // Filling in reverse turns the ratio 0.25 into 0.75, so the picture shows 0.25 + 0.75 * 0.5 =
  // 0.625. The marker turns by the same 0.75, times the upper end, out of 180 degrees.
  EXPECT_EQ(Shown(gauge), 0.625f);
  EXPECT_NEAR(gauge.object().findChild("Marker")->transform().rotation().eulerAngles().z, 180 * 0.75f * 0.75f,
              1e-3f);
}

class WidgetsTest : public engine::LoopTest {
 protected:
  SceneObject& object = SceneObject::create("widget");
  Rectangle& rectangle = object.add<Rectangle>();
};

TEST_F(WidgetsTest, ASquareStaysSquare) {
  auto& layout = object.add<SquareLayout>();
  rectangle.setSize({120, 80});
  frames();
  EXPECT_EQ(rectangle.size(), (Vec2{120, 120}));
  // By default the width sets the height, which made 120 by 80 into 120 by 120. With the field off
  // the height sets the width, so the same start gives 80 by 80.
  reflect::fillFields(layout, Json::parse(R"({"_isHeightDrivenByWidth": false})"));
  rectangle.setSize({120, 80});
  frames();
  EXPECT_EQ(rectangle.size(), (Vec2{80, 80}));
}

TEST_F(WidgetsTest, ASkewedImageLeans) {
  auto& image = object.add<SkewedImage>();
  rectangle.setSize({40, 20});
  reflect::fillFields(image, Json::parse(R"({"_skewX": 45})"));
  const std::vector<Vec2> corners = image.corners();
  // At 45 degrees the upper edge moves right by the whole height, 20: its ends go from -20 and 20
  // to 0 and 40, while the lower edge stays. The corners run from lower left over upper left and
  // upper right to lower right.
  const Vec2 expected[] = {{-20, -10}, {0, 10}, {40, 10}, {20, -10}};
  for (std::size_t i = 0; i < 4; ++i) EXPECT_LT((corners.at(i) - expected[i]).length(), 1e-3f) << i;
}

TEST_F(WidgetsTest, ASpinnerTurns) {
  object.add<Spinner>().SpinSpeed = {0, 90, 0};
  // Four frames of 0.25 seconds at 90 degrees a second make a quarter turn about the vertical
  // axis, which brings forward round to the right.
  frames(4, 0.25);
  EXPECT_LT((object.transform().forward() - Vec3::right).length(), 1e-3f);
}

}  // namespace
}  // namespace Tessarin
