/*
 * Opens links and notifications on a running game, as a phone would, and checks what becomes of
 * the promo codes and places in them. A code is kept in the key-value store until the server has
 * settled it, and the tests follow it there, through the recorded requests, into the balance and
 * onto the reward popup. On the map it is redeemed at once, while in a menu, offline or during
 * loading it waits. Tests that need a waiting code therefore first move the player to the map
 * settings and later press the back key.
 */
#include "State/Session/FirebaseMessagingController.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Menus/MapSettingsState.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Navigation/GoToController.h"
#include "State/Store/UnseenRewards.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/GameplayState.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Sanctuary/GachaLootWidget.h"
#include "engine/reflection/Enumeration.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Attribution.h"
#include "engine/services/Engagement.h"
#include "engine/services/Phone.h"
#include "engine/services/PushMessages.h"
#include "player/Screen.h"
#include "support/GameTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

constexpr const char* kLandfall = "https://tessarin.example/open?action=promocode&code=LANDFALL";

class FirebaseMessagingControllerTest : public GameTest {
 protected:
  // Each code is listed with its rewards. OLD has a further value after them and is refused as
  // expired below, so its 7 HC must not turn up in a balance.
  FirebaseMessagingControllerTest()
      : GameTest({.promoCodes = {{"BREEZE", {{{"currency", 5, "HC"}}}},
                                 {"LANDFALL", {{{"currency", 25, "HC"}}}},
                                 {"CRATE", {{{"collection", 1, "Crate_Harbour"}}}},
                                 {"FRIEND", {{{"character", 1, "Dino_Dimetrodon"}}}},
                                 {"OLD", {{{"currency", 7, "HC"}}, 1}}}}) {}

  void launchAndPlay() {
    launch();
    ASSERT_TRUE(playToTheEnd());
    ASSERT_TRUE(services().ftueController->IsLastMainFTUESequenceCompleted());
  }
  static void openLink(const std::string& link) { phone<Attribution>().openLink(link); }
  // Several waiting codes share this one string with a bar between them, and it is empty when none
  // waits.
  static std::string storedCodes() {
    return std::string(KeyValueStoreUtils::GetString("promocode", {}).view());
  }
  // Counts the requests for a code whatever their answer, and only those since the last launch:
  // after a relaunch a code that was redeemed before counts 0.
  std::ptrdiff_t timesRedeemed(const std::string& code) const {
    return timesAsked("POST /redeemableCodes/" + code);
  }
  static std::int32_t gems() {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), "HC");
  }
};

TEST_F(FirebaseMessagingControllerTest, ACodeOnTheMapIsRedeemedAtOnce) {
  launchAndPlay();
  const std::int32_t before = gems();
  openLink(kLandfall);
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
  EXPECT_EQ(gems(), before + 25);
  EXPECT_EQ(storedCodes(), "");
}

