/*
 * Builds a player's data in a session container of its own and feeds it answers written as JSON.
 * The constructor sets the clock, makes the session and syncs the time, so a test's body starts
 * with the time synced. Receive() hands an answer straight to the dispatcher, whereas AnswerWith()
 * prepares one for later requests; both pass their text through Dated() first.
 */
#include "support/PlayerDataTest.h"

#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Clock.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {

std::shared_ptr<UserDataController> MakeUserData(Container& session,
                                                 std::shared_ptr<GameDefinitions> definitions,
                                                 std::shared_ptr<ILocalizationProvider> texts) {
  auto userData = std::make_shared<UserDataController>(
      session, std::move(definitions), session.GetInstance<Network::IJSONSerializer>(), std::move(texts));
  session.RegisterInstance<UserDataController>(userData);
  return userData;
}

PlayerDataTest::PlayerDataTest() {
  const auto startDeviceClock = [] {
    Clock::simulate({DateTime::fromUnixSeconds(kNow), Clock::sinceBoot(), Clock::bootSession()});
  };
  startDeviceClock();
  KeyValueStoreUtils::Initialize("AnonymousUser", false);
  session = Resolver::CreateContainer("Session");
  userData = MakeUserData(*session, definitions, texts);
  backendCore = session->GetInstance<BackendCore>();

  // The clock must be simulated by now, because AnswerWith() writes its current time into the Date
  // header.
  AnswerWith("/utils/time/utc/now", "{}");
  userData->GetTime().Sync();
  EXPECT_TRUE(turnLoopUntil([this] { return userData->GetTime().IsSynced(); }));
  startDeviceClock();  // It has gone on while the answer was under way.
}

void PlayerDataTest::Receive(const std::string& answer) {
  const auto response =
      session->GetInstance<Network::IJSONSerializer>()->TryDeserialize<TessarinRequestResponse>(
          Dated("{" + answer + "}"));
  ASSERT_TRUE(response) << answer;
  userData->GetServerDataDispatcher().ProcessServerResponse(*response);
}

// The header gets the time of this call, not that of the later request.
void PlayerDataTest::AnswerWith(const std::string& path, const std::string& payload) {
  Answer(path, {.headers = {{"Date", formatValue(Clock::utcNow(), "r", invariantCulture)}},
                .body = R"({"response": )" + Dated(payload) + "}"});
}

// With kNow at 1728043200, "NOW+60" becomes 1728043260. After a bare "NOW", strtoll() finds no
// number, returns 0 and leaves end right behind the three letters, so only they are replaced. Each
// search starts from the front again, which ends because the inserted digits never form a new
// "NOW".
std::string PlayerDataTest::Dated(std::string json) {
  for (std::size_t at; (at = json.find("NOW")) != std::string::npos;) {
    const char* start = json.c_str() + at;
    char* end = nullptr;
    const std::int64_t shift = std::strtoll(start + 3, &end, 10);
    json.replace(at, static_cast<std::size_t>(end - start), std::to_string(kNow + shift));
  }
  return json;
}

}  // namespace Tessarin
