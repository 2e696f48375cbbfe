#pragma once
#include "engine/reflection/Type.h"

// Looks into, copies and visits values whose type is only known by its descriptor.
namespace reflect {

class Context;

// An absent text, list, map or shared record, an empty optional, a null.
bool isAbsent(const Type&, const void* value);

// Makes `to` equal to `from`. Shared records are copied too, so that the two have nothing in common; custom
// types copy themselves and may ask the context.
void copy(const Type&, void* to, const void* from, Context* = nullptr);

// Calls `each` for the value and everything in it: members, elements, what is optional or shared.
using Visitor = std::function<void(const Type&, void* value)>;
void visit(const Type&, void* value, const Visitor& each);

// An Integer or Enumeration; storing returns false when it does not fit.
std::int64_t integerOf(const Type&, const void* value);
bool storeInteger(const Type&, void* value, std::int64_t number);

// What a present Optional or Shared holds, or null.
const void* contentOf(const Type&, const void* value);

// The elements of a List or Map. An element of a Map begins with its key, a Text; the value follows at
// type.ops->valueAt.
template <class Each>
void forElements(const Type& type, const void* value, Each each) {
  auto& list = *static_cast<const engine::RawList*>(value);
  auto* element = list.elements();
  for (auto count = list.size(); count > 0; count--, element += type.ops->size) each(element);
}

}  // namespace reflect
