/*
 * Writes dates and lengths of time as text. A form of one letter is first turned into a pattern; a
 * longer one is the pattern itself. readDatePattern() splits it into tokens, each of which goes to
 * writeCommonPart() first and then to the part for dates or durations. A token that neither can
 * write throws a FormatError.
 */
#include "engine/text/DateFormat.h"

#include <fmt/format.h>

#include "engine/text/Culture.h"
#include "engine/text/DatePattern.h"

namespace engine {

namespace {

// Callers may already have added text to their output when this throws; it is not taken back.
[[noreturn]] void refuse(std::string_view what, std::string_view form) {
  throw FormatError(fmt::format("{} can't be written as \"{}\"", what, form));
}

// Pads with zeros but never shortens: 5 with a minimum of 2 gives "05", and 2024 with 1 gives
// "2024". The sign is dropped, so a caller that wants one writes it first.
void writeDigits(std::string& out, int number, int minimum) {
  fmt::format_to(std::back_inserter(out), "{:0{}}", std::abs(number), minimum);
}

// Writes the first digits of a second's fraction. An 'F' leaves out zeros at the end, and when no digit is
// left also the point before them.
void writeFraction(std::string& out, Duration time, const DateToken& token) {
  std::string digits;
  writeDigits(digits, static_cast<int>(time.ticks() % Duration::ticksPerSecond), 7);
  // Cuts off without rounding. A remainder of 500000 ticks is "0500000" and becomes "050" for
  // three digits; 'F' then shortens it to "05".
  digits.resize(token.count);
  if (token.letter == 'F') {
    // If all digits are zeros, find_last_not_of() returns npos, and npos + 1 wraps to 0, which
    // empties the text.
    digits.resize(digits.find_last_not_of('0') + 1);
    if (digits.empty() && out.ends_with('.')) out.pop_back();
  }
  out += digits;
}

// Writes what dates and lengths of time have in common. Returns false for any other letter.
bool writeCommonPart(std::string& out, Duration time, const DateToken& token) {
  switch (token.letter) {
    // A token with letter 0 is plain text.
    case 0: out += token.text; return true;
    case 'm': writeDigits(out, time.minutes(), token.count); return true;
    case 's': writeDigits(out, time.seconds(), token.count); return true;
    case 'f':
    case 'F':
      // There are only seven digits to take from. Returning false makes both callers refuse the
      // form.
      if (token.count > 7) return false;
      writeFraction(out, time, token);
      return true;
    default: return false;
  }
}

std::string datePattern(std::string_view form, const Culture& culture) {
  // A single character is always looked up below, so a pattern must have at least two.
  if (form.size() > 1) return std::string(form);
  switch (form.empty() ? 'G' : form.front()) {
    case 'd': return std::string(culture.shortDate);
    case 'D': return std::string(culture.longDate);
    case 't': return std::string(culture.shortTime);
    case 'T': return std::string(culture.longTime);
    case 'g': return fmt::format("{} {}", culture.shortDate, culture.shortTime);
    case 'G': return fmt::format("{} {}", culture.shortDate, culture.longTime);
    case 'f': return fmt::format("{} {}", culture.longDate, culture.shortTime);
    case 'F': return fmt::format("{} {}", culture.longDate, culture.longTime);
    case 's': return "yyyy-MM-dd'T'HH:mm:ss";
    case 'u': return "yyyy-MM-dd HH:mm:ss'Z'";
    case 'r':
    // The quotes mark plain text; otherwise the M in GMT would stand for the month.
    case 'R': return "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
    default: refuse("a date", form);
  }
}

void writeDatePart(std::string& out, DateTime date, const DateToken& token, const Culture& culture) {
  switch (token.letter) {
    // Up to two letters write the year within its century: 2005 becomes "05" for "yy" and "2005"
    // for "yyyy".
    case 'y': writeDigits(out, token.count > 2 ? date.year() : date.year() % 100, token.count); break;
    case 'M':
      // One or two letters give the number, three the short name, more the full name. Months count
      // from 1 but the array from 0, hence the - 1.
      if (token.count < 3)
        writeDigits(out, date.month(), token.count);
      else
        out += (token.count == 3 ? culture.shortMonths : culture.months)[date.month() - 1];
      break;
    case 'd':
      if (token.count < 3)
        writeDigits(out, date.day(), token.count);
      else
        out += (token.count == 3 ? culture.shortDays : culture.days)[date.dayOfWeek()];
      break;
    case 'H': writeDigits(out, date.hour(), token.count); break;
    // Maps 0 to 12, 12 to 12 and 13 to 1: (13 + 11) % 12 + 1 = 1.
    case 'h': writeDigits(out, (date.hour() + 11) % 12 + 1, token.count); break;
    // Hours 0 to 11 give index 0, and 12 to 23 give index 1.
    case 't': out += culture.dayHalves[date.hour() / 12]; break;
    case '/': out += culture.dateSeparator; break;
    default: out += token.text;
  }
}

std::string durationPattern(Duration duration, std::string_view form, const Culture& culture) {
  const bool hasDays = duration.days() != 0;
  const bool hasFraction = duration.ticks() % Duration::ticksPerSecond != 0;
  switch (form.empty() ? 'c' : form.front()) {
    // Days and fraction appear only when they aren't zero: 1 day, 2 hours, 3 minutes and 4 seconds
    // become "1.02:03:04", and without the day "02:03:04".
    case 'c': return fmt::format("{}hh':'mm':'ss{}", hasDays ? "d'.'" : "", hasFraction ? "'.'fffffff" : "");
    case 'g':
      return fmt::format("{}h':'mm':'ss{}", hasDays ? "d':'" : "",
                         hasFraction ? fmt::format("'{}'FFFFFFF", culture.decimalPoint) : "");
    // Unlike the two forms above, this one always has the days and all seven digits of the
    // fraction.
    case 'G': return fmt::format("d':'hh':'mm':'ss'{}'fffffff", culture.decimalPoint);
    default: refuse("a length of time", form);
  }
}

}  // namespace

void writeDate(std::string& out, DateTime date, std::string_view form, const Culture& culture) {
  if (form == "o" || form == "O") {
    out += date.toIso();
    return;
  }
  const bool isUniversal = form == "u" || form == "r" || form == "R";
  // These forms end in a fixed Z or GMT, so the time has to be in UTC to match, and the names must
  // not depend on the culture.
  if (isUniversal) date = date.toUtc();
  const Culture& names = isUniversal ? invariantCulture : culture;
  const std::string pattern = datePattern(form, names);
  for (const DateToken& token : readDatePattern(pattern)) {
    if (writeCommonPart(out, date.timeOfDay(), token)) continue;
    // Only a fraction of more than seven digits gets here; writeDatePart() would otherwise write
    // it as plain text.
    if (token.letter == 'f' || token.letter == 'F') refuse("a date", form);
    writeDatePart(out, date, token, names);
  }
}

void writeDuration(std::string& out, Duration duration, std::string_view form, const Culture& culture) {
  const bool isPattern = form.size() > 1;
  // One minus stands for the whole length, since the parts are written without signs. A longer
  // pattern gets no minus at all.
  if (!isPattern && duration < Duration()) out += '-';
  const std::string pattern = isPattern ? std::string(form) : durationPattern(duration, form, culture);
  for (const DateToken& token : readDatePattern(pattern)) {
    if (writeCommonPart(out, duration, token)) continue;
    switch (token.letter) {
      case 'd': writeDigits(out, duration.days(), token.count); break;
      case 'h': writeDigits(out, duration.hours(), token.count); break;
      default: refuse("a length of time", form);  // "mm:ss" needs a backslash: mm\:ss
    }
  }
}

}  // namespace engine
