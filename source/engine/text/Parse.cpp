/*
 * Reads numbers and dates from text, with nullopt for text that doesn't fit. Numbers are trimmed
 * and brought into the form that from_chars knows, and nothing may be left over behind them. Dates
 * are tried against one pattern after another until one fits the whole text. Each try takes a
 * fresh DateReader, which eats the text token by token, collects the fields and builds the date
 * only at the end.
 */
#include "engine/text/Parse.h"

#include <charconv>
#include <cstdlib>

#include "engine/text/DatePattern.h"
#include "engine/text/Unicode.h"

namespace engine {

namespace {

bool isDigit(char c) { return c >= '0' && c <= '9'; }

// from_chars doesn't accept a leading plus.
void skipPlus(std::string_view& text) {
  // The plus stays in "+-5", so that from_chars refuses it instead of reading -5.
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
}

template <class Whole>
std::optional<Whole> parseWhole(std::string_view text) {
  text = trim(text);
  skipPlus(text);
  Whole number = 0;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
  // "12a" stops before the end, and a number too large for the type gives an error.
  if (error != std::errc() || end != text.end()) return {};
  return number;
}

// Returns the same number with a point as its decimal separator and without groups, or an empty text when it
// is no number.
std::string withoutCulture(std::string_view text, const Culture& culture) {
  std::string plain;
  // True up to the decimal point or the exponent; group separators are skipped only that far.
  bool isWhole = true;
  while (!text.empty()) {
    if (text.starts_with(culture.decimalPoint)) {
      plain += '.';
      isWhole = false;
      text.remove_prefix(culture.decimalPoint.size());
    } else if (isWhole && !plain.empty() && isDigit(plain.back()) &&
               text.starts_with(culture.groupSeparator)) {
      // With '.' for groups and ',' as the point, "1.234,5" becomes "1234.5". The sizes of groups
      // aren't checked.
      text.remove_prefix(culture.groupSeparator.size());
    } else {
      const char c = text.front();
      // Also keeps out "inf" and "nan", which from_chars would accept; only the exact names in
      // parseFloating count. The empty result then fails there as an invalid argument.
      if (!isDigit(c) && c != '-' && c != '+' && c != 'e' && c != 'E') return {};
      isWhole = isWhole && c != 'e' && c != 'E';
      plain += c;
      text.remove_prefix(1);
    }
  }
  return plain;
}

template <class Float>
std::optional<Float> parseFloating(std::string_view text, const Culture& culture) {
  text = trim(text);
  if (text == "NaN") return std::numeric_limits<Float>::quiet_NaN();
  if (text == "Infinity") return std::numeric_limits<Float>::infinity();
  if (text == "-Infinity") return -std::numeric_limits<Float>::infinity();
  skipPlus(text);
  const std::string plain = withoutCulture(text, culture);
  Float number = 0;
  const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), number);
  if (end != plain.data() + plain.size() || error == std::errc::invalid_argument) return {};
  // Out of range is said of both the huge and the tiny ones; the tiny ones are 0.
  if (error != std::errc() && std::abs(std::strtod(plain.c_str(), nullptr)) > 1) return {};
  return number;
}

// Reads a date with a pattern. Blanks and leading zeros may be missing or added.
class DateReader {
 public:
  // Good for one read: the text is used up and the fields keep their values. The text and the
  // culture must outlive the reader.
  DateReader(std::string_view text, const Culture& culture) : rest_(text), culture_(culture) {}

  std::optional<DateTime> read(std::string_view pattern) {
    for (const DateToken& token : readDatePattern(pattern)) {
      skipBlanks();
      if (!readToken(token)) return {};
    }
    skipBlanks();
    if (!rest_.empty()) return {};
    // 12 counts as 0 within its half: 12 with half_ 0 is hour 0, 12 with half_ 1 is hour 12, and 3
    // with half_ 1 is 15.
    if (half_ >= 0) {
      if (hour_ < 1 || hour_ > 12) return {};
      hour_ = hour_ % 12 + 12 * half_;
    }
    try {
      const DateTime date = DateTime::utc(year_, month_, day_, hour_, minute_, second_);
      // A weekday named in the text must match the date, so the culture's names must stand in the
      // order of dayOfWeek().
      if (dayOfWeek_ >= 0 && dayOfWeek_ != date.dayOfWeek()) return {};
      return date;
    } catch (const ArgumentError&) {  // 30 February, 25 o'clock
      return {};
    }
  }