TEST_F(FirebaseMessagingControllerTest, ACodeBringsItsRewardsAlsoWhenTheServerFailsAfterwards) {
  launchAndPlay();
  const std::int32_t before = gems();
  // The first request for a code reaches the backend, which books the reward, but the game gets a
  // 500 instead of the answer. The path is compared before the exchange, so other requests don't
  // use up the one failure. An empty result leaves the request to the backend, as happens to the
  // repeat.
  intercept([this, hasFailed = false](const ServerRequest& request) mutable -> std::optional<ServerAnswer> {
    if (!request.path.starts_with("/redeemableCodes/") || std::exchange(hasFailed, true)) return std::nullopt;
    (void)backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  openLink(kLandfall);
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
  EXPECT_FALSE(shows("serverError_title"));
  // The code was booked before the 500 and asked for again after it, yet its 25 must count once
  // and not as 50.
  EXPECT_EQ(gems(), before + 25);
  EXPECT_EQ(storedCodes(), "");
}

TEST_F(FirebaseMessagingControllerTest, AFriendOfACodeComesAtOnce) {
  launchAndPlay();
  // Kept as a reference, so that the check at the end sees the friend in the same collection
  // without fetching it again.
  const auto& owned = services().userDataController->GetOwnedCharacters();
  ASSERT_FALSE(owned.contains("Dino_Dimetrodon"));
  openLink("https://tessarin.example/open?action=promocode&code=FRIEND");
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
  EXPECT_TRUE(owned.contains("Dino_Dimetrodon"));
}

TEST_F(FirebaseMessagingControllerTest, ACrateOfACodeIsOpenedAndIsNotEmpty) {
  launchAndPlay();
  openLink("https://tessarin.example/open?action=promocode&code=CRATE");
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(press("btn_OpenCrate"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_Continue"); }));
  // A widget counts only if one of its texts is exactly 100, so a crate that opens without its
  // coins fails here.
  EXPECT_TRUE(std::ranges::any_of(Scenes::findAll<GachaLootWidget>(), [](const GachaLootWidget* loot) {
    return std::ranges::count(player::Screen::textsOf(loot->object()), "100") > 0;
  })) << "the coins that are in each of them";
}

TEST_F(FirebaseMessagingControllerTest, GiftsThatComeDuringAFightAreShownOnTheMapAfterIt) {
  // Answers 503 for paths that end with the given code and leaves all others to the backend.
  const auto busy = [](std::string_view code, const ServerRequest& request) {
    return request.path.ends_with(code) ? std::optional(ServerAnswer{.status = 503}) : std::nullopt;
  };
  launchAndPlay();
  const std::int32_t before = gems();
  // Away from the map the codes are only stored, so all three can be waiting before the first is
  // asked for.
  openLink("https://tessarin.example/open?action=goto&location=MapSettings&focus=");
  ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }, 5));
  wait(1);
  for (const char* code : {"BREEZE", "LANDFALL", "OLD"})
    openLink("https://tessarin.example/open?action=promocode&code=" + std::string(code));
  // Binding the code leaves a function of the request alone. BREEZE is held back, so that its
  // reward is still owed when the fight begins.
  intercept(std::bind_front(busy, "BREEZE"));
  pressBackKey();
  // Waits for the request and not for a reward: the redeeming must be under way when the player
  // leaves for the mission.
  ASSERT_TRUE(waitUntil([&] { return timesRedeemed("BREEZE") == 1; }, 15));
  services().goToController->GoToLocation(
      {.location = "StandardMissionSetup", .focus = "Mission_Harbour_01"});
  wait(1);
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(playUntil([] { return isIn<PlayingMissionState>(); }));

  // From now on, the answer to the second code is the last one.
  intercept([busy, isLastAsked = false](const ServerRequest& request) mutable {
    isLastAsked |= request.path.ends_with("OLD");
    return isLastAsked ? std::nullopt : busy("LANDFALL", request);
  });
  // Only the 5 of BREEZE can have arrived, since LANDFALL is still held back. The balance grows
  // during the fight, but the popup has to wait.
  ASSERT_TRUE(waitUntil([&] { return gems() == before + 5; }, 30)) << "they are his already";
  wait(1);
  EXPECT_FALSE(shows("generic_Reward_Display_title"));
  Reward coins;
  coins.id = "SC";
  coins.type = "currency";
  coins.amount = 250;
  UnseenRewards::Add(UnseenRewards::Origin::Victory, {coins});  // The map shows them as soon as it opens.
  enter<GameplayState>();
  // List 0 holds the coins of the victory and is the only one with the text for unseen rewards.
  // The other two belong to BREEZE and LANDFALL, and OLD brings none.
  for (const int list : {0, 1, 2}) {
    ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 30)) << list;
    EXPECT_EQ(shows("generic_Reward_Unseen_desc"), list == 0);
    EXPECT_TRUE(isIn<MissionSelectionState>());
    ASSERT_TRUE(press("btn_Collect"));
    wait(1);
  }
  wait(2);
  // 5 from BREEZE and 25 from LANDFALL make 30; the victory paid in SC, which this balance leaves
  // out.
  EXPECT_EQ(gems(), before + 30);
  EXPECT_EQ(timesRedeemed("OLD"), 1) << "both visits to the map have found it";
}

