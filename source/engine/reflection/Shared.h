#pragma once
#include <concepts>
#include <cstdint>
#include <new>
#include <utility>

namespace engine {

// The work of Shared, done once for all types: a pointer to a value with a counter in front of it.
class RawShared {
 public:
  struct alignas(16) Count {
    std::uint32_t references = 1;
    void (*destroy)(Count*);
  };

  RawShared() noexcept = default;
  explicit RawShared(void* value) noexcept : value_(value) {}
  RawShared(const RawShared& other) noexcept : value_(other.value_) {
    if (value_) retain();
  }
  RawShared(RawShared&& other) noexcept : value_(std::exchange(other.value_, nullptr)) {}
  RawShared& operator=(RawShared other) noexcept {
    std::swap(value_, other.value_);
    return *this;
  }
  ~RawShared() {
    if (value_) release();
  }
  void* get() const { return value_; }

 private:
  void retain() const noexcept;
  void release() const noexcept;

  void* value_ = nullptr;
};

[[noreturn]] void throwAbsent();

// A record that several others share, or nothing at all. Copies point to the same record, which is destroyed
// with the last copy. It costs one pointer, and the record's type may be incomplete where it is only held.
//
//   reward.itemSpecificData = RewardMetaData{.groupId = "DNA"};
//   if (reward.itemSpecificData) use(reward.itemSpecificData->groupId);      -> throws StateError when it is
//   absent
template <class T>
class Shared {
 public:
  Shared() noexcept = default;
  Shared(std::nullptr_t) noexcept {}
  Shared(T value) : raw_(&(new Block{{.destroy = destroy}, std::move(value)})->value) {}
  // Converts from a derived record, whose base always stands at its beginning.
  template <class Derived>
    requires std::derived_from<Derived, T>
  Shared(const Shared<Derived>& other) noexcept : raw_(other.raw_) {}

  static Shared make() {  // With default values.
    Shared shared;
    shared.raw_ = RawShared(&(new Block{{.destroy = destroy}, {}})->value);
    return shared;
  }

  T* get() const { return static_cast<T*>(raw_.get()); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!raw_.get()) throwAbsent();
    return *get();
  }
  explicit operator bool() const { return raw_.get(); }
  // Compares the pointers, not the content.
  friend bool operator==(const Shared& a, const Shared& b) { return a.get() == b.get(); }

 private:
  template <class>
  friend class Shared;

  struct Block : RawShared::Count {
    T value;
  };
  static void destroy(RawShared::Count* count) { delete static_cast<Block*>(count); }

  RawShared raw_;
};

}  // namespace engine
