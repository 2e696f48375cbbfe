/*
 * Converts numbers to and from text with std::from_chars and std::to_chars, which ignore the
 * locale. The templates parse() and append() do the work for both float and double; parse() asks
 * isTiny() which way a number left the range, and append() lets round() shorten the decimal text.
 */
#include "engine/reflection/Number.h"

#include <charconv>

namespace reflect {
namespace {

// For a number that no type can hold: returns true when it is too small (and reads as 0), false when it is
// too large. `digits` follows the JSON grammar.
bool isTiny(std::string_view digits) {
  // Without an exponent or a point, the position is the end of the text, so the arithmetic below
  // needs no special cases.
  auto exponentAt = std::min(digits.find_first_of("eE"), digits.size());
  auto mantissa = digits.substr(0, exponentAt);
  auto point = std::min(mantissa.find('.'), mantissa.size());
  auto first = mantissa.find_first_of("123456789");
  // All digits are 0, so the value is 0 whatever the exponent says.
  if (first == mantissa.npos) return true;
  // The power of ten of its first digit, in double: the exponent may have any length.
  auto power = static_cast<double>(point) - static_cast<double>(first);
  // A very long exponent may become infinity here, which still compares correctly below.
  double exponent = 0;
  for (char c : digits.substr(exponentAt))
    if (c >= '0' && c <= '9') exponent = exponent * 10 + (c - '0');
  // "0.001e-400" has its point at 1 and its first digit at 4: -3 - 400 is below 0, so it is tiny.
  // "1e400" gives 1 + 400. The search for '-' starts at the exponent, so that the number's own
  // sign doesn't count.
  return power + (digits.find('-', exponentAt) == digits.npos ? exponent : -exponent) < 0;
}

template <class Number>
bool parse(std::string_view digits, Number& value) {
  auto result = std::from_chars(digits.begin(), digits.end(), value);
  if (result.ec == std::errc::result_out_of_range && isTiny(digits)) {
    // from_chars leaves `value` alone when out of range, so it is set here, with its sign:
    // "-1e-999" becomes -0.0.
    value = digits.starts_with('-') ? Number(-0.0) : Number(0);
    return true;
  }
  return result.ec == std::errc{} && result.ptr == digits.end();
}

// Rounds the number that starts at `from`, digit by digit; text before it stays as it is. Only the
// first dropped digit decides, and negative halves go away from zero: -0.25 becomes -0.3.
void round(std::string& number, std::size_t from, std::size_t decimals) {
  auto point = number.find('.', from);
  if (point == number.npos) return;
  auto end = point + 1 + decimals;
  if (end < number.size()) {
    bool up = number[end] >= '5';
    number.resize(end);
    // Carries to the left as long as a 9 turns into 0. With one decimal, "9.96" becomes "9.9",
    // then "0.0" with a carry left over, and the line after the loop makes it "10.0".
    for (auto i = end; up && i-- > from;) {
      if (number[i] == '.' || number[i] == '-') continue;
      up = number[i] == '9';
      number[i] = up ? '0' : static_cast<char>(number[i] + 1);
    }
    if (up) number.insert(number[from] == '-' ? from + 1 : from, 1, '1');
  }
  while (number.back() == '0' && number[number.size() - 2] != '.') number.pop_back();
}

template <class Number>
void append(std::string& to, Number value, int decimals) {
  if (!std::isfinite(value)) {
    to += "null";
    return;
  }
  // The longest fixed form of a double, that of a tiny number, has fewer than 350 characters.
  char text[400];
  auto start = to.size();
  // round() needs the fixed form, since it counts digits after the point and knows no exponent.
  auto* end = decimals < 0 ? std::to_chars(text, std::end(text), value).ptr
                           : std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr;
  to.append(text, end);
  // 3 becomes "3.0", while "1e+30" stays. The search begins at `start`, because earlier text may
  // hold a point.
  if (to.find_first_of(".e", start) == to.npos) to += ".0";
  if (decimals >= 0) round(to, start, static_cast<std::size_t>(std::max(decimals, 1)));
}

}  // namespace

// from_chars stops at the first character that isn't part of a whole number, so "3.0" fails the
// comparison with the end. `value` may be 3 by then: don't use it after false.
bool parseWhole(std::string_view digits, std::int64_t& value) {
  auto result = std::from_chars(digits.begin(), digits.end(), value);
  return result.ec == std::errc{} && result.ptr == digits.end();
}
bool parseNumber(std::string_view digits, double& value) { return parse(digits, value); }
bool parseNumber(std::string_view digits, float& value) { return parse(digits, value); }

void appendNumber(std::string& to, double value, int decimals) { append(to, value, decimals); }
// Not passed on as a double, whose shortest text for 0.1f would be 0.10000000149011612.
void appendNumber(std::string& to, float value, int decimals) { append(to, value, decimals); }

}  // namespace reflect
