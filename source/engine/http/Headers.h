#pragma once

namespace engine {

// The header lines of an HTTP message, in order. Names are found in any letter case, because the same server
// may answer "Date" or "date", depending on what lies in between.
class Headers {
 public:
  using Line = std::pair<std::string, std::string>;

  Headers() = default;
  Headers(std::initializer_list<Line> lines);

  // set() replaces the values of that name, add() keeps them. Both throw ArgumentError for a name that is no
  // HTTP token, and for a value with a line break, which could smuggle in further headers.
  void set(std::string_view name, std::string_view value);
  void add(std::string_view name, std::string_view value);
  void remove(std::string_view name);
  void clear() { lines_.clear(); }

  // Adds a line such as "Name: value" of a message from outside. Returns false when it is no such line.
  [[nodiscard]] bool addLine(std::string_view line);

  // Returns the first value of that name, or null.
  const std::string* find(std::string_view name) const;

  auto begin() const { return lines_.begin(); }
  auto end() const { return lines_.end(); }
  bool empty() const { return lines_.empty(); }

 private:
  std::vector<Line> lines_;
};

// Whether the text can be a method or the name of a header: letters, digits and some signs, at least one.
bool isHttpToken(std::string_view text);

}  // namespace engine
