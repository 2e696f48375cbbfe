#pragma once
#include <deque>

namespace Tessarin {

// A stack that keeps only the newest elements, such as the screens to which a player can return. Its capacity
// is at least 1.
template <class T>
class ShiftingStack {
 public:
  explicit ShiftingStack(std::int32_t capacity) : _capacity(capacity) {
    if (capacity < 1) throw ArgumentError("A stack for " + std::to_string(capacity) + " elements");
  }

  std::int32_t GetCount() const { return static_cast<std::int32_t>(_elements.size()); }

  void Push(T element) {
    if (GetCount() == _capacity) _elements.pop_front();
    _elements.push_back(std::move(element));
  }
  T Pop() {
    if (_elements.empty()) throw StateError("Pop from an empty stack");
    T newest = std::move(_elements.back());
    _elements.pop_back();
    return newest;
  }
  void Clear() { _elements.clear(); }

 private:
  std::int32_t _capacity;
  std::deque<T> _elements;  // The oldest comes first.
};

}  // namespace Tessarin
