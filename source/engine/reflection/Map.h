#pragma once
#include "engine/reflection/List.h"
#include "engine/reflection/Text.h"

namespace engine {

// Values by text key, in the order in which they came, or nothing at all ("absent").
//
//   if (auto* hero = characters.find(id)) …      null when there is none
//   characters.at(id)                            throws NotFoundError when there is none
//   characters[id] = …                           adds it when there is none
//   for (auto& [id, hero] : characters) …
template <class T>
class Map {
 public:
  struct Entry {
    const Text key;
    T value;
  };
  struct Item {  // For initialiser lists.
    std::string_view key;
    T value;
  };
  using value_type = Entry;
  using iterator = Entry*;
  using const_iterator = const Entry*;

  Map() noexcept = default;
  Map(NoItems) { raw_.makePresent(); }
  Map(std::initializer_list<Item> items) : Map(noItems) {
    for (auto& item : items) (*this)[item.key] = item.value;
  }
  Map(const Map& other) : Map() { raw_.copy(other.raw_, entryOpsOf<T>, copyOf<T>); }
  Map(Map&& other) noexcept = default;
  Map& operator=(Map other) noexcept {
    raw_.swap(other.raw_);
    return *this;
  }
  ~Map() {
    if (raw_.present()) raw_.release(entryOpsOf<T>);
  }

  bool present() const { return raw_.present(); }
  bool empty() const { return raw_.size() == 0; }
  std::size_t size() const { return raw_.size(); }
  Entry* begin() { return reinterpret_cast<Entry*>(raw_.elements()); }
  Entry* end() { return begin() + size(); }
  const Entry* begin() const { return reinterpret_cast<const Entry*>(raw_.elements()); }
  const Entry* end() const { return begin() + size(); }

  T* find(std::string_view key) { return static_cast<T*>(raw_.find(key, entryOpsOf<T>)); }
  const T* find(std::string_view key) const { return static_cast<const T*>(raw_.find(key, entryOpsOf<T>)); }
  bool contains(std::string_view key) const { return find(key) != nullptr; }
  T& at(std::string_view key) { return const_cast<T&>(std::as_const(*this).at(key)); }
  const T& at(std::string_view key) const {
    auto* value = find(key);
    if (!value) throwNoElement(key);
    return *value;
  }
  T& operator[](std::string_view key) { return *static_cast<T*>(raw_.findOrAppend(key, entryOpsOf<T>)); }

  bool erase(std::string_view key) {
    auto* value = reinterpret_cast<char*>(find(key));
    if (value) raw_.remove((value - raw_.elements()) / sizeof(Entry), entryOpsOf<T>);
    return value != nullptr;
  }
  void clear() { *this = noItems; }

  // The same keys with equal values, in any order. An absent map equals an empty one.
  friend bool operator==(const Map& a, const Map& b) {
    return a.size() == b.size() && std::all_of(a.begin(), a.end(), [&](auto& entry) {
             auto* other = b.find(entry.key);
             return other && *other == entry.value;
           });
  }

 private:
  RawMap raw_;
};

}  // namespace engine
