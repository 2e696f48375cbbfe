#include "View/Popups/RateAppPopup.h"

#include "Data/Popups/PlayerPopupData.h"
#include "View/ScreenTest.h"

namespace Tessarin {
namespace {

class RateAppPopupTest : public ScreenTest {
 protected:
  void Show() {
    const auto data = std::make_shared<RateAppPopupData>();
    data->OnPositiveFeedbackRequested.add(this, note("likes it"));
    data->OnCloseRequested.add(this, note("closed"));
    data->OnWriteToUsRequested.add(this,
                                   [this](int stars) { heard.push_back(format("writes, {0}", stars)); });
    popups->ShowPopup<RateAppPopup>(data);
  }
  // "**---"
  std::string GetStars() const {
    std::string stars;
    for (const SceneObject* star : popup.object().findChild("Stars")->children())
      stars += star->findChild("Lit")->active() ? '*' : '-';
    return stars;
  }

  RateAppPopup& popup = load<RateAppPopup>();
};

TEST_F(RateAppPopupTest, YesAndNotNowTellTheRecordAndClose) {
  for (const char* key : {"btn_RateAppPositive", "btn_RateAppLater"}) {
    Show();
    press(key);
    EXPECT_FALSE(popup.IsOpen());
  }
  EXPECT_EQ(heard, (Words{"likes it", "closed"}));
}

TEST_F(RateAppPopupTest, WhoDoesNotLikeTheGameGivesStarsBeforeHeWrites) {
  Show();
  for (int time = 0; time < 2; ++time) {
    press("btn_RateAppNegative");
    EXPECT_EQ(GetStars(), "-----");
    press("btn_WriteToUs");
    press("5");
    press("3");
    EXPECT_EQ(GetStars(), "***--");
    EXPECT_EQ(takeHeard(), Words{});
    press("btn_WriteToUs");
    EXPECT_EQ(takeHeard(), Words{"writes, 3"});
  }
  EXPECT_EQ(analytics->lastData.at("rate_app_response"),
            Json::parse(R"({"source": "Pre-prompt", "response": "Negative"})"));
}

TEST_F(RateAppPopupTest, TheStarsGoWithTheirPanelAndWithThePopup) {
  Show();
  press("btn_RateAppNegative");
  press("btn_Close");
  press("btn_RateAppNegative");
  pressBack();
  EXPECT_FALSE(popup.IsOpen());

  Show();
  press("btn_RateAppNegative");
  press("1");
  press("btn_WriteToUs");
  EXPECT_EQ(heard, Words{"writes, 1"});
}

}  // namespace
}  // namespace Tessarin