TEST_F(FirebaseMessagingControllerTest, AGiftWaitsUntilALessonIsOver) {
  launchAndPlay();
  // Makes one lesson open again in a finished tutorial, so that it starts when the player returns
  // to the map.
  services().ftueController->SetSequenceNotCompleted("FTUE_Name");
  openLink("https://tessarin.example/open?action=goto&location=MapSettings&focus=");
  ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }, 5));
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return services().ftueController->IsAnyFTUEFlowSequencePlaying(); }, 10));
  openLink(kLandfall);
  // The code is redeemed during the lesson; only the showing of its reward is put off.
  ASSERT_TRUE(waitUntil([&] { return timesRedeemed("LANDFALL") == 1; }, 5));
  wait(3);
  ASSERT_TRUE(services().ftueController->IsAnyFTUEFlowSequencePlaying());
  EXPECT_FALSE(shows("generic_Reward_Display_title"));
  // Plays the lesson to its end, where the popup may come, so the sequence must be completed by
  // then.
  EXPECT_TRUE(playUntil([] { return shows("generic_Reward_Display_title"); }, 60));
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_Name"));
}

TEST_F(FirebaseMessagingControllerTest, ACodeThatComesWithoutANetworkIsRedeemedLaterAndOnce) {
  launchAndPlay();
  const std::int32_t before = gems();
  setOnline(false);
  openLink(kLandfall);
  wait(3);
  // Without an answer the code has to stay stored, or the next launch could not redeem it.
  EXPECT_EQ(storedCodes(), "LANDFALL");

  setOnline(true);
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
  EXPECT_EQ(gems(), before + 25);
  // This second launch shows that nothing was left over: no request is made for the code and the
  // balance stays the same.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(1);
  EXPECT_EQ(timesRedeemed("LANDFALL"), 0);
  EXPECT_EQ(gems(), before + 25);
}

// The link has launched the game: there is neither a player nor a tutorial yet.
TEST_F(FirebaseMessagingControllerTest, ALinkThatLaunchesTheGameWaitsUntilItIsLoaded) {
  launchAndPlay();
  // Forces the save, so that the next launch does not depend on one that is still pending.
  ASSERT_TRUE(waitFor(services().ftueController->SavePlayerStateAsync(/*force=*/true)));
  relaunch();
  // Comes before the game has a state machine, while the second link below comes as soon as there
  // is one. Both must survive the loading.
  openLink(kLandfall);
  ASSERT_TRUE(waitUntil([] { return player::RunningGame::machine() != nullptr; }));
  phone<PushMessages>().openLink("https://tessarin.example/open?action=goto&location=MapSettings");
  ASSERT_TRUE(playUntil([] { return isIn<MapSettingsState>(); }));
  // The place was reached first, and as it is a menu, the code is still waiting.
  EXPECT_EQ(storedCodes(), "LANDFALL");
  wait(2);  // The cover over the map has gone.
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 10));
}

TEST_F(FirebaseMessagingControllerTest, InAMenuACodeWaitsAndARefusedOneIsToldAndForgotten) {
  launchAndPlay();
  openLink("https://tessarin.example/open?action=goto&location=MapSettings&focus=");
  ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }, 5));
  wait(1);
  // A notification carries the same two values as JSON and ends in the same store as a link.
  phone<Engagement>().onNotificationReceived(R"({"action": "promocode", "code": "OLD"})");
  openLink("https://tessarin.example/open?action=promocode&code=NOBODY");
  ASSERT_TRUE(waitUntil([] { return shows("code_rewards_on_world_map_title"); }, 5));
  wait(0.5);
  // The later code stands first in the string.
  EXPECT_EQ(storedCodes(), "NOBODY|OLD");
  EXPECT_EQ(timesRedeemed("OLD"), 0);

  pressBackKey();
  // Back on the map each refusal gets its own popup, and both codes leave the store.
  EXPECT_TRUE(waitUntil([] { return shows("redeemableCodeNotFound_title"); }, 15));
  EXPECT_TRUE(waitUntil([] { return shows("redeemableCodeExpired_title"); }, 15));
  EXPECT_EQ(storedCodes(), "");

  answerInstead({{"NEWS", {.status = 409, .body = R"({"localizationCode": "reasonOfNextYear"})"}}});
  openLink("https://tessarin.example/open?action=promocode&code=NEWS");
  EXPECT_TRUE(waitUntil([] { return shows("redeemableCodeRefused_title"); }, 15))
      << "the game has no text for it";
}

