/*
 * Stores the elements of lists and maps without knowing their types: sizes and functions come from
 * an Ops, which has to be the same one for the whole life of a list. A list is one block, a Header
 * with the count and the room followed by the elements. A null pointer means absent, and a header
 * without room means empty. In maps, valueAt isn't 0: a Text key begins each element, and the
 * value lies at that offset.
 */
#include "engine/reflection/RawList.h"

#include <cstring>

#include "engine/reflection/Text.h"

namespace engine {
namespace {

void destroy(char* element, const Ops& ops) {
  if (ops.valueAt) reinterpret_cast<Text*>(element)->~Text();
  if (ops.destroy) ops.destroy(element + ops.valueAt);
}

// Moves into raw memory. The callers don't destroy `from` afterwards, so ops.move must leave
// nothing there to clean up.
void move(char* to, char* from, const Ops& ops) {
  if (!ops.move) {
    std::memcpy(to, from, ops.size);
    return;
  }
  if (ops.valueAt) std::memcpy(to, from, sizeof(Text));  // a Text can be moved by its bytes
  ops.move(to + ops.valueAt, from + ops.valueAt);
}

}  // namespace

void RawList::makePresent() {
  static constinit Header empty{0, 0};  // shared by all: without room nothing writes to it
  if (!at_) at_ = &empty;
}

void RawList::resize(std::size_t room, const Ops& ops) {
  // Keeps the doubled room within the 32 bits of the header.
  if (room > UINT32_MAX / 2) throw std::length_error("a list grew beyond every limit");
  // Maps get space for their index behind the elements; it isn't filled here.
  auto indexed = ops.valueAt ? RawMap::indexSize(room) * sizeof(std::uint32_t) : 0;
  auto* to = static_cast<Header*>(::operator new(sizeof(Header) + room * ops.size + indexed));
  to->count = at_ ? at_->count : 0;
  to->room = static_cast<std::uint32_t>(room);
  if (at_) {
    char *target = reinterpret_cast<char*>(to + 1), *source = elements();
    for (std::size_t i = 0; i < at_->count; i++) move(target + i * ops.size, source + i * ops.size, ops);
    // No room marks the shared empty header, which doesn't come from the heap.
    if (at_->room) ::operator delete(at_);
  }
  at_ = to;
}

void RawList::reserve(std::size_t count, const Ops& ops) {
  if (count > (at_ ? at_->room : 0)) resize(count, ops);
}

void* RawList::next(const Ops& ops) {
  // The room grows from 4 to 8, 16 and so on. The returned place is raw memory and isn't counted
  // yet.
  if (!at_ || at_->count == at_->room) resize(at_ && at_->room ? std::size_t{at_->room} * 2 : 4, ops);
  return elements() + std::size_t{at_->count} * ops.size;
}

void* RawList::append(const Ops& ops) {
  auto* element = next(ops);
  ops.construct(element);
  // Counted only once constructed, so that release() won't destroy a half-made element if
  // construct() throws.
  at_->count++;
  return element;
}

void RawList::remove(std::size_t index, std::size_t count, const Ops& ops) {
  // Avoids index + count, which could overflow. In a list of 3, removing 2 from index 2 fails, as
  // 2 > 3 - 2.
  if (count > size() || index > size() - count) throwNoElement(index, size());
  if (!count) return;  // An empty list may have no memory yet.
  auto* first = elements() + index * ops.size;
  for (std::size_t i = 0; i < count; i++) destroy(first + i * ops.size, ops);
  // Closes the gap from the front, so each target was destroyed or moved away before. Removing
  // index 1 of 4 moves 2 to 1, then 3 to 2.
  for (std::size_t i = index + count; i < at_->count; i++, first += ops.size)
    move(first, first + count * ops.size, ops);
  at_->count -= static_cast<std::uint32_t>(count);
}

void RawList::release(const Ops& ops) {
  if (!at_) return;
  // The list is already absent while the destructors run, and a second call finds nothing to do.
  auto* list = std::exchange(at_, nullptr);
  auto* element = reinterpret_cast<char*>(list + 1);
  if (ops.destroy || ops.valueAt)
    for (std::uint32_t i = 0; i < list->count; i++) destroy(element + std::size_t{i} * ops.size, ops);
  if (list->room) ::operator delete(list);
}

// Expects this list to hold no elements. Absent stays absent, and an empty list takes no memory.
void RawList::copy(const RawList& from, const Ops& ops, void (*copy)(void* to, const void* from)) {
  if (!from.at_) return;
  makePresent();
  if (!from.at_->count) return;
  resize(from.at_->count, ops);
  // The count rises with each finished copy, so if one throws, release() destroys just those made.
  for (std::size_t i = 0; i < from.at_->count; i++, at_->count++)
    copy(elements() + i * ops.size, from.elements() + i * ops.size);
}

void throwNoElement(std::size_t index, std::size_t size) {
  throw NotFoundError("there is no element " + std::to_string(index) + " in a list of " +
                      std::to_string(size));
}

}  // namespace engine
