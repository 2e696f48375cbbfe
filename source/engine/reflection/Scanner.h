#pragma once
#include "engine/reflection/Json.h"
#include "engine/reflection/Place.h"

namespace reflect {

// Reads JSON text value by value. Anything that the JSON grammar doesn't allow throws a FormatError with the
// place and the line.
class Scanner {
 public:
  explicit Scanner(std::string_view text);

  char peek() {  // Returns the first character of the next token; 0 at the end.
    while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\t' || *at_ == '\r')) at_++;
    return at_ < end_ ? *at_ : '\0';
  }
  bool take(char c) {
    if (peek() != c) return false;
    at_++;
    return true;
  }
  void expect(char c);

  bool isText() { return peek() == '"'; }
  bool isNumber() { return peek() == '-' || (peek() >= '0' && peek() <= '9'); }
  bool isFlag() { return peek() == 't' || peek() == 'f'; }
  bool takeNull() { return peek() == 'n' && word("null"); }
  bool boolean();
  std::string_view text();    // Valid until the next call.
  std::string_view number();  // Returns the characters of the number, which follow the JSON grammar.

  engine::Json value();
  void skip();
  void finish();  // Throws when anything but white space follows.

  // These two call `each` before each element, or before each member's value, which it must read. A key is
  // valid during its call.
  template <class Each>
  void list(Each each) {
    begin('[', "a list");
    if (!take(']')) {
      Place here{place};
      place = &here;
      do {
        each();
        here.index++;
      } while (take(','));
      place = here.parent;
      expect(']');
    }
    depth_--;
  }
  template <class Each>
  void object(Each each) {
    begin('{', "an object");
    if (!take('}')) {
      Place here{place};
      do {
        std::string unescaped;
        here.key = text();
        if (here.key.data() == scratch_.data()) here.key = unescaped = here.key;
        expect(':');
        place = &here;
        each(here.key);
        place = here.parent;
      } while (take(','));
      expect('}');
    }
    depth_--;
  }

  const char* found();   // Describes the next token, for error messages.
  std::uint32_t line();  // Counted from 1.
  [[noreturn]] void fail(const std::string& what);

  const Place* place = nullptr;

 private:
  void begin(char c, const char* expected);
  bool word(std::string_view word);
  std::string_view escapedText(const char* start);
  std::uint32_t hexadecimal();
  void append(std::uint32_t character);

  const char* at_;
  const char* end_;
  const char* counted_;  // line_ is the line of this position.
  std::uint32_t line_ = 1;
  int depth_ = 0;
  std::string scratch_;
};

}  // namespace reflect
