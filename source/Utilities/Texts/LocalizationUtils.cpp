/*
 * Turns countdowns, scores, fractions and effects into text with the keys of a localization
 * provider. For a countdown, the formatter chooses the units, and Countdown returns the text
 * together with the time beyond what it shows, which becomes the wait until the next update.
 */
#include "Utilities/Texts/LocalizationUtils.h"

#include "GameData/Abilities.h"
#include "GameData/GameConstants.h"
#include "engine/text/Format.h"

namespace Tessarin::LocalizationUtils {
namespace {

// Writes the remaining time, and notes which part of it the text leaves out.
struct Countdown {
  Duration time;
  const ILocalizationProvider& provider;

  // shown is the time that the text stands for. With 3h 10m 20s left and 3h 10m shown, the next
  // update is due in 20 seconds.
  RemainingTime Show(std::string_view key, FormatArguments values, Duration shown) const {
    return {provider.GetText(key, values), time - shown};
  }
  RemainingTime ShowSeconds() const {
    const int seconds = time.seconds();
    if (seconds >= 1) return Show("timer_Seconds", {seconds}, Length(0, 0, 0, seconds));
    // Subtracting -1 gives one tick more than the time that is left.
    return Show("timer_Seconds", {0}, Duration(-1));  // the next update finds the time over
  }
  static constexpr Duration Length(int days, int hours = 0, int minutes = 0, int seconds = 0) {
    return Duration(days * Duration::ticksPerDay + hours * Duration::ticksPerHour +
                    minutes * Duration::ticksPerMinute + seconds * Duration::ticksPerSecond);
  }
};

// The form makes the key: "{0}_desc" and an attribute "speed" give "speed_desc". The value of the
// effect is filled into that text.
std::string LocalizeEffect(const DataModels::Effect& effect, std::string_view form,
                           const ILocalizationProvider& provider) {
  return provider.GetText(format(form, effect.affectedAttribute), {effect.effectValue});
}

}  // namespace

RemainingTime FormatRemainingTime(Duration time, const ILocalizationProvider& provider,
                                  const TimeRounding& rounding) {
  const Countdown left{time, provider};
  const int days = time.days(), hours = time.hours(), minutes = time.minutes(), seconds = time.seconds();
  // With a limit of 12, 29 days 13 hours reads as 30 days, but 29 days 12 hours 59 minutes as 29.
  // A limit of 24 is never exceeded, so only the whole days count.
  if (days >= 1 && hours > rounding.minimumDayRoundingHour)
    return left.Show("timer_Days", {days + 1}, left.Length(days, rounding.minimumDayRoundingHour));
  if (days >= 1) return left.Show("timer_Days", {days}, left.Length(days));
  // With the default limit of 0, all hours from 1 up end here and the minutes are never shown.
  // With 24 this is never true, and the next line adds the minutes.
  if (hours > rounding.minimumHour) return left.Show("timer_Hours", {hours}, left.Length(0, hours));
  if (hours >= 1) return left.Show("timer_Hours_Minutes", {hours, minutes}, left.Length(0, hours, minutes));
  if (minutes > rounding.minimumMinute)
    return left.Show("timer_Minutes", {minutes}, left.Length(0, 0, minutes));
  if (minutes >= 1)
    return left.Show("timer_Minutes_Seconds", {minutes, seconds}, left.Length(0, 0, minutes, seconds));
  return left.ShowSeconds();
}

// The rounding is ignored; the parameter is there to fit FormatRemainingTimeDelegate. Seconds
// appear only in the last minute: 5m 20s reads as 5 minutes, with the next update in 20 seconds.
RemainingTime FormatRemainingTimeWithDaysHoursMinutes(Duration time, const ILocalizationProvider& provider,
                                                      const TimeRounding&) {
  const Countdown left{time, provider};
  const int days = time.days(), hours = time.hours(), minutes = time.minutes();
  if (days >= 1)
    return left.Show("timer_Days_Hours_Minutes", {days, hours, minutes}, left.Length(days, hours, minutes));
  if (hours >= 1) return left.Show("timer_Hours_Minutes", {hours, minutes}, left.Length(0, hours, minutes));
  if (minutes >= 1) return left.Show("timer_Minutes", {minutes}, left.Length(0, 0, minutes));
  return left.ShowSeconds();
}

const engine::Culture& GetNumberFormat(const ILocalizationProvider& provider) {
  const engine::Culture* format = provider.GetCurrentCulture().GetInfo();
  return format ? *format : currentCulture();
}

// The size of the value only chooses the key. The value itself is passed on undivided, so turning
// 12,500,000 into "12.50M" is left to the format behind the key. Anything above 999,999, even
// 999,999.5, already takes the million format.
std::string FormatScoreValue(double value, const ILocalizationProvider& provider) {
  const std::string_view key = value <= 999'999       ? "leaderboard_numberFormat_base"
                               : value <= 999'999'999 ? "leaderboard_numberFormat_million"
                                                      : "leaderboard_numberFormat_billion";
  return formatValue(value, provider.GetText(key), GetNumberFormat(provider));
}

std::string LocalizeFraction(int numerator, int denominator, const ILocalizationProvider& provider) {
  return provider.GetText("genericProgressBar_GoalFraction_desc",
                          {provider.GetInt(numerator), provider.GetInt(denominator)});
}

std::string LocalizeDate(std::int64_t unixSeconds) {
  return formatValue(DateTime::fromUnixSeconds(static_cast<double>(unixSeconds)), "d");
}

std::string LocalizeApplied(const DataModels::Effect& effect, const ILocalizationProvider& provider) {
  return LocalizeEffect(effect, "{0}_applied", provider);
}
std::string LocalizeDescription(const DataModels::Effect& effect, const ILocalizationProvider& provider) {
  return LocalizeEffect(effect, "{0}_desc", provider);
}

void FillCultureListFromData(const List<DataModels::AvailableLanguage>& languages,
                             std::vector<Culture>& cultures) {
  cultures.clear();
  for (const DataModels::AvailableLanguage& language : languages)
    if (language.isLanguageAvailable) cultures.emplace_back(language.cultureCode.view());
}

}  // namespace Tessarin::LocalizationUtils
