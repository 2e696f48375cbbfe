/*
 * Exercises how a web request is repeated: who decides it, how long a busy server is left alone,
 * and whether a repeat carries the same request id. The fixture's server answers according to the
 * shared status, delay, cut and hold settings, which are set before Send() runs one operation to
 * its end on the loop. After a failure the operation asks the retry delegate, which AnswerWith()
 * can script while noting each question. The id stays the same once an earlier try may have been
 * carried out, so the server's log of requests is the evidence in many of these tests.
 */
#include "Data/Backend/TessarinWebRequestOperation.h"

#include "Data/Backend/TessarinRequestConverter.h"
#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

using Network::FailureReason;

class TessarinWebRequestOperationTest : public LoopTest {
 protected:
  // What the delegate was asked, without its last argument, so that whole conversations can be
  // compared.
  struct Question {
    bool timedOut;
    int currentTry, maxRetries;
    friend bool operator==(const Question&, const Question&) = default;
  };

  // Runs before the members are destroyed, so a handler still blocked on isHeld can finish before
  // the server goes.
  ~TessarinWebRequestOperationTest() override { Release(); }

  // Returns the reason of the failure, or nothing on success. The delegate is passed on here, so
  // it has to be set before the call. The operation stays in its member for later questions about
  // its result.
  std::optional<FailureReason> Send(const Network::RetryData& retryData = {}, bool isAnonymous = false) {
    operation = std::make_shared<TessarinWebRequestOperation>(load, isAnonymous, retryDelegate);
    const auto sending = operation->Send({.method = "POST",
                                          .url = server.url("/login?token=secret"),
                                          .headers = {{std::string(GameHeaders::kRequestId), "first"},
                                                      {"X-VANTOR-CLIENT-OS", "any"},
                                                      {"x-vantor-client-timezone-offset", "0"}}},
                                         {.retryData = retryData}, {});
    EXPECT_TRUE(turnLoopUntil([&] { return sending.done(); }));
    return sending.result();
  }

  // Whether each try had the id of the first one.
  std::vector<bool> HadFirstId() const {
    std::vector<bool> had;
    for (const ServerRequest& request : server.requests())
      had.push_back(*request.headers.find(GameHeaders::kRequestId) == "first");
    return had;
  }

  // Decision n answers question n, and a question beyond the script throws from at(). The index
  // comes from the recorded questions, so these must be cleared before a second script is used.
  void AnswerWith(std::vector<bool> decisions) {
    retryDelegate = [this, decisions](bool timedOut, int currentTry, int maxRetries, const auto&) {
      questions.push_back({timedOut, currentTry, maxRetries});
      return DecideWhen([] { return true; }, decisions.at(questions.size() - 1));
    };
  }
  // Looks at the condition once per frame. It is taken by value because the coroutine outlives the
  // call that started it.
  static Task<bool> DecideWhen(std::function<bool()> condition, bool decision) {
    while (!condition()) co_await nextFrame();
    co_return decision;
  }

  void Release() {
    // The flag has to change before the notification, since a woken waiter goes back to sleep if
    // it still reads true.
    isHeld = false;
    isHeld.notify_all();
  }

  std::shared_ptr<NetworkLoad> load = std::make_shared<NetworkLoad>();
  RetryDelegate retryDelegate;
  std::vector<Question> questions;
  std::shared_ptr<TessarinWebRequestOperation> operation;
  std::optional<std::size_t> cutAfter;  // Set before the first request only.
  std::atomic<int> status = 200;
  std::atomic<int> milliseconds = 0;  // until the answer
  std::atomic<bool> isHeld = false;   // until Release()
  // Declared last and so destroyed first, while the settings its handler reads still exist.
  LocalServer server{[this](const ServerRequest&) {
    // Returns at once unless the flag is set, and otherwise blocks until Release().
    isHeld.wait(true);
    return ServerAnswer{.status = status,
                        .body = "body",
                        .delay = std::chrono::milliseconds(milliseconds),
                        .cutAfter = cutAfter};
  }};
};

