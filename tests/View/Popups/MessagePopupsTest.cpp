/*
 * Checks the popups that tell the player something: plain messages, errors and bans. Message
 * builds a record whose buttons write their keys to heard, and the popup controller shows it on a
 * view that serves one record after another. Many tests therefore show two records in a row and
 * look for leftovers of the first, such as buttons, sprites, listeners or a half-finished fade.
 * The error and ban tests add what those popups work out themselves: the source that is reported,
 * the licence on top, and the time left.
 */
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/Popups/BanPopup.h"
#include "View/ScreenTest.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/device/Clock.h"

namespace Tessarin {
namespace {

class MessagePopupTest : public ScreenTest {
 protected:
  // Its buttons are heard by their keys. The back key presses "btn_Cancel" and "btn_Close".
  template <class Data = InformationPopupData>
  std::shared_ptr<Data> Message(const char* title, const Words& buttonKeys) {
    auto data = std::make_shared<Data>();
    data->TitleLocalizationKey = title;
    for (const std::string& key : buttonKeys) {
      const auto& button = data->Buttons.emplace_back(std::make_shared<PopupButtonData>());
      button->LocalizationKey = key;
      button->ShouldInvokeWhenBackIsPressed = key == "btn_Cancel" || key == "btn_Close";
      button->OnPressed.add(this, note(key));
    }
    return data;
  }
};

class InformationPopupTest : public MessagePopupTest {
 protected:
  void Show(std::shared_ptr<InformationPopupData> data) {
    popups->ShowPopup<InformationPopup>(std::move(data));
  }

