#pragma once
#include "engine/time/Duration.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace DataModels {
struct AvailableLanguage;
struct Effect;
}  // namespace DataModels

// Texts for many screens, in the player's language.
namespace Tessarin::LocalizationUtils {

using Aldoran::Localization::ILocalizationProvider;

// Up to these numbers, a unit is shown together with the next smaller one: with minimumHour 2 there is "2h
// 10m" but "3h". When there are more hours than minimumDayRoundingHour, another day is added.
struct TimeRounding {
  int minimumHour = 0;
  int minimumMinute = 0;
  int minimumDayRoundingHour = 0;
};
// For nearly all countdowns. Gives "5h 10m", "2m 5s" and only the whole days, so nobody comes too late who trusts it.
inline constexpr TimeRounding kTwoUnits{24, 60, 24};
// The same with the nearest day: 30 days that have just begun are shown as 30, not as 29.
inline constexpr TimeRounding kNearestDay{24, 60, 12};

// The text of a countdown, and how long it is valid.
struct RemainingTime {
  std::string text;
  Duration untilNextUpdate;
};
using FormatRemainingTimeDelegate =
    std::function<RemainingTime(Duration, const ILocalizationProvider&, const TimeRounding&)>;

RemainingTime FormatRemainingTime(Duration time, const ILocalizationProvider& provider,
                                  const TimeRounding& rounding);
// Returns a text such as "1d 0h 5m". Nothing is rounded.
RemainingTime FormatRemainingTimeWithDaysHoursMinutes(Duration time, const ILocalizationProvider& provider,
                                                      const TimeRounding& = {});

// Returns the number format of the language in which the texts are.
const engine::Culture& GetNumberFormat(const ILocalizationProvider& provider);
// Returns a text such as "1,250" or "12.50M".
std::string FormatScoreValue(double value, const ILocalizationProvider& provider);
std::string LocalizeFraction(int numerator, int denominator, const ILocalizationProvider& provider);
std::string LocalizeDate(std::int64_t unixSeconds);  // Returns only the date, in the device's format.

std::string LocalizeApplied(const DataModels::Effect& effect, const ILocalizationProvider& provider);
std::string LocalizeDescription(const DataModels::Effect& effect, const ILocalizationProvider& provider);

// Replaces the content of the list with the cultures that players can choose now.
void FillCultureListFromData(const List<DataModels::AvailableLanguage>& languages,
                             std::vector<Culture>& cultures);

}  // namespace Tessarin::LocalizationUtils
