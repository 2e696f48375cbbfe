#pragma once
#include <concepts>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

// Is shown one component after the other, until it says that it has what it looks for.
class Finder {
 public:
  virtual bool see(Component& component) = 0;

 protected:
  ~Finder() = default;
};

template <class T>
T* componentAs(Component& component) {
  static_assert(!std::derived_from<T, Transform>, "a transform is no component: every object has its own");
  return dynamic_cast<T*>(&component);
}

template <class T>
struct FindFirst final : Finder {
  T* found = nullptr;
  bool see(Component& component) override {
    found = componentAs<T>(component);
    return found;
  }
};

template <class T>
struct FindAll final : Finder {
  std::vector<T*> found;
  bool see(Component& component) override {
    if (T* match = componentAs<T>(component)) found.push_back(match);
    return false;
  }
};

}  // namespace engine
