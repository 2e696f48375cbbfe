/*
 * Checks that header names match in any case, and that nothing which could break a header line
 * gets in.
 */
#include "engine/http/Headers.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(HeadersTest, FindIgnoresCase) {
  Headers headers{{"Date", "today"}, {"Set-Cookie", "a"}};
  headers.add("set-cookie", "b");
  headers.set("DATE", "tomorrow");
  EXPECT_EQ(*headers.find("date"), "tomorrow");
  EXPECT_EQ(*headers.find("SET-COOKIE"), "a");
  EXPECT_EQ(headers.find("Dat"), nullptr);
  // Set replaced the date, while add kept both cookies.
  EXPECT_EQ(std::distance(headers.begin(), headers.end()), 3);
}

TEST(HeadersTest, RefusesLinesWithinALine) {
  using namespace std::string_view_literals;
  Headers headers;
  // The sv suffix keeps the text after \0, which a plain C string would lose.
  for (const auto value : {"a\r\nCookie: stolen"sv, "a\nb"sv, "a\rb"sv, "a\0b"sv}) {
    EXPECT_THROW(headers.set("X-Device", value), ArgumentError);
  }
  for (const auto name : {""sv, "X Device"sv, "X:"sv, "X\r\nY"sv, "Gerät"sv}) {
    EXPECT_THROW(headers.set(name, "a"), ArgumentError);
  }
  EXPECT_TRUE(headers.empty());
}

}  // namespace
}  // namespace engine
