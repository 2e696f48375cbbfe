/*
 * Sends game requests to a local server and checks what the player's data learns from the answers.
 * A managed send hands a good answer to the data's dispatcher, whose listeners here note names and
 * balances in order. When an answer is overtaken by a later request's, or a request's outcome is
 * unknown, the full data is fetched instead of trusting the old answer. The tests set the server's
 * answers in advance, with delays where the order matters, and compare the noted values and the
 * requests that arrived. An answer stays set for its path until another replaces it.
 */
#include "Data/Backend/BackendCore.h"

#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Characters.h"
#include "Data/Requests/Player.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/core/Guid.h"
#include "engine/time/TimeZone.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class BackendCoreTest : public PlayerDataTest {
 protected:
  BackendCoreTest() {
    Answer("/character/levelUp", {.body = R"({"response": {"playerName": "Rex"}})"});
    // The list notes each name in turn, so its size also shows whether an answer was passed on at
    // all.
    userData->GetServerDataDispatcher().OnPlayerNameUpdated.add(
        userData.get(), [this](const Text& name) { names.push_back(name); });
  }

  std::vector<std::string> names;  // that the player's data has heard
};

TEST_F(BackendCoreTest, HandsOutWhatTheGamesRequestsAreAnswered) {
  const auto request = backendCore->CreateRequest<LevelUpRequest>();
  request->data.body.characterId = "c1";
  resultOf(backendCore->ManagedSend(request));
  EXPECT_EQ(server.requests().back().body, R"({"characterId":"c1"})");
  EXPECT_EQ(names, std::vector<std::string>{"Rex"});

  // The plain send bypasses the player's data: the answer has a name again, but the count stays at
  // 1.
  resultOf(BackendCore::Send(backendCore->CreateRequest<LevelUpRequest>(), {}));
  EXPECT_EQ(names.size(), 1);
}

TEST_F(BackendCoreTest, AFailureChangesNothing) {
  Loggers::NetworkService->SetLogEnabled(true);
  log.expect("Request RankUpCharacterRequest failed");
  // The failed answer carries a name too, so an empty list shows that the status decides and not
  // the content.
  Answer("/character/rankUp", {.status = 400, .body = R"({"response": {"playerName": "Rex"}})"});
  const auto request = backendCore->CreateRequest<RankUpCharacterRequest>();
  resultOf(backendCore->ManagedSend(request));
  EXPECT_EQ(request->GetFailureReason(), Network::FailureReason::HttpError);
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, AMalformedAnswerIsLoggedAndChangesNothing) {
  // The name can be read but the characters are a number. One unreadable part keeps the whole
  // answer out, the name included.
  Answer("/character/levelUp",
         {.body = R"({"response": {"playerName": "Rex", "updatedData": {"characters": 5}}})"});
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  EXPECT_TRUE(log.contains("The answer to LevelUpRequest can't be read"));
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, AHotelsPageIsNoSuccessAndTheNextTryIsARepetition) {
  // The page comes with the same default status as a good answer, so it is the content that makes
  // this a failure.
  Answer("/character/levelUp", {.body = "<html>Welcome to our hotel</html>"});
  const auto request = backendCore->CreateRequest<LevelUpRequest>();
  // The tries count from 1: after the first the callback agrees, after the second it doesn't,
  // which makes two requests. Both must carry the same id, or the server couldn't tell a
  // repetition from a new request.
  resultOf(backendCore->ManagedSend(
      request, [](bool, int currentTry, int, std::shared_ptr<TessarinWebRequestOperation>) -> Task<bool> {
        co_return currentTry < 2;
      }));
  EXPECT_EQ(request->GetFailureReason(), Network::FailureReason::System);
  std::vector<std::string> ids;
  for (const ServerRequest& each : server.requests())
    if (each.path == "/character/levelUp") ids.push_back(*each.headers.find("x-tessarin-request-id"));
  ASSERT_EQ(ids.size(), 2);
  EXPECT_EQ(ids[0], ids[1]);
}

// ---- Answers that are late or get lost

class LateAnswerTest : public BackendCoreTest {
 protected:
  LateAnswerTest() {
    userData->GetServerDataDispatcher().OnWalletAccountsUpdated.add(
        userData.get(), [this](const auto& accounts) {
          for (const Models::WalletAccount& account : accounts) balances.push_back(account.balance);
        });
  }

