#pragma once
#include "Data/Requests/Missions.h"
#include "Data/Requests/Player.h"
#include "backend/Backend.h"
#include "backend/game/Player.h"
#include "support/LoopTest.h"

namespace backend::game {

// Base of tests for the game's rules on the local backend. A new player sends requests directly to the
// backend, without a client or a network, and uses the sample content. The clock shows noon on the second day
// of the storm week until the test waits.
//
//   const auto answer = send(LevelUpRequest{.body = {idOf("Hero_Mara")}});
//   EXPECT_EQ(refusalOf(LevelUpRequest{.body = {"nobody"}}), "notFound");
class BackendPlayerTest : public LoopTest {
 protected:
  static constexpr std::int64_t hour = 3'600, day = 24 * hour;

  explicit BackendPlayerTest(BackendSettings settings = {});

  void logInAnew();  // As another player.
  void restart();    // The backend keeps only what it has stored; the player logs in again.

  template <class Asked>
  auto send(const Asked& asked) {
    return reflect::fromJson<typename Asked::Success>(payloadOf(server->answer(requestOf(asked))));
  }
  // Returns the error code, after checking that the request has changed nothing.
  template <class Asked>
  std::string refusalOf(const Asked& asked) {
    return refusalOfRequest(requestOf(asked));
  }
  template <class Asked>
  ServerRequest requestOf(const Asked& asked) const {
    Json path, query;
    std::string body;
    if constexpr (requires { asked.path; }) path = reflect::toValue(asked.path);
    if constexpr (requires { asked.query; }) query = reflect::toValue(asked.query);
    if constexpr (requires { asked.body; }) body = reflect::toJson(asked.body);
    return makeRequest(Asked::endpoint, path, query, std::move(body));
  }

  // The squad is given by the ids of the characters' definitions.
  StartMissionRequest startOf(const Text& missionId, const List<Text>& squad = {"Hero_Mara"});
  MissionInfo start(const Text& missionId, const List<Text>& squad = {"Hero_Mara"});
  TessarinRequestResponse win(const Text& missionId, const List<Text>& squad = {"Hero_Mara"});

  void give(const Text& id, std::int64_t amount, const Text& type = "currency");
  void markAsWon(const List<Text>& missionIds);
  void wait(std::int64_t seconds);
  // Publishes the latest content with one changed value, for example publish("store", "/0/enabled", false).
  void publish(const std::string& document, std::string_view path, const Json& value);

  PlayerRecord record();
  std::int32_t balance(const Text& currencyId);
  Text idOf(const Text& definitionId);  // Returns the object id of one of the player's characters.
  const GameDefinitions& definitions();
  const GameContent& content() { return definitions().GetGameContent(); }

  static std::int64_t sumOf(const List<Reward>& rewards, std::string_view id);

  std::unique_ptr<Backend> server;
  std::string userId;
  Json dataUpdated;  // The player's data from the last answer that send() has received.

 private:
  ServerRequest makeRequest(const Endpoint& endpoint, const Json& path, const Json& query,
                            std::string body) const;
  Json payloadOf(const ServerAnswer& answer);
  std::string refusalOfRequest(const ServerRequest& request);
  void logIn(const ServerRequest& request);
  std::string snapshot();

  BackendSettings settings_;
  std::string cookie_, guestToken_;
};

}  // namespace backend::game
