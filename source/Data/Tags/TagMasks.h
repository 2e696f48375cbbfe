#pragma once
#include "Data/Tags/TagTypeSet.h"
#include "GameData/Common.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

// Tags of one set that are required and that are forbidden. Bit i stands for tag i of the set.
struct MaskTuple {
  std::int32_t IncludeMask = 0;
  std::int32_t ExcludeMask = 0;

  // Converts a tag of the content. It requires nothing when its type is neither "Include" nor "Exclude".
  static MaskTuple Of(const Tag& tag);

  bool Accepts(std::int32_t mask) const { return (IncludeMask & ~mask) == 0 && (mask & ExcludeMask) == 0; }
};

// The same with the name of its set, for designers.
struct TagTuplePairing {
  Ref<Tessarin::TagTypeSet> TagTypeSet;
  std::int32_t IncludeMask = 0;
  std::int32_t ExcludeMask = 0;

  MaskTuple GetMasks() const { return {IncludeMask, ExcludeMask}; }
};

// Applies a tag of a mission that may replace the requirement of another tag set: when that requirement is
// exactly what the tag expects, it is removed, and the tag is used instead. Otherwise nothing changes.
void FindAndReplaceTagOverride(Map<MaskTuple>& masksByTagSet, const Tag& tag);

// Whether a tag of the first list matches one of the second, in the same tag set. An including tag must have
// all its bits there, any other one none of them.
bool HasCommonTag(const List<Tag>& tags1, const List<Tag>& tags2);

}  // namespace Tessarin
