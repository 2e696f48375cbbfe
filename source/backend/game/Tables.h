#pragma once
#include <limits>

#include "backend/Refusal.h"

// Helper functions for the lists and maps of the content and of a player's record.
namespace backend::game {

// Returns the entry that a request or the content names. Refuses the request when there is none.
template <class Table>
auto& lookUp(Table& table, std::string_view id, std::string_view kind) {
  auto* entry = table.find(id);
  if (!entry) throw Refusal::ofUnknown("there is no " + std::string(kind) + " '" + std::string(id) + "'");
  return *entry;
}

inline bool contains(const List<Text>& ids, const Text& id) { return std::ranges::count(ids, id) > 0; }

inline void remove(List<Text>& ids, const Text& id) {
  if (const Text* found = std::ranges::find(ids, id); found != ids.end()) ids.erase(found);
}

template <class T, class Other>
void append(List<T>& list, const List<Other>& more) {
  for (const Other& item : more) list.push_back(item);
}

template <class T, class Condition>
void eraseIf(Map<T>& table, Condition condition) {
  List<Text> keys;
  for (const auto& [key, value] : table)
    if (condition(value)) keys.push_back(key);
  for (const Text& key : keys) table.erase(key);
}

// Amounts are computed in 64 bits and sent in 32.
inline std::int32_t capped(std::int64_t amount) {
  using Limits = std::numeric_limits<std::int32_t>;
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(amount, Limits::min(), Limits::max()));
}

}  // namespace backend::game
