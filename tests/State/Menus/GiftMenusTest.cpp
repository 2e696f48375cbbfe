/*
 * Plays the reward menus by touches in a running game and compares the wallet, the screen and the
 * backend's own record. A test usually prepares the player in the backend, brings the change into
 * the game with fetchPlayerData or a relaunch, notes the balances, and only then claims. The
 * amounts expected afterwards are sums on those noted balances, so the order of these steps
 * matters. Tests about lost answers set up the interference before the claim, and then expect the
 * reward to arrive all the same. Many helpers return a Result, which lets the test decide whether
 * a failure ends it.
 */
#include "State/Menus/ChallengeState.h"
#include "State/Menus/InboxState.h"
#include "State/Menus/NewsState.h"
#include "State/Menus/WelcomeBackState.h"
#include "State/Store/StoreDisplayController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Challenges/DailyObjectiveTrackerWidget.h"
#include "View/Challenges/WelcomeBackView.h"
#include "View/Inbox/NewsView.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "backend/game/Deed.h"
#include "engine/scene/Scenes.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/Screen.h"
#include "support/MapHeader.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using backend::game::Deed;
using backend::game::Player;

// What the player gets for coming back, by touches in the running game: objectives, achievements, messages, calendars.
class GiftMenusTest : public SessionTest {
 protected:
  void SetUp() override {
    // A fatal failure in a called function leaves only that function, so without this wrapper the
    // set-up would go on without a session.
    ASSERT_NO_FATAL_FAILURE(SessionTest::SetUp());
    wait(2);  // The cover over the map has gone.
  }

  // The deed goes straight into the backend's player and the game isn't told. Tests therefore call
  // fetchPlayerData after their last report and before they read a balance.
  void report(const Deed& deed) {
    backend.withPlayer(userId(), [&](Player& player) { backend::game::report(player, deed); });
  }
  // Writes the won mission directly into the record instead of reporting a deed. The difficulty's
  // name is built from the mission's, so "Mission_Harbour_02" gets one history called
  // "Mission_Harbour_02_Easy". It needs the backend's player, so it is called from within
  // withPlayer, and the game has to be relaunched to load it.
  static void win(Player& player, const std::string& mission) {
    auto& won = player.record.histories[mission];
    won = player.newPart<MissionHistorySplinteredState>("missionHistory", mission);
    MissionHistory history;
    history.difficultyHistories = {{mission + "_Easy", true, 1}};
    history.seenDialogs = noItems;
    history.repetitionCount = 1;
    won.data.missionHistories = {{"0", history}};
  }
  // These deeds carry no missionId. A test that depends on a certain mission reports that one
  // itself.
  void winMissions(int count) {
    for (int i = 0; i < count; ++i) report({"missionFinished", {{"missionState", "Successful"}}});
  }
  Result headerShowsTheWallet() {
    for (const char* currency : {"SC", "HC"}) {
      // The header holds text, so the amount is formatted by the game's own localization before
      // the two are compared. It is read once, before the wait: the header may lag behind, but the
      // wallet must already have its final value.
      const std::string owned = services().localizationProvider->GetInt(ownedOf(currency));
      if (const Result result = waitUntil([&] { return shownInHeader(currency) == owned; }, 10); !result)
        return testing::AssertionFailure()
               << currency << " is " << shownInHeader(currency) << " in the header, and " << owned;
    }
    return testing::AssertionSuccess();
  }
  // Success means that the rewards were on the screen and have closed again, so the next touch
  // can't land on them. It says nothing about the amounts, which the tests check for themselves.
  Result collect() {
    if (Result pressed = press("btn_Collect"); !pressed) return pressed;
    return waitUntil([] { return !services().sessionUI->FindView<GenericRewardsView>()->IsVisible(); }, 5);
  }
  // Only taps the arrow and doesn't wait for the state that follows. Whoever calls it waits for
  // the screen he expects, as goBackToTheMap does.
  Result goBack() {
    const auto button = player::Screen::findIconButton("arrow-left");
    if (!button) return testing::AssertionFailure() << "there is no way back";
    tapAt(*button);
    return testing::AssertionSuccess();
  }
  Result goBackToTheMap() {
    // A missing arrow is handed on as it is, so the failure says that there was no way back
    // instead of reporting a timeout.
    const Result wentBack = goBack();
    return wentBack ? waitUntil([] { return isIn<MissionSelectionState>(); }, 5) : wentBack;
  }
  // Reads the mark on the gift button in the header of the world map, so the map must be open.
  // Having neither arguments nor state, it can also be handed to waitUntil directly.
  static bool isCalledForGifts() {
    return Ref(Scenes::find<WorldMapHeaderView>()->object().findChild("Gift"))
        ->find<ButtonWithNotifier>()
        ->IsNotificationOn();
  }
};

