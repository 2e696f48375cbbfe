/*
 * Tests widgets that depend on what a player owns or has chosen: a buy button with its costs, a
 * progress bar, a tab and a subscription banner. They are built from JSON, connected to a sample
 * session and then read through their labels, colours and states. The player starts with nothing,
 * so a price above zero cannot be paid. Only the banner's test changes the session, by letting it
 * receive new data.
 */
#include "Core/Sprites/SpritesContainer.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Widgets/ButtonWithStates.h"
#include "View/Widgets/CostWidgets.h"
#include "View/Widgets/NavigationTabWidget.h"
#include "View/WorldMap/VIPBannerWidget.h"
#include "engine/canvas/Label.h"
#include "engine/device/Clock.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "support/SampleSession.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class CostsTest : public WidgetTest {
 protected:
  SampleSession session{localization};  // Its player has nothing.
};

TEST_F(CostsTest, AButtonShowsWhatIsMissingAndWhetherThePlayerCanBuy) {
  write(
      "States.json",
      R"({"type": "ButtonWithStatesData", "ButtonStates": [{"StateLocKey": "btn_OK"}, {"StateLocKey": "btn_Cancel"}]})");
  auto& button = Show<CostButton>(
      R"({"CostButton": {"_buttonWithStates": "#Button", "_costWidgets": ["#First", "#Second"]},
    "/Button": {"use": "ui/kit/Button", "ButtonWithStates": {"_data": "@States", "_text": "#Text", "StateButton": "#"}},
    "/First": {"CostWidget": {"_numeratorText": "#Owned", "_denominatorText": "#Price", "_backgroundImage": "#Plate"},
      "/Owned": {"Label": {}}, "/Price": {"Label": {}}, "/Plate": {"Picture": {}}},
    "/Second": {"CostWidget": {"_denominatorText": "#Price", "_shouldShowFraction": false}, "/Price": {"Label": {}}}})");
  button.Initialize(localization.get(), session.userData.get(), session.sprites.get());
  const List<Cost> dear{{"DNA_Raptor", 1200, "currency"}}, free{{"SC", 0, "currency"}};
  struct Case {
    List<Cost> costs;
    PurchaseTerms terms;
    const char* state;
    bool isInteractable;
  };
  // OK is the first state and Cancel the second. A price the player cannot pay shows Cancel, but
  // the button still takes clicks. Ignoring the check turns that into OK, though not when no
  // purchases are left. Without any cost the button cannot be clicked, whatever the state.
  for (const auto& [costs, terms, state, isInteractable] :
       {Case{dear, {}, "Cancel", true}, Case{dear, {.IgnoreCostCheck = true}, "OK", true},
        Case{free, {}, "OK", true}, Case{free, {.IgnoreCostCheck = true, .PurchasesLeft = 0}, "Cancel", true},
        Case{{}, {}, "Cancel", false}, Case{{}, {.IgnoreCostCheck = true}, "OK", false}}) {
    button.UpdateValues(costs, terms);
    EXPECT_EQ(TextOf(button, "Text"), state);
    EXPECT_EQ(button.GetButton().interactable(), isInteractable);
  }
  button.UpdateValues(dear);
  EXPECT_EQ(TextOf(button, "Owned") + TextOf(button, "Price"), "0/ 1,200");
  EXPECT_TRUE(Part(button, "Plate").activeSelf());
  // Both cost widgets have a child called Price, so this one is looked up inside Second.
  EXPECT_EQ(Part(button, "Second").childAt("Price")->find<Label>()->text(), "0");
}

