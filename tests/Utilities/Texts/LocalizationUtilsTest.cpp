/*
 * Checks the texts made for players from times, numbers, dates, sizes and languages. The fixture
 * loads the en-US texts, which the formatters read through the provider. A formatted remaining
 * time carries, next to its text, the time until that text has to be made again, so a display need
 * not format in each frame.
 */
#include "Utilities/Texts/LocalizationUtils.h"

#include "GameData/Abilities.h"
#include "GameData/GameConstants.h"
#include "Utilities/Device/MemorySizeUtils.h"
#include "Utilities/Texts/InjectCssUtils.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace Tessarin::LocalizationUtils {
namespace {

// With the texts that come with the game.
class LocalizationUtilsTest : public engine::FrameworkTest {
 protected:
  LocalizationUtilsTest() {
    const Task<bool> loading = provider->LoadCulture(Culture("en-US"), TextSet::Complete);
    // Loading takes some frames, and the result is read only after them.
    frames(3);
    EXPECT_TRUE(loading.result());
  }
  const std::shared_ptr<ILocalizationProvider> provider = Resolver::GetInstance<ILocalizationProvider>();
};

constexpr std::int64_t second = Duration::ticksPerSecond, minute = 60 * second, hour = 60 * minute,
                       day = 24 * hour;

TEST_F(LocalizationUtilsTest, RemainingTimesShowTheirLargestUnits) {
  struct Case {
    std::int64_t time;
    const char* text;
    std::int64_t untilNextUpdate;
  };
  // With {2, 5, 12}, 1h 40m and 4m 10s show two units, 3h and 6m only one. 13 hours beyond two
  // days round up to 3d, which holds for one more hour, until 12 are left; 5 hours round down.
  for (const Case& each : {Case{2 * day + 13 * hour, "3d", hour},
                           {2 * day + 5 * hour + 30 * minute, "2d", 5 * hour + 30 * minute},
                           {3 * hour + 20 * minute, "3h", 20 * minute},
                           {hour + 40 * minute + 9 * second, "1h 40m", 9 * second},
                           {6 * minute + second, "6m", second},
                           {4 * minute + 10 * second, "4m 10s", 0},
                           {second / 2, "0s", second / 2 + 1},
                           {-second, "0s", 1 - second}}) {
    const RemainingTime shown = FormatRemainingTime(Duration(each.time), *provider, {2, 5, 12});
    EXPECT_EQ(shown.text, each.text);
    EXPECT_EQ(shown.untilNextUpdate.ticks(), each.untilNextUpdate) << each.text;
  }
  const RemainingTime full =
      FormatRemainingTimeWithDaysHoursMinutes(Duration(day + 5 * minute + second), *provider);
  // The zero hours stay, since they stand between two units that are shown.
  EXPECT_EQ(full.text, "1d 0h 5m");
  EXPECT_EQ(full.untilNextUpdate.ticks(), second);
  EXPECT_EQ(FormatRemainingTime(Duration(37 * hour), *provider, kTwoUnits).text, "1d");
  // One second short of 30 days still rounds up.
  EXPECT_EQ(FormatRemainingTime(Duration(30 * day - second), *provider, kNearestDay).text, "30d");
}

TEST_F(LocalizationUtilsTest, NumbersDatesAndSizes) {
  // Scores are written out below a million and shortened from there on.
  EXPECT_EQ(FormatScoreValue(999'999, *provider), "999,999");
  EXPECT_EQ(FormatScoreValue(1'000'000, *provider), "1.00M");
  EXPECT_EQ(FormatScoreValue(1'000'000'000, *provider), "1.00B");
  EXPECT_EQ(LocalizeFraction(3, 1200, *provider), "3/1,200");
  // The last second of the first day, counted from the start of 1970.
  EXPECT_EQ(LocalizeDate(86'399), "01/01/1970");

  using MemorySizeUtils::GetLocalizedMemorySize;
  EXPECT_EQ(GetLocalizedMemorySize(*provider, 1023, true), "1023B");
  EXPECT_EQ(GetLocalizedMemorySize(*provider, 1536, true), "1.50KB");
  EXPECT_EQ(GetLocalizedMemorySize(*provider, 1 << 20, false), "1.00");
  // Gigabytes go on past 1024 instead of changing to a larger unit. The LL keeps the shift from
  // overflowing an int.
  EXPECT_EQ(GetLocalizedMemorySize(*provider, 5'000LL << 30, true), "5,000.00GB");
}

TEST(InjectCssUtils, TheSizeStandsAroundTheColor) {
  EXPECT_EQ(InjectCssUtils::InjectCssText("50", {.Color = "red", .Size = "80%"}),
            "<size=80%><color=red>50</color></size>");
}

TEST_F(LocalizationUtilsTest, OnlyAvailableLanguagesCanBeChosen) {
  const List<DataModels::AvailableLanguage> languages{{"de-DE", true}, {"fr-FR", false}, {"en-US", true}};
  std::vector cultures{Culture("it-IT")};
  // The list is filled anew: the old it-IT goes, the unavailable fr-FR is skipped, and the order
  // of the data stays.
  FillCultureListFromData(languages, cultures);
  EXPECT_EQ(cultures, (std::vector{Culture("de-DE"), Culture("en-US")}));
}

}  // namespace
}  // namespace Tessarin::LocalizationUtils
