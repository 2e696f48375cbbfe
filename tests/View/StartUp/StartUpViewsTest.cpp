#include "View/ScreenTest.h"
#include "View/StartUp/AgeSelectionView.h"
#include "View/StartUp/AppUpdateView.h"
#include "View/StartUp/BootView.h"
#include "View/StartUp/EULAWidget.h"
#include "View/StartUp/MandatoryConsentView.h"
#include "View/StartUp/TrackingConsentView.h"
#include "View/WaitingView.h"
#include "engine/canvas/Slider.h"

namespace Tessarin {
namespace {

class AppUpdateViewTest : public ScreenTest {
 protected:
  void Open(AppUpdateView::Parameters parameters) { view.Open(Args(std::move(parameters))); }

  AppUpdateView& view = load<AppUpdateView>();
};

TEST_F(AppUpdateViewTest, OnlyAnOptionalUpdateCanWait) {
  Open({.IsMandatory = true});
  EXPECT_TRUE(shows("appUpdate_Mandatory_title") && shows("appUpdate_Mandatory_desc"));
  press("btn_UpdateNow");
  EXPECT_EQ(Device::openedAddresses, Words{"market://details?id=com.zelt.tessarin"});

  Open({.ContinueHandler = note("later")});
  view.Open(Args("something else"));
  EXPECT_TRUE(shows("appUpdate_title") && shows("appUpdate_desc"));
  press("btn_UpdateLater");
  EXPECT_EQ(heard, Words{"later"});

  Open({.IsMandatory = true});
  EXPECT_FALSE(shows("btn_UpdateLater"));
  EXPECT_TRUE(view.IsOpen());
}

TEST_F(AppUpdateViewTest, TheHandlerMayCloseItAndIsForgottenThen) {
  Open({.ContinueHandler = [this, word = std::string(40, 'x')] {
    view.Close();
    heard.push_back(word);
  }});
  press("btn_UpdateLater");
  view.Open();
  press("btn_UpdateLater");
  press("btn_UpdateNow");
  EXPECT_EQ(heard, Words{std::string(40, 'x')});
  EXPECT_EQ(Device::openedAddresses.size(), 1);
}

using WaitingViewTest = ScreenTest;

TEST_F(WaitingViewTest, TheBackKeyDoesNotReachTheScreensBelow) {
  auto& waiting = load<WaitingView>();
  auto& below = load<BootView>();
  below.OnBackRequested.add(this, [this] { return heard.emplace_back("back"), true; });
  below.Open();
  waiting.Open();
  pressBack();
  EXPECT_EQ(heard, Words{});
  waiting.Close();
  pressBack();
  EXPECT_EQ(heard, Words{"back"});
}

class MandatoryConsentViewTest : public ScreenTest {
 protected:
  MandatoryConsentViewTest() {
    view.OnContinueRequested.add(this, note("continue"));
    view.Open();
    view.SetContinueButtonLocalizedText("Go on");
  }

  MandatoryConsentView& view = load<MandatoryConsentView>();
  EULAWidget& eula = *view.object().findBelow<EULAWidget>(Search::All);
};

TEST_F(MandatoryConsentViewTest, WhileTheConsentIsRecordedThereIsNoSecondPressAndNoWayOut) {
  view.Close();
  view.Open();
  press("btn_PrivacyPolicy");
  press("Go on");
  view.SetLoadingWidgetActive(true);
  EXPECT_FALSE(canPress("Go on"));
  press("btn_PrivacyPolicy");
  view.SetLoadingWidgetActive(false);
  press("Go on");
  EXPECT_EQ(heard, (Words{"continue", "continue"}));
  EXPECT_EQ(Device::openedAddresses, Words{"https://tessarin.example/en/privacy"});
}

TEST_F(MandatoryConsentViewTest, EachWayOutOfTheLicenceLeadsBackToTheQuestion) {
  const std::function<void()> waysOut[] = {
      [] { press("btn_Close"); },
      [] { tapBackground(); },
      [this] { pressBack(); },
      [this] {
        view.Close();
        view.Open();
      },
  };
  for (const auto& wayOut : waysOut) {
    press("btn_Eula");
    EXPECT_FALSE(canPress("Go on"));
    wayOut();
    EXPECT_TRUE(canPress("Go on"));
  }
  EXPECT_FALSE(view.BackRequested(false));
  EXPECT_TRUE(view.IsOpen());
}

class EULAWidgetTest : public MandatoryConsentViewTest {
 protected:
  EULAWidgetTest() { press("btn_Eula"); }
  Vec2 GetPointOfLink(std::size_t link) const {
    return text.screenPointOf(text.links().at(link).firstCharacter);
  }

