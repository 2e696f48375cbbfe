/*
 * Sets or clears flags by calculating with the underlying integers of an enumeration.
 */
#pragma once
#include <type_traits>

// For enumerations whose values are flags.
namespace Aldoran::Utils::Enum {

template <class E>
  requires std::is_enum_v<E>
constexpr E WithFlag(E value, E flag, bool set) {
  const auto bits = static_cast<std::underlying_type_t<E>>(value);
  const auto flagBits = static_cast<std::underlying_type_t<E>>(flag);
  // Clearing 4 in 5 gives 1. A flag of several bits is set or cleared as a whole.
  return static_cast<E>(set ? bits | flagBits : bits & ~flagBits);
}

template <class E>
constexpr E WithoutFlag(E value, E flag) {
  return WithFlag(value, flag, false);
}

}  // namespace Aldoran::Utils::Enum
