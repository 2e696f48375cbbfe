/*
 * Finds the range of levels for a level or a rank by a linear search that takes the first match,
 * so the order of the list decides when several ranges fit.
 */
#include "GameData/Progressions.h"

namespace DataModels {
namespace {

template <class Condition>
const XpProgression* FindFirst(const List<XpProgression>& progressions, Condition condition) {
  const auto* found = std::ranges::find_if(progressions, condition);
  return found == progressions.end() ? nullptr : found;
}

}  // namespace

// With ranges that end at 10, 20 and 0, level 25 yields the third one here but null from
// TryGetCostProgression().
const XpProgression* XpProgressionList::TryGetProgression(std::int32_t level) const {
  return FindFirst(xpProgressions,
                   [&](auto& range) { return range.maxLevel >= level || range.maxLevel == 0; });
}

const XpProgression* XpProgressionList::TryGetCostProgression(std::int32_t level) const {
  return FindFirst(xpProgressions, [&](auto& range) { return range.maxLevel >= level; });
}

std::int32_t XpProgressionList::GetMaxLevel(std::int32_t rank) const {
  if (xpProgressions.empty()) return 0;
  const auto* reached = FindFirst(xpProgressions, [&](auto& range) { return range.requiredRank == rank; });
  // An unknown rank gets the end of the last range, which is 0 if that range is without end.
  return reached ? reached->maxLevel : xpProgressions.back().maxLevel;
}

std::int32_t XpProgressionList::GetMinLevel(std::int32_t rank) const {
  const auto* next = FindFirst(xpProgressions, [&](auto& range) { return range.requiredRank == rank; });
  return next ? next->minLevel : -1;
}

}  // namespace DataModels
