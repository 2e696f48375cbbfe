/*
 * Checks the method, address and body that each request type turns into, without sending anything.
 * Sent fills a definition with the request's data, runs it through the converter and joins the
 * three parts with spaces, so a request without a body ends in a space.
 */
#include <gtest/gtest.h>

#include "Data/Models/PlayerStates.h"
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Characters.h"
#include "Data/Requests/Cheats.h"
#include "Data/Requests/Inbox.h"
#include "Data/Requests/Missions.h"
#include "Data/Requests/Player.h"
#include "Data/Requests/Store.h"
#include "Data/Requests/WelcomeBack.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/RequestConverter.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"

namespace Tessarin {
namespace {

// "POST /path {body}"
template <class TEndpoint>
std::string Sent(const TEndpoint& data = {}) {
  Network::NetworkConfig config("test");
  // With an empty end point the address starts at the request's own path, which keeps the expected
  // texts short.
  config.SetEndPoint("");
  Network::DefinitionOf<TEndpoint> definition;
  definition.data = data;
  const auto request = Network::RequestConverter().ConvertRequest(definition, config, {},
                                                                  Network::Wrapper::FieldJsonSerializer());
  // The converter returns nothing for a request that lacks a required part.
  return request ? request->method + " " + request->url + " " + request->data : "none";
}

TEST(TessarinRequestTest, SendWhatTheBackendExpects) {
  EXPECT_EQ(Sent<FullDataRequest>(), "POST /player/fullData ");
  // A body without fields is still sent as {}, unlike the request above, which has no body at all.
  EXPECT_EQ(Sent<VerifyExpiredCalendarsRequest>(), "POST /welcomeBack/verifyExpiredCalendars {}");
  EXPECT_EQ(Sent<GetCalendarSplinteredStatesRequest>(), "GET /welcomeBack/getCalendars {}");
  // Defaults are written out, so these fields reach the server even if the caller sets none.
  EXPECT_EQ(Sent<MissionFinishedRequest>(),
            R"(POST /mission/missionFinished {"isPlayerAlive":true,"isMissionAbandoned":false,)"
            R"("levelGenerationSeed":0})");
  // This body is a list, so its empty form is [] and not {}.
  EXPECT_EQ(Sent<AddRewardsCheatRequest>(), "POST /cheats/addRewards []");
  // Query values are escaped: the space becomes %20.
  EXPECT_EQ(Sent<GetLeaderboardScoresRequest>({.query = {.leaderboardId = "week 1"}}),
            "GET /leaderboard/getScores?leaderboardId=week%201 ");
  EXPECT_EQ(Sent<DeleteMessagesRequest>({.body = {.messages = {{.received = 5, .recipientId = "u"}}}}),
            R"(POST /inbox/deleteMessages {"messages":[{"received":5,"recipientId":"u"}]})");
}

TEST(TessarinRequestTest, NeedTheObjectThatTheyAreAbout) {
  // The offer's id is part of the path, so without it there is no address to send to. The body is
  // optional and is left out until it is set.
  EXPECT_EQ(Sent<PurchaseStoreOfferRequest>(), "none");
  EXPECT_EQ(Sent<PurchaseStoreOfferRequest>({.path = {"gems"}}), "POST /store/purchaseOffer/gems ");
  EXPECT_EQ(
      Sent<PurchaseStoreOfferRequest>({.path = {"gems"}, .body = Models::PurchasePost{.wantedQuantity = 2}}),
      R"(POST /store/purchaseOffer/gems {"wantedQuantity":2})");

  GetPlayerStateRequest<FTUEPlayerState> state;
  state.path = {"me", FTUEPlayerState::kPlayerStateName};
  EXPECT_EQ(Sent(state), "GET /players/me/playerstates/FTUE ");
  // An unset version adds no query; once set, it is appended to the same path.
  state.query.version = 3;
  EXPECT_EQ(Sent(state), "GET /players/me/playerstates/FTUE?version=3 ");
}

}  // namespace
}  // namespace Tessarin