  InformationPopup& popup = load<InformationPopup>();
};

TEST_F(InformationPopupTest, AButtonClosesItAndTellsOnlyItsOwnRecord) {
  const auto question = Message("logout_popup_title", {"btn_Cancel", "btn_Logout"});
  question->DescriptionLocalizationKey = "genericProgressBar_GoalFraction_desc";
  question->DescriptionLocalizationArguments = {3, "many"};
  Show(question);
  // This record waits, since the first one is still on the screen; pressing a button there brings
  // it up on the same view.
  Show(Message("maintenance_title", {"btn_OK"}));
  EXPECT_TRUE(shows("logout_popup_title"));
  EXPECT_TRUE(showsText("3/many"));

  press("btn_Cancel");
  EXPECT_EQ(takeHeard(), Words{"btn_Cancel"}) << "although the view serves the next record by then";
  EXPECT_TRUE(shows("maintenance_title"));
  EXPECT_FALSE(shows("btn_Cancel") || shows("btn_Logout"));

  press("btn_OK");
  EXPECT_EQ(takeHeard(), Words{"btn_OK"});
  EXPECT_FALSE(popup.IsVisible());
  // Popups block input while they change; no block may remain once the last one has gone.
  EXPECT_EQ(UIInputUtils::GetBlockCount(), 0);
}

TEST_F(InformationPopupTest, APooledButtonShowsNoSpriteOfAnEarlierRecord) {
  const Ref<Sprite> sprite = &Asset::create<Sprite>("Star");
  const auto timesShown = [&] {
    // Compares the sprite itself, so pictures that the popup has anyway don't count.
    return std::ranges::count(popup.object().findAllBelow<Picture>(), sprite, &Picture::sprite);
  };
  const auto decorated = Message("maintenance_title", {"btn_OK"});
  decorated->Buttons.front()->Sprite = sprite;
  Show(decorated);
  EXPECT_EQ(timesShown(), 1);
  popup.RequestClose();
  Show(Message("maintenance_title", {"btn_OK"}));
  EXPECT_EQ(timesShown(), 0);
}

TEST_F(InformationPopupTest, OnlyTheLastButtonLooksLikeTheWayOn) {
  Show(Message("maintenance_title", {"btn_Cancel", "btn_Retry"}));
  const auto buttons = popup.object().findChild("Buttons")->findAllBelow<Picture>();
  ASSERT_EQ(buttons.size(), 2);
  EXPECT_NE(buttons[0]->look().fill, buttons[1]->look().fill);
}

TEST_F(InformationPopupTest, FadesInAndOutAndIsWholeAfterAnInterruptedFade) {
  const auto alpha = [&] { return popup.object().find<CanvasGroup>()->alpha; };
  Show(Message("maintenance_title", {"btn_OK"}));
  EXPECT_LT(alpha(), 0.1f) << "or it would flash up for a frame";
  finishAnimations();
  EXPECT_EQ(alpha(), 1);
  // The next record arrives before the closing fade has run a frame, so the view has to start its
  // opening fade from the beginning.
  popup.RequestClose();
  Show(Message("maintenance_title", {"btn_OK"}));
  EXPECT_LT(alpha(), 0.1f) << "although it was switched off in the middle of its closing";
  finishAnimations();
  popup.Close();
  frames(2);
  EXPECT_LT(alpha(), 0.9f);
  // Cuts the closing fade off partway, as the line above has shown; opening without animation must
  // then restore the full alpha by itself.
  popup.CloseImmediate();
  popup.OpenImmediate();
  EXPECT_EQ(alpha(), 1);
}

TEST_F(InformationPopupTest, ButtonsStandInTheirOrderAlsoWhenTheyComeFromThePool) {
  // Two buttons, then one, then three: the pool has to give some back and later hand out more than
  // before.
  for (const Words& keys :
       {Words{"btn_OK", "btn_Retry"}, {"btn_OK"}, {"btn_Retry", "btn_Cancel", "btn_OK"}}) {
    Show(Message("maintenance_title", keys));
    finishAnimations();
    // The keys are in the wanted order, so the list is sorted if the x positions of their buttons
    // on the screen rise with it.
    EXPECT_TRUE(std::ranges::is_sorted(keys, {}, [](const std::string& key) {
      return player::Screen::findButton(player::Screen::wording(key)).value().x;
    }));
    press("btn_OK");
  }
}

TEST_F(InformationPopupTest, TheBackgroundTellsThePresentRecordAndClosesNothing) {
  for (const char* name : {"first", "second"}) {
    const auto message = Message("maintenance_title", {"btn_OK"});
    message->OnBackgroundPressed.add(this, note(name));
    Show(message);
    tapBackground();
    // A tap on the title isn't one on the background, so a single word is expected for the two
    // taps. In the second round that word also shows that the first record's listener is no longer
    // called.
    tap(*popup.object().findChild("Title"));
    EXPECT_EQ(takeHeard(), Words{name});
    EXPECT_TRUE(popup.IsOpen());
    // The background closes nothing, so the record must be withdrawn before the next one can be
    // shown.
    popups->TryToCancelPopup(message);
  }
}

TEST_F(InformationPopupTest, TheBackKeyPressesOnlyAButtonThatIsMeantForIt) {
  Show(Message("maintenance_title", {"btn_OK"}));
  pressBack();
  EXPECT_TRUE(popup.IsOpen());
  EXPECT_TRUE(popup.BackRequested(false)) << "the screens below don't get the key";
  press("btn_OK");
  EXPECT_EQ(takeHeard(), Words{"btn_OK"});

  Show(Message("logout_popup_title", {"btn_Logout", "btn_Cancel"}));
  // After one frame the opening animation is still running, and pressBackAtOnce doesn't wait for
  // its end.
  frames();
  pressBackAtOnce();
  EXPECT_EQ(takeHeard(), Words{}) << "during the animation";
  // With this switched off the key does nothing, although the record has a button for it; switched
  // on again, the same message can be answered.
  popup.CanRequestBackAction = false;
  pressBack();
  EXPECT_EQ(takeHeard(), Words{});
  popup.CanRequestBackAction = true;
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"btn_Cancel"});
  EXPECT_FALSE(popup.IsOpen());
}

TEST_F(InformationPopupTest, OnePressOfTheBackKeyDoesNotAnswerTheNextMessageToo) {
  Show(Message("logout_popup_title", {"btn_Cancel", "btn_Logout"}));
  // Both messages have a button for the back key, so a press that was handled twice would also be
  // heard as "btn_Close".
  Show(Message("maintenance_title", {"btn_Retry", "btn_Close"}));
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"btn_Cancel"});
  EXPECT_TRUE(shows("maintenance_title"));
}

