/*
 * Checks texts that appear in the world for a while: speech bubbles, popups and sliding notices.
 * The tests let time pass to just before and just after the moment when something should end, so
 * the durations in the set-up and the passed times belong together.
 */
#include "Game/Presentation/Widgets/FloatInAndDisappear.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "Game/Presentation/Widgets/TextPopup.h"
#include "engine/canvas/Rectangle.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

using WorldTextsTest = WidgetTest;

TEST_F(WorldTextsTest, ASecondLineTakesOverTheBubbleWithItsOwnTime) {
  auto& bubble = Place<SpeechBubble>("ui/mission/widgets/SpeechBubble");
  bubble.Initialize(localization.get());
  bubble.Show("btn_OK", 0.5f);
  Pass(0.4);
  bubble.Show("btn_Close", 1);
  // 1.3 seconds in, the first line's end at 0.5 is long past, but the second runs until 0.4 + 1 =
  // 1.4. The next step goes to 1.5.
  Pass(0.9);
  EXPECT_EQ(TextOf(bubble, "Text"), localization->GetText("btn_Close"));
  Pass(0.2);
  EXPECT_FALSE(bubble.object().active());

  bubble.Show("btn_OK", SpeechBubble::kUntilHidden);
  Pass(2);
  EXPECT_TRUE(bubble.object().active());
}

TEST_F(WorldTextsTest, ALineEndsOnTimeAlsoWhileItsSpeakerIsSwitchedOff) {
  SceneObject& speaker = Place(R"({"/Bubble": {"use": "ui/mission/widgets/SpeechBubble"}})");
  SpeechBubble& bubble = *Ref(speaker.findBelow<SpeechBubble>(Search::All));
  bubble.Initialize(localization.get());
  bubble.Show("btn_OK", 0.5f);
  // The 0.6 seconds pass while the bubble is inactive, so its 0.5 must be counted by something
  // that does not stop with the object.
  speaker.setActive(false);
  Pass(0.6);
  speaker.setActive(true);
  EXPECT_FALSE(bubble.object().active());

  bubble.Show("btn_OK", 0.5f);
  speaker.destroy();  // The timer ends with it, without an error.
  Pass(0.6);
}

TEST_F(WorldTextsTest, APopupTiltsTowardsTheCameraButNeverTurnsSideways) {
  Place(R"({"position": [10, 10, 0], "Camera": {"main": true}})");
  auto& popup = Place<TextPopup>(
      R"({"TextPopup": {"_textMesh": "#Text", "_background": "#Plate"}, "/Plate": {}, "/Text": {"Label": {}}})");
  // The camera is 10 up and 10 to the side, which gives a tilt of 45 degrees, read as 315. The 180
  // shows that the popup does not turn to the side.
  EXPECT_LT(distanceBetween(popup.transform().rotation().eulerAngles(), {315, 180, 0}), 0.1);
  EXPECT_EQ(Part(popup, "Plate").transform().localScale(), (Vec3{5, 1, 0}));
  EXPECT_EQ(Rectangle::of(Part(popup, "Text")).size(), (Vec2{5, 1}));
}

TEST_F(WorldTextsTest, ANoticeSlidesInWaitsAndGoesAlsoAfterItWasSwitchedOffWhileWaiting) {
  auto& notice = Place<FloatInAndDisappear>(
      R"({"position": [0, 5, 0], "FloatInAndDisappear": {"_relativeStartPoint": [0, -4, 0],
    "_motionCurve": {"keys": [[0, 0], [1, 1]]}, "_animationDuration": 0.4, "_displayDuration": 1}})");
  const auto height = [&] { return notice.transform().localPosition().y; };
  // The slide runs from 5 - 4 = 1 up to 5, so 3 is half of the way.
  Pass(0.25);
  EXPECT_NEAR(height(), 3, 0.01);
  Pass(0.5);
  EXPECT_EQ(height(), 5);
  notice.Disappear();
  notice.Appear();
  EXPECT_EQ(height(), 1);
  // Appear starts anew: 0.4 of sliding and 1 of waiting end at 1.4, between the checks at 1.3 and
  // 1.7.
  Pass(1.3);
  EXPECT_TRUE(notice.IsVisible());
  Pass(0.4);
  EXPECT_FALSE(notice.IsVisible());
}

}  // namespace
}  // namespace Tessarin
