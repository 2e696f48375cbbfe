#pragma once
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <typeinfo>
#include <utility>

namespace engine {

// Base of every object that a Ref can point to: scene objects, components, services. Main thread only; other
// threads work with values.
class Tracked {
 public:
  Tracked() : life_(new Life) {}
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked();

  bool alive() const noexcept { return life_->alive; }

 protected:
  void expire() noexcept { life_->alive = false; }  // From now on every Ref to this object reads null.

 private:
  template <class T>
  friend class Ref;
  struct Life {
    std::uint32_t references = 1;
    bool alive = true;
  };
  static void drop(Life* life) noexcept {
    if (life && --life->references == 0) free(life);
  }
  static void free(Life* life) noexcept;
  Life* life_;
};

[[noreturn]] void throwMissingObject(const std::type_info& type);
[[noreturn]] void throwUntrackedObject(const std::type_info& type);

// Points to an object that somebody else owns, and reads as null once it is destroyed. Using a null one
// throws. Check it again after every wait: `if (Hero* hero = target_.get()) hero->heal(5);`
// T may also be an interface, as long as the objects behind it are Tracked.
template <class T>
class Ref {
 public:
  Ref() noexcept = default;
  Ref(std::nullptr_t) noexcept {}
  Ref(T* object) : Ref(object, lifeOf(object)) {}
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(U* object) : Ref(object, lifeOf(object)) {}
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(const Ref<U>& other) noexcept : Ref(other.get(), other.get() ? other.life_ : nullptr) {}
  Ref(const Ref& other) noexcept : Ref(other.object_, other.life_) {}
  Ref(Ref&& other) noexcept
      : object_(std::exchange(other.object_, nullptr)), life_(std::exchange(other.life_, nullptr)) {}
  Ref& operator=(Ref other) noexcept {
    std::swap(object_, other.object_);
    std::swap(life_, other.life_);
    return *this;
  }
  ~Ref() { Tracked::drop(life_); }

  // (The static analyser misses that alive turns false with the object.)
  [[clang::suppress]] T* get() const noexcept { return life_ && life_->alive ? object_ : nullptr; }
  T* operator->() const {
    if (!life_ || !life_->alive) [[unlikely]]
      throwMissingObject(typeid(T));
    return object_;
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const noexcept { return get() != nullptr; }

  friend bool operator==(const Ref& a, const Ref& b) noexcept { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) noexcept { return a.get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) noexcept { return !a.get(); }

 private:
  template <class U>
  friend class Ref;
  Ref(T* object, Tracked::Life* life) noexcept : object_(object), life_(life) {
    if (life_) ++life_->references;
  }
  template <class U>
  static Tracked::Life* lifeOf(U* object) {
    if (!object) return nullptr;
    if constexpr (std::derived_from<U, Tracked>) {
      return static_cast<const Tracked*>(object)->life_;
    } else {
      auto* tracked = dynamic_cast<const Tracked*>(object);
      if (!tracked) throwUntrackedObject(typeid(*object));
      return tracked->life_;
    }
  }
  T* object_ = nullptr;
  Tracked::Life* life_ = nullptr;
};

}  // namespace engine