class ErrorPopupTest : public MessagePopupTest {
 protected:
  std::shared_ptr<ErrorPopupData> Show(const char* code, const char* url, ErrorPopupFields options = {}) {
    auto data = Message<ErrorPopupData>("serverError_title", {"btn_Close"});
    // Assigns just the ErrorPopupFields part of the record; the title and the button from Message
    // stay.
    static_cast<ErrorPopupFields&>(*data) = options;
    data->ErrorCode = code;
    data->Url = url;
    popups->ShowPopup<ErrorPopup>(data);
    finishAnimations();
    return data;
  }
  std::string GetReportedSource() const {
    return std::string(analytics->lastData.at("aldoran_menu_display")["menu_source"].text());
  }
  bool ShowsLine(const char* name) const { return popup.object().findChild(name)->active(); }

  ErrorPopup& popup = load<ErrorPopup>();
};

TEST_F(ErrorPopupTest, ShowsAndReportsWhatHasFailedWithoutTheQuery) {
  Show("E12", "https://game.example/auth/provider/vantor/login?token=secret");
  EXPECT_TRUE(showsText("E12"));
  EXPECT_FALSE(showsText("https://game.example/auth/provider/vantor/login")) << "it means nothing to players";
  EXPECT_FALSE(ShowsLine("ErrorText"));
  // The report joins code and address with a space and cuts the address at the question mark, so
  // the token isn't sent along.
  EXPECT_EQ(GetReportedSource(), "E12 https://game.example/auth/provider/vantor/login");
  press("btn_Close");

  // A blank code without an address is reported as "Timeout".
  Show(" ", "");
  EXPECT_EQ(GetReportedSource(), "Timeout");
  EXPECT_FALSE(shows("btn_CustomerSupport") || shows("btn_Eula"));
}

TEST_F(ErrorPopupTest, TheLicenceCoversItUntilTheBackKeyOrTheNextError) {
  const auto first = Show("500", "", {.ShouldDisplayEulaButton = true});
  press("btn_Eula");
  EXPECT_FALSE(canPress("btn_Eula"));
  // With the licence open, the key closes that alone: nothing is heard, and the error's own
  // buttons can be pressed again.
  pressBack();
  EXPECT_TRUE(canPress("btn_Eula"));
  EXPECT_EQ(takeHeard(), Words{});

  press("btn_Eula");
  // Withdraws the error while its licence is open. If the licence stayed for the next error, the
  // key would close it and "btn_Close" wouldn't be heard.
  popups->TryToCancelPopup(first);
  Show("502", "");
  pressBack();
  EXPECT_EQ(takeHeard(), Words{"btn_Close"});
}

using BanPopupTest = MessagePopupTest;

TEST_F(BanPopupTest, TellsTheReasonAndWhatIsLeftOfTheBan) {
  const BanPopup& popup = load<BanPopup>();
  constexpr std::int64_t now = 1'800'000'000, hour = 3'600;
  struct Case {
    std::int64_t period;
    std::optional<std::int64_t> end;
    const char* shown;
  };
  // A period of 0 or less shows no time, even with an end date. Otherwise the end date counts
  // before the period: 71 hours with an end in 3570 seconds shows 59m 30s. Without an end, 71
  // hours show as 2d, the rest being dropped. A past end gives 0s, and the largest number is
  // capped.
  const Case cases[] = {
      {23 * hour + 300, {}, "Time left: 23h 5m"},
      {0, now + hour, nullptr},
      {71 * hour, {}, "Time left: 2d"},
      {71 * hour, now + hour - 30, "Time left: 59m 30s"},
      {-1, {}, nullptr},
      {hour, now - 50 * hour, "Time left: 0s"},
      {std::numeric_limits<std::int64_t>::max(), {}, "Time left: 3650000d"},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.period);
    const auto ban = Message<BannedErrorPopupData>("banned_title", {"btn_OK"});
    ban->BanInfo = {.banPeriod = each.period, .banReason = "Cheating", .banEnd = each.end};
    // The clock stands 0.4 seconds after now, so 3569.6 seconds are left in the fourth case; the
    // expected 59m 30s shows that the fraction isn't cut off.
    Clock::simulate({.utc = DateTime::fromUnixSeconds(now + 0.4)});
    popups->ShowPopup<BanPopup>(ban);
    EXPECT_TRUE(showsText("Cheating"));
    EXPECT_TRUE(each.shown ? showsText(each.shown) : !popup.object().findChild("Duration")->active());
    press("btn_OK");
  }
}

}  // namespace
}  // namespace Tessarin
