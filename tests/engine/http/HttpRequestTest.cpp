/*
 * Sends real requests to a LocalServer in the same process and checks what arrives there and what
 * the request reports back. The server calls its handler while the loop stands still, so tests can
 * hold an answer back or cut it off. An answer reaches its request only when the loop turns, which
 * is why the tests wait with complete or turnLoopUntil. HttpCookieTest at the end does the same
 * for cookies, which outlive the single request.
 */
#include "engine/http/HttpRequest.h"

#include <atomic>

#include "support/LocalServer.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

using std::chrono::hours;
using std::chrono::milliseconds;

const ServerHandler greets = [](const ServerRequest&) { return ServerAnswer{.body = "hello"}; };
// An hour is longer than any test runs, so the request has to end some other way.
const ServerHandler neverAnswers = [](const ServerRequest&) { return ServerAnswer{.delay = hours(1)}; };

using HttpRequestTest = LoopTest;

TEST_F(HttpRequestTest, SendsAnyMethodWithItsBodyAndHeaders) {
  struct {
    const char *method, *body;
    // Empty when no Content-Length may be sent. GET and HEAD without a body send none, while POST
    // and even an unknown method such as CREATE send "0".
    std::optional<std::string> sentLength;
  } const cases[] = {{"GET", "", std::nullopt}, {"GET", "{}", "2"}, {"DELETE", "{}", "2"},
                     {"PATCH", "[1]", "3"},     {"POST", "", "0"},  {"CREATE", "", "0"},
                     {"HEAD", "", std::nullopt}};
  LocalServer server(greets);
  for (const auto& one : cases) {
    SCOPED_TRACE(one.method);
    HttpRequest request;
    request.method = one.method;
    request.url = server.url("/a%20b?x=1");
    request.body = one.body;
    request.headers = {{"X-Device", "Ünï"}, {"X-Empty", ""}};
    ASSERT_EQ(complete(request), HttpResult::Success);
    // An answer to HEAD has no body, whatever the handler gives.
    EXPECT_EQ(request.data(), request.method == "HEAD" ? "" : "hello");

    const ServerRequest sent = server.requests().back();
    EXPECT_EQ(sent.method, one.method);
    // The path arrives with its %20 as written, neither unpacked nor escaped a second time.
    EXPECT_EQ(sent.path, "/a%20b");
    EXPECT_EQ(sent.query, "x=1");
    EXPECT_EQ(sent.body, one.body);
    const std::string* length = sent.headers.find("Content-Length");
    EXPECT_EQ(length ? std::optional(*length) : std::nullopt, one.sentLength);
    EXPECT_EQ(*sent.headers.find("X-Device"), "Ünï");
    EXPECT_EQ(*sent.headers.find("X-Empty"), "");
    // The caller set no content type, so none may be made up for the body.
    EXPECT_FALSE(sent.headers.find("Content-Type"));
  }
}

TEST_F(HttpRequestTest, TellsResultsApartByStatus) {
  LocalServer server([](const ServerRequest& request) {
    // The query is the status to answer with: "/?404" gives 404.
    return ServerAnswer{.status = std::stoi(request.query), .headers = {{"dAtE", "now"}}, .body = "why"};
  });
  for (const int status : {200, 201, 304, 399, 400, 404, 503, 600}) {
    SCOPED_TRACE(status);
    HttpRequest request;
    request.url = server.url("/?" + std::to_string(status));
    // 399 is the last success and 400 the first error. A redirect status without a Location is
    // simply an answer, and 304 never has a body.
    EXPECT_EQ(complete(request), status < 400 ? HttpResult::Success : HttpResult::ProtocolError);
    EXPECT_EQ(request.status(), status);
    EXPECT_EQ(*request.responseHeaders().find("Date"), "now");
    EXPECT_EQ(request.data(), status == 304 ? "" : "why");
    EXPECT_EQ(request.error().empty(), status < 400);
  }
}

