#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The enabled components of one kind, for a step of the frame that works on them, in the order in which they
// were enabled. They add themselves in onEnabled and remove themselves in onDisabled.
template <std::derived_from<Component> T>
class EnabledList {
 public:
  void add(T& component) { members_.emplace_back(&component); }
  void remove(const T& component) { std::erase(members_, &component); }

  // Components that are added during the visit wait for the next one; removed ones are left out.
  template <class Visit>
  void forEach(Visit visit) const {
    for (const Ref<T>& member : std::vector(members_))
      if (member && member->activeAndEnabled()) std::invoke(visit, *member);
  }

 private:
  std::vector<Ref<T>> members_;
};

}  // namespace engine
