#pragma once
#include <map>

namespace backend {

// Files that are published together.
struct Edition {
  std::string name;
  std::map<std::string, std::string, std::less<>> texts;

  // The files of a folder that have this ending, by their names without it. The name is a number, and another
  // one when any of them has changed.
  static Edition of(const std::string& folder, std::string_view ending);

  const std::string* find(std::string_view file) const;
};

}  // namespace backend
