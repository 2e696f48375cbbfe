#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct Culture;

// Numbers and dates from texts; none when the text isn't one, or one that is out of range. White space around
// it doesn't matter. The culture is the one in which the text was written: invariantCulture for content,
// stored data and the network.

std::optional<std::int32_t> parseInt(std::string_view text);
std::optional<std::int64_t> parseLong(std::string_view text);

// "-1,234.5", "1.677722E+07", "NaN", "Infinity". Separators of groups may stand anywhere before the decimal
// point, so "1,5" is 15 where the decimal point is a point.
std::optional<float> parseFloat(std::string_view text, const Culture& culture);
std::optional<double> parseDouble(std::string_view text, const Culture& culture);

// A date in the culture's short or long form, alone or with a time; in ISO 8601; or as HTTP headers have it:
// "Sun, 06 Nov 1994 08:49:37 GMT". The result is in UTC, and so is a text that doesn't name its zone.
std::optional<DateTime> parseDate(std::string_view text, const Culture& culture);

}  // namespace engine
