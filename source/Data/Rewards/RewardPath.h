#pragma once

namespace Tessarin {

// The collections and loot tables through which a walk has come down to a reward. Content in which one contains itself
// would never come to an end, so one that is on the path already counts as missing.
//
//   if (const auto* table = path.UnlessOpen(tables.find(id))) Walk(*table, path.Into(table));
class RewardPath {
 public:
  RewardPath() = default;

  // The longer path looks at this one, so it must not outlive it.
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
