/*
 * Writes a number by walking through a pattern. The pattern is first read into sections, of which
 * one is chosen by the number's sign; then the number is scaled and rounded to the places of that
 * section, and its tokens are written in turn. DigitWriter remembers between tokens how far it has
 * come, so literals can stand amid the digits. Rounding must come before writing, because the
 * writer shows all decimals that the number still has.
 */
#include "engine/text/NumberPattern.h"

#include "engine/text/Culture.h"

namespace engine {

namespace {

// A length beyond the end, npos included, takes all that is left.
std::string_view take(std::string_view& text, std::size_t length) {
  const std::string_view taken = text.substr(0, length);
  text.remove_prefix(taken.size());
  return taken;
}

// Returns the length of "E+00", "e0" and the like at the front of the text, or 0.
std::size_t exponentLength(std::string_view text) {
  if (!text.starts_with('E') && !text.starts_with('e')) return 0;
  const std::size_t zeros = text.size() > 1 && (text[1] == '+' || text[1] == '-') ? 2 : 1;
  const std::size_t end = std::min(text.find_first_not_of('0', zeros), text.size());
  // Without a zero there is no exponent, and the E is written as ordinary text.
  return end > zeros ? end : 0;
}

struct Token {
  enum Kind : std::uint8_t { Literal, Digit, Point, Exponent } kind;
  // Set for literals and exponents only. It views the pattern, which must outlive the token.
  std::string_view text;
};

// A pattern has up to three sections, separated by semicolons.
struct Section {
  std::vector<Token> tokens;
  int wholeDigits = 0, decimals = 0;                // places for digits,
  int minimumWholeDigits = 0, minimumDecimals = 0;  // and how many of them show a zero if need be
  // Applied before rounding: 2 for each percent sign, 3 for each per mille sign, -3 for each comma
  // that divides.
  int powerOfTen = 0;
  bool isGrouped = false;
  bool isScientific = false;

  // Takes its part and the semicolon off the pattern.
  explicit Section(std::string_view& pattern) {
    while (!pattern.empty() && !pattern.starts_with(';')) readToken(pattern);
    // Only a bare semicolon gets here; one in quotes or behind a backslash was taken as part of a
    // literal.
    take(pattern, 1);
    // With a point, addPoint has done this already. "0,," has two commas left and scales by -6, so
    // 1234567 shows as 1.
    if (!hasPoint_) powerOfTen -= 3 * commas_;
  }

 private:
  void readToken(std::string_view& rest) {
    if (const std::size_t length = exponentLength(rest)) {
      isScientific = true;
      tokens.push_back({Token::Exponent, take(rest, length)});
      return;
    }
    constexpr std::string_view perMille = "‰";
    if (rest.starts_with(perMille)) powerOfTen += 3;
    // The per mille sign has several bytes and must be taken whole to be recognised. Other such
    // characters pass byte by byte, and their literals join again in the output.
    const std::string_view text = take(rest, rest.starts_with(perMille) ? perMille.size() : 1);
    switch (text.front()) {
      case '0':
      case '#': addDigit(text.front() == '0'); break;
      case '.': addPoint(); break;
      // Commas before the first digit count for nothing.
      case ',': commas_ += wholeDigits > 0; break;
      case '\\': addLiteral(take(rest, 1)); break;
      case '\'':
      case '"':
        // A quote that stays open reaches to the end of the pattern.
        addLiteral(take(rest, rest.find(text.front())));
        take(rest, 1);
        break;
      case '%': powerOfTen += 2; [[fallthrough]];
      default: addLiteral(text);
    }
  }

  void addLiteral(std::string_view text) { tokens.push_back({Token::Literal, text}); }

  void addDigit(bool showsZero) {
    tokens.push_back({Token::Digit, {}});
    if (hasPoint_) {
      ++decimals;
      if (showsZero) minimumDecimals = decimals;
    } else {
      ++wholeDigits;
      // Behind the first '0' every whole place shows a zero, even a '#': "#0##" has four places
      // and writes at least three digits.
      if (showsZero || minimumWholeDigits > 0) ++minimumWholeDigits;
      if (commas_ > 0) isGrouped = true;  // commas between digits group, those behind the last one divide
      commas_ = 0;
    }
  }

  void addPoint() {
    // Further points are dropped, so "0.0.0" has two decimals.
    if (hasPoint_) return;
    hasPoint_ = true;
    powerOfTen -= 3 * commas_;
    tokens.push_back({Token::Point, {}});
  }

