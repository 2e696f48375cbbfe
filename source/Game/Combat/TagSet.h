#pragma once

namespace Tessarin {

// The set of a character's tags, in the order in which they were added. There are so few that comparing all
// of them is faster than hashing one.
class TagSet {
 public:
  bool Contains(std::string_view tag) const { return std::ranges::find(_tags, tag) != _tags.end(); }
  void Add(std::string_view tag) {
    if (!Contains(tag)) _tags.emplace_back(tag);
  }
  void Remove(std::string_view tag) { std::erase(_tags, tag); }

 private:
  std::vector<std::string> _tags;
};

}  // namespace Tessarin