// The data that is fetched meanwhile knows of the claim before its answer comes.
TEST_F(GiftMenusTest, AnObjectiveWhoseAnswerIsLateShowsItsRewards) {
  // One won mission is enough to make the daily objective claimable.
  winMissions(1);
  fetchPlayerData();
  const int amber = ownedOf("HC");
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(waitUntil([] { return shows("Daily_Win_title"); }, 5));
  // Has to be in place before the claim is pressed, or the answer would come through.
  loseAnswers("/challenges/claimDailyObjective");
  ASSERT_TRUE(press("btn_Claim"));
  // Both waits use playUntil instead of collect, so this test doesn't press the collect button
  // itself.
  ASSERT_TRUE(
      playUntil([] { return services().sessionUI->FindView<GenericRewardsView>()->IsVisible(); }, 10));
  EXPECT_TRUE(
      playUntil([] { return !services().sessionUI->FindView<GenericRewardsView>()->IsVisible(); }, 10));
  // The exact sum matters: a reward that was added by the fetched data and again by the late
  // answer would give amber + 10.
  EXPECT_EQ(ownedOf("HC"), amber + 5);
  EXPECT_TRUE(headerShowsTheWallet());
}

TEST_F(GiftMenusTest, AnObjectiveIsClaimedOnceAndNewTheNextDay) {
  winMissions(1);
  fetchPlayerData();
  // Two currencies are noted because the two claims pay differently: the objective gives 5 HC, the
  // tracker 100 SC.
  const int amber = ownedOf("HC"), coins = ownedOf("SC");
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(waitUntil([] { return shows("Daily_Win_title"); }, 5));
  savePicture("ChallengesView");
  // Looks the widget up at each call, so the texts of the next day come from the widget that is in
  // the scene then.
  const auto trackerTexts = [] {
    return player::Screen::textsOf(Scenes::find<DailyObjectiveTrackerWidget>()->object());
  };
  // Must be read before the claim, which moves the tracker on. This is the state that the next day
  // has to bring back.
  const auto textsInTheMorning = trackerTexts();
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(collect());
  EXPECT_EQ(ownedOf("HC"), amber + 5);
  EXPECT_TRUE(headerShowsTheWallet());
  EXPECT_TRUE(waitUntil([] { return !shows("Daily_Win_desc"); }, 5));

  ASSERT_TRUE(press("challenges_claim_all"));  // The claim was the first step of the tracker.
  ASSERT_TRUE(collect());
  EXPECT_EQ(ownedOf("SC"), coins + 100);
  EXPECT_TRUE(headerShowsTheWallet());

  // A day in seconds, which ends the objectives of today while their screen is still open.
  passTime(86'400);
  EXPECT_TRUE(waitUntil([] { return shows("Daily_Win_title"); }, 30)) << "a new day brings it back";
  EXPECT_EQ(trackerTexts(), textsInTheMorning);
  // Still the 5 of yesterday's claim: the renewed objective has to be earned again and pays
  // nothing by itself.
  EXPECT_EQ(ownedOf("HC"), amber + 5);
  EXPECT_TRUE(goBackToTheMap());
}

TEST_F(GiftMenusTest, OpenTasksAreSwappedAtOnceAndForNothing) {
  // Copies the ids into a set of its own strings. The refresh can then replace the controller's
  // data without touching the earlier set, and the order of the tasks plays no part in the
  // comparison.
  const auto tasks = [] {
    std::set<std::string> ids;
    for (const auto& [id, progress] :
         services().userDataController->GetDailyObjectiveDataController().GetDailyObjectivesProgresses())
      ids.insert(std::string(id));
    return ids;
  };
  const int amber = ownedOf("HC");
  const std::set<std::string> before = tasks();
  ASSERT_TRUE(press("hub_challenges"));
  wait(1);
  savePictureIfAsked("SwapTasks");
  ASSERT_TRUE(press("challenges_refresh"));
  // One exchanged task is enough to make the sets differ.
  EXPECT_TRUE(waitUntil([&] { return tasks() != before; }, 5));
  EXPECT_EQ(ownedOf("HC"), amber);
}

TEST_F(GiftMenusTest, AchievementsAreClaimedOneByOneAndAllAtOnce) {
  // Three kinds of deeds complete several achievements, so that some are left for the common claim
  // after one was claimed alone.
  winMissions(3);
  for (int i = 0; i < 100; ++i) report({"enemyDefeated"});
  for (int i = 0; i < 5; ++i) report({"characterLevelUp"});
  fetchPlayerData();
  const int amber = ownedOf("HC"), coins = ownedOf("SC");
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(press("challenges_achievements"));
  ASSERT_TRUE(press("btn_Claim"));  // The last one of the content stands on top.
  ASSERT_TRUE(collect());
  EXPECT_EQ(ownedOf("HC"), amber + 5);
  EXPECT_TRUE(headerShowsTheWallet());

  // Takes what the single claim has left: HC rises from amber + 5 to amber + 15, and the 200 SC
  // all come from this step.
  ASSERT_TRUE(press("challenges_claim_all"));
  ASSERT_TRUE(collect());
  EXPECT_EQ(ownedOf("HC"), amber + 15);
  EXPECT_EQ(ownedOf("SC"), coins + 200);
  EXPECT_TRUE(headerShowsTheWallet());
  EXPECT_FALSE(shows("btn_Claim"));
}

TEST_F(GiftMenusTest, TheFreeIslandsCrateIsCollectedLikeOtherRewards) {
  // Unlike winMissions, this names the mission that was won.
  report({"missionFinished", {{"missionState", "Successful"}, {"missionId", "Mission_Marsh_Hard_05"}}});
  fetchPlayerData();
  const int amber = ownedOf("HC");
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(press("challenges_achievements"));
  wait(1);
  savePictureIfAsked("ChallengesIsland");
  ASSERT_TRUE(shows("Achievement_Story_title"));
  ASSERT_TRUE(press("btn_Claim"));
  // No collect here: the reward stays unopened on the screen until the game is killed below.
  wait(3);
  savePictureIfAsked("ChallengesIslandClaimed");
  // The contents count as owned although the crate is still closed.
  EXPECT_GE(ownedOf("HC"), amber + 50);

  kill();
  launch();
  // Uses playUntil because the message is expected on the way into the game, before the start has
  // been played to its end.
  EXPECT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); })) << "the crate was still closed";
  EXPECT_EQ(timesEntered("MissionSelectionState"), 1) << "he hears of it before he is asked for his name";
}

