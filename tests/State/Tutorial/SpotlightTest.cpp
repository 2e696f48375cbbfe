#include "Data/Popups/PlayerPopupData.h"
#include "State/Tutorial/GuidedScreenTest.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "support/LayoutFaults.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

class SpotlightTest : public GuidedScreenTest {
 protected:
  SpotlightTest() {
    popup.Open(Args(std::make_shared<RateAppPopupData>()));
    finishAnimations();
  }

  View& popup = load("RateAppPopup");
};

TEST_F(SpotlightTest, OnlyTheLitButtonCanBeTouched) {
  const SceneObject& button = *popup.object().findChild("Positive");
  const Vec2 place = middleOf(button);
  play(R"([{"ShowSpotlightOverlay": ["RateAppPositiveButton"]},
           {"SetUICallToAction": "RateAppPositiveButton"},
           {"WaitForUIElementClick": "RateAppPositiveButton"},
           {"SetUICallToAction": "RateAppPositiveButton", "_isEnabled": false},
           "CloseSpotlightOverlay", "SetSequenceCompleted"])");
  finishAnimations();
  savePictureIfAsked("Spotlight");
  EXPECT_EQ(layoutFaults(popup.object()), Words{});
  EXPECT_LT((middleOf(button) - place).length(), 0.1f);
  EXPECT_FALSE(canPress("btn_RateAppNegative"));
  tapBackground();
  EXPECT_FALSE(isOver());

  press("btn_RateAppPositive");
  EXPECT_TRUE(isOver());
  EXPECT_TRUE(canPress("btn_RateAppNegative"));
  EXPECT_EQ(button.parent()->name(), "Answers");
  EXPECT_EQ(button.index(), 1);
  EXPECT_LT((middleOf(button) - place).length(), 0.1f);
}

}  // namespace
}  // namespace Tessarin
