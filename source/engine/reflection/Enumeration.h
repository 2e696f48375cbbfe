#pragma once
#include "engine/reflection/Members.h"

// The names of an enum class's values, as the compiler knows them: of the values from -1 to 63 and of the
// single bits above.
//
//   reflect::nameOf(Step::Boot)                "Boot"; empty for a value without a name
//   reflect::valueOf<Step>("boot")             Step::Boot; nullopt when there is no such name
//   for (auto& step : reflect::valuesOf<Step>()) … step.name, step.value
namespace reflect {

struct Enumerator {
  std::string_view name;
  std::int64_t value;
};

// The same by descriptor. An exact name comes before one that differs in letter case; "A, B" combines the
// bits of both.
std::span<const Enumerator> enumerators(const Type&);
std::string_view enumeratorName(const Type&, std::int64_t value);
std::optional<std::int64_t> enumeratorValue(const Type&, std::string_view name);

template <class E>
std::string_view nameOf(E value) {
  return enumeratorName(typeOf<E>(), static_cast<std::int64_t>(value));
}
template <class E>
std::optional<E> valueOf(std::string_view name) {
  auto value = enumeratorValue(typeOf<E>(), name);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}
template <class E>
std::span<const Enumerator> valuesOf() {
  return enumerators(typeOf<E>());
}

}  // namespace reflect
