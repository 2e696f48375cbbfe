#pragma once
#include "engine/text/Culture.h"
#include "engine/text/FormatArgument.h"

namespace engine {

// Texts with places for values. Without a culture they are in the device's; name invariantCulture for what
// a program reads again.
//
//   format("{1} of {0}", all, found)                  values by their number
//   format("[{0,-11}|{1,4}]", name, count)            at least so wide; with a minus the blanks stand behind
//   format("{0:n0} in {1:mm\\:ss}", score, time)      in a form, see below
//   format(invariantCulture, "{{{0}}}", 0.5)          "{0.5}"
//
// Numbers: "n0" 1,235 and "n" 1,234.57, "f1" 1234.6, "d5" 01234, "x" 4d2, "X" 4D2, "p0" 12%, "e3"
// 1.235e+003. Without a form, a float shows 7 digits and a double 15; "r" has all that it takes to read the
// same number. Or a pattern: "0" is a digit, "#" one that may be missing, "#,##0" makes groups, commas
// behind the last whole digit divide by 1000 each, "%" multiplies by 100, "0.0#E+00" has an exponent,
// semicolons part the patterns of positive numbers, negative ones and zero. Halves are rounded away from
// zero.
//
// Dates: "d" and "D" are the culture's short and long date, "t" and "T" its short and long time, "g", "G",
// "f" and "F" both together; without a form it is "G". "o" reads back without loss, "s" sorts, "r" and "u"
// are in UTC. Or a pattern: yyyy yy, MMMM MMM MM M, dddd ddd dd d, HH H (0 to 23), hh h (1 to 12), tt, mm
// m, ss s, and f to fffffff for a second's fraction, F to FFFFFFF without the zeros at its end.
//
// Lengths of time: "c" 1.02:03:04.5000000, also without a form, "g" 1:2:03:04.5 and "G" 1:02:03:04.5000000.
// Or a pattern of d, h, m, s, f and F, which shows no sign.
//
// In patterns, other text stands in quotes or behind a backslash.
//
// A place without a value, a single brace and a form that the value doesn't have throw FormatError.
template <class... Values>
std::string format(std::string_view pattern, const Values&... values);
template <class... Values>
std::string format(const Culture& culture, std::string_view pattern, const Values&... values);

// The same for values in a list.
std::string formatAll(const Culture& culture, std::string_view pattern, FormatArguments arguments);

// For patterns from outside, such as localised texts. Returns nullopt where the other functions throw.
[[nodiscard]] std::optional<std::string> tryFormat(const Culture& culture, std::string_view pattern,
                                                   FormatArguments arguments);

// Writes a single value: formatValue(score, "n0").
std::string formatValue(const FormatArgument& value, std::string_view form = {},
                        const Culture& culture = currentCulture());

template <class... Values>
std::string format(std::string_view pattern, const Values&... values) {
  return formatAll(currentCulture(), pattern, {FormatArgument(values)...});
}
template <class... Values>
std::string format(const Culture& culture, std::string_view pattern, const Values&... values) {
  return formatAll(culture, pattern, {FormatArgument(values)...});
}

}  // namespace engine