  int commas_ = 0;
  bool hasPoint_ = false;
};

// Writes a number's digits from left to right, one for each place in the pattern.
class DigitWriter {
 public:
  DigitWriter(std::string& out, const Decimal& number, const Section& section, const Culture& culture)
      : out_(out),
        number_(number),
        section_(section),
        culture_(culture),
        next_(std::max({number.wholeDigits(), section.minimumWholeDigits, 0}) - 1),
        last_(-std::max(section.minimumDecimals, number.count() - number.wholeDigits())) {}

  // The digits down to this place. Whole digits for which the pattern has no place come with its first one.
  void writeDownTo(int place) {
    // For 1234 in "0-0" the first place is 1, so 1, 2 and 3 come before the dash and 4 behind it.
    // For 5 in "##0" the first two places write nothing, as next_ starts at 0.
    for (; next_ >= std::max(place, last_); --next_) {
      out_ += number_.at(next_);
      if (section_.isGrouped && endsGroup(next_)) out_ += culture_.groupSeparator;
    }
  }

  void writePoint() {
    // A pattern such as ".00" has no place for whole digits, so they must come out here: 12.5
    // gives 12.50. The point itself is left out when no decimals follow, as for 3 in "0.##".
    writeDownTo(0);
    if (last_ < 0) out_ += culture_.decimalPoint;
  }

 private:
  bool endsGroup(int place) const {
    const auto [first, further] = culture_.groupSizes;
    // The separator follows the digit at this place. Sizes 3 and 2 put it behind places 3, 5 and
    // 7: 1,23,45,678.
    return place == first || (place > first && (place - first) % further == 0);
  }

  std::string& out_;
  const Decimal& number_;
  const Section& section_;
  const Culture& culture_;
  // Counts places as Decimal::at does, and only goes down. For 1234.5 in "#,##0.00" it starts at 3
  // and last_ is -2, which gives 1,234.50.
  int next_;
  int last_;
};

void writeExponent(std::string& out, int exponent, std::string_view form) {
  out += form.front();
  // form[1] exists, because exponentLength accepts no form without a zero. "E+00" writes 7 as
  // E+07; "E-00" and "E00" show only a minus, so they write E07.
  if (exponent < 0)
    out += '-';
  else if (form[1] == '+')
    out += '+';
  const std::string digits = std::to_string(std::abs(exponent));
  const auto zeros = static_cast<std::size_t>(std::count(form.begin(), form.end(), '0'));
  if (digits.size() < zeros) out.append(zeros - digits.size(), '0');
  out += digits;
}

}  // namespace

void writePattern(std::string& out, Decimal number, std::string_view pattern, const Culture& culture) {
  std::vector<Section> sections;
  // Runs at least once, so that sections.front() exists even for an empty pattern. What follows a
  // third section is ignored.
  do sections.emplace_back(pattern);
  while (!pattern.empty() && sections.size() < 3);
  const auto sectionFor = [&](const Decimal& value) {
    const std::size_t index = value.isZero() ? 2 : value.isNegative() ? 1 : 0;
    return index < sections.size() && !sections[index].tokens.empty() ? &sections[index] : &sections.front();
  };

  const Section* section = sectionFor(number);
  int exponent = 0;
  number.multiplyByPowerOfTen(section->powerOfTen);
  if (section->isScientific && !number.isZero()) {
    // Round before taking the exponent, since rounding can add a whole digit: 9996 in "0.00E+00"
    // becomes 10000, so the exponent is 4 and the text 1.00E+04.
    number.roundToDigits(section->wholeDigits + section->decimals);
    exponent = number.wholeDigits() - section->wholeDigits;
    number.multiplyByPowerOfTen(-exponent);
  } else {
    number.roundToDecimals(section->decimals);
    // Rounding can make a zero: -0.4 in "0;(0);none" moves from the second section to the third.
    if (number.isZero()) section = sectionFor(number);
  }

  // A section for negative numbers brings its own sign; the minus is only added when the first one
  // stands in.
  if (number.isNegative() && section == &sections.front()) out += '-';
  DigitWriter digits(out, number, *section, culture);
  int place = section->wholeDigits;
  for (const Token& token : section->tokens) {
    switch (token.kind) {
      case Token::Literal: out += token.text; break;
      case Token::Digit: digits.writeDownTo(--place); break;
      case Token::Point: digits.writePoint(); break;
      case Token::Exponent: writeExponent(out, exponent, token.text); break;
    }
  }
}

}  // namespace engine
