#pragma once
#include "engine/time/DateTime.h"

namespace engine {

struct Culture;

// Read numbers and dates from texts. They return nullopt when the text isn't one, or it is out of range.
// White space around it is ignored. The culture is the one in which the text was written: invariantCulture
// for content, stored data and the network.

std::optional<std::int32_t> parseInt(std::string_view text);
std::optional<std::int64_t> parseLong(std::string_view text);

// Reads "-1,234.5", "1.677722E+07", "NaN", "Infinity". Group separators may stand anywhere before the decimal
// point, so "1,5" is 15 in a culture whose decimal point is a point.
std::optional<float> parseFloat(std::string_view text, const Culture& culture);
std::optional<double> parseDouble(std::string_view text, const Culture& culture);

// Reads a date in the culture's short or long form, with or without a time, in ISO 8601, or as HTTP headers
// have it: "Sun, 06 Nov 1994 08:49:37 GMT". A text without a time zone is taken as UTC. The result is in UTC.
std::optional<DateTime> parseDate(std::string_view text, const Culture& culture);

}  // namespace engine
