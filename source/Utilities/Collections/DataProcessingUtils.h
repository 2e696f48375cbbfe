#pragma once
#include "GameData/News.h"

namespace Tessarin::DataProcessingUtils {

// An entry of an authored list that is used as a map.
template <class T>
struct SerializedKeyValue {
  Text Key;
  T Value;
};

// Returns the value of the first entry with the key, or null.
template <class T>
const T* TryGetValueByKey(const List<SerializedKeyValue<T>>& list, std::string_view key) {
  for (const SerializedKeyValue<T>& entry : list)
    if (entry.Key == key) return &entry.Value;
  return nullptr;
}

// Compares news in the order in which players see them: the lowest priority first, then the latest. Null
// comes first.
//
//   std::ranges::sort(news, [](const News* a, const News* b) { return NewsComparator(a, b) < 0; });
inline std::weak_ordering NewsComparator(const DataModels::News* a, const DataModels::News* b) {
  if (!a || !b) return !!a <=> !!b;
  if (a->priority != b->priority) return a->priority <=> b->priority;
  return b->startDate <=> a->startDate;
}

}  // namespace Tessarin::DataProcessingUtils