  // The delay holds the answer back, so that one to a later request can overtake it.
  static ServerAnswer Balance(int amount, std::chrono::milliseconds delay = {}) {
    return {.body = R"({"response": {"walletAccounts": [{"currency": "SC", "balance": )" +
                    std::to_string(amount) + "}]}}",
            .delay = delay};
  }
  static ServerAnswer Messages(const std::string& list, std::chrono::milliseconds delay = {}) {
    return {.body = R"({"response": {"updatedData": {"messages": [)" + list + "]}}}", .delay = delay};
  }
  std::vector<std::int64_t> GetMessages() const {
    return userData->GetMessageDataController().GetMessageUniqueIdentifiers();
  }
  // The answer to the first request comes after that of the second, and tells an older balance.
  void Overtake() {
    Answer("/character/levelUp", Balance(10, std::chrono::milliseconds(300)));
    Answer("/character/rankUp", Balance(2010));
    // Sent first and awaited last: its answer takes 300 ms, and the other one is there long
    // before.
    const auto late = backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>());
    resultOf(backendCore->ManagedSend(backendCore->CreateRequest<RankUpCharacterRequest>()));
    resultOf(late);
  }
  // For callbacks that do their work at once and aren't coroutines themselves.
  static Task<bool> GiveUp() { co_return false; }
  std::ptrdiff_t TimesAsked(std::string_view path) const {
    return std::ranges::count(server.requests(), path, &ServerRequest::path);
  }

  std::vector<int> balances;  // in the order in which the player's data has heard of them
};

TEST_F(LateAnswerTest, AnOvertakenAnswerBringsNoOldBalanceBack) {
  Answer("/player/fullData", Balance(2005));
  Overtake();
  // The 10 of the late answer is dropped. The full data is fetched in its place and brings 2005
  // after the 2010.
  EXPECT_EQ(balances, (std::vector{2010, 2005}));

  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<RankUpCharacterRequest>()));
  // An answer that nothing has overtaken needs no fetch, so the count stays where the first one
  // left it.
  EXPECT_EQ(TimesAsked("/player/fullData"), 1) << "nothing came in between";
}

TEST_F(LateAnswerTest, FetchedDataThatIsOvertakenEachTimeBringsNoOldBalanceBackEither) {
  int balance = 1;
  // Each round raises the balance and sends a quick request while the full data takes 100 ms. A
  // fetch under way is thus overtaken in its turn and has to be repeated.
  const auto earn = [&] {
    Answer("/player/fullData", Balance(++balance, std::chrono::milliseconds(100)));
    Answer("/character/rankUp", Balance(balance));
    resultOf(backendCore->ManagedSend(backendCore->CreateRequest<RankUpCharacterRequest>()));
  };
  Answer("/character/levelUp", Balance(balance, std::chrono::milliseconds(100)));
  const auto late = backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>());
  while (!late.done()) earn();
  EXPECT_GT(TimesAsked("/player/fullData"), 1);
  // One more round after the late request has ended, so that the last balance heard must be the
  // newest. The sorted list shows that none went back.
  earn();
  EXPECT_EQ(balances.back(), balance);
  EXPECT_TRUE(std::ranges::is_sorted(balances)) << testing::PrintToString(balances);
}

TEST_F(LateAnswerTest, WhatIsMissingFromTheWholeDataWasDeleted) {
  Answer("/character/levelUp", Messages(R"({"received": 1}, {"received": 2})"));
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  // The 502 leaves the outcome open, so the full data is fetched. Its list lacks message 1, which
  // is therefore removed.
  Answer("/player/fullData", Messages(R"({"received": 2})"));
  Answer("/character/levelUp", {.status = 502});
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  EXPECT_EQ(GetMessages(), std::vector<std::int64_t>{2});

  // This time the full data has no list of messages at all. That says nothing about them, so
  // message 2 stays.
  Answer("/player/fullData", {.body = R"({"response": {"updatedData": {}}})"});
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  EXPECT_EQ(GetMessages().size(), 1);
}

TEST_F(LateAnswerTest, ALateListBringsNoDeletedMessageBack) {
  const char* both = R"({"received": 1}, {"received": 2})";
  Answer("/character/levelUp", Messages(both));
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));

  // The list was asked for before message 1 was deleted but arrives afterwards. Taking it over
  // would bring the message back; the full data is fetched instead.
  Answer("/character/levelUp", Messages(both, std::chrono::milliseconds(300)));
  Answer("/character/rankUp", {.body = R"({"response": {"deletedData": {"messages": [{"received": 1}]}}})"});
  Answer("/player/fullData", Messages(R"({"received": 2})"));
  const auto late = backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>());
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<RankUpCharacterRequest>()));
  EXPECT_EQ(GetMessages(), std::vector<std::int64_t>{2});
  resultOf(late);
  EXPECT_EQ(GetMessages(), std::vector<std::int64_t>{2});
}

TEST_F(LateAnswerTest, WhatCannotBeFetchedIsFetchedWithTheNextAnswer) {
  // The fetch fails, so the player's data hears 2010 and nothing more. The need for it is
  // remembered: the next answer has just a name, yet the fetch is made up for and brings 2005.
  Answer("/player/fullData", {.status = 400});
  Overtake();
  EXPECT_EQ(balances, std::vector{2010});
  Answer("/player/fullData", Balance(2005));
  Answer("/character/levelUp", {.body = R"({"response": {"playerName": "Rex"}})"});
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  EXPECT_EQ(balances, (std::vector{2010, 2005}));
}

