/*
 * Translates masks into the names of their tags and keeps a set within the 32 bits of a mask.
 */
#include "Data/Tags/TagTypeSet.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TagTypeSet, Tessarin::Template, Tessarin::TagTypeSetFields>;

namespace Tessarin {

constexpr std::size_t maximumCount = 32;

std::vector<Text> TagTypeSet::MaskToStringList(std::int32_t mask) const {
  std::vector<Text> names;
  // The limit also holds for lists that weren't validated, because a shift by 32 or more is
  // undefined. Mask 5 gives the names 0 and 2; bits without a name are skipped.
  for (std::size_t i = 0; i < std::min(TagArrayForType.size(), maximumCount); ++i)
    if (static_cast<std::uint32_t>(mask) >> i & 1) names.push_back(TagArrayForType[i]);
  return names;
}

void TagTypeSet::validate() {
  if (TagArrayForType.size() > maximumCount) {
    TagArrayForType.erase(TagArrayForType.begin() + maximumCount, TagArrayForType.end());
    logWarning("A TagTypeSet can only have a maximum of 32 tags!", this);
  }
  // A missing id is only reported, not filled in from the asset's name.
  if (Id.empty()) logError("TagTypeSets MUST be provided a unique, meaningful ID!", this);
}

}  // namespace Tessarin