 private:
  void skipBlanks() { rest_.remove_prefix(std::min(rest_.find_first_not_of(' '), rest_.size())); }

  bool readToken(const DateToken& token) {
    switch (token.letter) {
      case 'y': return takeNumber(4, year_);
      case 'M':
        if (token.count < 3) return takeNumber(2, month_);
        if (!takeName(token.count == 3 ? culture_.shortMonths : culture_.months, month_)) return false;
        // takeName counts from 0, months from 1.
        ++month_;
        return true;
      case 'd':
        if (token.count < 3) return takeNumber(2, day_);
        return takeName(token.count == 3 ? culture_.shortDays : culture_.days, dayOfWeek_);
      case 'H':
      case 'h': return takeNumber(2, hour_);
      case 'm': return takeNumber(2, minute_);
      case 's': return takeNumber(2, second_);
      case 't': return takeName(culture_.dayHalves, half_);
      // Separators such as ':' come here as runs of their own character. A run of blanks is
      // trimmed to nothing and fits anywhere, since read() skips the blanks itself.
      default: return takeText(trim(token.text));
    }
  }

  bool takeNumber(std::size_t digits, int& number) {
    // The limit lets numbers stand without a gap: "0830" in "HHmm" is 8 and 30.
    const char* const end = rest_.substr(0, digits).end();
    const auto [read, error] = std::from_chars(rest_.begin(), end, number);
    rest_.remove_prefix(static_cast<std::size_t>(read - rest_.begin()));
    // from_chars reads a minus for an int, so "-5" must be refused here.
    return error == std::errc() && number >= 0;
  }

  bool takeText(std::string_view text) {
    if (!equalsIgnoringCase(rest_.substr(0, text.size()), text)) return false;
    rest_.remove_prefix(text.size());
    return true;
  }

  bool takeName(std::span<const std::string_view> names, int& index) {
    // takeText removes the name that it finds, and find_if stops right there. The first fit wins,
    // so a name must not begin with an earlier one in the list. Without a fit, index is the number
    // of names and the read fails.
    const auto name = std::find_if(names.begin(), names.end(), [this](auto each) { return takeText(each); });
    index = static_cast<int>(name - names.begin());
    return name != names.end();
  }

  std::string_view rest_;
  const Culture& culture_;
  int year_ = 0, month_ = 0, day_ = 0, hour_ = 0, minute_ = 0, second_ = 0;
  // -1 means that the text named none; both are otherwise positions in the culture's lists.
  int half_ = -1, dayOfWeek_ = -1;
};

}  // namespace

std::optional<std::int32_t> parseInt(std::string_view text) { return parseWhole<std::int32_t>(text); }
std::optional<std::int64_t> parseLong(std::string_view text) { return parseWhole<std::int64_t>(text); }

std::optional<float> parseFloat(std::string_view text, const Culture& culture) {
  return parseFloating<float>(text, culture);
}
std::optional<double> parseDouble(std::string_view text, const Culture& culture) {
  return parseFloating<double>(text, culture);
}

std::optional<DateTime> parseDate(std::string_view text, const Culture& culture) {
  text = trim(text);
  // An unspecified kind is taken as UTC, not as the device's time. The dates from DateReader are
  // made in UTC as well.
  if (const auto date = DateTime::parseIso(text))
    return date->kind() == DateKind::Unspecified ? date->withKind(DateKind::Utc) : date->toUtc();
  // The pattern below has no token for the zone, and a reader fails when text is left over.
  if (text.ends_with("GMT")) text.remove_suffix(3);
  if (const auto date = DateReader(text, invariantCulture).read("ddd, dd MMM yyyy HH:mm:ss")) return date;
  // The order decides when several patterns fit: the short date goes before the long one. The
  // empty time comes last and accepts a date alone, whose hour, minute and second stay 0.
  for (const std::string_view date : {culture.shortDate, culture.longDate})
    for (const std::string_view time : {culture.longTime, culture.shortTime, std::string_view("H:mm:ss"),
                                        std::string_view("H:mm"), std::string_view()})
      if (const auto read = DateReader(text, culture).read(std::string(date).append(" ").append(time)))
        return read;
  return {};
}

}  // namespace engine
