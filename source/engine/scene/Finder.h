#pragma once
#include <concepts>

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

// Is shown one component after the other until it has found what it looks for.
class Finder {
 public:
  virtual bool see(Component& component) = 0;

 protected:
  ~Finder() = default;
};

// Remembers, for each class of components that it has met, whether it contains the wanted type and where. A
// dynamic_cast that fails takes ten times as long as a look in here, and most of a search's casts fail.
class CastCache {
 public:
  using Cast = void* (*)(Component&);

  void* cast(Component& component, Cast slowCast) {
    const std::type_info* type = &typeid(component);
    Slot& slot = slots_[reinterpret_cast<std::uintptr_t>(type) * hashFactor >> (64 - slotBits)];
    if (slot.type != type) [[unlikely]]
      slot = learn(component, slowCast);
    return slot.matches ? reinterpret_cast<char*>(&component) + slot.offset : nullptr;
  }

 private:
  struct Slot {
    const std::type_info* type = nullptr;
    std::int32_t offset = 0;
    bool matches = false;
  };
  static Slot learn(Component& component, Cast slowCast);

  static constexpr std::uint64_t hashFactor = 0x9e3779b97f4a7c15;
  static constexpr int slotBits = 8;
  Slot slots_[1 << slotBits];  // Classes that share a slot replace each other, which only costs time.
};

template <class T>
T* componentAs(Component& component) {
  static_assert(!std::derived_from<T, Transform>, "a transform is no component: every object has its own");
  using Plain = std::remove_const_t<T>;
  static constinit CastCache cache;
  return static_cast<T*>(
      cache.cast(component, [](Component& any) -> void* { return dynamic_cast<Plain*>(&any); }));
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
