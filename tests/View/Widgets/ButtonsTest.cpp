/*
 * Tries three kinds of buttons by touching them and reading their labels. Each is built from JSON
 * by Show and given its data through Setup before it is used. The cases look at when a button can
 * be clicked, what it shows and in which order it tells its listeners.
 */
#include "View/Widgets/ButtonTimerWidget.h"
#include "View/Widgets/ButtonWithStates.h"
#include "View/Widgets/PurchaseButtonWithNotifier.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

using ButtonsTest = WidgetTest;

TEST_F(ButtonsTest, APurchaseButtonWorksOnlyWhileTheItemCanBeBought) {
  auto& button = Show<PurchaseButtonWithNotifier>("ui/kit/PurchaseButton");
  bool wasClicked = false;
  button.OnClick.add(&button, [&] { wasClicked = true; });
  for (const auto& [isAffordable, isPurchased] : {std::pair{true, false}, {false, false}, {true, true}}) {
    button.Setup("250", isAffordable, isPurchased);
    tap(button.object());
    // Reading the flag also resets it, so a click in one case cannot count for the next.
    EXPECT_EQ(std::exchange(wasClicked, false), isAffordable && !isPurchased);
    EXPECT_EQ(button.IsNotificationOn(), isAffordable && !isPurchased);
    EXPECT_EQ(TextOf(button, "Text"), isPurchased ? "" : "250");
    EXPECT_EQ(Part(button, "Bought").active(), isPurchased);
  }
}

TEST_F(ButtonsTest, ATimerButtonCountsDownAndLosesItsBadgeAtAClick) {
  auto& button = Show<ButtonTimerWidget>("ui/kit/TimerButton");
  std::string story;
  // The listener looks at the badge during the click. As it hears "click" and not "badge", the
  // badge is gone before listeners are told.
  button.OnClick.add(&button, [&] { story += button.IsNotificationOn() ? "badge " : "click "; });
  button.OnTimerExpired.add(&button, [&] { story += "over "; });
  button.SetNotifier(true);
  tap(button.object());

  // Before the backend has answered, its time stands at -1.
  const auto time = Resolver::GetInstance<Timer::VantorTime>();
  for (const auto& [left, shown] :
       {std::pair{25 * 3600, "1d"}, {2 * 3600 + 90, "2h 1m"}, {90, "1m 30s"}, {0, ""}}) {
    // With the time at -1, an end at left - 1 is exactly left seconds away. For 7290 seconds that
    // is an end at 7289, shown as "2h 1m" with the last 30 seconds dropped. The case of 0 is over
    // at once and tells so a single time.
    button.Setup(time.get(), localization.get(), left - 1);
    frames();
    EXPECT_EQ(TextOf(button, "Remaining"), shown);
  }
  EXPECT_EQ(story, "click over ");
}

TEST_F(ButtonsTest, AButtonWithStatesWrapsClampsAndFillsItsTitle) {
  write("States.json", R"({"type": "ButtonWithStatesData", "UpdateColours": true, "ButtonStates": [
    {"StateLocKey": "timer_Days", "StateColourBlock": {"normal": "$red"}}, {"IsInteractable": false}, {"StateLocKey": "timer_Hours"}]})");
  write(
      "Titled.json",
      R"({"type": "ButtonWithStatesData", "ButtonTitleLocKey": "timer_Minutes", "ButtonStates": [{"StateLocKey": "timer_Days"}]})");
  const auto show = [this](const std::string& data) -> auto& {
    auto& button = Show<ButtonWithStates>(
        R"({"use": "ui/kit/Button", "ButtonWithStates": {"_text": "#Text", "StateButton": "#", "_data": ")" +
        data + "\"}}");
    button.Setup(localization.get(), 0);
    return button;
  };
  ButtonWithStates& button = show("@States");
  // There are three states, so 99 becomes the last one, index 2, and the next after it is 0 again.
  button.ShowState(99, "", "4");
  EXPECT_EQ(TextOf(button, "Text"), "4h");
  EXPECT_EQ(button.ShowNextState(), 0);
  EXPECT_LT(button.GetStateButton()->colors().normal.g, 0.5f);
  // -3 becomes state 0, and the key given here replaces that state's own, so 7 reads "7s" and not
  // "7d".
  button.ShowState(-3, "", "7", "timer_Seconds");
  EXPECT_EQ(button.ShowNextState(), 1);
  EXPECT_EQ(TextOf(button, "Text"), "7s") << "a state without a text leaves the last one";
  EXPECT_FALSE(button.GetStateButton()->interactable());

  ButtonWithStates& titled = show("@Titled");
  titled.ShowState(0, "{0}", "2");
  // The state's text "2d" is itself put into the title's minutes, which adds the "m".
  EXPECT_EQ(TextOf(titled, "Text"), "2dm");
}

}  // namespace
}  // namespace Tessarin
