#include "Data/Backend/BackendCore.h"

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

  resultOf(BackendCore::Send(backendCore->CreateRequest<LevelUpRequest>(), {}));
  EXPECT_EQ(names.size(), 1);
}

TEST_F(BackendCoreTest, AFailureChangesNothing) {
  Loggers::NetworkService->SetLogEnabled(true);
  log.expect("Request RankUpCharacterRequest failed");
  Answer("/character/rankUp", {.status = 400, .body = R"({"response": {"playerName": "Rex"}})"});
  const auto request = backendCore->CreateRequest<RankUpCharacterRequest>();
  resultOf(backendCore->ManagedSend(request));
  EXPECT_EQ(request->GetFailureReason(), Network::FailureReason::HttpError);
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, AMalformedAnswerIsLoggedAndChangesNothing) {
  Answer("/character/levelUp",
         {.body = R"({"response": {"playerName": "Rex", "updatedData": {"characters": 5}}})"});
  resultOf(backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>()));
  EXPECT_TRUE(log.contains("The answer to LevelUpRequest can't be read"));
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, AHotelsPageIsNoSuccessAndTheNextTryIsARepetition) {
  Answer("/character/levelUp", {.body = "<html>Welcome to our hotel</html>"});
  const auto request = backendCore->CreateRequest<LevelUpRequest>();
  resultOf(backendCore->ManagedSend(
      request, [](bool, int currentTry, int, std::shared_ptr<TessarinWebRequestOperation>) -> Task<bool> {
        co_return currentTry < 2;
      }));
  EXPECT_EQ(request->GetFailureReason(), Network::FailureReason::System);
  const auto tries = server.requests();
  EXPECT_EQ(*tries.back().headers.find("x-tessarin-request-id"),
            *tries.end()[-2].headers.find("x-tessarin-request-id"));
}

TEST_F(BackendCoreTest, AnAnswerAfterTheSessionIsForNobody) {
  const auto sending = backendCore->ManagedSend(backendCore->CreateRequest<LevelUpRequest>());
  session->Dispose();
  userData = nullptr;
  resultOf(sending);
  EXPECT_TRUE(names.empty());
}

TEST_F(BackendCoreTest, RequestsTellTheirIdAndTheTimeZone) {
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
  for (const auto& request : {first, second}) request->RegisterLock(GetAllDailyObjectivesRequest::kLock);
  const auto sending = backendCore->ManagedSend(first);
  const auto waiting = backendCore->ManagedSend(second);
  EXPECT_EQ(second->GetState(), Network::RequestState::Pending);
  resultOf(waiting);
  EXPECT_TRUE(first->IsDone());
}

}  // namespace
}  // namespace Tessarin
