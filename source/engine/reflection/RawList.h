#pragma once
#include <cstddef>
#include <cstdint>
#include <new>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

// The functions with which a container handles its elements. Where one is null, copying the bytes is enough.
struct Ops {
  std::uint32_t size;  // The distance in bytes from one element to the next.
  // In a map, each element begins with its key, and the value follows at this offset.
  std::uint32_t valueAt = 0;
  void (*construct)(void*) = nullptr;
  void (*destroy)(void*) = nullptr;
  // Moves an element into raw memory, and ends the life of the source.
  void (*move)(void* to, void* from) = nullptr;
};

template <class T>
constexpr Ops makeOps() {
  static_assert(alignof(T) <= 16, "containers of records hold no over-aligned elements");
  Ops ops{.size = sizeof(T), .construct = [](void* at) { new (at) T{}; }};
  if constexpr (!std::is_trivially_copyable_v<T>) {
    ops.destroy = [](void* at) { static_cast<T*>(at)->~T(); };
    ops.move = [](void* to, void* from) {
      new (to) T(std::move(*static_cast<T*>(from)));
      static_cast<T*>(from)->~T();
    };
  }
  return ops;
}
template <class T>
constinit const inline Ops opsOf = makeOps<T>();
template <class T>
constexpr Ops makeEntryOps() {  // The layout is that of struct { Text key; T value; }.
  struct Entry {
    void* key;
    alignas(T) char value[sizeof(T)];
  };
  auto ops = makeOps<T>();
  ops.size = sizeof(Entry);
  ops.valueAt = offsetof(Entry, value);
  return ops;
}
template <class T>
constinit const inline Ops entryOpsOf = makeEntryOps<T>();
template <class T>
constexpr inline auto copyOf = +[](void* to, const void* from) { new (to) T(*static_cast<const T*>(from)); };

// The work of List, done once for all element types: elements in one block of memory, or nothing at all
// ("absent"). It is as large as one pointer.
class RawList {
 public:
  RawList() noexcept = default;
  RawList(RawList&& other) noexcept : at_(std::exchange(other.at_, nullptr)) {}
  RawList& operator=(RawList&&) = delete;
  void swap(RawList& other) noexcept { std::swap(at_, other.at_); }

  bool present() const { return at_ != nullptr; }
  std::size_t size() const { return at_ ? at_->count : 0; }
  char* elements() const { return at_ ? reinterpret_cast<char*>(at_) + sizeof(Header) : nullptr; }

  void makePresent();
  void reserve(std::size_t count, const Ops&);
  // Returns raw memory behind the last element. After it is filled, count() makes it the new last element.
  void* next(const Ops&);
  void count() { at_->count++; }
  void* append(const Ops&);  // Returns a new element with its default value.
  void remove(std::size_t index, std::size_t count, const Ops&);
  void release(const Ops&);  // Frees the elements and makes the list absent again.
  void copy(const RawList& from, const Ops&, void (*copy)(void* to, const void* from));

 protected:
  struct alignas(16) Header {
    std::uint32_t count, room;
  };
  void resize(std::size_t room, const Ops&);

  Header* at_ = nullptr;
};

// The work of Map: each element begins with its key, a Text. A large map also has a hash index behind the
// elements.
class RawMap : public RawList {
 public:
  void* find(std::string_view key, const Ops&) const;  // Returns the value, or null.
  void* append(std::string_view key, const Ops&);      // The key must not exist yet.
  void* findOrAppend(std::string_view key, const Ops&);
  // Resets the key's value to its default, adding the key if needed.
  void* renew(std::string_view key, const Ops&);
  void remove(std::size_t index, const Ops&);
  void copy(const RawMap& from, const Ops&, void (*copy)(void* to, const void* from));

  static std::size_t indexSize(std::size_t room) { return room > 8 ? room * 2 : 0; }

 private:
  void enter(std::uint32_t element, const Ops&);
  void reindex(const Ops&);
};

[[noreturn]] void throwNoElement(std::size_t index, std::size_t size);
[[noreturn]] void throwNoElement(std::string_view key);

}  // namespace engine