// The data that is fetched after the failure tells of the claims.
TEST_F(GiftMenusTest, AchievementsWhoseAnswersAreLostShowTheirRewards) {
  winMissions(3);
  for (int i = 0; i < 100; ++i) report({"enemyDefeated"});
  fetchPlayerData();
  const int amber = ownedOf("HC");
  ASSERT_TRUE(press("hub_challenges"));
  ASSERT_TRUE(press("challenges_achievements"));
  loseAnswers("/challenges/claim");
  // The single claim has to come first, since the common one leaves no claim button behind. Each
  // round must get past the failure popup before the rewards can be collected.
  for (const char* claim : {"btn_Claim", "challenges_claim_all"}) {
    SCOPED_TRACE(claim);
    ASSERT_TRUE(press(claim));
    ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
    ASSERT_TRUE(collect());
    EXPECT_TRUE(headerShowsTheWallet());
  }
  // Only a rise is checked, as the exact sums belong to the test in which the answers arrive.
  EXPECT_GT(ownedOf("HC"), amber);
  EXPECT_FALSE(shows("btn_Claim"));
}

TEST_F(GiftMenusTest, AGiftIsClaimedAndItsMessageDeleted) {
  const int amber = ownedOf("HC");
  ASSERT_TRUE(waitUntil([] { return player::Screen::findIconButton("email").has_value(); }, 5));
  tapAt(*player::Screen::findIconButton("email"));
  ASSERT_TRUE(press("inbox_welcome_title"));
  ASSERT_TRUE(waitUntil([] { return shows("inbox_welcome_body"); }, 5));
  wait(1);
  savePicture("InboxView");
  ASSERT_TRUE(press("inbox_gift_title"));
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(collect());
  EXPECT_EQ(ownedOf("HC"), amber + 10);
  EXPECT_TRUE(headerShowsTheWallet());

  // The message must be shown as claimed before it is deleted, so that the deletion can't overtake
  // the claim.
  ASSERT_TRUE(waitUntil([] { return shows("inbox_claimed"); }, 5));
  tapAt(*player::Screen::findIconButton("delete"));
  // The icon only asks the question, and this button confirms it.
  ASSERT_TRUE(press("btn_Delete"));
  EXPECT_TRUE(waitUntil([] { return !shows("inbox_gift_title"); }, 5));
  // The message can leave the screen before the backend has dealt with the deletion, so the record
  // is read a little later.
  wait(2);
  // Looks into the backend's record, because a list on the screen could merely hide the message.
  backend.withPlayer(userId(), [](Player& player) {
    for (const auto& [received, message] : player.record.messages)
      EXPECT_NE(message.message.title, "inbox_gift_title");
  });
}