TEST_F(LateAnswerTest, ARequestOfUnknownOutcomeIsRepeatedUnderItsIdAfterTheDataWasFetched) {
  Answer("/player/fullData", Balance(7));
  // A cut connection and a 502 both leave open whether the server has acted. The data is fetched,
  // the request is repeated under its id, and the data is fetched once more, which gives four
  // requests and the balance 7 twice.
  for (const ServerAnswer& lost : {ServerAnswer{.cutAfter = 0}, ServerAnswer{.status = 502}}) {
    SCOPED_TRACE(lost.status);
    balances.clear();
    // Forgets the requests of the round before, so that the paths and ids belong to this one
    // alone.
    server.forgetRequests();
    Answer("/character/levelUp", lost);
    resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
    std::vector<std::string> asked;
    std::set<std::string> ids;
    for (const ServerRequest& request : server.requests()) {
      asked.push_back(request.path);
      if (request.path == "/character/levelUp") ids.insert(*request.headers.find("x-tessarin-request-id"));
    }
    EXPECT_EQ(asked, (std::vector<std::string>{"/character/levelUp", "/player/fullData", "/character/levelUp",
                                               "/player/fullData"}));
    EXPECT_EQ(ids.size(), 1);
    EXPECT_EQ(balances, (std::vector{7, 7}));
  }

  // These statuses are clear answers, so nothing is repeated: one request and one fetch make two.
  for (const int refused : {404, 409}) {
    server.forgetRequests();
    Answer("/character/levelUp", {.status = refused});
    balances.clear();
    resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
    EXPECT_EQ(server.requests().size(), 2) << "a refusal is an answer, but the player's data was wrong";
    EXPECT_EQ(balances, std::vector{7});
  }
}

TEST_F(LateAnswerTest, WhatOnlyReadsIsAskedForOnceMoreBeforeAnybodyHearsOfAServerError) {
  Answer("/challenges/getAllAchievements", {.status = 500});
  std::vector<std::ptrdiff_t> triesBefore;
  resultOf(backendCore->ManagedSend(
      backendCore->CreateRequest<GetAllAchievementsRequest>(),
      [&triesBefore, this](bool, int, int, std::shared_ptr<TessarinWebRequestOperation>) {
        // Notes how often the server was asked before the callback is called. The first error is
        // met by a silent second try, so the single entry is 2.
        triesBefore.push_back(TimesAsked("/challenges/getAllAchievements"));
        return GiveUp();
      }));
  EXPECT_EQ(triesBefore, std::vector<std::ptrdiff_t>{2});
}

TEST_F(BackendCoreTest, AnAnswerAfterTheSessionIsForNobody) {
  // The session ends while the request is under way. Its task must still finish, without reaching
  // the player's data.
  const auto sending = backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>());
  session->Dispose();
  userData = nullptr;
  resultOf(sending);
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, RequestsTellTheirIdAndTheTimeZone) {
  // In these zone names the sign is the reverse of the offset: "IST-5:30" lies east of Greenwich,
  // 5.5 * 3600 = 19800 seconds, and "NST3:30" lies west, -3.5 * 3600 = -12600.
  for (const auto& [zone, offset] : {std::pair("IST-5:30", "19800"), std::pair("NST3:30", "-12600")}) {
    setLocalTimeZone(zone);
    resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
    const Headers headers = server.requests().back().headers;
    EXPECT_EQ(*headers.find("x-vantor-client-timezone-offset"), offset);
    EXPECT_TRUE(isGuid(*headers.find("x-tessarin-request-id")));
  }
  setLocalTimeZone("");
}

TEST_F(BackendCoreTest, TheDayIsAskedForOnceAtATime) {
  Answer("/challenges/getAllDailyObjectives", {.body = "{}"});
  const auto first = backendCore->CreateRequest<GetAllDailyObjectivesRequest>();
  const auto second = backendCore->CreateRequest<GetAllDailyObjectivesRequest>();
  // The lock is registered before sending, and both requests name the same one. The second stays
  // pending until the first has released it, so when the second is finished the first must be too.
  for (const auto& request : {first, second}) request->RegisterLock(GetAllDailyObjectivesRequest::kLock);
  const auto sending = backendCore->ManagedSend(first);
  const auto waiting = backendCore->ManagedSend(second);
  EXPECT_EQ(second->GetState(), Network::RequestState::Pending);
  resultOf(waiting);
  EXPECT_TRUE(first->IsDone());
}

}  // namespace
}  // namespace Tessarin
