#pragma once
#include "engine/reflection/Type.h"

// Reads, copies and visits values whose type is known only by its descriptor.
namespace reflect {

class Context;

// True for an absent text, list, map or shared record, an empty optional, and null.
bool isAbsent(const Type&, const void* value);

// Makes `to` equal to `from`. Shared records are copied too, so that the two have nothing in common; custom
// types copy themselves and may ask the context.
void copy(const Type&, void* to, const void* from, Context* = nullptr);

// Calls `each` for the value and for everything in it: members, elements, and optional and shared values.
using Visitor = std::function<void(const Type&, void* value)>;
void visit(const Type&, void* value, const Visitor& each);

// For an Integer or Enumeration. Storing returns false when the number does not fit.
std::int64_t integerOf(const Type&, const void* value);
bool storeInteger(const Type&, void* value, std::int64_t number);

// Returns the value of an Optional or Shared, or null when it is absent.
const void* contentOf(const Type&, const void* value);

// Visits the elements of a List or Map. An element of a Map begins with its key, a Text; the value follows at
// type.ops->valueAt.
template <class Each>
void forElements(const Type& type, const void* value, Each each) {
  auto& list = *static_cast<const engine::RawList*>(value);
  auto* element = list.elements();
  for (auto count = list.size(); count > 0; count--, element += type.ops->size) each(element);
}

}  // namespace reflect
