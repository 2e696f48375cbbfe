#pragma once
#include "engine/reflection/Type.h"

namespace reflect {

// What a caller hands to the custom types that his reading, writing or copying meets: the table of assets to
// refer to, the objects that were copied. Derive from it; a custom type asks with dynamic_cast.
class Context {
 public:
  virtual ~Context() = default;
};

// A type that reads, writes and copies itself, such as a reference that a document spells "@key". Its
// constants are made once, and one function makes its descriptor, in the type's own namespace:
//
//   template <class T>
//   constexpr reflect::Type describe(reflect::Tag<Ref<T>>) { return
//   reflect::customType<Ref<T>>(referenceType<T>); }
//
// A function that throws an engine::Error ends the reading; the place in the document is added to the
// message. A value may move after it was read: don't keep its address.
struct CustomType {
  void (*read)(void* value, const engine::Json&, Context*);
  engine::Json (*write)(const void* value, Context*);  // null: the member is left out
  void (*copy)(void* to, const void* from, Context*);
};

template <class T>
constexpr Type customType(const CustomType& custom) {
  auto type = plainType<T>(Kind::Custom);
  type.custom = &custom;
  return type;
}

}  // namespace reflect
