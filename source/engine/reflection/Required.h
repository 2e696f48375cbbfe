#pragma once
#include <optional>
#include <type_traits>

namespace engine {

// A record's member that must be given: a document without it can't be read. It is used like a T; a number or
// flag is used like a std::optional of it, since it has no other way to be absent.
template <class T>
struct Required : std::conditional_t<std::is_class_v<T>, T, std::optional<T>> {
  using Value = std::conditional_t<std::is_class_v<T>, T, std::optional<T>>;

  using Value::Value;
  Required() = default;
  Required(T value) : Value(std::move(value)) {}
  Required& operator=(T value) {
    Value::operator=(std::move(value));
    return *this;
  }
};

}  // namespace engine
