/*
 * Turns the descriptor of a struct into a flat list of members with keys and offsets, and looks
 * members up by key. The constructor first gathers the members of its parts, a struct's own before
 * those of its base. Only then does it build the hash table and the list of required members,
 * since both refer to places in the finished list. A lookup tries the member that is expected next
 * before it turns to the table.
 */
#include "engine/reflection/RecordPlan.h"

#include "engine/reflection/CompilerText.h"
#include "engine/reflection/MadeOnce.h"
#include "engine/reflection/Members.h"
#include "engine/text/Unicode.h"

namespace reflect {
namespace {

std::string keyOf(std::string_view member, const Type& type) {
  for (auto& renamed : std::span(type.renamed, type.renamedCount))
    if (member == renamed.member) return renamed.key;
  if (member.ends_with('_')) member.remove_suffix(1);  // operator_ is the key "operator"
  return std::string(member);
}

std::size_t hash(std::string_view key) {  // the same for upper and lower case
  std::uint32_t hash = 2166136261u ^ static_cast<std::uint32_t>(key.size());
  for (char c : key) hash = (hash ^ (static_cast<std::uint8_t>(c) | 0x20)) * 16777619u;
  return hash ^ (hash >> 15);
}

}  // namespace

const RecordPlan& RecordPlan::of(const Type& type) { return madeOnce(type.plan, type); }

RecordPlan::RecordPlan(const std::vector<Part>& parts) {
  for (auto& part : parts) addMembers(*part.type, part.offset);
  // The table gets at least twice as many slots as there are members, so a search always meets an
  // empty one: 5 members ask for 10 and get 16.
  std::size_t slots = 4;
  while (slots < members.size() * 2) slots *= 2;
  table_.resize(slots);
  for (std::size_t i = 0; i < members.size(); i++) {
    if (members[i].type->required) required.push_back(&members[i]);
    if (members[i].type->kind == Kind::Record) holdsRecords = true;
    auto slot = hash(members[i].key) & (slots - 1);
    while (table_[slot]) slot = (slot + 1) & (slots - 1);
    table_[slot] = static_cast<std::uint16_t>(i + 1);
  }
}

void RecordPlan::addMembers(const Type& type, std::uint32_t offset) {
  addOwnMembers(type, offset);
  if (!type.base) return;
  for (const Member& inherited : RecordPlan(*type.base).members) {
    // A key that is already there, from the struct itself or an earlier part, stays. Without this
    // check, add() would replace it with the inherited one.
    const bool isHidden = std::ranges::count(members, inherited.key, &Member::key) > 0;
    if (!isHidden) add(inherited.key, *inherited.type, offset + inherited.offset);
  }
}

void RecordPlan::addOwnMembers(const Type& type, std::uint32_t offset) {
  if (type.listOwn) {
    OwnMembers own;
    type.listOwn(own);
    auto names = lastNames(own.names);
    for (std::size_t i = 0; i < own.types.size(); i++)
      add(keyOf(names[i], type), *own.types[i], offset + own.offsets[i]);
    return;
  }
  if (!type.memberCount) return;
  auto names = lastNames(type.names);
  std::uint32_t inside = 0;
  for (std::size_t i = 0; i < type.memberCount; i++) {
    auto& member = *type.members[i];
    // Rounds up to the member's alignment: after 5 bytes, a member aligned to 4 starts at (5 + 3)
    // / 4 * 4 = 8.
    inside = (inside + member.align - 1) / member.align * member.align;
    add(keyOf(names[i], type), member, offset + inside);
    inside += member.size;
  }
}

void RecordPlan::add(std::string key, const Type& type, std::uint32_t offset) {
  std::erase_if(members, [&](auto& member) { return member.key == key; });  // hidden by a later part's
  auto quotedKey = engine::Json(key).toText();
  members.push_back({std::move(key), std::move(quotedKey), &type, offset});
}

const Member* RecordPlan::find(std::string_view key, std::size_t& next, bool exact) const {
  if (next < members.size() && key == members[next].key) return &members[next++];
  const Member* loose = nullptr;
  for (auto slot = hash(key) & (table_.size() - 1); table_[slot]; slot = (slot + 1) & (table_.size() - 1)) {
    auto& member = members[table_[slot] - 1u];
    if (key == member.key) {
      // The slot holds the member's number plus one, which is just the position of the member
      // after it.
      next = table_[slot];
      return &member;
    }
    // A loose match doesn't end the search, because the exact key may still follow in the same run
    // of slots.
    if (!loose && !exact && engine::equalsIgnoringCase(key, member.key)) loose = &member;
  }
  return loose;
}

}  // namespace reflect
