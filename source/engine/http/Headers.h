#pragma once

namespace engine {

// The header lines of an HTTP message, in order. Look-up ignores the case of letters: one and the same server
// answers "Date" or "date", depending on what stands in between.
class Headers {
 public:
  using Line = std::pair<std::string, std::string>;

  Headers() = default;
  Headers(std::initializer_list<Line> lines);

  // set() replaces what stands under the name, add() leaves it. Both throw ArgumentError for a name that is
  // no HTTP token and for a value with a line break, which could smuggle in further headers.
  void set(std::string_view name, std::string_view value);
  void add(std::string_view name, std::string_view value);
  void remove(std::string_view name);
  void clear() { lines_.clear(); }

  // Adds "Name: value" as it stands in a message that came from outside; false when it is no such line.
  [[nodiscard]] bool addLine(std::string_view line);

  // The first value under the name, or null.
  const std::string* find(std::string_view name) const;

  auto begin() const { return lines_.begin(); }
  auto end() const { return lines_.end(); }
  bool empty() const { return lines_.empty(); }

 private:
  std::vector<Line> lines_;
};

// Methods and header names are tokens: letters, digits and some signs, at least one.
bool isHttpToken(std::string_view text);

}  // namespace engine
