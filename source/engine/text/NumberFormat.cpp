/*
 * Turns a number and a form into text. Hexadecimal and plain whole numbers are written directly;
 * other finite numbers become a Decimal, which goes to writePattern with a pattern made from the
 * form. Floating-point numbers are first cut to the digits that mean something, so the choice of
 * how many to keep comes before the choice of a pattern.
 */
#include "engine/text/NumberFormat.h"

#include <fmt/format.h>

#include <charconv>

#include "engine/text/NumberPattern.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

// "N2" is a letter with a precision, "n" a letter without one. Everything else is a pattern.
struct Form {
  std::string_view text;
  // Stays 'G' for an empty form, which therefore acts like "G".
  char letter = 'G';  // in upper case; 0 for a pattern
  bool isLowerCase = false;
  std::optional<int> precision;

  explicit Form(std::string_view form) : text(form) {
    if (form.empty()) return;
    letter = 0;
    const bool isUpperCase = form[0] >= 'A' && form[0] <= 'Z';
    isLowerCase = form[0] >= 'a' && form[0] <= 'z';
    unsigned number = 0;
    const char* const end = std::from_chars(form.begin() + 1, form.end(), number).ptr;
    // Without digits from_chars stops where it began, so "n" passes with end at the form's end.
    // "n100" is too long and "0.0" starts with no letter: both stay patterns. A precision is thus
    // 0 to 99.
    if (!(isUpperCase || isLowerCase) || form.size() > 3 || end != form.end()) return;
    letter = static_cast<char>(isLowerCase ? form[0] - 'a' + 'A' : form[0]);
    if (form.size() > 1) precision = number;
  }

  [[noreturn]] void refuse() const {
    throw FormatError("this number can't be written as \"" + std::string(text) + '"');
  }

  // The pattern that writes the same.
  std::string pattern(const Culture& culture) const {
    const int decimals = precision.value_or(letter == 'E' ? 6 : 2);
    const std::string fraction = decimals > 0 ? '.' + std::string(decimals, '0') : "";
    switch (letter) {
      case 0: return std::string(text);
      case 'E': return '0' + fraction + (isLowerCase ? "e+000" : "E+000");
      case 'F': return '0' + fraction;
      case 'N': return "#,##0" + fraction;
      case 'P': return replaceAll(culture.percent, "#", "#,##0" + fraction);
      // Letters without a pattern end here, among them 'R' for a whole number.
      default: refuse();
    }
  }
};

// Writes the shortest text, with an exponent when the number is very small or has more whole digits than
// `digits`.
void writeGeneral(std::string& out, const Decimal& number, int digits, const Form& form,
                  const Culture& culture) {
  std::string pattern = "0.########################";
  // The power of ten of the first digit. 0.0001 has -4 and is written out, 0.00001 has -5 and
  // becomes 1E-05. With 7 digits, 1234567 is written out, but 12345678, rounded by the caller,
  // becomes 1.234568E+07.
  const int exponent = number.isZero() ? 0 : number.wholeDigits() - 1;
  if (exponent < -4 || exponent >= digits) pattern += form.isLowerCase ? "e+00" : "E+00";
  writePattern(out, number, pattern, culture);
}

template <class Float>
void writeFloat(std::string& out, Float number, std::string_view text, const Culture& culture) {
  // A Decimal needs a finite value, so these must leave first. Neither form nor culture matters to
  // them.
  if (!std::isfinite(number)) {
    out += std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
    return;
  }
  const Form form(text);
  // The last digits are noise, 0.1 + 0.2 isn't quite 0.3: people read the meaningful ones. Only a program
  // that wants the same number back needs all.
  constexpr int meaningful = std::is_same_v<Float, float> ? 7 : 15;
  const Decimal all(number, std::numeric_limits<Float>::max_digits10);
  int digits = meaningful;
  switch (form.letter) {
    case 'D':
    case 'X': form.refuse();
    // The limit for an exponent stays at least at meaningful: 1000000 has a count of 1, which
    // alone would turn it into 1E+06.
    case 'R': return writeGeneral(out, all, std::max(meaningful, all.count()), form, culture);
    case 'G':
      if (form.precision.value_or(0) > 0) digits = *form.precision;
      return writeGeneral(out, Decimal(number, digits), digits, form, culture);
    // One digit stands before the point, so the precision needs one more.
    case 'E': digits = std::max(meaningful, form.precision.value_or(0) + 1); break;
    default: digits = std::max(meaningful, all.wholeDigits());  // a whole number has no noise
  }
  writePattern(out, Decimal(number, digits), form.pattern(culture), culture);
}

}  // namespace

void writeNumber(std::string& out, WholeNumber number, std::string_view text, const Culture& culture) {
  const Form form(text);
  const int precision = form.precision.value_or(0);
  if (form.letter == 'X') {
    // Cuts the two's complement to the number's own size: with 4 bytes the shift by 32 leaves
    // ffffffff, which is also what -1 gives. The bytes must be 1 to 8, as a shift by 64 is
    // undefined.
    const std::uint64_t allOnes = ~std::uint64_t{0} >> (64 - 8 * number.bytes);
    const std::uint64_t bits = (number.isNegative ? 0 - number.magnitude : number.magnitude) & allOnes;
    out +=
        form.isLowerCase ? fmt::format("{:0{}x}", bits, precision) : fmt::format("{:0{}X}", bits, precision);
    return;
  }
  // The precision counts digits without the sign: "d3" writes -5 as -005.
  if (form.letter == 'D' || (form.letter == 'G' && precision == 0)) {
    out += fmt::format("{}{:0{}}", number.isNegative ? "-" : "", number.magnitude, precision);
    return;
  }
  Decimal decimal(number.magnitude, number.isNegative);
  if (form.letter != 'G') return writePattern(out, decimal, form.pattern(culture), culture);
  // "G3" rounds 12345 to 12300, and as its exponent 4 isn't below 3, the text is 1.23E+04.
  decimal.roundToDigits(precision);
  writeGeneral(out, decimal, precision, form, culture);
}

void writeNumber(std::string& out, float number, std::string_view form, const Culture& culture) {
  writeFloat(out, number, form, culture);
}

void writeNumber(std::string& out, double number, std::string_view form, const Culture& culture) {
  writeFloat(out, number, form, culture);
}

}  // namespace engine
