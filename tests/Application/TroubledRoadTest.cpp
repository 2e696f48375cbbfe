/*
 * Pairs requests with bad answers and makes each pair a test of its own. encounters() chooses the
 * pairs and nameOf() turns each into a test name. The test puts an interceptor between the game
 * and the server that answers the chosen request badly, starts the program, presses on for a
 * while, takes the interceptor out and plays to the end. For a later launch it first plays through
 * once undisturbed, so that there is an account to keep.
 */
#include "support/GameTest.h"

// On the way from the start of the program to the world map, one request fails however often it is sent, until the player
// has pressed a few buttons. Then the backend is well again, and he gets there.
//
// The playthroughs have this file too, and try every trouble with every request. A sanitized launch takes ten times as long, so
// there each request meets one trouble, in turns.
namespace Tessarin {
namespace {

struct Trouble {
  // Becomes the end of a test name, so only letters and digits belong in it.
  const char* name;
  ServerAnswer answer;
};
const std::vector<Trouble> troubles{{"ServerError", {.status = 500}},
                                    {"Forbidden", {.status = 403}},
                                    {"NotFound", {.status = 404, .body = "<h1>Not found</h1>"}},
                                    {"Nothing", {}},
                                    {"EmptyRecord", {.body = "{}"}},
                                    {"EmptyResponse", {.body = R"({"response": {}})"}},
                                    {"Cut", {.cutAfter = 0}}};

// Requests are named by their ends.
const std::vector<std::string> ofAFirstLaunch{"GET /config/VER_",
                                              "GET /utils/contentVersion/version",
                                              "/gameContent",
                                              "/consent",
                                              "(Complete).txt",
                                              "POST /auth/login/guest",
                                              "PUT /consent/mandatory_gdpr",
                                              "GET /version",
                                              "GET /me",
                                              "GET /config/useDDNASegmentationRoute/raw",
                                              "POST /segmentation/triggers/contentModifiers",
                                              "GET /consent/mandatory_gdpr",
                                              "GET /config/VER_ANDROID",
                                              "/playerstates/FTUE",
                                              "POST /player/fullData",
                                              "/store/getAllOffers",
                                              "/thirdpartyIds"};
const std::vector<std::string> ofALaterLaunch{"POST /auth/provider/vantor/login",
                                              "POST /player/fullData",
                                              "GET /version",
                                              "GET /me",
                                              "GET /utils/contentVersion/version",
                                              "GET /config/useDDNASegmentationRoute/raw",
                                              "POST /segmentation/triggers/contentModifiers",
                                              "GET /consent/mandatory_gdpr"};

struct Encounter {
  std::string request;
  Trouble trouble;
  bool isFirstLaunch;
};

std::vector<Encounter> encounters() {
#if __has_feature(address_sanitizer)
  constexpr bool meetsAll = false;
#else
  constexpr bool meetsAll = true;
#endif
  std::vector<Encounter> all;
  // Runs on from the first list into the second. With seven troubles, the requests of turns 0 and
  // 7 both meet "ServerError". The second list starts at turn 17 and so with "Nothing", since 17 %
  // 7 is 3. "POST /player/fullData", which is in both lists, meets "ServerError" in one and
  // "EmptyRecord" in the other.
  std::size_t turn = 0;
  for (const bool isFirstLaunch : {true, false})
    for (const std::string& request : isFirstLaunch ? ofAFirstLaunch : ofALaterLaunch) {
      for (std::size_t i = 0; i < troubles.size(); ++i)
        if (meetsAll || i == turn % troubles.size()) all.push_back({request, troubles[i], isFirstLaunch});
      ++turn;
    }
  return all;
}

// A test name can't hold blanks or slashes, so they are dropped: "GET /config/VER_" with the first
// trouble becomes "FirstLaunch_GETconfigVER_ServerError". Two requests of one list that differ
// only in such signs would get the same name, which isn't allowed.
std::string nameOf(const testing::TestParamInfo<Encounter>& info) {
  const auto& [request, trouble, isFirstLaunch] = info.param;
  std::string name = isFirstLaunch ? "FirstLaunch_" : "LaterLaunch_";
  std::ranges::copy_if(request, std::back_inserter(name), [](unsigned char c) { return std::isalnum(c); });
  return name + "_" + trouble.name;
}

class TroubledRoadTest : public GameTest, public testing::WithParamInterface<Encounter> {};

TEST_P(TroubledRoadTest, ThePlayerAlwaysHasAWayOn) {
  log.allow("Failed to get versions");
  const auto& [request, trouble, isFirstLaunch] = GetParam();
  std::string firstUser;
  if (!isFirstLaunch) {
    launch();
    ASSERT_TRUE(playToTheEnd());
    firstUser = userId();
  }

  std::atomic<bool> wasMet = false;
  intercept([&](const ServerRequest& sent) {
    // With the method in the entry the whole name has to fit: "GET /version" doesn't catch "GET
    // /utils/contentVersion/version". Without it both methods are caught, as with
    // "/thirdpartyIds".
    const bool isMeant = (sent.method + " " + sent.path).ends_with(request);
    if (isMeant) wasMet = true;
    return isMeant ? std::optional(trouble.answer) : std::nullopt;
  });
  relaunch();
  // Not every trouble stops the road, so reaching the end is as good as six presses.
  const Result wayOn =
      playUntil([&] { return pressed.size() == 6 || player::RunningGame::hasReachedTheEnd(); });
  // Comes before the ASSERT, which would leave the test at a failure while the interceptor still
  // refers to its local variables.
  intercept({});
  ASSERT_TRUE(wayOn);
  // Fails for an entry in the lists that no longer fits a request, where the trouble would
  // otherwise never have been tried.
  EXPECT_TRUE(wasMet) << "the road has no such request";
  ASSERT_TRUE(playToTheEnd());
  if (!isFirstLaunch) EXPECT_EQ(userId(), firstUser);
}
INSTANTIATE_TEST_SUITE_P(Encounters, TroubledRoadTest, testing::ValuesIn(encounters()), &nameOf);

}  // namespace
}  // namespace Tessarin