TEST_F(HttpRequestTest, TellsWhatIsNoAnswer) {
  // Without its last two bytes the answer promises five bytes of data and brings "hel".
  const std::string whole = answerBytes({.body = "hello"});
  const struct {
    const char* what;
    ServerAnswer answer;
    HttpResult result;
    int status;
  } cases[] = {
      {"none at all", {.cutAfter = 0}, HttpResult::ConnectionError, 0},
      {"cut in the headers", {.cutAfter = 20}, HttpResult::ConnectionError, 200},
      {"cut in the data", {.raw = whole.substr(0, whole.size() - 2)}, HttpResult::ConnectionError, 200},
      {"no HTTP", {.raw = "\x16\x03 what"}, HttpResult::ConnectionError, 0},
      {"data that can't be unpacked",
       {.headers = {{"Content-Encoding", "gzip"}}, .body = "hello"},
       HttpResult::DataError,
       200},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    LocalServer server([&](const ServerRequest&) { return one.answer; });
    HttpRequest request;
    request.url = server.url();
    // The status can be 200 although the request failed: it is known as soon as the first line has
    // come. Twenty bytes reach past that line but not to the end of the headers.
    EXPECT_EQ(complete(request), one.result);
    EXPECT_EQ(request.status(), one.status);
    // Half an answer is never handed out as data.
    EXPECT_EQ(request.data(), "");
    EXPECT_NE(request.error(), "");
  }
}

TEST_F(HttpRequestTest, RefusesWhatIsNoWebAddress) {
  // The file address names something that can often be read, so it would succeed if the scheme
  // weren't refused. The last one is well formed, but nothing is expected to listen at its port.
  for (const char* url :
       {"", "example.com/a", "http://", "file:///etc/hostname", "ftp://127.0.0.1/", "http://127.0.0.1:1/"}) {
    SCOPED_TRACE(url);
    HttpRequest request;
    request.url = url;
    EXPECT_EQ(complete(request), HttpResult::ConnectionError);
    EXPECT_EQ(request.status(), 0);
    EXPECT_NE(request.error(), "");
  }
}

TEST_F(HttpRequestTest, ReadsPackedAndChunkedData) {
  // The length is given because the bytes contain a zero, where the string would otherwise end.
  const std::string packed("\x78\x01\x01\x05\x00\xfa\xffhello\x06\x2c\x02\x15", 16);
  const ServerAnswer answers[] = {
      {.headers = {{"Content-Encoding", "deflate"}}, .body = packed},
      {.raw = "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n5\r\nhello\r\n0\r\nTrailer: x\r\n\r\n"},
  };
  for (const ServerAnswer& answer : answers) {
    LocalServer server([&](const ServerRequest&) { return answer; });
    HttpRequest request;
    request.url = server.url();
    EXPECT_EQ(complete(request), HttpResult::Success);
    EXPECT_EQ(request.data(), "hello");
    // A chunked answer doesn't tell its length beforehand, yet progress must end at 1.
    EXPECT_EQ(request.progress(), 1);
  }
}

TEST_F(HttpRequestTest, NeverRepeatsARequestByItself) {
  // Atomic because the server's thread reads it while the test writes it.
  std::atomic<bool> reachable = true;
  LocalServer server(
      [&](const ServerRequest&) { return reachable ? ServerAnswer{} : ServerAnswer{.cutAfter = 0}; });
  for (const char* method : {"GET", "POST"}) {
    reachable = true;
    HttpRequest first, second;
    first.method = second.method = method;
    first.url = second.url = server.url();
    ASSERT_EQ(complete(first), HttpResult::Success);
    reachable = false;  // on the connection that was kept
    // A client that finds a kept connection closed may be tempted to send again. For a POST that
    // could do the same thing twice, so the failure is reported instead.
    EXPECT_EQ(complete(second), HttpResult::ConnectionError);
  }
  // Two methods with two requests each make 4; a hidden repeat would make it more.
  EXPECT_EQ(server.requests().size(), 4);
}

TEST_F(HttpRequestTest, AnswersAtTheStartOfALaterFrame) {
  LocalServer server(greets);
  HttpRequest request;
  request.url = server.url();
  // Frames count from 1, so 0 means not yet.
  int completedIn = 0;
  request.onCompleted.add(&request, [&] { completedIn = Loop::frameNumber(); });
  Loop::post([&] {
    request.send();
    std::this_thread::sleep_for(milliseconds(30));  // a slow frame: the answer is there before its end
  });
  // The request is sent and probably answered within this frame, but its result must not change
  // before a later one. Code in the same frame thus sees one state throughout.
  Loop::frame(0.01);
  EXPECT_EQ(request.result(), HttpResult::InProgress);
  EXPECT_TRUE(turnLoopUntil([&] { return completedIn != 0; }));
  EXPECT_GT(completedIn, 1);
  EXPECT_EQ(request.progress(), 1);
}

TEST_F(HttpRequestTest, MayGoInItsOwnListener) {
  LocalServer server(greets);
  auto request = std::make_unique<HttpRequest>();
  request->url = server.url();
  // The listener destroys the very request that is calling it, so the request must not touch its
  // own members after the call.
  request->onCompleted.add(request.get(), [&] { request.reset(); });
  request->send();
  EXPECT_TRUE(turnLoopUntil([&] { return !request; }));
}

