#pragma once
#include "Data/Tags/TagTypeSet.h"
#include "GameData/Common.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

// Tags of one set that something must have, and that it must not have. Bit i is tag i of the set.
struct MaskTuple {
  std::int32_t IncludeMask = 0;
  std::int32_t ExcludeMask = 0;

  // What a tag of the content asks for: nothing when its type is neither "Include" nor "Exclude".
  static MaskTuple Of(const Tag& tag);

  bool Accepts(std::int32_t mask) const { return (IncludeMask & ~mask) == 0 && (mask & ExcludeMask) == 0; }
};

// The same with its set, for designers.
struct TagTuplePairing {
  Ref<Tessarin::TagTypeSet> TagTypeSet;
  std::int32_t IncludeMask = 0;
  std::int32_t ExcludeMask = 0;

  MaskTuple GetMasks() const { return {IncludeMask, ExcludeMask}; }
};

// Applies a tag of a mission that is to replace what was required of another tag set so far: when that is
// exactly what the tag expects, it goes, and the tag counts instead. Otherwise nothing changes.
void FindAndReplaceTagOverride(Map<MaskTuple>& masksByTagSet, const Tag& tag);

// Whether a tag of the first list finds its match among those of the second, in the same tag set: one that
// includes finds all its bits there, any other one none of them.
bool HasCommonTag(const List<Tag>& tags1, const List<Tag>& tags2);

}  // namespace Tessarin
