/*
 * Opens the welcome back calendars with made-up claim histories and reads the state of each day as
 * one letter. Receive writes a calendar's history as days before the sample's present, Open shows
 * the view with all calendars of the content and one in focus, and States walks the day widgets.
 * Further tests let a day pass while the view is open, sell a calendar through a store offer, and
 * show the popup for a missed day.
 */
#include "View/Challenges/WelcomeBackView.h"

#include "GameData/GameContent.h"
#include "View/Challenges/WelcomeBackCatchUpPopup.h"
#include "View/ScreenTest.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

constexpr double kDay = 86400;

class WelcomeBackViewTest : public SessionScreenTest {
 protected:
  // The days on which the player has claimed, before today.
  void Receive(const char* id, std::initializer_list<int> claimedDaysAgo, int begunDaysAgo) const {
    // Builds the state as the controller receives it, counted back from the sample's fixed
    // present. Claimed days get the keys "0", "1" and so on, in the order given, so callers list
    // the oldest claim first. An empty list stands for a calendar that has begun without a claim.
    WelcomeBackSplinteredState state;
    state.objectId = id;
    state.data.currentCalendarTimestamp = DaysAgo(begunDaysAgo);
    state.data.claimedDays = noItems;
    for (const int days : claimedDaysAgo)
      state.data.claimedDays[std::to_string(state.data.claimedDays.size())] = {DaysAgo(days)};
    session.userData->GetWelcomeBackController().UpdateData(state);
  }
  static std::int64_t DaysAgo(int days) {
    return static_cast<std::int64_t>(SampleSession::kNow - days * kDay);
  }
  void Open(const char* id) {
    view.CloseImmediate();
    // The view gets the address of the fixture's offers, so a test changes that map and then opens
    // the view again.
    WelcomeBackView::Parameters parameters{.Data = {.FocusCalendarId = id}, .StoreOffers = &offers};
    for (const auto& [key, calendar] : session.GetContent().WelcomeBackCalendars)
      parameters.Data.Calendars.push_back(&calendar);
    ui->ShowView<WelcomeBackView>(parameters);
    finishAnimations();
  }
  // "collected, today, later, missed …" by their first letters.
  std::string States() const {
    std::string states;
    // The days end at the first index without a widget, so the length of the string is also the
    // number of days shown.
    for (int day = 0; view.GetDayWidget(day); ++day) {
      using enum WelcomeBackDayState;
      const WelcomeBackDayState state = view.GetDayWidget(day)->GetState();
      states += state == Collected ? 'c' : state == CanBeCollected ? 't' : state == Missed ? 'm' : 'l';
    }
    return states;
  }

  StoreOffers offers;
  WelcomeBackView& view = load<WelcomeBackView>();
};

TEST_F(WelcomeBackViewTest, EachDayHasItsState) {
  // Two days were claimed since the start four days ago, and today offers the third. The days in
  // between cost nothing, so no letter is 'm'.
  Receive("Calendar_Harbour", {2, 1}, 4);
  Open("Calendar_Harbour");
  EXPECT_EQ(States(), "cctllll") << "it forgives missed days";
  Receive("Calendar_Harbour", {1, 0}, 4);
  Open("Calendar_Harbour");
  EXPECT_EQ(States(), "cclllll") << "today's gift is claimed";
  // Begun three days ago, this calendar is on its fourth day, with claims on the first and third.
  // The one skipped day doesn't leave a gap in the row: the third gift is due today and the last
  // one is marked as missed.
  Receive("Calendar_Arrival", {3, 1}, 3);
  Open("Calendar_Arrival");
  EXPECT_EQ(States(), "cctlllm") << "one day is lost";
  Receive("Calendar_Harbour", {7, 6, 5, 4, 3, 2, 1}, 7);
  Open("Calendar_Harbour");
  EXPECT_EQ(States(), "tllllll") << "it has begun anew";
}

