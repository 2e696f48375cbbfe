#pragma once
#include <initializer_list>

#include "engine/reflection/RawList.h"

namespace engine {

// Makes a list or map that is present but empty: List<Cost> costs = noItems;
inline constexpr struct NoItems {
} noItems;

// Elements in a row, or nothing at all ("absent"), because documents distinguish an absent list from an empty
// one. It is used like a std::vector, costs one pointer, and compiles quickly.
//
//   for (auto& reward : rewards) …    nothing happens when it is absent
//   rewards[i]                        throws NotFoundError beyond the end
//   if (rewards.present()) …          there, though it may be empty
template <class T>
class List {
 public:
  using value_type = T;
  using iterator = T*;
  using const_iterator = const T*;

  List() noexcept = default;
  List(NoItems) { raw_.makePresent(); }
  List(std::initializer_list<T> items) : List(items.begin(), items.end()) {}
  template <std::input_iterator Iterator>
  List(Iterator first, Iterator last) : List(noItems) {
    for (; first != last; ++first) emplace_back(*first);
  }
  List(const List& other) : List() { raw_.copy(other.raw_, opsOf<T>, copyOf<T>); }
  List(List&& other) noexcept = default;
  List& operator=(List other) noexcept {
    raw_.swap(other.raw_);
    return *this;
  }
  ~List() {
    if (raw_.present()) raw_.release(opsOf<T>);
  }

  bool present() const { return raw_.present(); }
  bool empty() const { return raw_.size() == 0; }
  std::size_t size() const { return raw_.size(); }

  T* data() { return reinterpret_cast<T*>(raw_.elements()); }
  const T* data() const { return reinterpret_cast<const T*>(raw_.elements()); }
  T* begin() { return data(); }
  T* end() { return data() + size(); }
  const T* begin() const { return data(); }
  const T* end() const { return data() + size(); }

  T& operator[](std::size_t i) { return data()[checked(i)]; }
  const T& operator[](std::size_t i) const { return data()[checked(i)]; }
  T& front() { return (*this)[0]; }
  const T& front() const { return (*this)[0]; }
  T& back() { return (*this)[size() - 1]; }
  const T& back() const { return (*this)[size() - 1]; }

  void reserve(std::size_t count) { raw_.reserve(count, opsOf<T>); }
  void push_back(T item) {
    new (raw_.next(opsOf<T>)) T(std::move(item));
    raw_.count();
  }
  template <class... Arguments>
  T& emplace_back(Arguments&&... arguments) {
    push_back(T(std::forward<Arguments>(arguments)...));
    return end()[-1];
  }
  T* insert(const T* before, T item) {
    auto index = before - begin();
    push_back(std::move(item));
    std::rotate(begin() + index, end() - 1, end());
    return begin() + index;
  }
  T* erase(const T* item) { return erase(item, item + 1); }
  T* erase(const T* first, const T* last) {
    auto index = first - begin();
    raw_.remove(index, last - first, opsOf<T>);
    return begin() + index;
  }
  void pop_back() { erase(end() - 1); }
  void clear() { *this = noItems; }

  // Equal elements in the same order. An absent list equals an empty one.
  friend bool operator==(const List& a, const List& b) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end());
  }

 private:
  std::size_t checked(std::size_t i) const {
    if (i >= size()) throwNoElement(i, size());
    return i;
  }

  RawList raw_;
};

}  // namespace engine
