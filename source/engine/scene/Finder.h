#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Is shown one component after the other, until it says that it has what it looks for.
class Finder {
 public:
  virtual bool see(Component& component) = 0;

 protected:
  ~Finder() = default;
};

template <class T>
struct FindFirst final : Finder {
  T* found = nullptr;
  bool see(Component& component) override {
    found = dynamic_cast<T*>(&component);
    return found;
  }
};

template <class T>
struct FindAll final : Finder {
  std::vector<T*> found;
  bool see(Component& component) override {
    if (auto* match = dynamic_cast<T*>(&component)) found.push_back(match);
    return false;
  }
};

}  // namespace engine