TEST_F(HttpRequestTest, AnAbortedRequestStaysInProgress) {
  LocalServer server([](const ServerRequest& request) {
    return ServerAnswer{.delay = request.path == "/slow" ? hours(1) : hours(0)};
  });
  HttpRequest slow, answered, next;
  slow.url = server.url("/slow");
  answered.url = next.url = server.url();
  for (HttpRequest* one : {&slow, &answered}) {
    one->onCompleted.add(one, [] { ADD_FAILURE() << "an aborted request has called"; });
    one->send();
  }
  while (server.requests().size() < 2) std::this_thread::yield();  // the loop stands still
  // Both requests have reached the server, but no frame has run since. One still waits for its
  // answer, and the other's may already be there undelivered; abort must silence both.
  slow.abort();
  answered.abort();
  // Completing another request turns the loop, which gives a wrongly kept answer the chance to
  // call its listener.
  EXPECT_EQ(complete(next), HttpResult::Success);
  EXPECT_EQ(slow.result(), HttpResult::InProgress);
  EXPECT_EQ(answered.result(), HttpResult::InProgress);
  // After the end abort changes nothing, and a request that has been used can't be sent again.
  next.abort();
  EXPECT_EQ(next.result(), HttpResult::Success);
  EXPECT_THROW(next.send(), StateError);
}

TEST_F(HttpRequestTest, GivesUpAfterItsTimeOut) {
  LocalServer server(neverAnswers);
  HttpRequest request;
  request.url = server.url();
  request.timeoutSeconds = 1;
  EXPECT_EQ(complete(request), HttpResult::ConnectionError);
  EXPECT_EQ(request.status(), 0);
}

TEST_F(HttpRequestTest, ASilentConnectionEndsAlsoWithoutATimeOut) {
  LocalServer server(neverAnswers);
  HttpRequest request;
  request.url = server.url();
  // Limits how long the connection may bring nothing, apart from the time-out for the whole
  // request, which keeps its default here.
  request.silenceSeconds = 1;
  EXPECT_EQ(complete(request), HttpResult::ConnectionError);
}

