/*
 * Holds the JSON reader and writer to exact texts, both for values and for error messages. Most
 * tests parse a text and either write it back or read single members from it. Whole numbers and
 * floating ones are kept apart, so that 64-bit integers survive, while equality still compares
 * them by value. Errors carry the path to the place and its line.
 */
#include "engine/reflection/Json.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// An empty result means that the text was read without an error.
std::string errorOf(std::string_view text) {
  try {
    Json::parse(text);
    return "";
  } catch (const FormatError& error) { return error.what(); }
}

TEST(Json, WritesWhatItRead) {
  // A repeated key takes the last value but stays at its first place. One above the largest 64-bit
  // integer turns into a floating number, as does -0, since an integer has no negative zero.
  // Numbers too small for a double end as 0.0 without an error.
  const std::pair<const char*, const char*> cases[] = {
      {" {\"b\" : [ ] , \"a\":{ }}\r\n\t", R"({"b":[],"a":{}})"},
      {R"({"a":1,"b":2,"a":3})", R"({"a":3,"b":2})"},  // the last one counts
      {"\xEF\xBB\xBF[true,false,null]", "[true,false,null]"},
      {R"("\u0041\u00e4\u20AC\ud83d\ude00\/\b\f\n\r\t\"\\")", "\"Aä€😀/\\u0008\\u000c\\n\\r\\t\\\"\\\\\""},
      {R"("\ud83d!\ude00\ud83d\u0041")", "\"\uFFFD!\uFFFD\uFFFDA\""},  // halves of a character
      {"9223372036854775807", "9223372036854775807"},
      {"-9223372036854775808", "-9223372036854775808"},
      {"9223372036854775808", "9223372036854775808.0"},
      {"0.0000012", "1.2e-06"},
      {"0.1234567890123456", "0.1234567890123456"},
      {"3.0", "3.0"},
      {"-0", "-0.0"},
      {"1E2", "100.0"},
      {"1e-400", "0.0"},
      {"0.000000000000000001e-320", "0.0"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(Json::parse(text).toText(), expected) << text;
}

TEST(Json, ErrorsNameThePlace) {
  const std::pair<const char*, const char*> cases[] = {
      {"", "expected a number, found the end (line 1)"},
      {"{\"a\": [1,\n2,]}", "/a/2: expected a number, found something that is no value (line 2)"},
      {"{\"a\"\n1}", "expected ':', found a number (line 2)"},
      {"{\"a\":1,}", "expected a text, found something that is no value (line 1)"},
      {"[1 2]", "expected ']', found a number (line 1)"},
      {"{} {}", "text after the end of the value (line 1)"},
      {"\"a\nb\"", "a text that does not end on its line (line 1)"},
      {"\"a", "a text without its end (line 1)"},
      {"\"\\x\"", "a character after '\\' that has no meaning (line 1)"},
      {"\"\\u12g4\"", "expected four hexadecimal digits after '\\u' (line 1)"},
      {"01", "text after the end of the value (line 1)"},
      {"1.", "a number without digits after its point (line 1)"},
      {"1e", "a number without digits in its exponent (line 1)"},
      {"1e999", "a number out of range (line 1)"},
      {"nul", "expected a number, found null (line 1)"},
      {"NaN", "expected a number, found something that is no value (line 1)"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(errorOf(text), expected) << text;
  EXPECT_EQ(errorOf(std::string(200, '[') + std::string(200, ']')), "");
  // A million brackets must be refused by a limit, before recursion could use up the stack. The
  // path in front of the message is long, so just its end is compared.
  EXPECT_TRUE(errorOf(std::string(1'000'000, '[')).ends_with("nested too deeply (line 1)"));
}

TEST(Json, IsReadWithoutAskingAtEachStep) {
  const auto json = Json::parse("{\"offers\":\n[{\"id\":\"a\",\"price\":4.0}]}");
  EXPECT_EQ(json["offers"][0]["id"].text(), "a");
  EXPECT_EQ(json["offers"][0]["price"].integer(), 4);
  // A missing member and an index past the end both give null, which lets the chain go on.
  EXPECT_TRUE(json["offer"][5]["id"].isNull());
  EXPECT_EQ(json["offers"][0].line(), 2u);
  EXPECT_THROW(json["offers"].object(), FormatError);
}

TEST(Json, IsMadeInCode) {
  Json json = Map<Json>{{"id", "a"}, {"tags", List<Json>{"x", 1.5, true, nullptr, Text()}}};
  // The source lies inside the document that is being changed, and "tags" must still be whole
  // afterwards.
  json.object()["id"] = json["tags"];
  EXPECT_EQ(json.toText(), R"({"id":["x",1.5,true,null,null],"tags":["x",1.5,true,null,null]})");
  // 2^63 does not fit into a signed 64-bit integer, so it has to be held as a floating number.
  EXPECT_EQ(Json(std::uint64_t{1} << 63), Json(0x1p63));
  EXPECT_EQ(Json(NAN).toText(), "null");
  EXPECT_EQ(Json(Map<Json>()).toText(), "{}");
}

TEST(Json, EqualValues) {
  EXPECT_EQ(Json::parse(R"({"a":1,"b":[2.0]})"), Json::parse(R"({"b":[2],"a":1.0})"));
  EXPECT_NE(Json::parse("[1,2]"), Json::parse("[2,1]"));
  // These are 2^53 + 1 and 2^53. Turning the integer into a double would round it to the same
  // number and make them equal.
  EXPECT_NE(Json(9007199254740993), Json(9007199254740992.0));
  EXPECT_NE(Json(1), Json(true));
  EXPECT_NE(Json(1), Json(1.5));
}

}  // namespace
}  // namespace engine
