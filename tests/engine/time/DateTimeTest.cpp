/*
 * Checks the calendar, time zone conversion, Unix time and ISO text of DateTime, and the signed
 * parts of Duration. The fixture sets one local zone before each of its tests, since a Local date
 * means a different moment in another zone; the duration test needs no zone and does without it. A
 * date's kind decides whether a conversion shifts the clock and which suffix the text gets.
 */
#include "engine/time/DateTime.h"

#include <gtest/gtest.h>

#include "engine/time/TimeZone.h"

namespace engine {

namespace {

// Central European time, with its summer time, wherever the test runs.
class DateTimeTest : public testing::Test {
 protected:
  // In this POSIX form the offset is what must be added to reach UTC, so CET-1 is an hour ahead of
  // it. Summer time runs from the last Sunday of March at 2:00 to the last Sunday of October at
  // 3:00.
  void SetUp() override { setLocalTimeZone("CET-1CEST,M3.5.0,M10.5.0/3"); }
  void TearDown() override { setLocalTimeZone(""); }
};

TEST_F(DateTimeTest, KnowsTheCalendar) {
  const struct {
    // Days of the week count Monday as 1, so Thursday, 1 January 1970, is 4. Days of the year
    // count from 1: 1 March 1900 is 31 + 28 + 1 = 60, for 1900 was no leap year.
    int year, month, day, dayOfYear, dayOfWeek;
  } cases[] = {
      {1, 1, 1, 1, 1}, {1900, 3, 1, 60, 4}, {1970, 1, 1, 1, 4}, {2000, 2, 29, 60, 2}, {9999, 12, 31, 365, 5},
  };
  for (const auto& c : cases) {
    const DateTime date = DateTime::utc(c.year, c.month, c.day, 23, 59, 58);
    SCOPED_TRACE(date.toIso());
    EXPECT_EQ(std::tuple(date.year(), date.month(), date.day()), std::tuple(c.year, c.month, c.day));
    EXPECT_EQ(date.dayOfYear(), c.dayOfYear);
    EXPECT_EQ(date.dayOfWeek(), c.dayOfWeek);
    EXPECT_EQ(std::tuple(date.hour(), date.minute(), date.second()), std::tuple(23, 59, 58));
  }
  EXPECT_THROW(DateTime::utc(1900, 2, 29), ArgumentError);
  EXPECT_THROW(DateTime::utc(2024, 1, 1, 24), ArgumentError);
  EXPECT_THROW(DateTime::utc(9999, 12, 31).addDays(1), ArgumentError);
  EXPECT_THROW(DateTime() - Duration(1), ArgumentError);
}

TEST_F(DateTimeTest, AddsMonthsWithinTheirLength) {
  const DateTime january = DateTime::local(2024, 1, 31, 8);
  EXPECT_EQ(january.addMonths(1), DateTime::local(2024, 2, 29, 8));
  EXPECT_EQ(january.addMonths(-2), DateTime::local(2023, 11, 30, 8));
  EXPECT_EQ(DateTime::utc(2024, 2, 29).addYears(1), DateTime::utc(2025, 2, 28));
  EXPECT_EQ(january.addMonths(1).kind(), DateKind::Local);
  // 65,536 is 0 in sixteen bits, so a year narrowed before its check would pass as 2024; the
  // largest int overflows once it is turned into months.
  for (const int years : {8000, -8000, 65'536, std::numeric_limits<int>::max()})
    EXPECT_THROW(january.addYears(years), ArgumentError);
}

TEST_F(DateTimeTest, ConvertsByTheLocalTimeZone) {
  EXPECT_EQ(DateTime::utc(2024, 1, 1, 12).toLocal(), DateTime::local(2024, 1, 1, 13));
  EXPECT_EQ(DateTime::utc(2024, 7, 1, 12).toLocal(), DateTime::local(2024, 7, 1, 14));
  EXPECT_EQ(DateTime::local(2024, 7, 1, 14).withKind(DateKind::Unspecified).toUtc(),
            DateTime::utc(2024, 7, 1, 12));
  EXPECT_EQ(DateTime::local(2024, 3, 31, 1, 59).toUtc(), DateTime::utc(2024, 3, 31, 0, 59));
  // The clock leaps from 2:00 to 3:00, so 2:30 is read with the winter offset of one hour, giving
  // 1:30 UTC.
  EXPECT_EQ(DateTime::local(2024, 3, 31, 2, 30).toUtc(), DateTime::utc(2024, 3, 31, 1, 30));  // never shown
  EXPECT_EQ(DateTime::local(2024, 3, 31, 3).toUtc(), DateTime::utc(2024, 3, 31, 1));
  EXPECT_EQ(DateTime::local(2024, 10, 27, 1, 59).toUtc(), DateTime::utc(2024, 10, 26, 23, 59));
  // 2:30 comes first at 0:30 UTC in summer time and again at 1:30 UTC in winter time; the later
  // one is taken.
  EXPECT_EQ(DateTime::local(2024, 10, 27, 2, 30).toUtc(), DateTime::utc(2024, 10, 27, 1, 30));  // shown twice
  EXPECT_EQ(DateTime().toUtc(), DateTime());
}

TEST_F(DateTimeTest, ConvertsUnixTimeToTheMillisecond) {
  for (const double seconds : {0.0, -1.0, 1'700'000'000.123, 0.001, 253'402'300'799.999})
    EXPECT_DOUBLE_EQ(DateTime::fromUnixSeconds(seconds).toUnixSeconds(), seconds);
  EXPECT_EQ(DateTime::fromUnixSeconds(1'700'000'000.1234).ticks() % Duration::ticksPerSecond, 1'230'000);
  EXPECT_EQ(DateTime::local(1970, 1, 1, 1).toUnixSeconds(), 0);
  // NaN compares false with any bound, so a check for too small or too large would let it pass.
  for (const double seconds : {1e30, -1e30, 1e12, std::nan("")})
    EXPECT_THROW(DateTime::fromUnixSeconds(seconds), ArgumentError);
}

TEST_F(DateTimeTest, ReadsWhatItWrites) {
  const DateTime moment = DateTime::utc(2024, 7, 1, 12, 30, 5) + Duration(1'234'567);
  EXPECT_EQ(moment.toIso(), "2024-07-01T12:30:05.1234567Z");
  EXPECT_EQ(moment.toLocal().toIso(), "2024-07-01T14:30:05.1234567+02:00");
  EXPECT_EQ(moment.withKind(DateKind::Unspecified).toIso(), "2024-07-01T12:30:05.1234567");
  for (const DateTime date : {moment, moment.toLocal(), moment.withKind(DateKind::Unspecified), DateTime()}) {
    const auto read = DateTime::parseIso(date.toIso());
    ASSERT_TRUE(read) << date.toIso();
    EXPECT_EQ(*read, date);
    EXPECT_EQ(read->kind(), date.kind());
  }
}

TEST_F(DateTimeTest, ReadsTheFormsOfIso) {
  const struct {
    std::string_view text, meaning;
  } cases[] = {
      {"2024-03-01", "2024-03-01T00:00:00.0000000"},
      {"2024-03-01 12:30", "2024-03-01T12:30:00.0000000"},
      {"2024-03-01T12:30:05.25Z", "2024-03-01T12:30:05.2500000Z"},
      {"2024-03-01T12:30:05.123456789123456789012Z", "2024-03-01T12:30:05.1234567Z"},
      {"2024-03-01T12:30:05-05:30", "2024-03-01T19:00:05.0000000+01:00"},
      {"2024-03-01T12:30:05+0530", "2024-03-01T08:00:05.0000000+01:00"},
      {"2024-03-01T12:30:05+02", "2024-03-01T11:30:05.0000000+01:00"},
  };
  // A text with an offset comes back as Local: 12:30:05-05:30 is 18:00:05 UTC and so
  // 19:00:05+01:00 here. Digits of the fraction past the seventh are dropped.
  for (const auto& c : cases) {
    const auto date = DateTime::parseIso(c.text);
    ASSERT_TRUE(date) << c.text;
    EXPECT_EQ(date->toIso(), c.meaning);
  }
  // An offset needs a time before it and two digits for its hours, and +15:00 is too far. The
  // first midnight of year 1 at +01:00 would lie an hour before the earliest date.
  for (const std::string_view text :
       {"", "2024", "2024-3-01", "2024-02-30", "0000-01-01", "2024-03-01T", "2024-03-01T24:00", "2024-03-01Z",
        "2024-03-01T12:30:05.", "2024-03-01T12:30:05+", "2024-03-01T12:30:05+2",
        "2024-03-01T12:30:05+02:", "2024-03-01T12:30:05+15:00", "2024-03-01T12:30:05Zx",
        "0001-01-01T00:00:00+01:00", "2024-03-01T12:-1"})
    EXPECT_FALSE(DateTime::parseIso(text)) << text;
}

TEST(DurationTest, ShowsTheParts) {
  const Duration length = Duration::fromSeconds(2 * 86'400 + 3 * 3'600 + 4 * 60 + 5.006);
  for (const int sign : {1, -1}) {
    // Each part carries the sign, so the negated length is -2 days and -3 hours, not -3 days with
    // the rest counted forwards.
    const Duration signedLength = sign > 0 ? length : -length;
    EXPECT_EQ(std::tuple(signedLength.days(), signedLength.hours(), signedLength.minutes(),
                         signedLength.seconds(), signedLength.milliseconds()),
              std::tuple(sign * 2, sign * 3, sign * 4, sign * 5, sign * 6));
  }
  EXPECT_LT(Duration::fromMinutes(59), Duration::fromHours(1));
  // A billion days are 8.64e20 ticks, more than the 9.2e18 that 64 bits hold.
  EXPECT_THROW(Duration::fromDays(1e9), ArgumentError);
  EXPECT_THROW(Duration(std::numeric_limits<std::int64_t>::max()) + Duration(1), ArgumentError);
}

}  // namespace

}  // namespace engine
