#pragma once
#include <optional>
#include <type_traits>
#include <utility>

namespace engine {

// A member that must be given: reading a document without it fails. It is used like a T.
template <class T>
struct Required : T {
  using Value = T;
  using T::T;
  Required() = default;
  Required(T value) : T(std::move(value)) {}
};

// A number or flag is used like a std::optional, because it has no other way to be absent.
template <class T>
  requires(!std::is_class_v<T>)
struct Required<T> : std::optional<T> {
  using Value = std::optional<T>;
  Required() = default;
  Required(T value) : Value(value) {}
};

}  // namespace engine
