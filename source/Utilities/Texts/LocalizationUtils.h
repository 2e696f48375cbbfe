#pragma once
#include "engine/time/Duration.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace DataModels {
struct AvailableLanguage;
struct Effect;
}  // namespace DataModels

namespace engine {
struct StoreProduct;
}

// Texts that many screens share, in the player's language.
namespace Tessarin::LocalizationUtils {

using Aldoran::Localization::ILocalizationProvider;

// Up to which number a unit is shown together with the next smaller one: with minimumHour 2, "2h 10m" but
// "3h". More hours than minimumDayRoundingHour count as another day.
struct TimeRounding {
  int minimumHour = 0;
  int minimumMinute = 0;
  int minimumDayRoundingHour = 0;
};
// For most countdowns: "5h 10m" and "2m 5s", but whole days.
inline constexpr TimeRounding kTwoUnits{24, 60, 24};

// A countdown's text, and how long it stays true.
struct RemainingTime {
  std::string text;
  Duration untilNextUpdate;
};
using FormatRemainingTimeDelegate =
    std::function<RemainingTime(Duration, const ILocalizationProvider&, const TimeRounding&)>;

RemainingTime FormatRemainingTime(Duration time, const ILocalizationProvider& provider,
                                  const TimeRounding& rounding);
// "1d 0h 5m"; nothing is rounded.
RemainingTime FormatRemainingTimeWithDaysHoursMinutes(Duration time, const ILocalizationProvider& provider,
                                                      const TimeRounding& = {});

// How the language of the texts writes numbers.
const engine::Culture& GetNumberFormat(const ILocalizationProvider& provider);
// The phone's store writes prices as the phone does, "$4.99", whatever language the player has chosen here.
std::string FormatPrice(const engine::StoreProduct& product, const ILocalizationProvider& provider);
std::string FormatScoreValue(double value, const ILocalizationProvider& provider);  // 1,250 or 12.50M
std::string LocalizeFraction(int numerator, int denominator, const ILocalizationProvider& provider);
std::string LocalizeDate(std::int64_t unixSeconds);  // the day alone, as the device writes it

std::string LocalizeApplied(const DataModels::Effect& effect, const ILocalizationProvider& provider);
std::string LocalizeDescription(const DataModels::Effect& effect, const ILocalizationProvider& provider);

// Replaces the content of the list with the cultures that players can choose now.
void FillCultureListFromData(const List<DataModels::AvailableLanguage>& languages,
                             std::vector<Culture>& cultures);

}  // namespace Tessarin::LocalizationUtils
