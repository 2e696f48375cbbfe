/*
 * Turns request definitions into raw requests and finished operations into typed answers, and
 * checks both directions. The small endpoint types declare their path, query, body and answer as
 * fields, which the converter reads. A raw request is built from the definition, the
 * configuration, the session's headers and a serializer, and an empty optional means that it was
 * refused. The fixture holds a complete request, so each test changes just the values it is about.
 */
#include "framework/NetworkService/RequestConverter.h"

#include <gtest/gtest.h>

#include "framework/NetworkService/FinishedOperation.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"

namespace Aldoran::Network {
namespace {

struct Gift {
  Text id;
  std::int32_t amount = 0;
};
// Mixes required and optional values. The names of the path fields match the slots in the
// endpoint, and the query is written in the order of its fields.
struct SendGift {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/players/{playerId}/gifts/{kind}"};
  using Success = Gift;
  struct Path {
    Required<Text> playerId;
    Text kind;
  } path;
  struct Query {
    Required<Text> token;
    std::optional<std::int32_t> limit;
    std::optional<bool> silent;
    List<Text> tags;
  } query;
  Shared<Gift> body;
};
// Declares no path, query, body or answer, so the converter must manage without them.
struct Logout {
  static constexpr Endpoint endpoint{HttpMethod::Delete, "/session"};
};
// Wraps a number and a body in Required, which gives both a state in which they are not set.
struct Roll {
  static constexpr Endpoint endpoint{HttpMethod::Put, "/roll/{version}"};
  struct Path {
    Required<std::int32_t> version;
  } path;
  Required<Shared<Gift>> body;
};
struct Refusal {
  Text reason;
};
// Has an answer type of its own for errors, and a message for a status.
struct OpenGift {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/gifts/open"};
  static constexpr ResponseMessage responseMessages[] = {{404, "No such gift"}};
  using Success = Gift;
  using Failure = Refusal;
};
struct ListGifts {
  static constexpr Endpoint endpoint{HttpMethod::Get, "/gifts"};
  struct Query {
    // A plain number cannot show that it was left out, so a request with this query is refused.
    std::int32_t limit = 10;
  } query;
};

class RequestConverterTest : public testing::Test {
 protected:
  RequestConverterTest() {
    config.SetEndPoint("https://backend");
    gift.data.path.playerId = "me";
    gift.data.path.kind = "gems";
    gift.data.query.token = "t";
  }

  // Each call uses a new converter, so nothing is carried over from an earlier conversion.
  std::optional<RawRequest> Convert(const RequestDefinition& definition) {
    return RequestConverter().ConvertRequest(definition, config, sessionHeaders, serializer);
  }
  std::string Url() {
    auto request = Convert(gift);
    return request ? request->url : "none";
  }
  // What has become of an answer: the gift's id, or the bytes.
  std::string Answer(const FinishedOperation& operation) {
    DefinitionOf<SendGift> answered;
    RequestConverter().ConvertResponse(operation, answered, serializer);
    // Asked first, because an answer that was kept as bytes has no success value.
    if (auto* bytes = answered.response.Get<std::string>()) return "bytes " + *bytes;
    return answered.GetSuccess() ? "gift " + answered.GetSuccess()->id : "nothing";
  }

