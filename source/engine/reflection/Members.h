#pragma once
#include "engine/reflection/Required.h"
#include "engine/reflection/Type.h"

// How the compiler itself lists the members of a plain struct. Nothing here runs: the types go into the
// struct's descriptor, and the names into one text that is taken apart when the type is first used
// (RecordPlan.cpp).
namespace reflect {

// Converts to whatever a member needs, so that a struct "can be made" from as many of them as it has members.
struct Anything {
  template <class T>
  operator T() const {
    __builtin_trap();  // never called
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
template <class T>
consteval std::size_t countMembers() {  // tried upwards or downwards from a guess by the struct's size
  constexpr auto guess = (sizeof(T) + 7) / 8;
  if constexpr (takes<T>(std::make_index_sequence<guess>{})) {
    return countUp<T, guess>();
  } else {
    return countDown<T, guess - 1>();
  }
}
template <class T>
inline constexpr std::size_t memberCount = countMembers<T>();

// The members' types and addresses, by binding them all to names of their own. One case for each count.
template <std::size_t N>
struct Slots {
  const Type* types[N];
  const void* at[N];
};
template <class... M>
consteval Slots<sizeof...(M)> slots(const M&... members) {
  return {{&Of<M>::type...}, {&members...}};
}
template <std::size_t N>
struct Bind;
// clang-format off
#define REFLECT_NAMES_1 m1
#define REFLECT_NAMES_2 REFLECT_NAMES_1, m2
#define REFLECT_NAMES_3 REFLECT_NAMES_2, m3
#define REFLECT_NAMES_4 REFLECT_NAMES_3, m4
#define REFLECT_NAMES_5 REFLECT_NAMES_4, m5
#define REFLECT_NAMES_6 REFLECT_NAMES_5, m6
#define REFLECT_NAMES_7 REFLECT_NAMES_6, m7
#define REFLECT_NAMES_8 REFLECT_NAMES_7, m8
#define REFLECT_NAMES_9 REFLECT_NAMES_8, m9
#define REFLECT_NAMES_10 REFLECT_NAMES_9, m10
#define REFLECT_NAMES_11 REFLECT_NAMES_10, m11
#define REFLECT_NAMES_12 REFLECT_NAMES_11, m12
#define REFLECT_NAMES_13 REFLECT_NAMES_12, m13
#define REFLECT_NAMES_14 REFLECT_NAMES_13, m14
#define REFLECT_NAMES_15 REFLECT_NAMES_14, m15
#define REFLECT_NAMES_16 REFLECT_NAMES_15, m16
#define REFLECT_NAMES_17 REFLECT_NAMES_16, m17
#define REFLECT_NAMES_18 REFLECT_NAMES_17, m18
#define REFLECT_NAMES_19 REFLECT_NAMES_18, m19
#define REFLECT_NAMES_20 REFLECT_NAMES_19, m20
#define REFLECT_NAMES_21 REFLECT_NAMES_20, m21
#define REFLECT_NAMES_22 REFLECT_NAMES_21, m22
#define REFLECT_NAMES_23 REFLECT_NAMES_22, m23
#define REFLECT_NAMES_24 REFLECT_NAMES_23, m24
#define REFLECT_NAMES_25 REFLECT_NAMES_24, m25
#define REFLECT_NAMES_26 REFLECT_NAMES_25, m26
#define REFLECT_NAMES_27 REFLECT_NAMES_26, m27
#define REFLECT_NAMES_28 REFLECT_NAMES_27, m28
#define REFLECT_NAMES_29 REFLECT_NAMES_28, m29
#define REFLECT_NAMES_30 REFLECT_NAMES_29, m30
#define REFLECT_NAMES_31 REFLECT_NAMES_30, m31
#define REFLECT_NAMES_32 REFLECT_NAMES_31, m32
#define REFLECT_NAMES_33 REFLECT_NAMES_32, m33
#define REFLECT_NAMES_34 REFLECT_NAMES_33, m34
#define REFLECT_NAMES_35 REFLECT_NAMES_34, m35
#define REFLECT_NAMES_36 REFLECT_NAMES_35, m36
#define REFLECT_NAMES_37 REFLECT_NAMES_36, m37
#define REFLECT_NAMES_38 REFLECT_NAMES_37, m38
#define REFLECT_NAMES_39 REFLECT_NAMES_38, m39
#define REFLECT_NAMES_40 REFLECT_NAMES_39, m40
#define REFLECT_NAMES_41 REFLECT_NAMES_40, m41
#define REFLECT_NAMES_42 REFLECT_NAMES_41, m42
#define REFLECT_NAMES_43 REFLECT_NAMES_42, m43
#define REFLECT_NAMES_44 REFLECT_NAMES_43, m44
#define REFLECT_NAMES_45 REFLECT_NAMES_44, m45
#define REFLECT_NAMES_46 REFLECT_NAMES_45, m46
#define REFLECT_NAMES_47 REFLECT_NAMES_46, m47
#define REFLECT_NAMES_48 REFLECT_NAMES_47, m48
#define REFLECT_NAMES_49 REFLECT_NAMES_48, m49
#define REFLECT_NAMES_50 REFLECT_NAMES_49, m50
#define REFLECT_NAMES_51 REFLECT_NAMES_50, m51
#define REFLECT_NAMES_52 REFLECT_NAMES_51, m52
#define REFLECT_NAMES_53 REFLECT_NAMES_52, m53
#define REFLECT_NAMES_54 REFLECT_NAMES_53, m54
#define REFLECT_NAMES_55 REFLECT_NAMES_54, m55
#define REFLECT_NAMES_56 REFLECT_NAMES_55, m56
#define REFLECT_NAMES_57 REFLECT_NAMES_56, m57
#define REFLECT_NAMES_58 REFLECT_NAMES_57, m58
#define REFLECT_NAMES_59 REFLECT_NAMES_58, m59
#define REFLECT_NAMES_60 REFLECT_NAMES_59, m60
#define REFLECT_NAMES_61 REFLECT_NAMES_60, m61
#define REFLECT_NAMES_62 REFLECT_NAMES_61, m62
#define REFLECT_NAMES_63 REFLECT_NAMES_62, m63
#define REFLECT_NAMES_64 REFLECT_NAMES_63, m64
#define REFLECT_BIND(N) \
  template <> struct Bind<N> { \
    template <class T> static consteval auto of(const T& o) { auto& [REFLECT_NAMES_##N] = o; return slots(REFLECT_NAMES_##N); } \
  };
REFLECT_BIND(1) REFLECT_BIND(2) REFLECT_BIND(3) REFLECT_BIND(4) REFLECT_BIND(5) REFLECT_BIND(6) REFLECT_BIND(7) REFLECT_BIND(8)
REFLECT_BIND(9) REFLECT_BIND(10) REFLECT_BIND(11) REFLECT_BIND(12) REFLECT_BIND(13) REFLECT_BIND(14) REFLECT_BIND(15) REFLECT_BIND(16)
REFLECT_BIND(17) REFLECT_BIND(18) REFLECT_BIND(19) REFLECT_BIND(20) REFLECT_BIND(21) REFLECT_BIND(22) REFLECT_BIND(23) REFLECT_BIND(24)
REFLECT_BIND(25) REFLECT_BIND(26) REFLECT_BIND(27) REFLECT_BIND(28) REFLECT_BIND(29) REFLECT_BIND(30) REFLECT_BIND(31) REFLECT_BIND(32)
REFLECT_BIND(33) REFLECT_BIND(34) REFLECT_BIND(35) REFLECT_BIND(36) REFLECT_BIND(37) REFLECT_BIND(38) REFLECT_BIND(39) REFLECT_BIND(40)
REFLECT_BIND(41) REFLECT_BIND(42) REFLECT_BIND(43) REFLECT_BIND(44) REFLECT_BIND(45) REFLECT_BIND(46) REFLECT_BIND(47) REFLECT_BIND(48)
REFLECT_BIND(49) REFLECT_BIND(50) REFLECT_BIND(51) REFLECT_BIND(52) REFLECT_BIND(53) REFLECT_BIND(54) REFLECT_BIND(55) REFLECT_BIND(56)
REFLECT_BIND(57) REFLECT_BIND(58) REFLECT_BIND(59) REFLECT_BIND(60) REFLECT_BIND(61) REFLECT_BIND(62) REFLECT_BIND(63) REFLECT_BIND(64)
#undef REFLECT_BIND
    // clang-format on

    // An object that is never made or read: only the addresses of its members are taken, while compiling.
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
    std::ptrdiff_t offset;  // that is what a pointer to a member consists of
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
                "a record is a plain struct, made of the types that ARCHITECTURE.md names");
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

// The names of an enumeration's values: the compiler writes the ones that exist by name, others as
// "(Color)7". Tried are -1 to 63 and the single bits above.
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
