/*
 * Checks the requests that don't belong to one part of the game: the first full answer, logins,
 * repeated requests, restarts, names, promo codes, feature switches and stored states. Requests go
 * either through send and refusalOf, which return the typed answer or the code of the refusal, or
 * straight to server->answer when a test needs the status, the headers or the raw body. The
 * backend keeps its memory in a file of a temporary folder, so a test can restart it and find the
 * player again.
 */
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Characters.h"
#include "Data/Requests/Inbox.h"
#include "Data/Requests/Store.h"
#include "Data/Requests/WelcomeBack.h"
#include "framework/Vantor/API/Feature.h"
#include "framework/Vantor/API/Playername.h"
#include "framework/Vantor/API/RedeemableCodes.h"
#include "support/BackendPlayerTest.h"
#include "support/TemporaryFolder.h"

namespace backend::game {
namespace {

// The order of the bases matters. The folder is created first, so path is ready when the backend
// receives it, and it is destroyed last, after the backend that keeps its file there.
class BackendGameTest : private TemporaryFolder, public BackendPlayerTest {
 protected:
  // WELCOME is given without an end and stays valid, while the trailing 1 of OLD makes it a code
  // that has expired.
  BackendGameTest()
      : BackendPlayerTest(
            {.memory = path + "/backend.json",
             .promoCodes = {{"WELCOME", {{{"currency", 7, "HC"}}}}, {"OLD", {{{"currency", 7, "HC"}}, 1}}}}) {
  }
};

TEST_F(BackendGameTest, ANewPlayerHasHisFirstCharactersAndLaterAnswersTellOnlyWhatHasChanged) {
  const auto all = send(FullDataRequest());
  EXPECT_EQ(all.updatedData.player->data.sanctuary.level, 1);
  ASSERT_EQ(all.updatedData.characters.size(), 2);
  EXPECT_EQ(all.walletAccounts.size(), definitions().GetCurrencies().size());
  EXPECT_EQ(all.inventoryAccounts.size(), 1);
  EXPECT_FALSE(all.playerName);
  EXPECT_TRUE(all.rewards.empty());

  give("HandlerXP", 1'000);
  // Copied before the level rises, because its version is the one that the later answers are
  // measured against.
  const CharacterSplinteredState hero = all.updatedData.characters.front();
  const auto changes = send(LevelUpRequest{.body = {hero.objectId}});
  ASSERT_EQ(changes.updatedData.characters.size(), 1);
  EXPECT_EQ(changes.updatedData.characters[0].version, hero.version + 1);
  // Just the two accounts that the level-up touched are sent, and no player, since nothing of his
  // own data changed.
  EXPECT_EQ(changes.walletAccounts.size(), 2);
  EXPECT_FALSE(changes.updatedData.player);
  // Asking for everything does not count as a change, so the version is still only one higher.
  EXPECT_EQ(send(FullDataRequest()).updatedData.characters[0].version, hero.version + 1);
}

TEST_F(BackendGameTest, EveryRequestOfTheGameNeedsALoginAndSurvivesAnEmptyBody) {
  // The request is taken by value because it is altered twice. With its login but no body it may
  // be refused, yet must not end in a server error; without any headers it has to be answered with
  // 403.
  const auto check = [&](ServerRequest request) {
    request.body.clear();
    EXPECT_LT(server->answer(request).status, 500) << request.path;
    request.headers = {};
    EXPECT_EQ(server->answer(request).status, 403) << request.path;
  };
  // Turns each request into its raw form and checks one after the other. A request whose path
  // needs an id is listed with one.
  const auto checkAll = [&](const auto&... asked) { (check(requestOf(asked)), ...); };
  checkAll(BuyCharacterRequest(), LevelUpRequest(), RankUpCharacterRequest(), UpgradeEquipmentRequest(),
           ClaimAchievementRequest(), ClaimAllAchivementsRequest(), GetAllAchievementsRequest(),
           ClaimAllDailyObjectivesRequest(), ClaimDailyObjectiveRequest(), GetAllDailyObjectivesRequest(),
           RefreshDailyObjectivesRequest(), GetEventDataRequest{.path = {"Event_Storm"}}, FullDataRequest(),
           GetAdsWatchedRequest(), GetCalendarSplinteredStatesRequest(), GetDailyMissionRequest(),
           ClaimAllMessagesRewardsRequest(), ClaimMessagesRewardsRequest(), DeleteMessagesRequest(),
           GetAllMessagesRequest(), UpdateMessageFlagsRequest(), GetLeaderboardScoresRequest(),
           MissionFinishedRequest(), SkipMissionRequest(), StartMissionRequest(), ClaimSquadMissionRequest(),
           GetSquadMissionsRequest(), StartSquadMissionRequest(), GetStoreOffersRequest(),
           PurchaseStoreOfferRequest{.path = {"Offer_Coins"}},
           PurchaseScaledStoreOfferRequest{.path = {"Offer_Coins"}},
           CompletePremiumPurchaseAttemptRequest{.path = {"Offer_Amber"}},
           GetPremiumPurchaseAttemptsRequest(), StartPremiumPurchaseAttemptRequest(),
           ClaimWelcomeBackDayRequest(), VerifyExpiredCalendarsRequest());
}

TEST_F(BackendGameTest, ARepeatedRequestIsAnsweredFromMemory) {
  ServerRequest request = requestOf(startOf("Mission_Harbour_01"));
  // The id marks both calls as the same request. The second gets the stored answer, and the
  // stamina for the start is not taken again.
  request.headers.set("x-tessarin-request-id", "once");
  const std::string first = server->answer(request).body;
  const auto stamina = balance("Stamina");
  EXPECT_EQ(server->answer(request).body, first);
  EXPECT_EQ(balance("Stamina"), stamina);
}

TEST_F(BackendGameTest, ARunOutlivesARestartAndPlayersAreKeptApart) {
  const MissionInfo run = start("Mission_Harbour_01");
  const std::string before = reflect::toJson(record());
  restart();
  EXPECT_EQ(reflect::toJson(record()), before);
  // The rewards were drawn at the start, so the sum only matches if the open run was read back
  // from the file.
  EXPECT_EQ(sumOf(send(MissionFinishedRequest()).rewards, "SC"), sumOf(run.missionRewards, "SC"));
  logInAnew();
  EXPECT_TRUE(record().histories.empty());
}

TEST_F(BackendGameTest, Names) {
  using Register = API::Playername::RegisterPlayerName;
  // Too short, too long, markup, a line break and malformed endings after the # are refused. " Pli
  // " has five characters but counts as three, since the spaces around it are dropped.
  for (const char* name :
       {"Pli", "ThirteenChars", "Pl#1a2b", "<b>Pli", " Pli ", "Pl\nim", "Plim#1", "Plim#1a2b#", "Plim#1a b"})
    EXPECT_EQ(refusalOf(Register{{name}}), "invalidInput") << name;
  // Length is counted in characters, not in bytes: this name has 12 characters but 14 bytes in
  // UTF-8, while the 13 plain letters above are refused. A name without an ending gets one, and
  // asking for the same name again keeps it.
  const Text name = send(Register{{"Zwölf Bäume!"}}).playerName;
  EXPECT_TRUE(name.view().starts_with("Zwölf Bäume!#"));
  EXPECT_EQ(send(Register{{"Zwölf Bäume!"}}).playerName, name);
  EXPECT_EQ(send(Register{{" Zwölf Bäume! "}}).playerName, name) << "spaces around a name don't count";
  EXPECT_EQ(send(FullDataRequest()).playerName, name);
  EXPECT_EQ(send(Register{{"Plim#1a2b"}}).playerName, "Plim#1a2b");
}

TEST_F(BackendGameTest, APromoCodeCountsOnceForEachPlayer) {
  using Redeem = API::RedeemableCodes::RedeemRedeemableCode;
  const auto amber = balance("HC");
  // The code is found although it is written in small letters, and it is then used up for the
  // spelling in capitals as well.
  EXPECT_EQ(send(Redeem{{"welcome"}}).receivedRewardList[0].amount, 7);
  EXPECT_EQ(balance("HC"), amber + 7);
  EXPECT_EQ(refusalOf(Redeem{{"WELCOME"}}), "redeemableCodeAlreadyRedeemed");
  EXPECT_EQ(refusalOf(Redeem{{"OLD"}}), "redeemableCodeExpired");
  EXPECT_EQ(refusalOf(Redeem{{"OTHER"}}), "NotFound");
  // A code is used up for a player, not for the backend, so the next player can still redeem it.
  logInAnew();
  EXPECT_EQ(refusalOf(Redeem{{"WELCOME"}}), "not refused");
}

TEST_F(BackendGameTest, FeatureSwitches) {
  server->setFeature("ads", false);
  EXPECT_EQ(send(API::Feature::GetFeatureStatus{{"ads"}}).status, "off");
  const auto all = send(API::Feature::ListFeatureStatus()).data;
  // Counts the switches that are on; all but the one just turned off have to be.
  EXPECT_EQ(std::ranges::count(all, Text("on"), &Models::FeatureStatus::status), std::ssize(all) - 1);
}

TEST_F(BackendGameTest, ANewAccountHasTheTutorialMissionBehindIt) {
  const Text sequenceId = content().GetGameConstants().fTUESequenceId;
  EXPECT_EQ(send(API::Players::GetFullState{{userId, "FTUE"}}).stateData["sequenceIds"][0], Json(sequenceId));
}

TEST_F(BackendGameTest, AStateIsOnlyTakenFromItsPlayerAndOnTopOfItsLatestVersion) {
  using namespace API::Players;
  const GetFullState tutorial{{userId, "FTUE"}};
  const Json done = Map<Json>{{"isCompleted", true}};
  // The upload names the version it builds on. Once accepted it raises the version by one, so the
  // same upload sent again builds on an outdated state and is refused.
  const UploadState upload{{userId},
                           Models::UploadPlayerStateBody{send(tutorial).version.value(), "FTUE", done}};
  EXPECT_EQ(send(upload).version, upload.body->prevVersion + 1);
  EXPECT_EQ(refusalOf(upload), "versionConflict");
  EXPECT_EQ(send(tutorial).stateData, done);

  const GetSplinteredStates ids{{userId, "ids", "ids"}};
  EXPECT_EQ(refusalOf(ids), "splinteredStateNotFound");
  // The request names version 1 each time. The first call creates the state as version 1, the
  // second finds 1 and raises it to 2, and the third no longer matches.
  const UpsertSplinteredState store{{userId, "ids", "ids"}, {}, Models::UpsertSplinteredState{1, {}, done}};
  EXPECT_EQ(send(store).version, 1);
  EXPECT_EQ(send(store).version, 2);
  EXPECT_EQ(refusalOf(store), "versionConflict");
  EXPECT_EQ(send(ids).data, done);

  // The requests above still carry the id of the first player, so for the new login each of them
  // reaches for somebody else's state.
  logInAnew();
  for (const std::string& code : {refusalOf(tutorial), refusalOf(upload), refusalOf(ids), refusalOf(store)})
    EXPECT_EQ(code, "forbidden");
}

}  // namespace
}  // namespace backend::game
