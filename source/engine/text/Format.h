#pragma once
#include "engine/text/Culture.h"
#include "engine/text/FormatArgument.h"

namespace engine {

// Texts with places for values.
//
//   format("{0} of {1}", found, all)                     values by their number
//   format("[{0,-11}|{1,4}]", name, count)               at least so wide; a negative width fills on the
//   right format("{0:n0} in {1:mm\\:ss}", score, time)         in a form, see below
//   format(*findCulture("de-DE"), "{0:n}", 1234.5)       "1.234,50"
//   format("{{{0}}}", 1)                                 "{1}"
//
// Without a culture it is the device's: name invariantCulture for texts that a program reads.
//
// Numbers: "n0" 1,234 and "n2" 1,234.57 (just "n" is "n2"), "f1" 1234.6, "d4" 0012, "x" 4d2 and "X" 4D2,
// "p0" 12%, "e3" 1.235e+003, "r" all digits of a float or double. Without a form these show 7 and 15 digits.
// Or a pattern: 0 is a digit, # one that may be missing, "#,##0" groups, a comma behind the last whole digit
// divides by 1000, % multiplies by 100, "0.0#E+0" has an exponent, ';' parts positive, negative and zero;
// letters stand in quotes or behind a backslash. Halves are rounded away from zero.
//
// Dates: "d" and "D" are the culture's short and long date, "t" and "T" its times, "g", "G", "f" and "F" both
// together, without a form "G". "o" reads back without loss, "s" is sortable, "u" and "r" are universal time.
// Or a pattern: y yy yyyy, M MM MMM MMMM, d dd ddd dddd, H HH (0 to 23), h hh (1 to 12), tt, m mm, s ss,
// f to fffffff (fraction of a second), F (without zeros at the end).
//
// Lengths of time: "c" (also without a form) 1.02:03:04.5000000, "g" 1:2:03:04.5, "G" 1:02:03:04.5000000. Or
// a pattern of d, h, m, s and f, with everything else in quotes or behind a backslash. No pattern shows the
// sign. A place without a value, a brace left open and a form that the value doesn't have are errors:
// format() throws FormatError, tryFormat() gives none. Use that one for texts that come from outside.
std::string format(const Culture& culture, std::string_view pattern, FormatArguments arguments);
[[nodiscard]] std::optional<std::string> tryFormat(const Culture& culture, std::string_view pattern,
                                                   FormatArguments arguments);

template <class... Values>
std::string format(std::string_view pattern, const Values&... values) {
  return format(currentCulture(), pattern, FormatArguments{FormatArgument(values)...});
}

// One value alone.
std::string formatValue(const FormatArgument& value, std::string_view form = {},
                        const Culture& culture = currentCulture());

}  // namespace engine