TEST_F(HttpRequestTest, AFastLoopWaitsForAnswersButNotForLostOnes) {
  LocalServer slow([](const ServerRequest&) { return ServerAnswer{.delay = milliseconds(50)}; });
  LocalServer silent(neverAnswers);
  HttpRequest answered, lost;
  answered.url = slow.url();
  lost.url = silent.url();

  answered.send();
  // Waiting only sees to it that the answer is there; the frame after it delivers the result.
  EXPECT_TRUE(HttpRequest::waitForAnswers(milliseconds(20'000)));
  frames();
  EXPECT_EQ(answered.result(), HttpResult::Success);

  lost.send();
  EXPECT_FALSE(HttpRequest::waitForAnswers(milliseconds(10)));
  lost.abort();
  // With the lost request aborted there is nothing left to wait for, so this is true again.
  EXPECT_TRUE(HttpRequest::waitForAnswers(milliseconds(20'000)));
}

TEST_F(HttpRequestTest, CarriesManyAtOnce) {
  LocalServer server([](const ServerRequest& request) {
    return ServerAnswer{.body = request.query, .delay = milliseconds(50)};
  });
  const auto start = std::chrono::steady_clock::now();
  // Made at full size at once, so no request moves in memory while it is under way.
  std::vector<HttpRequest> requests(400);
  for (std::size_t i = 0; i < requests.size(); ++i) {
    requests[i].url = server.url("/?" + std::to_string(i));
    requests[i].send();
  }
  EXPECT_TRUE(turnLoopUntil([&] {
    return std::ranges::all_of(requests, [](const auto& one) { return one.result() == HttpResult::Success; });
  }));
  // Each answer repeats its request's number, so answers that got mixed up would show.
  for (std::size_t i = 0; i < requests.size(); ++i) EXPECT_EQ(requests[i].data(), std::to_string(i));
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));  // 20 one after the other
}

TEST_F(HttpRequestTest, CarriesLargeBodiesAndTellsTheirProgress) {
  std::string large(5'000'000, '\0');
  // Gives bytes of many values, beginning with zeros, so code that treats the body as text would
  // fail. For example, i = 16 gives 256 >> 7 = 2.
  for (std::size_t i = 0; i < large.size(); ++i) large[i] = static_cast<char>(i * i >> 7);
  LocalServer server([&](const ServerRequest& request) {
    ServerAnswer answer{.body = request.body};
    // A request with a body gets it back. One without gets half of the large data and then an hour
    // of silence, so progress stands still at 0.5.
    if (request.body.empty()) answer = {.body = large, .delay = hours(1), .delayAfter = large.size() / 2};
    return answer;
  });
  HttpRequest whole, half;
  whole.url = half.url = server.url();
  whole.body = large;
  EXPECT_EQ(complete(whole), HttpResult::Success);
  // Compared outside EXPECT_EQ, which would print megabytes on a failure.
  EXPECT_TRUE(whole.data() == large);

  half.send();
  EXPECT_TRUE(turnLoopUntil([&] { return half.progress() > 0.49f; }));
  EXPECT_LT(half.progress(), 0.51f);
  EXPECT_EQ(half.data(), "");
}

TEST_F(HttpRequestTest, FollowsRedirectsOnlyForAPlainGet) {
  LocalServer server([](const ServerRequest& request) {
    // The path counts the redirects still to come: "/2" leads to "/1", then to "/0", which answers
    // "there".
    const int left = std::stoi(request.path.substr(1));
    if (left == 0) return ServerAnswer{.body = "there"};
    return ServerAnswer{
        .status = 302, .headers = {{"Location", "/" + std::to_string(left - 1)}}, .body = "not yet"};
  });
  const struct {
    const char *method, *path, *body;
    HttpResult result;
    int status;
    const char* data;
  } cases[] = {
      {"GET", "/5", "", HttpResult::Success, 200, "there"},
      {"GET", "/6", "", HttpResult::ConnectionError, 302, ""},
      {"GET", "/1", "{}", HttpResult::Success, 302, "not yet"},
      {"POST", "/1", "", HttpResult::Success, 302, "not yet"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(std::string(one.method) + one.path);
    HttpRequest request;
    request.method = one.method;
    request.url = server.url(one.path);
    request.body = one.body;
    // Five redirects are followed and a sixth is an error that keeps status 302. With a body or
    // another method the 302 itself is the answer, and its data is "not yet".
    EXPECT_EQ(complete(request), one.result);
    EXPECT_EQ(request.status(), one.status);
    EXPECT_EQ(request.data(), one.data);
    // The headers are those of the last answer alone, so a followed Location is gone.
    EXPECT_EQ(request.responseHeaders().find("Location") != nullptr, one.status == 302);
  }
}

class HttpCookieTest : public LoopTest {
 protected:
  // The "Cookie" header that arrives, or "none".
  std::string cookiesSent(const std::string& url, Headers headers = {}) {
    HttpRequest request;
    request.url = url;
    request.headers = std::move(headers);
    EXPECT_EQ(complete(request), HttpResult::Success);
    return server_.lastHeader("Cookie");
  }

  LocalServer server_{[](const ServerRequest& request) {
    ServerAnswer answer;
    // Turns the query into a cookie: "?session=1" sets session to 1 for all paths of the host.
    if (!request.query.empty()) answer.headers.add("Set-Cookie", request.query + "; Path=/; HttpOnly");
    return answer;
  }};
};

TEST_F(HttpCookieTest, AreKeptForTheirHostUntilForgotten) {
  const std::string url = server_.url();
  // The same server and port under another host name, which must have cookies of its own.
  const std::string sameServer = "http://localhost" + url.substr(url.rfind(':'));
  // The cookie comes with this answer, so only the next request can carry it.
  EXPECT_EQ(cookiesSent(url + "?session=1"), "none");
  EXPECT_EQ(cookiesSent(sameServer + "?other=2"), "none");
  EXPECT_EQ(cookiesSent(url), "session=1");

  // Only the host of the address counts here: the cookie was set for "/", and the other host keeps
  // its own.
  HttpRequest::forgetCookies(url + "some/end/point");
  EXPECT_EQ(cookiesSent(url), "none");
  EXPECT_EQ(cookiesSent(sameServer), "other=2");
}

TEST_F(HttpCookieTest, GiveWayToACookieHeader) {
  cookiesSent(server_.url("/?session=old"));
  // A header given by the caller replaces the stored cookies, in whatever case it is written. The
  // answer's new cookie is still stored, as the next request shows.
  EXPECT_EQ(cookiesSent(server_.url("/?session=new"), {{"cookie", "EMPTY"}}), "EMPTY");
  EXPECT_EQ(cookiesSent(server_.url()), "session=new");
}

}  // namespace
}  // namespace engine
