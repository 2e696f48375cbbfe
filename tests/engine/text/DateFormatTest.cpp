/*
 * Checks the texts that formatValue makes of dates and durations, in tables of value, form,
 * culture and expected text. A single letter picks a whole layout, which may depend on the
 * culture; longer forms, or one letter after %, are put together piece by piece.
 */
#include <gtest/gtest.h>

#include "engine/text/Format.h"
#include "engine/time/TimeZone.h"

namespace engine {

namespace {

// The added ticks are 0.12345 seconds, written in full as .1234500, so "f" shows the closing zeros
// and "F" drops them.
const DateTime evening = DateTime::utc(2024, 5, 6, 19, 8, 9) + Duration(1'234'500);
const DateTime midnight = DateTime::utc(2005, 12, 31);

TEST(DateFormatTest, WritesDates) {
  const struct {
    DateTime date;
    std::string_view form, culture, text;
  } cases[] = {
      {evening, "", "", "05/06/2024 19:08:09"},
      {evening, "", "en-US", "5/6/2024 7:08:09 PM"},
      {midnight, "g", "en-US", "12/31/2005 12:00 AM"},
      {evening, "d", "de-DE", "06.05.2024"},
      {evening, "MM/dd", "de-DE", "05.06"},
      {evening, "D", "fr-FR", "lundi 6 mai 2024"},
      {evening, "f", "ru-RU", "понедельник, 6 мая 2024 г. 19:08"},
      {evening, "D", "ja-JP", "2024年5月6日"},
      {evening, "t", "ko-KR", "오후 7:08"},
      {evening, "o", "de-DE", "2024-05-06T19:08:09.1234500Z"},
      {evening, "s", "", "2024-05-06T19:08:09"},
      {evening, "r", "fr-FR", "Mon, 06 May 2024 19:08:09 GMT"},
      {evening, "yyMMddHHmmssffffff", "", "240506190809123450"},
      {evening, "%d", "", "6"},
      {evening, "%y M ddd MMM yyy h", "", "24 5 Mon May 2024 7"},
      {evening, "HH\\h 'at' ss.FFFFFFF", "", "19h at 09.12345"},
      {midnight, "s.FFF", "", "0"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(formatValue(c.date, c.form, nearestCulture(c.culture)), c.text) << "in the form " << c.form;
  // An unknown letter, eight digits where a fraction has seven, a quote left open, and a backslash
  // with nothing after it.
  for (const std::string_view form : {"q", "ffffffff", "d 'open", "d\\"})
    EXPECT_THROW(formatValue(evening, form), FormatError) << form;
}

TEST(DateFormatTest, WritesUniversalTimeOfALocalDate) {
  // Five hours behind, the local time is 14:08:09, and "u" has to turn it back into 19:08:09.
  setLocalTimeZone("EST5");
  EXPECT_EQ(formatValue(evening.toLocal(), "u"), "2024-05-06 19:08:09Z");
  setLocalTimeZone("");
}

TEST(DateFormatTest, WritesDurations) {
  // The 75 seconds carry over into 1:15. In a form put together from pieces, the sign of -days is
  // not written.
  constexpr Duration days(2 * Duration::ticksPerDay + 3 * Duration::ticksPerHour +
                          75 * Duration::ticksPerSecond);
  constexpr Duration half(Duration::ticksPerSecond / 2);
  const struct {
    Duration duration;
    std::string_view form, text;
  } cases[] = {
      {days, "", "2.03:01:15"},
      {half, "c", "00:00:00.5000000"},
      {-days, "c", "-2.03:01:15"},
      {half, "g", "0:00:00,5"},
      {days, "G", "2:03:01:15,0000000"},
      {days, "mm\\:ss", "01:15"},
      {-days, "d'd 'h'h'", "2d 3h"},
      {-half, "%f", "5"},
      {Duration(std::numeric_limits<std::int64_t>::min()), "", "-10675199.02:48:05.4775808"},
  };
  for (const auto& c : cases)
    EXPECT_EQ(formatValue(c.duration, c.form, *findCulture("de-DE")), c.text) << "in the form " << c.form;
  // A bare colon is refused in such forms of a duration; it has to be escaped, as in the table.
  for (const std::string_view form : {"mm:ss", "H", "Q"})
    EXPECT_THROW(formatValue(days, form), FormatError) << form;
}

}  // namespace

}  // namespace engine
