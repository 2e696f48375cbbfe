/*
 * Checks how text becomes integers, floating-point numbers and dates under the rules of a culture.
 * Text that can't be read yields an empty optional instead of an exception, so a table row names
 * either a value or none. The last test closes the circle: it formats a value and parses the
 * result with the same culture, and so fails when one side changes its separators or patterns
 * without the other.
 */
#include "engine/text/Parse.h"

#include <gtest/gtest.h>

#include "engine/text/Format.h"

namespace engine {

namespace {

TEST(ParseTest, ReadsWholeNumbers) {
  EXPECT_EQ(parseInt(" \t-12\u00A0"), -12);
  EXPECT_EQ(parseInt("+2147483647"), 2147483647);
  EXPECT_EQ(parseLong("-9223372036854775808"), std::numeric_limits<std::int64_t>::min());
  // The number must fill the whole text apart from white space around it: "1 2" is refused, and so
  // is 2147483648, one more than an int holds.
  for (const std::string_view text : {"", " ", "+", "-", "+-1", "1.0", "1 2", "0x1", "2147483648", "Null"})
    EXPECT_EQ(parseInt(text), std::nullopt) << text;
}

TEST(ParseTest, ReadsFloatingPointNumbers) {
  const struct {
    std::string_view text, culture;
    std::optional<float> number;
  } cases[] = {
      {" +1,234.5 ", "en-US", 1234.5f},
      {"1.234,5", "de-DE", 1234.5f},
      {"0,5", "de-DE", 0.5f},
      {"0,5", "en-US", 5.0f},
      {"1\u00A0234,5", "fr-FR", 1234.5f},
      {"1.5", "fr-FR", {}},
      {"1.677722E+07", "en-US", 16777220.0f},
      {".5", "en-US", 0.5f},
      {"5.", "en-US", 5.0f},
      {"1e-60", "en-US", 0.0f},
      {"1e39", "en-US", {}},
      {"Infinity", "en-US", std::numeric_limits<float>::infinity()},
      {"", "en-US", {}},
      {".", "en-US", {}},
      {",5", "en-US", {}},
      {"1.2.3", "en-US", {}},
      {"1.2,3", "en-US", {}},
      {"1e", "en-US", {}},
      {"inf", "en-US", {}},
      {"0x1p3", "en-US", {}},
      {"--1", "en-US", {}},
      {"+-1", "en-US", {}},
      {"five", "en-US", {}},
  };
  // Group separators count for nothing among the whole digits, so "0,5" is 5 in en-US and 0.5 in
  // de-DE. One before the first digit or after the decimal point is an error, as ",5" and "1.2,3"
  // show.
  for (const auto& c : cases) EXPECT_EQ(parseFloat(c.text, *findCulture(c.culture)), c.number) << c.text;
  // NaN equals nothing, itself included, so it can't be a row above; a refusal would become 0 and
  // fail too.
  EXPECT_TRUE(std::isnan(parseFloat("NaN", invariantCulture).value_or(0)));
  EXPECT_EQ(parseDouble("1e-400", invariantCulture), 0);
  EXPECT_EQ(parseDouble("1e400", invariantCulture), std::nullopt);
}

TEST(ParseTest, ReadsDatesAsUniversalTime) {
  const DateTime moment = DateTime::utc(1994, 11, 6, 8, 49, 37), day = DateTime::utc(1994, 11, 6);
  const struct {
    std::string_view text, culture;
    std::optional<DateTime> date;
  } cases[] = {
      {"Sun, 06 Nov 1994 08:49:37 GMT", "fr-FR", moment},
      {"Sun, 06 Nov 1994 08:49:37 ", "fr-FR", moment},
      {"1994-11-06T08:49:37Z", "fr-FR", moment},
      {"1994-11-06T10:49:37+02:00", "fr-FR", moment},
      {"1994-11-06", "fr-FR", day},
      {"11/06/1994 08:49:37", "en-US", moment},
      {"11/6/1994 8:49:37 AM", "en-US", moment},
      {"11/6/1994 12:00 am", "en-US", day},
      {"6/11/1994", "fr-FR", day},
      {"dimanche 6 novembre 1994 08:49:37", "fr-FR", moment},
      {"1994年11月6日", "ja-JP", day},
      {"Mon, 06 Nov 1994 08:49:37 GMT", "en-US", {}},  // it was a Sunday
      {"11/31/1994", "en-US", {}},
      {"11/6/1994 13:00 PM", "en-US", {}},
      {"11/6/1994 8:49:37 AM, or so", "en-US", {}},
      {"soon", "en-US", {}},
      {"", "en-US", {}},
  };
  for (const auto& c : cases) {
    const std::optional<DateTime> date = parseDate(c.text, *findCulture(c.culture));
    EXPECT_EQ(date, c.date) << c.text;
    EXPECT_EQ(date.value_or(day).kind(), DateKind::Utc) << c.text;
  }
}

// What a culture writes, it reads again.
TEST(ParseTest, ReadsWhatFormatsWrite) {
  // Day 31 can't pass for a month, and hour 23 needs its AM or PM where a culture writes twelve
  // hours, so a mix-up shows.
  const DateTime moment = DateTime::utc(2024, 12, 31, 23, 59, 58);
  for (const std::string_view name : {"en-US", "en-GB", "fr-FR", "de-DE", "it-IT", "es-ES", "pt-BR", "pl-PL",
                                      "ru-RU", "tr-TR", "ja-JP", "ko-KR", "zh-CN", "zh-TW", "hi-IN"}) {
    const Culture& culture = *findCulture(name);
    for (const std::string_view form : {"G", "F"})
      EXPECT_EQ(parseDate(formatValue(moment, form, culture), culture), moment) << name;
    EXPECT_EQ(parseDouble(formatValue(-1234567.25, "n", culture), culture), -1234567.25) << name;
  }
}

}  // namespace

}  // namespace engine
