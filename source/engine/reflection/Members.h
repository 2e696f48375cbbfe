#pragma once
#include "engine/reflection/Bind.h"
#include "engine/reflection/Required.h"

// Gets the members of a plain struct from the compiler. Nothing here runs: the types go into the struct's
// descriptor, and the names into one text that is split when the type is first used (RecordPlan.cpp).
namespace reflect {

// Converts to any type, so that the compiler can count how many members a struct can be made from.
struct Anything {
  template <class T>
  operator T() const {
    __builtin_trap();  // Never called.
  }
};
template <class T, std::size_t... I>
constexpr bool takes(std::index_sequence<I...>) {
  return requires { T{((void)I, Anything{})...}; };
}
template <class T, std::size_t N>
consteval std::size_t countUp() {
  if constexpr (takes<T>(std::make_index_sequence<N + 1>{})) {
    return countUp<T, N + 1>();
  } else {
    return N;
  }
}
template <class T, std::size_t N>
consteval std::size_t countDown() {
  if constexpr (takes<T>(std::make_index_sequence<N>{})) {
    return N;
  } else {
    return countDown<T, N - 1>();
  }
}
// Searches upwards or downwards from a guess based on the struct's size.
template <class T>
consteval std::size_t countMembers() {
  constexpr auto guess = (sizeof(T) + 7) / 8;
  if constexpr (takes<T>(std::make_index_sequence<guess>{})) {
    return countUp<T, guess>();
  } else {
    return countDown<T, guess - 1>();
  }
}
template <class T>
inline constexpr std::size_t memberCount = countMembers<T>();

// An object that is never created or read: only the addresses of its members are taken, at compile time.
template <class T>
union Never {
  char none;
  T made;
  constexpr Never() : none{} {}
  constexpr ~Never() {}
};
template <class T>
inline constexpr Never<T> never;

template <auto... P>
consteval const char* textOf() {  // "… <&never.made.id, &never.made.amount>]"
  return __PRETTY_FUNCTION__;
}
template <class T, std::size_t... I>
consteval const char* memberNames(std::index_sequence<I...>) {
  constexpr auto slots = Bind<sizeof...(I)>::of(never<T>.made);
  return textOf<slots.at[I]...>();
}
template <std::size_t N>
struct Types {
  const Type* types[N];
};
template <class T, std::size_t... I>
consteval Types<sizeof...(I)> memberTypesOf(std::index_sequence<I...>) {
  auto slots = Bind<sizeof...(I)>::of(never<T>.made);
  return {{slots.types[I]...}};
}
template <class T>
inline constexpr auto memberTypes = memberTypesOf<T>(std::make_index_sequence<memberCount<T>>{});

// A struct that derives from another one lists its own members, since nobody can bind those alone:
//   using Fields = reflect::Derived<Cost, &Reward::itemSpecificData, &Reward::tags>;
// Forgetting one, or the whole line, does not compile.
template <class Base, auto... Members>
struct Derived {};

struct OwnMembers {
  const char* names;
  std::vector<const Type*> types;
  std::vector<std::uint32_t> offsets;

  template <class T, class M>
  void add(M T::* member) {
    std::ptrdiff_t offset;  // A pointer to a member consists of just its offset.
    static_assert(sizeof offset == sizeof member);
    __builtin_memcpy(&offset, &member, sizeof offset);
    types.push_back(&Of<M>::type);
    offsets.push_back(static_cast<std::uint32_t>(offset));
  }
};
template <auto... Members>
void listOwn(OwnMembers& own) {
  own.names = textOf<Members...>();
  (own.add(Members), ...);
}

template <class T, class M>
std::type_identity<T> ownerOf(M T::*);
template <class T, class Base, auto... Members>
constexpr void describeDerived(Type& type, Derived<Base, Members...>) {
  static_assert(memberCount<T> == 1 + sizeof...(Members) &&
                    (std::is_same_v<decltype(ownerOf(Members)), std::type_identity<T>> && ...),
                "Fields must list every member of the derived struct, and its base");
  type.base = &Of<Base>::type;
  type.listOwn = listOwn<Members...>;
}

template <class T>
  requires std::is_class_v<T>
constexpr Type describe(Tag<T>) {
  static_assert(std::is_aggregate_v<T>,
                "a record is a plain struct, made of the types that RECIPES.md names");
  auto type = plainType<T>(Kind::Record);
  if constexpr (requires { typename T::Fields; }) {
    describeDerived<T>(type, typename T::Fields{});
  } else if constexpr (memberCount<T> > 0) {
    type.names = memberNames<T>(std::make_index_sequence<memberCount<T>>{});
    type.members = memberTypes<T>.types;
    type.memberCount = memberCount<T>;
  }
  if constexpr (requires { T::renamed; }) {
    type.renamed = T::renamed;
    type.renamedCount = std::size(T::renamed);
  }
  return type;
}

template <class T>
constexpr Type describe(Tag<engine::Required<T>>) {
  auto type = describe(Tag<typename engine::Required<T>::Value>{});
  type.required = true;
  return type;
}

// The names of an enumeration's values. The compiler writes "(Color)7" for a value that has no name, so all
// values from -1 to 63 and the single bits above are tried.
constexpr std::size_t triedValues(std::size_t size) { return 65 + 8 * std::min<std::size_t>(size, 4) - 6; }
constexpr std::int64_t triedValue(std::size_t i) {
  return i < 65 ? static_cast<std::int64_t>(i) - 1 : std::int64_t{1} << (i - 59);
}
template <class E, std::size_t... I>
consteval const char* enumeratorNames(std::index_sequence<I...>) {
  return textOf<static_cast<E>(triedValue(I))...>();
}
template <class E>
  requires std::is_enum_v<E>
constexpr Type describe(Tag<E>) {
  using Number = std::underlying_type_t<E>;
  static_assert(!std::is_convertible_v<E, Number>, "an enumeration in a record must be an enum class");
  auto type = plainType<E>(Kind::Enumeration);
  type.isSigned = std::is_signed_v<Number>;
  type.names = enumeratorNames<E>(std::make_index_sequence<triedValues(sizeof(E))>{});
  return type;
}

}  // namespace reflect
