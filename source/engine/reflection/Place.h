#pragma once

namespace reflect {

// Where in a document a reader is, for its error messages. Stands on the stack of the functions that go down.
struct Place {
  const Place* parent = nullptr;
  std::string_view key;
  std::size_t index = 0;

  std::string text() const {  // "/rewards/2/id"
    return (parent ? parent->text() : "") + "/" + (key.data() ? std::string(key) : std::to_string(index));
  }
};

// Throws a FormatError: "/rewards/2/id: expected a text, found a number (line 7)". Line 0 is not known.
[[noreturn]] void failAt(const Place*, const std::string& what, std::uint32_t line);
// The same for an error from inside the value at a place: a place in its message is appended, and its line is kept.
[[noreturn]] void failInside(const std::string& place, const std::string& message, std::uint32_t line);

// Deeper documents are refused before they exhaust the stack.
inline constexpr int deepest = 200;

}  // namespace reflect
