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

// What is worked out from a record's descriptor when it is first read or written: its members with their keys
// and offsets, the base's last, and a table to find them by key. Kept for ever.
struct RecordPlan {
  std::vector<Member> members;
  std::vector<const Member*> required;
  bool holdsRecords = false;  // Whether a member is itself a record, held by value.

  // The member with exactly this key, else (unless exact) the first that differs in letter case only, else
  // null. `next` is where the search begins: documents mostly keep the order of the members.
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

  std::vector<std::uint16_t> table_;  // An open hash of the members' numbers plus one.
};

}  // namespace reflect
