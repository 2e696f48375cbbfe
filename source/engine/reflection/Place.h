#pragma once

namespace reflect {

// Where a reader is in a document, for its error messages. Each level of the reader has one on the stack.
struct Place {
  const Place* parent = nullptr;
  std::string_view key;
  std::size_t index = 0;

  std::string text() const {  // "/rewards/2/id"
    return (parent ? parent->text() : "") + "/" + (key.data() ? std::string(key) : std::to_string(index));
  }
};

// Throws a FormatError such as "/rewards/2/id: expected a text, found a number (line 7)". Line 0 means
// unknown.
[[noreturn]] void failAt(const Place*, const std::string& what, std::uint32_t line);
// The same for an error inside the value at this place. If its message begins with a place, that is appended
// to this one; its line is kept.
[[noreturn]] void failInside(const std::string& place, const std::string& message, std::uint32_t line);

// Documents with more levels are refused, because they could exhaust the stack.
inline constexpr int deepest = 200;

}  // namespace reflect