  NetworkConfig config{"test"};
  Headers sessionHeaders;
  Wrapper::FieldJsonSerializer serializer;
  DefinitionOf<SendGift> gift;
};

TEST_F(RequestConverterTest, WritesPathAndQueryValuesInTheirOrder) {
  // The limit, the flag and the tags are not set, so they do not appear.
  EXPECT_EQ(Url(), "https://backend/players/me/gifts/gems?token=t");
  // The braces are escaped, and the "{kind}" within this value is not taken for a slot, although
  // the next value is filled in after it.
  gift.data.path.playerId = "a b/é{kind}";
  gift.data.path.kind = "";
  // Zero and false are values that were set, so they are written. The list becomes the JSON text
  // ["x","y"], which is then escaped as a whole.
  gift.data.query = {.token = Text("1+1=2"), .limit = 0, .silent = false, .tags = {"x", "y"}};
  EXPECT_EQ(Url(),
            "https://backend/players/a%20b%2F%C3%A9%7Bkind%7D/gifts/"
            "?token=1%2B1%3D2&limit=0&silent=false&tags=%5B%22x%22%2C%22y%22%5D");
  EXPECT_EQ(Convert(DefinitionOf<Logout>())->url, "https://backend/session");
}

TEST_F(RequestConverterTest, LeavesTheSlotOfAnOptionalPathValue) {
  // Null is not the same as an empty text: the slot stays as it is, and its braces are not
  // escaped.
  gift.data.path.kind = nullptr;
  EXPECT_EQ(Url(), "https://backend/players/me/gifts/{kind}?token=t");
}

TEST_F(RequestConverterTest, RefusesPathValuesThatLeadElsewhere) {
  // As whole path segments, "." and ".." are resolved away in a URL, so "/gifts/.." would lead to
  // another address. Three dots are an ordinary name.
  for (const char* value : {".", ".."}) {
    gift.data.path.kind = value;
    EXPECT_EQ(Url(), "none");
  }
  gift.data.path.kind = "...";
  EXPECT_EQ(Url(), "https://backend/players/me/gifts/...?token=t");
}

TEST_F(RequestConverterTest, NeedsEveryRequiredValueAndAnEndPoint) {
  gift.data.query.token = nullptr;
  EXPECT_EQ(Url(), "none");
  // Each value is put back before the next is taken away, so that one thing at a time is missing.
  gift.data.query.token = "t";
  gift.data.path.playerId = nullptr;
  EXPECT_EQ(Url(), "none");
  gift.data.path.playerId = "me";
  config.SetEndPoint(nullptr);
  EXPECT_EQ(Url(), "none");
}

TEST_F(RequestConverterTest, RequiredNumbersAndBodiesMustBeSet) {
  DefinitionOf<Roll> roll;
  roll.data.path.version = 3;
  // The version is set, but the required body is not.
  EXPECT_FALSE(Convert(roll));
  roll.data.body = Shared<Gift>(Gift{});
  // Stops the test if there is no request, since the next line reads from it.
  ASSERT_TRUE(Convert(roll));
  EXPECT_EQ(Convert(roll)->url, "https://backend/roll/3");
  roll.data.path.version.reset();
  EXPECT_FALSE(Convert(roll));
}

TEST_F(RequestConverterTest, RefusesNumbersThatCannotBeLeftOut) {
  EXPECT_FALSE(Convert(DefinitionOf<ListGifts>()));
}

TEST_F(RequestConverterTest, SendsTheBodyAsJsonOrAFinishedTextAsItIs) {
  auto request = Convert(gift);
  EXPECT_EQ(request->method, "POST");
  // No body is set, so no data is sent, but the endpoint declares one and the content type is
  // still given.
  EXPECT_EQ(request->data, "");
  EXPECT_EQ(*request->headers.find("Content-Type"), "application/json; charset=utf-8");

  gift.data.body = Gift{.id = "gem", .amount = 2};
  EXPECT_EQ(Convert(gift)->data, R"({"id":"gem","amount":2})");
  // A finished text takes the place of the body, which is still set, and is not serialized again.
  gift.bodyText = "[finished]";
  EXPECT_EQ(Convert(gift)->data, "[finished]");

  // This endpoint declares no body at all, so there is no content type either.
  request = Convert(DefinitionOf<Logout>());
  EXPECT_EQ(request->data, "");
  EXPECT_TRUE(request->headers.empty());
}

TEST_F(RequestConverterTest, LaterHeadersReplaceEarlierOnes) {
  // Each layer leaves out one more name, which shows who wins: the configuration comes first, then
  // the session, then the request.
  config.GetHeaders() = {{"X", "config"}, {"Y", "config"}, {"Z", "config"}};
  sessionHeaders = {{"Y", "session"}, {"Z", "session"}};
  gift.headers = {{"Z", "request"}, {"content-type", "text/csv"}};
  // A copy, because the converted request is gone after this statement and the lookups point into
  // the headers.
  const Headers headers = Convert(gift)->headers;
  EXPECT_EQ(*headers.find("X"), "config");
  EXPECT_EQ(*headers.find("Y"), "session");
  EXPECT_EQ(*headers.find("Z"), "request");
  // Header names ignore case, so the request's "content-type" replaces the default one.
  EXPECT_EQ(*headers.find("Content-Type"), "text/csv");
}

TEST_F(RequestConverterTest, ReadsAnswersByTheirContentType) {
  // JSON is also tried for other text types and for a missing type, while a binary type keeps the
  // bytes. The charset counts: the single byte E9 is "é" in iso-8859-1, and an unknown charset is
  // read as UTF-8. Broken JSON or an empty answer gives nothing.
  const struct {
    const char *contentType, *data, *answer;
  } cases[] = {
      {"application/json", R"({"id":"é"})", "gift é"},
      {"Application/JSON; charset=iso-8859-1", "{\"id\":\"\xE9\"}", "gift é"},
      {"application/json; charset=unheard-of; x=y", R"({"id":"é"})", "gift é"},
      {"text/html", R"({"id":"a"})", "gift a"},
      {nullptr, R"({"id":"a"})", "gift a"},
      {"application/octet-stream", R"({"id":"a"})", R"(bytes {"id":"a"})"},
      {"application/json", "<html>", "nothing"},
      {"application/octet-stream", "", "nothing"},
  };
  for (const auto& each : cases) {
    FinishedOperation operation;
    // The row without a type sends no such header.
    if (each.contentType) operation.headers.set("content-type", each.contentType);
    operation.data = each.data;
    EXPECT_EQ(Answer(operation), each.answer) << each.data;
  }
}

TEST_F(RequestConverterTest, ReadsAnErrorOnlyWhenTheServerSentIt) {
  FinishedOperation operation;
  operation.data = R"({"id":"a"})";
  // The server has answered, if only with an error, so its data is read. This endpoint names no
  // failure type, and the data ends up as a gift.
  operation.errorType = ErrorType::Http;
  EXPECT_EQ(Answer(operation), "gift a");
  // A system error is no answer from the server, so the data is left alone, as it is for an
  // operation that is not done.
  operation.errorType = ErrorType::System;
  EXPECT_EQ(Answer(operation), "nothing");
  operation.errorType.reset();
  operation.isDone = false;
  EXPECT_EQ(Answer(operation), "nothing");
}

TEST_F(RequestConverterTest, ReadsAnErrorAsTheEndpointsFailureType) {
  FinishedOperation operation;
  operation.errorType = ErrorType::Http;
  operation.data = R"({"reason": "locked"})";
  DefinitionOf<OpenGift> open;
  RequestConverter().ConvertResponse(operation, open, serializer);
  EXPECT_FALSE(open.GetSuccess());
  ASSERT_TRUE(open.response.Get<Refusal>());
  EXPECT_EQ(open.response.Get<Refusal>()->reason, "locked");
  // The declared messages come with the answer whatever its status; this operation reports 500,
  // not 404.
  EXPECT_EQ(open.response.responseMessages[0].status, 404);
}

}  // namespace
}  // namespace Aldoran::Network
