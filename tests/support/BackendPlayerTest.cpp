/*
 * Runs a backend inside the test and talks to it as one logged-in guest. Requests take the
 * player's cookie from logIn(), and their answers pass through payloadOf(), which unwraps them and
 * keeps the updated player data. Helpers that give, inspect or mark something bypass the requests
 * and reach the player through the backend itself. The constructor logs in, so a test can send
 * requests at once.
 */
#include "support/BackendPlayerTest.h"

#include "GameData/Currencies.h"
#include "backend/game/Missions.h"
#include "backend/game/Stage.h"
#include "engine/device/Clock.h"
#include "engine/http/Url.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace backend::game {

BackendPlayerTest::BackendPlayerTest(BackendSettings settings) : settings_(std::move(settings)) {
  // The clock is simulated before the backend exists, so that whatever the backend and the login
  // read from it is already the fixed time.
  Clock::simulate({DateTime::utc(2026, 1, 6, 12), Clock::sinceBoot(), "boot"});
  server = std::make_unique<Backend>(settings_);
  logInAnew();
}

void BackendPlayerTest::logInAnew() { logIn({.method = "POST", .path = "/auth/login/guest"}); }

// The same settings and the guest token of the last login lead back to the same player, with a new
// cookie.
void BackendPlayerTest::restart() {
  server = std::make_unique<Backend>(settings_);
  logIn({.method = "POST", .path = "/auth/provider/vantor/login", .query = "token=" + guestToken_});
}

void BackendPlayerTest::logIn(const ServerRequest& request) {
  const ServerAnswer answer = server->answer(request);
  const Json login = payloadOf(answer);
  userId = login["userId"].text();
  // An answer without a token leaves the earlier one in place for restart().
  if (login["guestToken"].isText()) guestToken_ = login["guestToken"].text();
  // Only the part before the first semicolon is sent back: "id=abc; Path=/" becomes "id=abc".
  cookie_ = split(*answer.headers.find("Set-Cookie"), ";").front();
}

ServerRequest BackendPlayerTest::makeRequest(const Endpoint& endpoint, const Json& path, const Json& query,
                                             std::string body) const {
  ServerRequest request{.method = upperCase(reflect::nameOf(endpoint.method)),
                        .path = std::string(endpoint.path),
                        .headers = {{"Cookie", cookie_}},
                        .body = std::move(body)};
  // Text is escaped without the quotes that its JSON form would add; other values use their JSON
  // form.
  const auto escaped = [](const Json& value) {
    return escapeUrl(value.isText() ? value.text() : Text(value.toText()));
  };
  // A request type without path fields passes a Json that isn't an object, and its path stays as
  // it is. The query below works alike.
  if (path.isObject())
    for (const auto& [name, value] : path.object())
      request.path = replaceAll(request.path, "{" + name + "}", escaped(value));
  if (query.isObject())
    for (const auto& [name, value] : query.object())
      request.query += (request.query.empty() ? "" : "&") + name + "=" + escaped(value);
  return request;
}

// A refusal throws before dataUpdated changes, so a test that expects success fails at once.
Json BackendPlayerTest::payloadOf(const ServerAnswer& answer) {
  if (answer.status != 200) throw StateError("the backend has refused: " + answer.body);
  const Json envelope = Json::parse(answer.body);
  dataUpdated = envelope["dataUpdated"];
  return envelope["response"];
}

std::string BackendPlayerTest::snapshot() {
  std::string all;
  server->withPlayer(userId, [&](Player& player) {
    all = reflect::toJson(player.record);
    for (const auto& currency : player.definitions.GetCurrencies())
      all += " " + std::to_string(player.GetSynchedBalance(currency.id).value_or(0));
  });
  return all;
}

// The snapshots before and after must agree. That check isn't fatal, so the error code is still
// returned for the test to compare.
std::string BackendPlayerTest::refusalOfRequest(const ServerRequest& request) {
  const std::string before = snapshot();
  const ServerAnswer answer = server->answer(request);
  if (answer.status == 200) return "not refused";
  EXPECT_EQ(snapshot(), before) << request.path;
  return reflect::fromJson<Models::Error>(answer.body).localizationCode;
}

StartMissionRequest BackendPlayerTest::startOf(const Text& missionId, const List<Text>& squad) {
  const Stage stage = Stage::find(content(), missionId);
  StartMissionRequest request{
      .body = {stage.chapter.identifier.view(), missionId.view(), stage.difficulty.id}};
  // An empty entry goes into the request as an empty id, without a lookup among the player's
  // characters.
  for (const Text& definitionId : squad)
    request.body.characterIds.push_back(definitionId.empty() ? "" : idOf(definitionId));
  return request;
}

MissionInfo BackendPlayerTest::start(const Text& missionId, const List<Text>& squad) {
  return send(startOf(missionId, squad)).updatedData.missionInfo.value();
}

TessarinRequestResponse BackendPlayerTest::win(const Text& missionId, const List<Text>& squad) {
  start(missionId, squad);
  return send(MissionFinishedRequest());
}

void BackendPlayerTest::give(const Text& id, std::int64_t amount, const Text& type) {
  server->give(userId, {{type, amount, id}});
}

void BackendPlayerTest::markAsWon(const List<Text>& missionIds) {
  server->withPlayer(userId, [&](Player& player) {
    // The namespace is needed, because the member function of the same name hides the free one.
    for (const Text& id : missionIds) game::markAsWon(player, id);
  });
}

void BackendPlayerTest::wait(std::int64_t seconds) {
  server->advanceClock(Duration::fromSeconds(static_cast<double>(seconds)));
}

// The path must begin with a slash. Its steps are indexes in lists and keys in objects, so
// "/0/enabled" leads to result[0]["enabled"].
void BackendPlayerTest::publish(const std::string& document, std::string_view path, const Json& value) {
  Documents& documents = server->documents();
  Json changed = Json::parse(*documents.find(document));
  Json* place = &changed.object()["result"];
  for (const std::string_view step : split(path.substr(1), "/"))
    place = place->isList() ? &place->list()[static_cast<std::size_t>(parseInt(step).value())]
                            : &place->object()[step];
  *place = value;
  // The number of existing versions makes the name new: with three of them, it ends in "-3".
  documents.publish("1.0.0.2-" + std::to_string(documents.versions().size()), {{document, changed.toText()}});
}

// Returns a copy, so a test can compare it with a later one, and changing it doesn't touch the
// player.
PlayerRecord BackendPlayerTest::record() {
  PlayerRecord copy;
  server->withPlayer(userId, [&](Player& player) { copy = player.record; });
  return copy;
}

std::int32_t BackendPlayerTest::balance(const Text& currencyId) {
  std::int32_t amount = 0;
  server->withPlayer(userId, [&](Player& player) { amount = player.GetSynchedBalance(currencyId).value(); });
  return amount;
}

Text BackendPlayerTest::idOf(const Text& definitionId) {
  return record().characters.at(definitionId).objectId;
}

const GameDefinitions& BackendPlayerTest::definitions() {
  const GameDefinitions* latest = nullptr;
  server->withPlayer(userId, [&](Player& player) { latest = &player.definitions; });
  return *latest;
}

// Repeated rewards add up: 10 and 5 of the same id give 15, and an id that doesn't occur gives 0.
std::int64_t BackendPlayerTest::sumOf(const List<Reward>& rewards, std::string_view id) {
  std::int64_t sum = 0;
  for (const Reward& reward : rewards) sum += reward.id == id ? reward.amount : 0;
  return sum;
}

}  // namespace backend::game
