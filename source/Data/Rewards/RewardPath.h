#pragma once

namespace Tessarin {

// The collections and loot tables above a reward that is being visited. If content contains itself, visiting
// it would never end, so a collection or table that is already on the path is treated as missing.
//
//   if (const auto* table = path.UnlessOpen(tables.find(id))) Walk(*table, path.Into(table));
class RewardPath {
 public:
  RewardPath() = default;

  // The new path refers to this one and must not outlive it.
  RewardPath Into(const void* container) const { return {this, container}; }

  template <class Container>
  const Container* UnlessOpen(const Container* container) const {
    for (const RewardPath* step = this; step; step = step->_outer)
      if (step->_container == container) return nullptr;
    return container;
  }

 private:
  RewardPath(const RewardPath* outer, const void* container) : _outer(outer), _container(container) {}

  const RewardPath* _outer = nullptr;
  const void* _container = nullptr;
};

}  // namespace Tessarin
