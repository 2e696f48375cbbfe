#pragma once
#include "engine/reflection/Json.h"
#include "engine/reflection/Shared.h"

// The descriptor of a type: one constant table for each type, which the compiler fills. Ordinary functions
// use it to read, write, copy and visit values (Records.h, Values.h).
namespace reflect {

class Context;
struct RecordPlan;
struct EnumerationNames;
struct OwnMembers;

enum class Kind : std::uint8_t {
  Bool,
  Integer,
  Float,
  Double,
  Enumeration,
  String,
  Text,
  Json,
  Optional,
  Shared,
  List,
  Map,
  Record,
  Custom
};

// Gives a member a JSON key that differs from its name:
//   static constexpr reflect::Renamed renamed[] = {{"next", "next-page"}};
struct Renamed {
  const char* member;
  const char* key;
};

// Lets a type bring its own functions for reading, writing and copying; see Custom.h.
class CustomType;

struct Type {
  Kind kind;
  bool isSigned = false;  // Applies to Integer and Enumeration.
  bool required = false;  // True for a Required<T>.
  std::uint16_t align;
  std::uint32_t size;
  const engine::Ops* ops = nullptr;  // The operations on the elements of a List or Map.
  const Type* element = nullptr;     // The element type of an Optional, Shared, List or Map.

  // For Optional and Shared: puts a new default value in place of the old one.
  void* (*emplace)(void* at) = nullptr;
  const void* (*get)(const void* at) = nullptr;  // For Optional: returns the value, or null.
  void (*reset)(void* at) = nullptr;             // For Optional: empties it.

  // For Record: the compiler's text with the names, and the members' types, from which the offsets follow. A
  // derived record has a function instead.
  const char* names = nullptr;  // An Enumeration keeps its names here too.
  const Type* const* members = nullptr;
  std::uint16_t memberCount = 0;
  std::uint16_t renamedCount = 0;
  void (*listOwn)(OwnMembers&) = nullptr;
  const Type* base = nullptr;
  const Renamed* renamed = nullptr;

  const CustomType* custom = nullptr;

  // Made when it is first needed, on any thread.
  mutable RecordPlan* plan = nullptr;
  mutable EnumerationNames* enumeration = nullptr;
};

template <class T>
struct Tag {};

// typeOf<T>() returns the descriptor of T. Descriptors may point to each other in circles.
template <class T>
struct Of {
  static constinit Type type;
};
template <class T>
constexpr const Type& typeOf() {
  return Of<T>::type;
}

template <class T>
constexpr Type plainType(Kind kind) {
  return {.kind = kind, .align = alignof(T), .size = sizeof(T)};
}
constexpr Type describe(Tag<bool>) { return plainType<bool>(Kind::Bool); }
constexpr Type describe(Tag<float>) { return plainType<float>(Kind::Float); }
constexpr Type describe(Tag<double>) { return plainType<double>(Kind::Double); }
constexpr Type describe(Tag<std::string>) { return plainType<std::string>(Kind::String); }
constexpr Type describe(Tag<engine::Text>) { return plainType<engine::Text>(Kind::Text); }
constexpr Type describe(Tag<engine::Json>) { return plainType<engine::Json>(Kind::Json); }

template <std::integral T>
constexpr Type describe(Tag<T>) {
  static_assert(std::is_signed_v<T> || sizeof(T) < 8, "64-bit numbers in records are signed ones");
  auto type = plainType<T>(Kind::Integer);
  type.isSigned = std::is_signed_v<T>;
  return type;
}

template <class T>
constexpr Type describe(Tag<std::optional<T>>) {
  using Optional = std::optional<T>;
  auto type = plainType<Optional>(Kind::Optional);
  type.element = &Of<T>::type;
  type.emplace = [](void* at) -> void* { return &static_cast<Optional*>(at)->emplace(); };
  type.get = [](const void* at) -> const void* {
    auto& optional = *static_cast<const Optional*>(at);
    return optional ? &*optional : nullptr;
  };
  type.reset = [](void* at) { static_cast<Optional*>(at)->reset(); };
  return type;
}
template <class T>
constexpr Type describe(Tag<engine::Shared<T>>) {
  auto type = plainType<engine::Shared<T>>(Kind::Shared);
  type.element = &Of<T>::type;
  type.emplace = [](void* at) -> void* {
    auto& shared = *static_cast<engine::Shared<T>*>(at);
    shared = engine::Shared<T>::make();
    return shared.get();
  };
  return type;
}
template <class T>
constexpr Type describe(Tag<engine::List<T>>) {
  auto type = plainType<engine::List<T>>(Kind::List);
  type.element = &Of<T>::type;
  type.ops = &engine::opsOf<T>;
  return type;
}
template <class T>
constexpr Type describe(Tag<engine::Map<T>>) {
  auto type = plainType<engine::Map<T>>(Kind::Map);
  type.element = &Of<T>::type;
  type.ops = &engine::entryOpsOf<T>;
  return type;
}

template <class T>
constinit Type Of<T>::type = describe(Tag<T>{});

}  // namespace reflect
