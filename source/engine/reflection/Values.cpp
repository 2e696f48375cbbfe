/*
 * Handles values known only by address and descriptor. copy() and visit() switch on the kind and
 * call themselves for elements, contents and record members, whose positions come from the
 * RecordPlan. The integer functions convert between a member's own size and 64 bits.
 */
#include "engine/reflection/Values.h"

#include <cstring>

#include "engine/reflection/Custom.h"
#include "engine/reflection/RecordPlan.h"

namespace reflect {

using engine::RawList, engine::RawMap, engine::Text;

// A list or map that is present but empty is not absent.
bool isAbsent(const Type& type, const void* value) {
  switch (type.kind) {
    case Kind::Text: return !*static_cast<const Text*>(value);
    case Kind::Json: return static_cast<const engine::Json*>(value)->isNull();
    case Kind::List:
    case Kind::Map: return !static_cast<const RawList*>(value)->present();
    case Kind::Optional:
    case Kind::Shared: return !contentOf(type, value);
    default: return false;
  }
}

// Only for Optional and Shared: other kinds would be misread as a shared pointer.
const void* contentOf(const Type& type, const void* value) {
  return type.kind == Kind::Optional ? type.get(value) : static_cast<const engine::RawShared*>(value)->get();
}

std::int64_t integerOf(const Type& type, const void* value) {
  std::int64_t number = 0;
  std::memcpy(&number, value, type.size);
  auto unused = 64 - 8 * type.size;
  // Shifting up and back down repeats the sign bit: the byte 0xFF gives -1 when signed, 255 when
  // not.
  return type.isSigned ? static_cast<std::int64_t>(static_cast<std::uint64_t>(number) << unused) >> unused
                       : number;
}

bool storeInteger(const Type& type, void* value, std::int64_t number) {
  std::int64_t stored = 0;
  std::memcpy(&stored, &number, type.size);
  // Reads back what would be stored: 300 in an unsigned byte returns as 44, so the call fails and
  // the value stays untouched.
  if (integerOf(type, &stored) != number) return false;
  std::memcpy(value, &number, type.size);
  return true;
}

void copy(const Type& type, void* to, const void* from, Context* context) {
  // Needed for lists and maps, which are emptied before the source is read.
  if (to == from) return;
  switch (type.kind) {
    case Kind::String: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); return;
    case Kind::Text: *static_cast<Text*>(to) = *static_cast<const Text*>(from); return;
    case Kind::Json: *static_cast<engine::Json*>(to) = *static_cast<const engine::Json*>(from); return;
    case Kind::Custom: type.custom->copy(to, from, context); return;
    case Kind::Optional:
    case Kind::Shared:
      if (auto* content = contentOf(type, from)) {
        // A Shared gets a new record of its own here, so the copy doesn't share with the source,
        // and other holders of the old record keep it unchanged.
        copy(*type.element, type.emplace(to), content, context);
      } else if (type.kind == Kind::Optional) {
        type.reset(to);
      } else {
        *static_cast<engine::RawShared*>(to) = {};
      }
      return;
    case Kind::List: {
      auto& list = *static_cast<RawList*>(to);
      list.release(*type.ops);
      // Keeps an empty list from turning into an absent one.
      if (!isAbsent(type, from)) list.makePresent();
      forElements(type, from,
                  [&](auto* element) { copy(*type.element, list.append(*type.ops), element, context); });
      return;
    }
    case Kind::Map: {
      auto& map = *static_cast<RawMap*>(to);
      map.release(*type.ops);
      if (!isAbsent(type, from)) map.makePresent();
      forElements(type, from, [&](auto* entry) {
        // An entry begins with its key; the value lies valueAt bytes further on.
        auto& key = *reinterpret_cast<const Text*>(entry);
        copy(*type.element, map.append(key, *type.ops), entry + type.ops->valueAt, context);
      });
      return;
    }
    case Kind::Record:
      for (auto& member : RecordPlan::of(type).members)
        copy(*member.type, member.of(to), member.of(from), context);
      return;
    // Numbers, flags and enumerations are plain bytes.
    default: std::memcpy(to, from, type.size);
  }
}

void visit(const Type& type, void* value, const Visitor& each) {
  // Comes before the content is looked up, so the walk follows what the visitor leaves there. Map
  // keys get no call, and a shared record gets one for each holder that is reached.
  each(type, value);
  switch (type.kind) {
    case Kind::Optional:
    case Kind::Shared:
      if (auto* content = contentOf(type, value)) visit(*type.element, const_cast<void*>(content), each);
      return;
    case Kind::List:
    case Kind::Map:
      forElements(type, value,
                  [&](auto* element) { visit(*type.element, element + type.ops->valueAt, each); });
      return;
    case Kind::Record:
      for (auto& member : RecordPlan::of(type).members) visit(*member.type, member.of(value), each);
      return;
    default: return;
  }
}

}  // namespace reflect