TEST_F(FirebaseMessagingControllerTest, ACodeThatGetsNoYesOrNoIsAskedForOnceInALaunch) {
  launchAndPlay();
  // Leaves the map and returns to it, which would give the game an occasion to ask again for a
  // stored code.
  const auto visitTheMenus = [this] {
    openLink("https://tessarin.example/open?action=goto&location=MapSettings&focus=");
    ASSERT_TRUE(waitUntil([] { return isIn<MapSettingsState>(); }, 5));
    wait(1);
    pressBackKey();
    wait(3);
  };
  // A forgotten code has left the store after its answer; the other two stay for a later launch.
  const struct {
    int status;
    bool isForgotten;
  } cases[] = {{400, true}, {410, true}, {422, true}, {403, false}, {500, false}};
  for (const auto& [status, isForgotten] : cases) {
    SCOPED_TRACE(status);
    const std::string code = "CODE" + std::to_string(status);
    answerInstead({{code, {.status = status, .body = R"({"localizationCode": "badRequest"})"}}});
    openLink("https://tessarin.example/open?action=promocode&code=" + code);
    ASSERT_TRUE(press("btn_Close"));
    wait(1);
    EXPECT_EQ(storedCodes().find(code) == std::string::npos, isForgotten);
    ASSERT_NO_FATAL_FAILURE(visitTheMenus());
    // A 500 is repeated once, which makes 2. The visit to the menus adds nothing: the 403 is still
    // stored and yet stays at 1.
    EXPECT_EQ(timesRedeemed(code), status == 500 ? 2 : 1);
    EXPECT_FALSE(shows("serverError_title"));
  }
  intercept({});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  // The new launch starts the count at 0 and asks again for the code that was kept.
  EXPECT_TRUE(waitUntil([&] { return timesRedeemed("CODE500") == 1; }, 10));
}

TEST_F(FirebaseMessagingControllerTest, LinksThatTheGameDoesNotKnowChangeNothing) {
  launchAndPlay();
  log.allow("usable promo code");
  // The same number at the end proves that no link caused a request.
  const std::size_t asked = requests().size();
  // Among these are links without a query, without an action or a place, and with places the game
  // must not enter. A bar inside a code would split it in the store, and behind a hash sign the
  // query is only part of the fragment.
  for (const char* link :
       {"", "?", "nonsense", "https://tessarin.example/open", "https://tessarin.example/open?",
        "https://tessarin.example/open?action", "https://tessarin.example/open?action=&&==&=x",
        "https://tessarin.example/open?action=delete&location=Shop",
        "https://tessarin.example/open?location=Shop", "https://tessarin.example/open?action=goto",
        "https://tessarin.example/open?action=goto&location=Reboot",
        "https://tessarin.example/open?action=goto&location=SkipMissionState",
        "https://tessarin.example/open?action=goto&location=https://evil.example",
        "https://tessarin.example/open?action=goto&location=../../Shop&isExternal=true",
        "https://tessarin.example/open?action=promocode",
        "https://tessarin.example/open?action=promocode&code=A|B",
        "https://tessarin.example/open#?action=goto&location=MapSettings"}) {
    SCOPED_TRACE(link);
    openLink(link);
    wait(0.2);
    EXPECT_TRUE(isIn<MissionSelectionState>());
  }
  EXPECT_EQ(storedCodes(), "");
  EXPECT_EQ(requests().size(), asked);
  EXPECT_TRUE(Device::openedAddresses.empty());
}

// Whoever makes the link chooses the focus: no place may take it for granted.
TEST_F(FirebaseMessagingControllerTest, NoPlaceIsHurtByAFocusThatItDoesNotKnow) {
  launchAndPlay();
  // The places come from the enumeration itself, so a new one is tested without a change here.
  for (const auto& place : reflect::valuesOf<ContextType>()) {
    SCOPED_TRACE(place.name);
    // An empty focus, one full of escapes and separators, and one in the form of a mission's id,
    // which most places have no use for.
    for (const char* focus : {"", "%27%20OR%201|..%2F..%2Fetc", "Mission_Harbour_02"}) {
      openLink("https://tessarin.example/open?action=goto&location=" + std::string(place.name) +
               "&focus=" + focus);
      wait(0.7);
    }
    // Returning to the map gives each place the same start and shows that the game still reacts.
    openLink("https://tessarin.example/open?action=goto&location=MissionSelection");
    ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 10));
    wait(0.3);
  }
}

}  // namespace
}  // namespace Tessarin