TEST_F(WelcomeBackViewTest, ANewDayComesWhileItIsOpen) {
  view.OnNewDay.add(this, note("a new day"));
  Receive("Calendar_Harbour", {1, 0}, 1);
  Open("Calendar_Harbour");
  EXPECT_EQ(States(), "cclllll");
  // One frame as long as a whole day carries the open view past the change of day, and a further
  // frame lets it show the result. The third gift becomes due without opening the view again, and
  // the event comes exactly once.
  Loop::frame(kDay);
  frames(1);
  EXPECT_EQ(States(), "cctllll");
  EXPECT_EQ(takeHeard(), Words{"a new day"});
}

TEST_F(WelcomeBackViewTest, TheLastDayIsTheLast) {
  // The seventh gift was claimed today, so the calendar stays complete. It begins anew only on a
  // later day, as with the seven claims up to yesterday in the first test.
  Receive("Calendar_Harbour", {6, 5, 4, 3, 2, 1, 0}, 6);
  Open("Calendar_Harbour");
  EXPECT_EQ(States(), "ccccccc");
  EXPECT_TRUE(showsText("Harbor week - Day 7"));
}

TEST_F(WelcomeBackViewTest, OnlyTheCalendarThatIsSoldIsLocked) {
  offers["Offer_Calendar_Explorer"] =
      StoreOffer::CreateFrom(session.definitions->GetStoreOffers().at("Offer_Calendar_Explorer"), nullptr);
  view.OnPurchaseCalendarRequested.add(this, [this](const auto& offer, bool isBoughtHere) {
    heard.push_back(std::string(offer->GetId()) + (isBoughtHere ? " here" : " in the shop"));
  });
  Receive("Calendar_Harbour", {}, 0);
  Open("Calendar_Explorer");
  // The calendar was never received, so all its days are closed and the shop button is the way in.
  // Pressing it reports the offer with isBoughtHere false.
  EXPECT_EQ(States(), "lllllll");
  EXPECT_FALSE(session.userData->GetWelcomeBackController().TryGetClaimedDays("Calendar_Explorer"))
      << "it begins when it is bought";
  press("btn_Shop");
  EXPECT_EQ(takeHeard(), Words{"Offer_Calendar_Explorer in the shop"});
  press("WelcomeBack_Calendar_Harbour_tab");
  EXPECT_EQ(States(), "tllllll");
  EXPECT_FALSE(canPress("btn_Shop"));
  // Without the offer the days stay locked, but there is nothing left to buy and so no button to
  // press.
  offers.erase("Offer_Calendar_Explorer");
  Open("Calendar_Explorer");
  EXPECT_EQ(States(), "lllllll");
  EXPECT_FALSE(canPress("btn_Shop")) << "the shop doesn't sell it now";
}

TEST_F(WelcomeBackViewTest, AMissedDayIsOfferedForItsPrice) {
  load<WelcomeBackCatchUpPopup>();
  using Aldoran::Vantor::Wallet::Currency;
  const auto counters = std::make_shared<Currency>(
      session.userData->GetWallet(), session.container->GetInstance<Aldoran::Vantor::Core::VantorCore>(),
      session.container->GetInstance<Aldoran::Vantor::Time::VantorTime>(),
      Currency::Definition{.id = "CatchUp"});
  const auto data = std::make_shared<WelcomeBackCatchUpPopupData>();
  data->IndexDay = 3;
  data->WelcomeBackDayState = static_cast<int>(WelcomeBackDayState::Missed);
  // The popup's data takes a plain pointer, so the shared pointer above has to live as long as the
  // popup may use it.
  data->WelcomeBackCurrency = counters.get();
  data->Costs = {{"HC", 10, "currency"}};
  data->Reward = {{"DinoXP", 150, "currency"}};
  data->OnCatchUpRequested.add(this, [this](WelcomeBackCatchUpPopupData&, const List<Cost>& costs) {
    heard.push_back(std::to_string(costs.front().amount));
  });
  popups->ShowPopup<WelcomeBackCatchUpPopup>(data);
  finishAnimations();
  savePictureIfAsked("WelcomeBackCatchUpPopup");
  // The button is found by the price written on it, and the same cost comes back through the
  // event.
  press("10");
  EXPECT_EQ(takeHeard(), Words{"10"});
}

}  // namespace
}  // namespace Tessarin
