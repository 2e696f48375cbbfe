/*
 * Walks a cursor over text that the scanner doesn't own, deciding by the first character of each
 * token what to read. value() builds a tree and skip() only passes over it; both call themselves
 * through list() and object(), which keep the depth and the place. Texts come back as views,
 * either into the input or, once unescaped, into a shared buffer that the next escaped text
 * overwrites. Errors go through fail(), which adds the current place and line.
 */
#include "engine/reflection/Scanner.h"

#include "engine/reflection/Number.h"

namespace reflect {
namespace {

// Checks the end itself, so callers may pass a position that has run out of text.
bool isDigit(const char* at, const char* end) { return at < end && *at >= '0' && *at <= '9'; }

int hexadecimalDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  // Setting this bit maps 'A' (0x41) to 'a' (0x61), so both cases share one test.
  c |= 0x20;  // lower case
  return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

const char* digits(const char* at, const char* end) {
  while (isDigit(at, end)) at++;
  return at;
}

}  // namespace

Scanner::Scanner(std::string_view text)
    : at_(text.data()), end_(text.data() + text.size()), counted_(text.data()) {
  // Line counting still starts at the first byte, which is harmless because the mark holds no line
  // break.
  if (text.starts_with("\xEF\xBB\xBF")) at_ += 3;  // some editors mark UTF-8 with it
}

void Scanner::expect(char c) {
  if (!take(c)) fail(std::string("expected '") + c + "', found " + found());
}

// list() and object() lower the depth again at their end. The limit keeps deeply nested input from
// exhausting the call stack.
void Scanner::begin(char c, const char* expected) {
  if (!take(c)) fail(std::string("expected ") + expected + ", found " + found());
  if (++depth_ > deepest) fail("nested too deeply");
}

// Neither skips white space nor checks what follows: of "truex" the "x" remains and fails as the
// next token.
bool Scanner::word(std::string_view word) {
  if (!std::string_view(at_, end_).starts_with(word)) return false;
  at_ += word.size();
  return true;
}

bool Scanner::boolean() {
  peek();
  if (word("true")) return true;
  if (word("false")) return false;
  fail(std::string("expected a flag, found ") + found());
}

std::string_view Scanner::text() {
  if (peek() != '"') fail(std::string("expected a text, found ") + found());
  // Without escapes the result points into the input and nothing is copied. The cast keeps UTF-8
  // bytes from 0x80 up from counting as negative, and so as control characters.
  auto* start = ++at_;
  while (at_ < end_ && *at_ != '"' && *at_ != '\\' && static_cast<std::uint8_t>(*at_) >= ' ') at_++;
  if (at_ < end_ && *at_ == '"') return {start, at_++};
  // Control characters and a missing end also lead here, where they are reported.
  return escapedText(start);
}

std::string_view Scanner::escapedText(const char* start) {
  scratch_.assign(start, at_);
  while (at_ < end_ && *at_ != '"') {
    if (static_cast<std::uint8_t>(*at_) < ' ') fail("a text that does not end on its line");
    if (*at_ != '\\') {
      scratch_ += *at_++;
      continue;
    }
    // This leaves the loop, not the switch; the check below then reports the missing end.
    if (++at_ == end_) break;
    switch (char c = *at_++) {
      case 'n': scratch_ += '\n'; break;
      case 't': scratch_ += '\t'; break;
      case 'r': scratch_ += '\r'; break;
      case 'b': scratch_ += '\b'; break;
      case 'f': scratch_ += '\f'; break;
      case '"':
      case '\\':
      case '/': scratch_ += c; break;
      case 'u': append(hexadecimal()); break;
      default: fail("a character after '\\' that has no meaning");
    }
  }
  if (at_ == end_) fail("a text without its end");
  at_++;
  return scratch_;
}

std::uint32_t Scanner::hexadecimal() {
  std::uint32_t value = 0;
  for (int i = 0; i < 4; i++, at_++) {
    int digit = at_ < end_ ? hexadecimalDigit(*at_) : -1;
    if (digit < 0) fail("expected four hexadecimal digits after '\\u'");
    value = value * 16 + static_cast<std::uint32_t>(digit);
  }
  return value;
}

// Appends a character as UTF-8. JSON writes characters beyond 0xFFFF as two halves; a half that stands alone
// becomes U+FFFD.
void Scanner::append(std::uint32_t character) {
  constexpr std::uint32_t unreadable = 0xFFFD;
  if (character >= 0xD800 && character < 0xDC00) {
    // Remembers the position, so that an escape that is no second half is read again as a
    // character of its own.
    auto* after = at_;
    std::uint32_t low = word("\\u") ? hexadecimal() : 0;
    if (low >= 0xDC00 && low < 0xE000) {
      character = 0x10000 + ((character - 0xD800) << 10) + (low - 0xDC00);
    } else {
      at_ = after;
      character = unreadable;
    }
  } else if (character >= 0xDC00 && character < 0xE000) {
    character = unreadable;
  }
  auto add = [&](std::uint32_t byte) { scratch_ += static_cast<char>(byte); };
  if (character < 0x80) {
    add(character);
  } else if (character < 0x800) {
    // 0xE9 becomes the bytes C3 A9.
    add(0xC0 | character >> 6);
    add(0x80 | (character & 63));
  } else {
    // Three and four bytes differ only in their start: 0x20AC becomes E2 82 AC.
    if (character < 0x10000) {
      add(0xE0 | character >> 12);
    } else {
      add(0xF0 | character >> 18);
      add(0x80 | (character >> 12 & 63));
    }
    add(0x80 | (character >> 6 & 63));
    add(0x80 | (character & 63));
  }
}

std::string_view Scanner::number() {
  peek();
  auto* start = at_;
  // A local position, so the cursor moves only once the whole number is valid.
  auto* at = at_;
  if (at < end_ && *at == '-') at++;
  if (!isDigit(at, end_)) fail(std::string("expected a number, found ") + found());
  // A leading zero stands alone: "012" yields "0", and the "12" left over fails as the next token.
  at = *at == '0' ? at + 1 : digits(at, end_);
  if (at < end_ && *at == '.') {
    if (!isDigit(++at, end_)) fail("a number without digits after its point");
    at = digits(at, end_);
  }
  if (at < end_ && (*at == 'e' || *at == 'E')) {
    at++;
    if (at < end_ && (*at == '+' || *at == '-')) at++;
    if (!isDigit(at, end_)) fail("a number without digits in its exponent");
    at = digits(at, end_);
  }
  at_ = at;
  return {start, at};
}

// Checks the grammar like value(), but not whether numbers are in range.
void Scanner::skip() {
  switch (peek()) {
    case '"': text(); return;
    case '{': object([&](std::string_view) { skip(); }); return;
    case '[': list([&] { skip(); }); return;
    case 't':
    case 'f': boolean(); return;
    default:
      if (!takeNull()) number();
  }
}

engine::Json Scanner::value() {
  using engine::Json;
  auto next = peek();
  // Taken after peek() has passed the white space and before the content is read, so it is the
  // line where the value begins.
  auto where = line();
  auto json = [&]() -> Json {
    switch (next) {
      case '"': return text();
      case '{': {
        engine::Map<Json> members = engine::noItems;
        object([&](std::string_view key) { members[key] = value(); });  // of two with one key the last counts
        return members;
      }
      case '[': {
        engine::List<Json> elements = engine::noItems;
        list([&] { elements.push_back(value()); });
        return elements;
      }
      case 't':
      case 'f': return boolean();
      default: {
        if (takeNull()) return {};
        auto digits = number();
        std::int64_t whole;
        // An integer has no negative zero, so "-0" goes on to be read as a double, as does what
        // parseWhole() declines.
        if (digits != "-0" && parseWhole(digits, whole)) return whole;
        double number;
        if (!parseNumber(digits, number)) fail("a number out of range");
        return number;
      }
    }
  }();
  json.setLine(where);
  return json;
}

void Scanner::finish() {
  // peek() returns 0 for a zero byte too; comparing positions tells that from the end.
  if (peek() || at_ < end_) fail("text after the end of the value");
}

const char* Scanner::found() {
  switch (peek()) {
    case '"': return "a text";
    case '{': return "an object";
    case '[': return "a list";
    case 't':
    case 'f': return "a flag";
    case 'n': return "null";
    case '\0': return at_ < end_ ? "a zero byte" : "the end";
    case '-': return "a number";
    default: return isDigit(at_, end_) ? "a number" : "something that is no value";
  }
}

std::uint32_t Scanner::line() {
  // Counts only what was passed since the last call, so asking for each value's line stays cheap.
  // The cursor must not lie before counted_.
  line_ += static_cast<std::uint32_t>(std::count(counted_, at_, '\n'));
  counted_ = at_;
  return line_;
}

void Scanner::fail(const std::string& what) { failAt(place, what, line()); }

}  // namespace reflect
