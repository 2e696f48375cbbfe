#include "engine/http/ServerRequest.h"

#include <gtest/gtest.h>

#include "engine/http/Url.h"

namespace engine {
namespace {

TEST(ServerRequestTest, WaitsForTheWholeRequestAndLeavesTheNext) {
  const std::string first = "PUT /a/b%2Fc?x=1&y HTTP/1.1\r\nHost: here\r\ncontent-length:  4 \r\n\r\nbody";
  std::string received;
  for (const char c : first) {
    EXPECT_FALSE(takeRequest(received, 4));
    received += c;
  }
  received += "GET / HTTP/1.0\r\n\r\n";
  const auto request = takeRequest(received, 4);
  ASSERT_TRUE(request);
  EXPECT_EQ(request->method, "PUT");
  EXPECT_EQ(request->path, "/a/b%2Fc");
  EXPECT_EQ(request->query, "x=1&y");
  EXPECT_EQ(request->body, "body");
  EXPECT_TRUE(request->keepAlive);
  const auto next = takeRequest(received, 4);
  ASSERT_TRUE(next);
  EXPECT_FALSE(next->keepAlive);
  EXPECT_EQ(received, "");
}

TEST(ServerRequestTest, RefusesWhatItCannotRead) {
  const struct {
    std::string received;
    int status;
  } cases[] = {
      {"what\r\n\r\n", 400},
      {"GET http://elsewhere/ HTTP/1.1\r\n\r\n", 400},
      {"GET / HTTP/2\r\n\r\n", 400},
      {"GET / HTTP/1.1\r\nno colon here\r\n\r\n", 400},
      {"GET / HTTP/1.1\r\nContent-Length: -1\r\n\r\n", 400},
      {"GET / HTTP/1.1\r\nContent-Length: 99999999999999999999999\r\n\r\n", 400},
      {"POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", 411},
      {"POST / HTTP/1.1\r\nContent-Length: 1001\r\n\r\n", 413},
      {"GET /" + std::string(100'000, 'a'), 431},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.received.substr(0, 60));
    std::string received = one.received;
    try {
      takeRequest(received, 1000);
      ADD_FAILURE() << "nothing was refused";
    } catch (const RefusedRequest& refusal) { EXPECT_EQ(refusal.status, one.status); }
  }
}

TEST(UrlTest, TakesQueriesApart) {
  using Values = std::vector<std::pair<std::string, std::string>>;
  EXPECT_EQ(queryValues("keys=a%2Cb&&flag&=%&x=1=2"),
            (Values{{"keys", "a,b"}, {"flag", ""}, {"", "%"}, {"x", "1=2"}}));
  EXPECT_EQ(unescapeUrl(""), "");
}

}  // namespace
}  // namespace engine
