/*
 * Keeps pairs of key and value in one block and finds them by key. With room for up to 8 elements
 * they are compared one by one; above that, a hash index behind the elements leads to them.
 * Appending enters the new element in the index, while a new block, a removal or a copy has it
 * built afresh, because its slots name elements by position.
 */
#include <cstring>

#include "engine/reflection/RawList.h"
#include "engine/reflection/Text.h"

namespace engine {
namespace {

const Text& keyOf(const void* element) { return *static_cast<const Text*>(element); }

std::size_t hash(std::string_view key) { return std::hash<std::string_view>()(key); }

// A hash table of the elements' numbers, each plus one. Its length is a power of two.
std::uint32_t* indexOf(char* elements, std::size_t room, const Ops& ops) {
  return reinterpret_cast<std::uint32_t*>(elements + room * ops.size);
}

}  // namespace

void* RawMap::find(std::string_view key, const Ops& ops) const {
  if (!at_) return nullptr;
  auto* element = elements();
  if (auto slots = indexSize(at_->room)) {
    auto* index = indexOf(element, at_->room, ops);
    // An empty slot ends the search. There is always one: room for 16 elements gives 32 slots, so
    // at most half are taken.
    for (auto slot = hash(key) & (slots - 1); index[slot]; slot = (slot + 1) & (slots - 1)) {
      auto* found = element + (index[slot] - 1) * std::size_t{ops.size};
      if (keyOf(found).view() == key) return found + ops.valueAt;
    }
    return nullptr;
  }
  for (std::uint32_t i = 0; i < at_->count; i++, element += ops.size)
    if (keyOf(element).view() == key) return element + ops.valueAt;
  return nullptr;
}

void* RawMap::append(std::string_view key, const Ops& ops) {
  auto* before = at_;
  auto* element = static_cast<char*>(next(ops));
  // The index lies behind the room for the elements, so a new block needs its own before enter()
  // looks for a free slot there.
  if (at_ != before) reindex(ops);
  ops.construct(element + ops.valueAt);
  new (element) Text(key);
  // Counted only now that value and key both exist; if building either throws, the count still
  // leaves the element out.
  enter(at_->count++, ops);
  return element + ops.valueAt;
}

void* RawMap::findOrAppend(std::string_view key, const Ops& ops) {
  auto* value = find(key, ops);
  return value ? value : append(key, ops);
}

void* RawMap::renew(std::string_view key, const Ops& ops) {
  auto* value = find(key, ops);
  if (!value) return append(key, ops);
  if (ops.destroy) ops.destroy(value);
  ops.construct(value);
  return value;
}

void RawMap::remove(std::size_t index, const Ops& ops) {
  RawList::remove(index, 1, ops);
  // Emptying a single slot would cut off keys that were entered past it, so the whole index is
  // built again.
  reindex(ops);
}

void RawMap::copy(const RawMap& from, const Ops& ops, void (*copy)(void* to, const void* from)) {
  if (!from.at_) return;
  makePresent();
  if (!from.at_->count) return;
  resize(from.at_->room, ops);
  // The count grows after each finished pair, so it leaves out one whose copying throws.
  for (std::size_t i = 0; i < from.at_->count; i++, at_->count++) {
    auto *to = elements() + i * ops.size, *element = from.elements() + i * ops.size;
    copy(to + ops.valueAt, element + ops.valueAt);
    new (to) Text(keyOf(element));
  }
  reindex(ops);
}

void RawMap::enter(std::uint32_t element, const Ops& ops) {
  auto slots = indexSize(at_->room);
  if (!slots) return;
  auto* index = indexOf(elements(), at_->room, ops);
  auto slot = hash(keyOf(elements() + std::size_t{element} * ops.size)) & (slots - 1);
  while (index[slot]) slot = (slot + 1) & (slots - 1);
  index[slot] = element + 1;
}

void RawMap::reindex(const Ops& ops) {
  auto slots = indexSize(at_->room);
  if (!slots) return;
  std::memset(indexOf(elements(), at_->room, ops), 0, slots * sizeof(std::uint32_t));
  for (std::uint32_t i = 0; i < at_->count; i++) enter(i, ops);
}

void throwNoElement(std::string_view key) {
  throw NotFoundError("there is no element '" + std::string(key) + "'");
}

}  // namespace engine
