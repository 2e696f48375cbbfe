/*
 * Runs web requests against a local server and checks results, retries, time limits and
 * cancelling. ObservedOperation notes each try as it is prepared, so that tests can see how many
 * there were and whether they overlapped. The fixture's Send starts a request and turns the loop
 * until it is done; the test then reads the outcome from the same operation. Tests that send more
 * than once put a new operation in place first, so that counters and answers don't mix.
 */
#include "framework/NetworkService/Wrapper/WebRequestOperation.h"

#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace Aldoran::Network::Wrapper {
namespace {

class ObservedOperation : public WebRequestOperation {
 public:
  using WebRequestOperation::GetPollDelay;
  // An entry whose get() gives null no longer counts as alive, so the list can keep finished tries
  // without distorting the count.
  std::vector<Ref<HttpRequest>> tries;
  std::vector<int> timeouts;  // of the client, in seconds
  int alive = 0;              // the most tries that were there at once

 private:
  void PrepareTry(HttpRequest& request) override {
    tries.emplace_back(&request);
    timeouts.push_back(request.timeoutSeconds);
    // The new try is already in the list, so a lone try counts as 1 and an overlap with its
    // predecessor as 2.
    alive = std::max(alive, static_cast<int>(std::ranges::count_if(tries, &Ref<HttpRequest>::get)));
  }
};

class WebRequestOperationTest : public LoopTest {
 protected:
  std::optional<FailureReason> Send(const std::string& url, const RetryData& retryData = {}) {
    const auto sending =
        operation->Send({.method = "POST", .url = url, .data = "body"}, {.retryData = retryData}, {});
    // EXPECT, not ASSERT, because gtest's fatal assertions can't be used in a function that
    // returns a value.
    EXPECT_TRUE(turnLoopUntil([&] { return sending.done(); }));
    return sending.result();
  }
  std::shared_ptr<ObservedOperation> operation = std::make_shared<ObservedOperation>();
};

TEST_F(WebRequestOperationTest, BringsTheAnswer) {
  LocalServer server([](const ServerRequest& request) {
    return ServerAnswer{.headers = {{"Date", "today"}}, .body = request.method + " " + request.body};
  });
  EXPECT_EQ(operation->GetResponseData(), "");
  EXPECT_EQ(Send(server.url()), std::nullopt);
  EXPECT_TRUE(operation->IsDone());
  EXPECT_EQ(operation->GetResponseCode(), 200);
  EXPECT_EQ(operation->GetResponseData(), "POST body");
  // The server sends "Date" and the lookup asks for "date": header names match regardless of case.
  EXPECT_EQ(*operation->GetResponseHeaders().find("date"), "today");
  EXPECT_EQ(operation->GetRetries(), 0);
  EXPECT_GT(operation->GetDuration(), Duration());
}

TEST_F(WebRequestOperationTest, TriesAgainAfterErrors) {
  // A retryCount of 2 allows three tries in all, so 500, 500, 503 uses them up and the last code
  // is reported. Without a count there is a single try, and a 304 isn't an error, so its three
  // retries stay unused.
  const struct {
    std::vector<int> answers;
    std::optional<int> retryCount;
    std::optional<FailureReason> result;
  } cases[] = {
      {{500, 500, 503}, 2, FailureReason::HttpError},
      {{404}, std::nullopt, FailureReason::HttpError},
      {{500, 200}, 3, std::nullopt},
      {{304}, 3, std::nullopt},
  };
  for (const auto& each : cases) {
    std::atomic<std::size_t> asked = 0;
    // Each request takes the next answer; at() throws rather than reading past the list if there
    // is one try too many.
    LocalServer server(
        [&](const ServerRequest&) { return ServerAnswer{.status = each.answers.at(asked++)}; });
    operation = std::make_shared<ObservedOperation>();
    EXPECT_EQ(Send(server.url(), {.retryCount = each.retryCount}), each.result);
    EXPECT_EQ(asked, each.answers.size());
    EXPECT_EQ(operation->GetRetries(), each.answers.size() - 1);
    EXPECT_EQ(operation->GetResponseCode(), each.answers.back());
    EXPECT_TRUE(operation->IsDone());
  }
}

TEST_F(WebRequestOperationTest, GivesUpATryBeforeTheNextOne) {
  LocalServer server([](const ServerRequest&) { return ServerAnswer{.delay = std::chrono::hours(1)}; });
  EXPECT_EQ(Send(server.url(), {.timeoutDelay = 0.01f, .retryCount = 1}), FailureReason::TimedOut);
  // The client takes whole seconds, so the limit of 0.01 becomes 1 and not 0. The operation itself
  // gives up much sooner.
  EXPECT_EQ(operation->timeouts, (std::vector<int>{1, 1}));
  EXPECT_EQ(operation->alive, 1);
  EXPECT_FALSE(operation->IsDone());
  EXPECT_EQ(operation->GetResponseCode(), 0);
  // Two tries of 0.01 seconds each: the duration covers all tries, not just the last.
  EXPECT_GE(operation->GetDuration().totalSeconds(), 0.02);
}

TEST_F(WebRequestOperationTest, TellsTheNetworksFailuresFromTheServers) {
  EXPECT_EQ(Send("http://127.0.0.1:1/"), FailureReason::System);
  EXPECT_TRUE(operation->IsDone());
  EXPECT_EQ(operation->GetErrorType(), ErrorType::System);

  // The body isn't the gzip that its header promises. The status has arrived by then, so the code
  // is 200 although the result is a failure.
  LocalServer damaging([](const ServerRequest&) {
    return ServerAnswer{.headers = {{"Content-Encoding", "gzip"}}, .body = "no gzip"};
  });
  operation = std::make_shared<ObservedOperation>();
  EXPECT_EQ(Send(damaging.url()), FailureReason::System);
  EXPECT_EQ(operation->GetResponseCode(), 200);
}

TEST_F(WebRequestOperationTest, CanBeStoppedDuringAnyTry) {
  std::atomic<int> asked = 0;
  LocalServer server([&](const ServerRequest&) {
    // The first try fails at once and the second hangs, so waiting for asked == 2 makes sure that
    // the stop hits a retry.
    return ++asked == 1 ? ServerAnswer{.status = 500} : ServerAnswer{.delay = std::chrono::hours(1)};
  });
  std::stop_source stop;
  const auto sending = operation->Send({.method = "GET", .url = server.url()},
                                       {.retryData = {.retryCount = 5}}, stop.get_token());
  ASSERT_TRUE(turnLoopUntil([&] { return asked == 2; }));
  stop.request_stop();
  ASSERT_TRUE(turnLoopUntil([&] { return sending.done(); }));
  EXPECT_EQ(sending.result(), FailureReason::Aborted);
  EXPECT_EQ(operation->GetRetries(), 1);
  EXPECT_FALSE(operation->IsDone());
}

TEST_F(WebRequestOperationTest, LooksAfterAnswersFourTimesInTheLongestFrame) {
  const struct {
    float maximumFrame;
    // A quarter of the frame in whole milliseconds, at least 1: a third of a second gives 333 / 4
    // = 83, while 0.001 gives 0.25 and is raised to 1. An infinite frame also gives 1.
    double milliseconds;
  } cases[] = {{1.f / 3, 83}, {0.001f, 1}, {INFINITY, 1}};
  for (const auto& each : cases) {
    Loop::maximumFrame = each.maximumFrame;
    EXPECT_EQ(ObservedOperation::GetPollDelay(), each.milliseconds);
  }
}

}  // namespace
}  // namespace Aldoran::Network::Wrapper