TEST_F(TessarinWebRequestOperationTest, RepeatsItsIdAfterATimeOut) {
  // About 17 minutes, so no answer can beat the time-out of 0.01 seconds.
  milliseconds = 1'000'000;
  retryDelegate = [this](bool timedOut, int currentTry, int maxRetries, const auto&) {
    EXPECT_TRUE(timedOut);
    // Waits until the server has noted this try; otherwise it could be given up before it is
    // counted. With two retries the decisions are yes, yes, no, which makes three requests.
    return DecideWhen([this, currentTry] { return std::ssize(server.requests()) == currentTry; },
                      currentTry <= maxRetries);
  };
  EXPECT_EQ(Send({.timeoutDelay = 0.01f, .retryCount = 2}), FailureReason::TimedOut);
  EXPECT_EQ(operation->GetRetries(), 2);
  EXPECT_EQ(HadFirstId(), std::vector<bool>(3, true));
}

TEST_F(TessarinWebRequestOperationTest, RepeatsItsIdAfterABrokenConnection) {
  // The answer breaks off, so it cannot be known whether the request was carried out, and the id
  // has to stay.
  cutAfter = 20;
  AnswerWith({true, false});
  EXPECT_EQ(Send(), FailureReason::System);
  EXPECT_EQ(HadFirstId(), std::vector<bool>(2, true));
}

TEST_F(TessarinWebRequestOperationTest, RepeatsItsIdAfterATimeOutThatWasHeld) {
  status = 504;
  milliseconds = 400;
  // Holds the time-out back, so the 504 arrives after 400 milliseconds although only 10 were
  // allowed. It too leaves open what happened to the request.
  load->isHeavyNetworkOperationInProgress = true;
  AnswerWith({true, false});
  Send({.timeoutDelay = 0.01f});
  EXPECT_EQ(HadFirstId(), std::vector<bool>(2, true));
}

TEST_F(TessarinWebRequestOperationTest, ABusyServerIsLeftAloneLongerEachTime) {
  status = 429;
  AnswerWith({false});
  const double start = Loop::exactRealTime();
  EXPECT_EQ(Send({.retryCount = 2}), FailureReason::HttpError);
  // The pauses double from 1 to 16 seconds, 31 in all. These five repeats and the first request
  // make six, and only then is the delegate asked, once and as try 1.
  EXPECT_GE(Loop::exactRealTime() - start, 1 + 2 + 4 + 8 + 16);
  EXPECT_EQ(server.requests().size(), 6u);
  EXPECT_EQ(questions, (std::vector<Question>{{false, 1, 2}})) << "that counts as one try";
}

TEST_F(TessarinWebRequestOperationTest, ABusyServerSaysHowLongItWantsToBeLeftAlone) {
  // The second entry is 5 seconds after the Date header below. A moment in the past and an
  // unreadable value fall back to 1 second, and the far future and the huge number are cut to 30.
  for (const auto& [retryAfter, seconds] :
       std::vector<std::pair<std::string, double>>{{"5", 5},
                                                   {"Sun, 06 Nov 1994 08:49:42 GMT", 5},
                                                   {"Sun, 06 Nov 1994 08:00:00 GMT", 1},
                                                   {"Fri, 31 Dec 9999 23:59:59 GMT", 30},
                                                   {"9000000000000000000", 30},
                                                   {"later", 1}}) {
    SCOPED_TRACE(retryAfter);
    const LocalServer busyServer([&, isFree = false](const ServerRequest&) mutable {
      // exchange() returns the old value, so the first request is turned away and the next one
      // gets a normal answer.
      if (std::exchange(isFree, true)) return ServerAnswer{};
      return ServerAnswer{
          .status = 503, .headers = {{"Date", "Sun, 06 Nov 1994 08:49:37 GMT"}, {"Retry-After", retryAfter}}};
    });
    const double start = Loop::exactRealTime();
    const auto sending = std::make_shared<TessarinWebRequestOperation>(load, false, retryDelegate)
                             ->Send({.method = "GET", .url = busyServer.url("/")}, {}, {});
    EXPECT_EQ(resultOf(sending), std::nullopt) << "nobody is kept waiting for hours";
    EXPECT_GE(Loop::exactRealTime() - start, seconds);
  }
}

