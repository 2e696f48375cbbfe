#pragma once
#include "engine/reflection/Values.h"

namespace reflect {

// Data that a caller passes to the custom types that he reads, writes or copies: the assets to which they can
// refer, or the objects that were copied. Derive from it; a custom type gets what it needs with dynamic_cast.
class Context {
 public:
  virtual ~Context() = default;
};

// A type that reads, writes and copies itself, such as a reference that files spell "@key". One constant of a
// class derived from this one does it, and a function in the type's own namespace makes it known:
//
//   template <class T>
//   constexpr LinkType<T> linkType;
//   template <class T>
//   constexpr reflect::Type describe(reflect::Tag<Link<T>>) {
//     return reflect::customType<Link<T>>(linkType<T>);
//   }
//
// An engine::Error thrown while reading gets the place in the document. The context may be null: then a copy
// is equal to what it was made from.
class CustomType {
 public:
  // Don't keep the address of the value: it may move afterwards.
  virtual void read(void* value, const engine::Json& from, Context*) const = 0;
  virtual engine::Json write(const void* value, Context*) const = 0;  // Returning null leaves the member out.
  virtual void copy(void* to, const void* from, Context*) const = 0;

 protected:
  constexpr ~CustomType() = default;
};

template <class T>
constexpr Type customType(const CustomType& custom) {
  auto type = plainType<T>(Kind::Custom);
  type.custom = &custom;
  return type;
}

}  // namespace reflect