  Label& text = *eula.object().childAt("Panel/Well/Scroll/Text")->find<Label>();
};

TEST_F(EULAWidgetTest, JoinsItsPartsOnce) {
  const std::string whole =
      texts->GetText("mandatory_gdpr_eula_text_1") + texts->GetText("mandatory_gdpr_eula_text_2");
  EXPECT_EQ(text.text(), whole);
  speak("de-DE");
  eula.Initialize(*texts);
  EXPECT_EQ(text.text(), whole);
}

TEST_F(EULAWidgetTest, ALinkTurnsDarkUnderTheFingerAndOpensAtItsLift) {
  const auto link = [](const char* id, const char* color) {
    return format(R"(<link="https://{0}.example"><color=#{1}>{0}</color></link> )", id, color);
  };
  const std::string plain = R"(<link="https://plain.example">plain</link> )";
  const std::string idle = plain + link("a", "8588FE") + link("b", "8588FE");
  const std::string pressed[] = {idle, plain + link("a", "45478a") + link("b", "8588FE"),
                                 plain + link("a", "8588FE") + link("b", "45478a")};
  text.setText(idle);
  frames();
  for (std::size_t i = 0; i < std::size(pressed); ++i) {
    Input::touchDown(0, GetPointOfLink(i));
    frames();
    EXPECT_EQ(text.text(), pressed[i]);
    Input::touchUp(0);
    frames();
    EXPECT_EQ(text.text(), idle);
  }
  EXPECT_EQ(Device::openedAddresses,
            (Words{"https://plain.example", "https://a.example", "https://b.example"}));
}

TEST_F(EULAWidgetTest, NeitherScrollingNorOtherWordsOpenALink) {
  const Text before = text.text();
  tapAt(text.screenPointOf(before.view().find("Placeholder")));
  drag(GetPointOfLink(0), GetPointOfLink(0) + Vec2{40, 0});
  EXPECT_EQ(text.text(), before);
  EXPECT_EQ(Device::openedAddresses, Words{});
  EXPECT_TRUE(eula.IsShown());
}

using TrackingConsentViewTest = ScreenTest;

TEST_F(TrackingConsentViewTest, TellsOfEachPressOnce) {
  auto& view = load<TrackingConsentView>();
  view.OnContinue.add(this, note("continue"));
  for (int time = 0; time < 2; ++time) {
    view.Open();
    press("btn_Continue");
    EXPECT_EQ(takeHeard(), Words{"continue"});
    view.Close();
  }
}

class AgeSelectionViewTest : public ScreenTest {
 protected:
  AgeSelectionViewTest() {
    view.OnContinue.add(this, [this](int age) { heard.push_back(std::to_string(age)); });
    view.Open();
    finishAnimations();
  }

  AgeSelectionView& view = load<AgeSelectionView>();
  Slider& slider = *view.object().findBelow<Slider>(Search::All);
};

TEST_F(AgeSelectionViewTest, TheSlidersEndMeansThatAgeOrMore) {
  EXPECT_TRUE(showsText("1"));
  drag(middleOf(slider.object()), {1919, 500});
  EXPECT_TRUE(showsText("60+"));
  press("btn_OK");
  slider.setValue(59);
  EXPECT_TRUE(showsText("59"));
  press("btn_OK");
  EXPECT_EQ(heard, (Words{"60", "59"}));
  EXPECT_TRUE(view.IsOpen());
}

TEST_F(AgeSelectionViewTest, BetweenTwoYearsItShowsTheLowerAndReportsTheEvenOne) {
  reflect::fillFields(slider, Json::parse(R"({"minimum": 1, "maximum": 60, "wholeNumbers": false})"));
  for (const auto& [age, shown] : {std::pair{12.5f, "12"}, {13.5f, "13"}}) {
    slider.setValue(age);
    EXPECT_TRUE(showsText(shown));
    press("btn_OK");
  }
  EXPECT_EQ(heard, (Words{"12", "14"}));
}

}  // namespace
}  // namespace Tessarin
