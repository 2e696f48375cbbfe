#pragma once
#include "engine/reflection/Type.h"

namespace reflect {

struct Member {
  std::string key, quotedKey;
  const Type* type;
  std::uint32_t offset;

  void* of(void* record) const { return static_cast<char*>(record) + offset; }
  const void* of(const void* record) const { return static_cast<const char*>(record) + offset; }
};

// The layout of a record, worked out from its descriptor when it is first read or written: its members with
// their keys and offsets, those of the base last, and a table to find them by key. It is kept for ever.
struct RecordPlan {
  std::vector<Member> members;
  std::vector<const Member*> required;
  bool holdsRecords = false;  // Whether a member is itself a record, held by value.

  // Returns the member with exactly this key, or else (unless `exact`) the first one that differs only in
  // letter case, or null. `next` says where the search begins, because most documents keep the order of the
  // members.
  const Member* find(std::string_view key, std::size_t& next, bool exact) const;

  static const RecordPlan& of(const Type&);

  struct Part {
    const Type* type;
    std::uint32_t offset;
  };
  explicit RecordPlan(const Type& type) : RecordPlan({{&type, 0}}) {}
  // Joins the members of several structs that belong to one object.
  explicit RecordPlan(const std::vector<Part>&);

 private:
  void addMembers(const Type&, std::uint32_t offset);
  void addOwnMembers(const Type&, std::uint32_t offset);
  void add(std::string key, const Type&, std::uint32_t offset);

  std::vector<std::uint16_t> table_;  // A hash table of the members' numbers, each plus one.
};

}  // namespace reflect