TEST_F(TessarinWebRequestOperationTest, WhomABusyServerHasSentAwayComesBackInTurn) {
  constexpr int count = 5;
  std::atomic<int> asked = 0;
  // The first five requests are refused and the following ones succeed.
  const LocalServer busyServer(
      [&](const ServerRequest&) { return ServerAnswer{.status = ++asked > count ? 200 : 503}; });
  std::vector<Task<std::optional<FailureReason>>> sent;
  sent.reserve(count);
  for (int i = 0; i < count; ++i)
    sent.push_back(std::make_shared<TessarinWebRequestOperation>(load, false, retryDelegate)
                       ->Send({.method = "GET", .url = busyServer.url("/")}, {}, {}));
  ASSERT_TRUE(turnLoopUntil([&] { return asked == count; }));
  const double start = Loop::exactRealTime();
  for (const auto& each : sent) EXPECT_EQ(resultOf(each), std::nullopt);
  // Five requests returning one by one have four gaps of 0.3 seconds, 1.2 in all. Returning
  // together after a first pause of 1 second would fall short of that.
  EXPECT_GE(Loop::exactRealTime() - start, 4 * 0.3);
  // Each request is sent exactly twice.
  EXPECT_EQ(asked, 2 * count);
}

TEST_F(TessarinWebRequestOperationTest, TheDelegateHasTheLastWord) {
  // After a failure of the server nobody knows whether the request was carried out.
  for (const auto& [answer, keepsId] : {std::pair(400, false), {500, true}}) {
    SCOPED_TRACE(answer);
    status = answer;
    questions.clear();
    server.forgetRequests();
    AnswerWith({true, false});
    EXPECT_EQ(Send({.retryCount = 0}), FailureReason::HttpError);
    EXPECT_EQ(questions, (std::vector<Question>{{false, 1, 0}, {false, 2, 0}}));
    EXPECT_EQ(HadFirstId(), (std::vector<bool>{true, keepsId}));
    EXPECT_EQ(operation->GetErrorBody(), "body");
  }
}

TEST_F(TessarinWebRequestOperationTest, ARenewedLoginDoesNotForgetThatAnEarlierTryMayHaveBeenCarriedOut) {
  status = 500;
  retryDelegate = [this](bool, int currentTry, int, const auto&) {
    // Makes the answers 500, 403 and 200. The 403 says nothing about the first try, so the third
    // must still carry the first id.
    status = currentTry == 1 ? 403 : 200;
    return DecideWhen([] { return true; }, currentTry < 3);
  };
  Send({.retryCount = 0});
  EXPECT_EQ(HadFirstId(), (std::vector<bool>{true, true, true}));
}

TEST_F(TessarinWebRequestOperationTest, ALateAnswerCountsUntilTheDelegateHasDecided) {
  isHeld = true;
  retryDelegate = [this](bool timedOut, int, int, const auto& asking) {
    EXPECT_TRUE(timedOut);
    Release();
    // A response code of 0 means there is no answer yet. The request is copied into the condition
    // because the argument is only a reference, while the decision takes several frames.
    return DecideWhen([asking] { return asking->GetResponseCode() != 0; }, false);
  };
  // The delegate refused another try, but the answer that came in meanwhile still makes this a
  // success.
  EXPECT_EQ(Send({.timeoutDelay = 0.01f}), std::nullopt);
  EXPECT_EQ(operation->GetResponseData(), "body");
}

TEST_F(TessarinWebRequestOperationTest, GivesNothingUpDuringALargeDownload) {
  milliseconds = 400;
  load->isHeavyNetworkOperationInProgress = true;
  AnswerWith({false});
  EXPECT_EQ(Send({.timeoutDelay = 0.1f, .retryCount = 1}), std::nullopt);
  // The answer takes four times the allowed 0.1 seconds, yet the question does not speak of a
  // time-out, and the refusal does not discard the answer.
  EXPECT_EQ(questions, (std::vector<Question>{{false, 1, 1}}));
}

TEST_F(TessarinWebRequestOperationTest, AnAnonymousOneTellsNothingAboutTheDevice) {
  for (const bool isAnonymous : {false, true}) {
    EXPECT_EQ(Send({}, isAnonymous), std::nullopt);
    const Headers headers = server.requests().back().headers;
    // Only the header about the system depends on anonymity; the time zone is sent either way.
    EXPECT_EQ(headers.find("X-VANTOR-CLIENT-OS") == nullptr, isAnonymous);
    EXPECT_TRUE(headers.find(GameHeaders::kTimeZoneOffset));
  }
}

TEST_F(TessarinWebRequestOperationTest, KeepsSecretsOutOfWhatPlayersSee) {
  Send();
  EXPECT_EQ(operation->GetUrl(), server.url("/login?token=secret"));
  // The query can hold a token, so only this form is fit to be shown.
  EXPECT_EQ(operation->GetUrlWithoutQuery(), server.url("/login"));
}

}  // namespace
}  // namespace Tessarin
