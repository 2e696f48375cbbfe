/*
 * Puts an unreliable network between requests and a server, and checks what comes through.
 * BadNetwork wraps a handler; its settings give the chances that a request doesn't reach it or
 * that its answer is lost, changed or late. Single faults and their dependence on the seed are
 * tested with a simple handler, retries with a whole backend, and long silences in the time of the
 * frames instead of real time.
 */
#include "backend/BadNetwork.h"

#include <atomic>
#include <set>

#include "engine/core/Guid.h"
#include "framework/Vantor/API/Auth.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

using std::chrono::milliseconds;

// Nothing goes wrong but what a test names.
constexpr BadNetworkSettings good{.unheard = 0,
                                  .lost = 0,
                                  .late = 0,
                                  .cut = 0,
                                  .damaged = 0,
                                  .repeated = 0,
                                  .captured = 0,
                                  .silence = milliseconds(1)};

using BadNetworkTest = LoopTest;

TEST_F(BadNetworkTest, WhatCanHappenToAnAnswer) {
  const std::string answer(1000, 'a');
  struct Case {
    // Points to the one setting that a case raises from 0 to 1, so that its fault is certain and
    // comes alone.
    double BadNetworkSettings::* chance;
    HttpResult result;
    std::size_t calls;
    std::function<bool(const std::string& data)> check;
  };
  const auto isWhole = [&](const std::string& data) { return data == answer; };
  const auto isEmpty = [](const std::string& data) { return data.empty(); };
  const auto isOther = [&](const std::string& data) { return !data.empty() && data != answer; };
  // Unheard and lost look the same to the client, and only the calls tell them apart: 0 if the
  // request never arrives, 1 if just the answer is gone. A captured request succeeds without
  // reaching the handler, and brings other data.
  for (const Case& one :
       std::initializer_list<Case>{{&BadNetworkSettings::unheard, HttpResult::ConnectionError, 0, isEmpty},
                                   {&BadNetworkSettings::lost, HttpResult::ConnectionError, 1, isEmpty},
                                   {&BadNetworkSettings::cut, HttpResult::ConnectionError, 1, isEmpty},
                                   {&BadNetworkSettings::late, HttpResult::Success, 1, isWhole},
                                   {&BadNetworkSettings::repeated, HttpResult::Success, 1, isWhole},
                                   {&BadNetworkSettings::damaged, HttpResult::Success, 1, isOther},
                                   {&BadNetworkSettings::captured, HttpResult::Success, 0, isOther}}) {
    std::atomic<std::size_t> calls = 0;  // Counted on the server's thread.
    BadNetworkSettings settings = good;
    settings.*one.chance = 1;
    BadNetwork network(settings, [&](const ServerRequest&) {
      ++calls;
      return ServerAnswer{.body = answer};
    });
    // Declared after the network, the server is destroyed before it, which matters because its
    // requests run through carry.
    LocalServer server([&](const ServerRequest& request) { return network.carry(request); });
    HttpRequest request;
    request.url = server.url();
    EXPECT_EQ(complete(request), one.result);
    EXPECT_EQ(calls, one.calls);
    EXPECT_TRUE(one.check(std::string(request.data()))) << request.data();
  }
}

TEST_F(BadNetworkTest, RepeatsItselfInWhateverOrderRequestsCome) {
  const auto fates = [](std::int64_t seed, std::vector<std::string> paths) {
    BadNetwork network({.seed = seed}, [](const ServerRequest&) { return ServerAnswer{.body = "{}"}; });
    // A multiset compares what happened without regard to the order.
    std::multiset<std::string> fates;
    for (const std::string& path : paths) {
      const ServerAnswer answer = network.carry({.method = "GET", .path = path});
      // Three characters keep the kind of path, "/me" or "/pl", and leave out the random id, which
      // differs between the lists.
      fates.insert(path.substr(0, 3) + answerBytes(answer) + std::to_string(answer.delay.count()));
    }
    return fates;
  };
  std::vector<std::string> paths, reversed;
  for (int i = 0; i < 100; ++i) {
    paths.push_back(i % 2 ? "/me" : "/players/" + newGuid());
    // Inserting at the front turns the order of the kinds around. The ids are new as well, so the
    // outcomes must not depend on them either.
    reversed.insert(reversed.begin(), i % 2 ? "/me" : "/players/" + newGuid());
  }
  EXPECT_EQ(fates(1, paths), fates(1, reversed));
  EXPECT_NE(fates(1, paths), fates(2, paths));
}

struct Memory {
  // Declared before the file, whose path is made from it.
  TemporaryFolder folder;
  std::string file = folder / "memory.json";
};
// Bases are constructed in the order listed. Memory has to come first, as its path is handed to
// BackendTest, and the folder then also outlives that base.
class BadConnectionTest : Memory, public BackendTest {
 protected:
  BadConnectionTest() : BackendTest({.memory = file}) {}

  // Counts what has been stored in the file, not what the backend holds in memory.
  std::size_t countAccounts() { return Json::parse(Files::read(file))["accounts"].object().size(); }
};

TEST_F(BadConnectionTest, ARequestThatIsSentAgainIsCarriedOutOnce) {
  // Lost and cut answers are the hard cases: the login has been carried out, but the client sees
  // an error and asks again.
  goThrough({.unheard = 0.1,
             .lost = 0.1,
             .cut = 0.1,
             .damaged = 0,
             .captured = 0,
             .longestDelay = milliseconds(5),
             .silence = milliseconds(10)});
  core->GetConfig()->SetRetryData({.timeoutDelay = 10, .retryCount = 20});
  for (int i = 0; i < 50; ++i) {
    // A new id for each login, shared by its retries, lets the backend tell a repeated request
    // from another guest.
    core->SetSessionHeader("x-tessarin-request-id", newGuid());
    ASSERT_TRUE(ask<API::Auth::GuestLogin>()->GetSuccess());
  }
  // More than 55 requests for 50 logins show that there were retries, without which the 50
  // accounts would prove nothing.
  EXPECT_GT(server.requests().size(), 55);
  EXPECT_EQ(countAccounts(), 50);
}

TEST_F(BadNetworkTest, InLoopTimeASilencePassesWithTheFrames) {
  // Every request goes unheard, so the handler is never called and can be null.
  BadNetwork network({.unheard = 1, .captured = 0, .silence = std::chrono::hours(1), .inLoopTime = true},
                     nullptr);
  LocalServer server([&](const ServerRequest& request) { return network.carry(request); });
  HttpRequest patient, impatient;
  patient.url = impatient.url = server.url();
  impatient.timeoutSeconds = 30;
  patient.send();
  impatient.send();
  // After 29 frames of one second the limit of 30 isn't reached; the next frame reaches it.
  frames(29, 1);
  EXPECT_EQ(impatient.result(), HttpResult::InProgress);
  frames(1, 1);
  EXPECT_EQ(impatient.result(), HttpResult::ConnectionError);
  // 30 + 3569 = 3599 seconds, one short of the hour of silence, so the patient request still
  // waits. One more second ends it.
  frames(1, 3569);
  EXPECT_TRUE(HttpRequest::isAnyUnderWay());
  frames(1, 1);
  EXPECT_EQ(patient.result(), HttpResult::ConnectionError);
  EXPECT_FALSE(HttpRequest::isAnyUnderWay());
}

}  // namespace
}  // namespace backend