TEST_F(CostsTest, ABarFollowsTheCostOfItsGroupAndNoOther) {
  auto& bar = Show<DinoProgressBarWidget>(R"({"use": "ui/roster/PriceBar"})");
  bar.Setup(session.userData.get(), session.sprites.get(), localization.get(),
            session.definitions->GetCurrencies());
  // Of the two costs only DNA_Raptor belongs to the group "DNA", so the bar reads 0 of 80 and not
  // of 500.
  bar.SetData({{{"SC", 500, "currency"}, {"DNA_Raptor", 80, "currency"}}}, "DNA");
  EXPECT_EQ(TextOf(bar, "Fraction"), "0/80");
  // No cost of the group is given here, and the bar keeps what it showed before.
  bar.SetData({{{"SC", 500, "currency"}}}, "DNA");
  EXPECT_EQ(TextOf(bar, "Fraction"), "0/80");
  bar.OverwriteProgressData("characterScreen_MaxRank", 1);
  EXPECT_EQ(TextOf(bar, "Fraction"), "Max rank");
}

TEST_F(CostsTest, ATabIsTintedByItsState) {
  auto& tab = Show<NavigationTabWidget>(
      R"({"Button": {}, "NavigationTabWidget": {"_tabButton": "#", "_tabText": "#Text", "_tabIcon": "#Icon",
      "_separatorObject": "#Line", "_selectedOverlay": "#Chosen", "_notifier": "#News", "_highlightedColor": "$yellow", "_disabledColor": "$iron"},
    "/Text": {"Label": {"text": "Shop"}}, "/Icon": {"Picture": {}}, "/Line": {}, "/Chosen": {}, "/News": {}})");
  int clicked = -1;
  tab.OnTabButtonClicked.add(&log, [&](int index) { clicked = index; });
  const auto color = [&] { return Part(tab, "Text").find<Label>()->color(); };
  tab.Setup({.Index = 2, .IsSelected = true, .IsEnabled = false});
  const Color disabled = color();
  // Being disabled wins over being selected, so the colour stays.
  tab.SetSelected(true);
  EXPECT_EQ(color(), disabled);
  // Enabling gives plain white although the tab was selected before. The highlight comes only when
  // SetSelected is called after it.
  tab.SetEnabled(true);
  EXPECT_EQ(color(), Color::white);
  tab.SetSelected(true);
  EXPECT_NE(color(), Color::white);
  EXPECT_EQ(TextOf(tab, "Text"), "Shop");
  Ref(tab.object().find<Button>())->click();
  EXPECT_EQ(clicked, 2);
  tab.Teardown();
  // Set back to a number that is not this tab's, so that a click still getting through after
  // Teardown would be noticed.
  clicked = -1;
  Ref(tab.object().find<Button>())->click();
  EXPECT_EQ(clicked, -1);
}

TEST_F(CostsTest, TheSubscriptionsBannerShowsAsLongAsThereIsOne) {
  auto& banner = Show<VIPBannerWidget>(
      R"({"VIPBannerWidget": {"_timer": "#Timer"}, "/Timer": {"active": false, "UITimer": {"_timerText": "#Text"}, "/Text": {"Label": {}}}})");
  banner.Initialize(session.definitions.get(), session.userData.get(), localization.get(),
                    &session.userData->GetTime());
  // Without a subscription the banner hides itself when it is initialized.
  EXPECT_FALSE(banner.object().activeSelf());
  // Doubled braces come out as single ones, and {0} is the end in Unix seconds. It lies two hours
  // ahead, so the subscription is still running when the banner looks.
  session.Receive(
      format(R"("updatedData": {{"subscriptions": [{{"objectId": "Subscription_Explorer", "version": 1,
      "data": {{"endDatePerProvider": {{"shop": {0}}}}}}}]}})",
             Clock::utcNow().toUnixSeconds() + 2 * 3600));
  // The banner is told to look again after the data has come in.
  banner.Refresh();
  EXPECT_TRUE(banner.object().activeSelf());
  // The timer's object starts inactive and without a text, so a text after two frames shows that
  // the banner has set it going.
  frames(2);
  EXPECT_NE(TextOf(banner, "Text"), "");
}

}  // namespace
}  // namespace Tessarin