TEST_F(GiftMenusTest, AGiftWhoseAnswerIsLostArrivesOnce) {
  const int amber = ownedOf("HC");
  tapAt(*player::Screen::findIconButton("email"));
  ASSERT_TRUE(press("inbox_gift_title"));
  wait(1);
  loseAnswers("/inbox/claimMessagesRewards", {.cutAfter = 0});
  ASSERT_TRUE(press("btn_Claim"));
  // No popup has to be closed first, unlike with the achievements whose answers are lost.
  ASSERT_TRUE(collect()) << "what the backend has done is no failure";
  EXPECT_EQ(ownedOf("HC"), amber + 10);
  EXPECT_TRUE(headerShowsTheWallet());

  intercept({});
  // After a restart the wallet is built from the backend's data. If the gift had been booked twice
  // there, amber + 20 would show up now.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(ownedOf("HC"), amber + 10);
  EXPECT_TRUE(headerShowsTheWallet());
}

// The first try doesn't reach the backend, which makes the message visible again. The second one does.
TEST_F(GiftMenusTest, AMessageIsGoneAlsoWhenNoAnswerToItsDeletionCame) {
  tapAt(*player::Screen::findIconButton("email"));
  ASSERT_TRUE(press("inbox_welcome_title"));
  wait(1);
  // Requests to other paths get nullopt and are answered as usual. Each deletion is answered with
  // status 500, but from the second try on the backend carries it out first: try 1 changes
  // nothing, try 2 deletes the message and the game still hears of a failure. The lambda is
  // mutable because it counts the tries in its own capture.
  intercept([this, tries = 0](const ServerRequest& request) mutable -> std::optional<ServerAnswer> {
    if (!request.path.ends_with("/inbox/deleteMessages")) return std::nullopt;
    if (++tries > 1) (void)backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  tapAt(*player::Screen::findIconButton("delete"));
  ASSERT_TRUE(press("btn_Delete"));
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  EXPECT_TRUE(waitUntil([] { return !shows("inbox_welcome_title"); }, 5));
  // Long enough for a message to reappear if the game took the second failure for a real one.
  wait(3);
  EXPECT_FALSE(shows("inbox_welcome_title"));
  EXPECT_TRUE(shows("inbox_gift_title"));
}

TEST_F(GiftMenusTest, ADaysGiftWhoseAnswersAreLostShowsItsReward) {
  machine().SetTargetContext(ContextType::WelcomeBack, "Calendar_Arrival");
  ASSERT_TRUE(waitUntil([] { return shows("WelcomeBack_Calendar_Arrival_desc"); }, 5));
  wait(1);
  loseAnswers("/welcomeBack/claimDayV3");
  // The widget is kept by reference, and its state is read again after the claim. Days count from
  // 0.
  const WelcomeBackDayWidget& day = *Scenes::find<WelcomeBackView>()->GetDayWidget(0);
  tap(day.object());
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  ASSERT_TRUE(collect());
  EXPECT_EQ(day.GetState(), WelcomeBackDayState::Collected);
  EXPECT_TRUE(headerShowsTheWallet());
}

TEST_F(GiftMenusTest, TasksThatCouldNotBeRenewedAreAskedForWhenThePlayerOpensThem) {
  UserDataController& player = *services().userDataController;
  const auto endOfTasks = [&] { return player.GetDailyObjectiveDataController().GetEndsAt(); };
  const std::int64_t endBefore = endOfTasks();
  // With this answer the renewal at the change of day fails, and the game is left with tasks that
  // have run out.
  answerInstead({{"getAllDailyObjectives", {.status = 409}}});
  passTime(86'400);
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  intercept({});
  // New tasks may have come along with some other answer by now. That is why the old end is put
  // back next, by a response that is handed to the dispatcher directly.
  wait(120);
  // The local backend adds the new ones to whatever it answers next.
  player.GetServerDataDispatcher().ProcessServerResponse(
      {.updatedData = {.dailyObjectives = DailyObjectivesData{.endsAt = endBefore}}});
  wait(120);
  // Proves that time alone doesn't renew the tasks in this situation, so the change below must
  // come from opening the menu.
  ASSERT_EQ(endOfTasks(), endBefore);
  ASSERT_TRUE(press("hub_challenges"));
  EXPECT_TRUE(waitUntil([&] { return endOfTasks() > endBefore; }, 5));
}

TEST_F(GiftMenusTest, ACalendarIsClaimedDayByDay) {
  // The ASSERT leaves only this lambda, so its callers wrap it in ASSERT_NO_FATAL_FAILURE, and
  // claim is wrapped for the same reason.
  const auto open = [this] {
    machine().SetTargetContext(ContextType::WelcomeBack, "Calendar_Arrival");
    ASSERT_TRUE(waitUntil([] { return shows("WelcomeBack_Calendar_Arrival_desc"); }, 5));
    wait(1);
  };
  const auto stateOf = [](int day) { return Scenes::find<WelcomeBackView>()->GetDayWidget(day)->GetState(); };
  // The day counts from 0, but the title counts from 1 and already names the next one: after
  // claim(0) it ends in " - Day 2".
  const auto claim = [&](int day) {
    ASSERT_NO_FATAL_FAILURE(open());
    ASSERT_EQ(stateOf(day), WelcomeBackDayState::CanBeCollected) << "day " << day;
    tap(Scenes::find<WelcomeBackView>()->GetDayWidget(day)->object());
    ASSERT_TRUE(collect());
    EXPECT_EQ(stateOf(day), WelcomeBackDayState::Collected);
    EXPECT_TRUE(player::Screen::shows(player::Screen::wording("WelcomeBack_Calendar_Arrival_title") +
                                      " - Day " + std::to_string(day + 2)));
    EXPECT_TRUE(headerShowsTheWallet());
  };
  tapAt(*player::Screen::findIconButton("gift"));
  ASSERT_TRUE(waitUntil([] { return isIn<WelcomeBackState>(); }, 5));
  wait(1);
  EXPECT_TRUE(goBackToTheMap());
  // Opening the calendar without taking anything must leave the mark on the button.
  EXPECT_TRUE(isCalledForGifts()) << "he has only looked";
  ASSERT_NO_FATAL_FAILURE(claim(0));
  EXPECT_EQ(stateOf(1), WelcomeBackDayState::UpComingDay);
  EXPECT_TRUE(goBackToTheMap());
  passTime(86'400);
  ASSERT_NO_FATAL_FAILURE(claim(1));
  EXPECT_TRUE(goBackToTheMap());
  passTime(2 * 86'400);  // He misses a day, which costs him the last gift.
  // Gifts come in order, however many days have passed. On the fourth day he still gets the third
  // gift, and the gap shows at the end, where day 6 is missed while day 5 can still be reached.
  ASSERT_NO_FATAL_FAILURE(claim(2));
  EXPECT_EQ(stateOf(3), WelcomeBackDayState::UpComingDay);
  EXPECT_EQ(stateOf(5), WelcomeBackDayState::UpComingDay);
  EXPECT_EQ(stateOf(6), WelcomeBackDayState::Missed);

  tap(Scenes::find<WelcomeBackView>()->GetDayWidget(6)->object());
  wait(1);
  savePicture("WelcomeBackMissed");
  EXPECT_FALSE(services().popupController->GetCurrentPopup()) << "a missed day is lost";
  EXPECT_EQ(stateOf(6), WelcomeBackDayState::Missed);
}

TEST_F(GiftMenusTest, WhoCollectsTheNewGiftsAtMidnightIsNotCalledForThem) {
  tapAt(*player::Screen::findIconButton("gift"));
  ASSERT_TRUE(waitUntil([] { return isIn<WelcomeBackState>(); }, 5));
  wait(1);
  // Midnight passes while the calendars are open, so the screen itself has to take up the new
  // gifts.
  passTime(86'400);
  wait(1);
  const WelcomeBackView& view = *services().sessionUI->FindView<WelcomeBackView>();
  // Both calendars are emptied, so that no gift remains when the mark is read.
  for (const char* tab : {"WelcomeBack_Calendar_Arrival_tab", "WelcomeBack_Calendar_Harbour_tab"}) {
    ASSERT_TRUE(press(tab));
    wait(1);
    ASSERT_EQ(view.GetDayWidget(0)->GetState(), WelcomeBackDayState::CanBeCollected);
    tap(view.GetDayWidget(0)->object());
    ASSERT_TRUE(collect());
  }
  EXPECT_TRUE(goBackToTheMap());
  wait(1);
  EXPECT_FALSE(isCalledForGifts());
  // The counter-check: the mark does come back with the next gifts, so its absence above wasn't
  // that of a dead button.
  passTime(86'400);
  EXPECT_TRUE(waitUntil(&isCalledForGifts, 2));
}

// Whoever offers a missed day hands the answer on to the screen.
TEST_F(GiftMenusTest, ADayThatIsCaughtUpOnIsClaimedIfThePlayerCanPay) {
  machine().SetTargetContext(ContextType::WelcomeBack, "Calendar_Arrival");
  ASSERT_TRUE(waitUntil([] { return shows("WelcomeBack_Calendar_Arrival_desc"); }, 5));
  wait(1);
  // Calls the state as the popup would after the player's consent, which allows a price of any
  // height.
  const auto agreeTo = [](int price) {
    const auto popup = std::make_shared<WelcomeBackCatchUpPopupData>();
    machine().GetState<WelcomeBackState>()->HandleCatchUpRequested(*popup, {{"HC", price, "currency"}});
  };
  // One more than he owns is just too much, and no claim may be sent. The second call asks for
  // exactly what he owns, which must be enough.
  agreeTo(ownedOf("HC") + 1);
  wait(1);
  EXPECT_EQ(timesAsked("POST /welcomeBack/claimDayV3"), 0);
  pressBackKey();  // Closes the offer of more amber.
  wait(1);
  agreeTo(ownedOf("HC"));
  EXPECT_TRUE(collect());
}

TEST_F(GiftMenusTest, ACalendarThatIsSoldIsShownToWhoeverCanBuyIt) {
  // The poor player has to come first, because the gift of the second round stays in his wallet.
  for (const bool isRich : {false, true}) {
    if (isRich) backend.give(userId(), {{"currency", 120, "HC"}});
    fetchPlayerData();
    machine().SetTargetContext(ContextType::WelcomeBack, "Calendar_Explorer");
    ASSERT_TRUE(waitUntil([] { return isIn<WelcomeBackState>(); }, 5));
    wait(1);
    EXPECT_EQ(shows("Calendar_Explorer_locked_title"), isRich);
    EXPECT_TRUE(goBackToTheMap());
  }
}

// The backend has given him the contents, and he has seen a closed crate.
TEST_F(GiftMenusTest, WhoseGameEndsBeforeHisCrateIsOpenFindsOutWhatWasInside) {
  backend.give(userId(), {{"currency", 100, "HC"}});
  backend.withPlayer(userId(), [](Player& player) {
    player.record.name = "Plim#1234";
    win(player, "Mission_Harbour_02");
  });
  // Name, mission and currency were changed only in the backend, and the game gets to know them at
  // this start.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(5);
  // The sequence isn't awaited, since the test has to go on and end the game in the middle of it.
  forget(services().storeDisplayController->PurchaseSequenceAsync(nullptr, nullptr, "Offer_Crate_Harbour",
                                                                  /*showGachaSequence=*/true));
  ASSERT_TRUE(waitUntil([] { return shows("btn_OpenCrate"); }, 20));
  // The purchase is done at this point, but the crate is still closed.
  kill();
  launch();
  ASSERT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); }));
  wait(2);
  savePicture("UnseenCrate");
  EXPECT_TRUE(shows("100")) << "the coins in each of these crates";
  ASSERT_TRUE(collect());
  EXPECT_TRUE(headerShowsTheWallet());
  // Collecting the unseen contents settles the matter, so another start must be silent about them.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(5);
  EXPECT_FALSE(shows("generic_Reward_Unseen_desc")) << "he knows it now";
}

TEST_F(GiftMenusTest, TheMapOpensTheDaysGiftsThenTheNewsAndThenASaleByItself) {
  backend.withPlayer(userId(), [](Player& player) {
    player.record.name = "Plim#1234";
    player.record.offers["Offer_Starter"] = {.id = "Offer_Starter", .tiers = {{player.now()}}};
    win(player, "Mission_Harbour_02");
    // Nobody is asked for money before he knows the game. The map is for Teo's words about the boss first.
    win(player, "Mission_Harbour_05");
    win(player, "Mission_Marsh_01");
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(5);
  relaunch();
  // Nothing is pressed between here and the news: the calendar has to open by itself, and the news
  // after it is closed.
  ASSERT_TRUE(playUntil([] { return isIn<WelcomeBackState>(); }));
  wait(1);
  ASSERT_TRUE(goBack());
  ASSERT_TRUE(waitUntil([] { return isIn<NewsState>(); }, 15));
  ASSERT_TRUE(waitUntil([] { return shows("news_island_title"); }, 5));
  wait(1);
  savePicture("NewsView");
  ASSERT_TRUE(press("news_button"));
  ASSERT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 5));
  wait(1);
  ASSERT_TRUE(goBack());
  // The way back from the challenges leads to the news he came from, not to the map.
  ASSERT_TRUE(waitUntil([] { return isIn<NewsState>(); }, 5));
  EXPECT_TRUE(waitUntil([] { return shows("news_island_title"); }, 5)) << "they are still there";
  wait(1);
  ASSERT_TRUE(goBackToTheMap());
  ASSERT_TRUE(playUntil([] { return shows("sale_title"); }));
  wait(1);
  savePicture("MapSale");
  tapAt(player::Screen::findIconButton("close").value());
  // Time for a further menu to open by itself, which must not happen.
  wait(5);
  EXPECT_TRUE(isIn<MissionSelectionState>()) << "all were seen today";

  // Having been seen only stops the news from opening by themselves. By hand they can still be
  // reached.
  tapAt(*player::Screen::findIconButton("newspaper"));
  ASSERT_TRUE(press("news_island_title"));
  ASSERT_TRUE(press("news_button"));
  EXPECT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 5));
}

}  // namespace
}  // namespace Tessarin
