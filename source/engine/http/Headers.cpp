/*
 * Holds header lines in a vector and compares names without regard to case. Lines set by the
 * program pass a check that throws, while lines received from a server are parsed and refused with
 * false.
 */
#include "engine/http/Headers.h"

namespace engine {
namespace {

// Changes ASCII letters only, so the result does not depend on the locale.
char lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; }

bool sameName(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, lower, lower); }

bool breaksLine(std::string_view value) {
  // The length is given because a plain literal would end at its null character, which would then
  // go unnoticed.
  return value.find_first_of(std::string_view("\r\n\0", 3)) != value.npos;
}

Headers::Line checkedLine(std::string_view name, std::string_view value) {
  if (!isHttpToken(name)) throw ArgumentError("this is no name for an HTTP header");
  if (breaksLine(value)) {
    throw ArgumentError(
        std::string("the HTTP header ").append(name).append(" has a line break in its value"));
  }
  return {std::string(name), std::string(value)};
}

}  // namespace

Headers::Headers(std::initializer_list<Line> lines) {
  for (const auto& [name, value] : lines) add(name, value);
}

void Headers::set(std::string_view name, std::string_view value) {
  // Checked before the removal, so that a refused value leaves the old lines in place.
  Line line = checkedLine(name, value);
  remove(name);
  lines_.push_back(std::move(line));
}

void Headers::add(std::string_view name, std::string_view value) {
  lines_.push_back(checkedLine(name, value));
}

bool Headers::addLine(std::string_view line) {
  const std::size_t colon = line.find(':');
  if (colon == line.npos || !isHttpToken(line.substr(0, colon)) || breaksLine(line)) return false;
  // In "Age:  5 " the colon is at 3, and first and last are both 6, which gives "5". With nothing
  // but blanks after the colon, first is npos and the value is empty.
  const std::size_t first = line.find_first_not_of(" \t", colon + 1), last = line.find_last_not_of(" \t");
  lines_.emplace_back(line.substr(0, colon), first == line.npos ? "" : line.substr(first, last + 1 - first));
  return true;
}

void Headers::remove(std::string_view name) {
  std::erase_if(lines_, [&](const Line& line) { return sameName(line.first, name); });
}

// The pointer leads into the vector, so it holds only until the lines change.
const std::string* Headers::find(std::string_view name) const {
  auto line = std::ranges::find_if(lines_, [&](const Line& one) { return sameName(one.first, name); });
  return line == lines_.end() ? nullptr : &line->second;
}

bool isHttpToken(std::string_view text) {
  constexpr std::string_view signs =
      "!#$%&'*+-.^_`|~0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
  return !text.empty() && text.find_first_not_of(signs) == text.npos;
}

}  // namespace engine
