/*
 * Turns the tags of content records into bit masks and compares them. A requirement is a MaskTuple
 * for each tag set, and a mission's tag can replace one of them before templates are matched.
 */
#include "Data/Tags/TagMasks.h"

namespace Tessarin {

MaskTuple MaskTuple::Of(const Tag& tag) {
  // "Include" with mask 5 gives {5, 0}, and "Exclude" with mask 5 gives {0, 5}.
  return {tag.maskType == "Include" ? tag.mask : 0, tag.maskType == "Exclude" ? tag.mask : 0};
}

void FindAndReplaceTagOverride(Map<MaskTuple>& masksByTagSet, const Tag& tag) {
  const MaskTuple* overridden = masksByTagSet.find(tag.overrideTargetTagSet);
  if (!overridden) return;
  const Text& type = tag.overrideTargetMaskType;
  const std::int32_t expected = tag.overrideTargetMask;
  // Only the mask of the named type is compared, yet the whole requirement goes, with both masks.
  if ((type == "Include" && expected == overridden->IncludeMask) ||
      (type == "Exclude" && expected == overridden->ExcludeMask)) {
    // Erasing comes first, because both tag sets may be the same and the new requirement would
    // then be lost.
    masksByTagSet.erase(tag.overrideTargetTagSet);
    masksByTagSet[tag.tagSetType] = MaskTuple::Of(tag);
  }
}

bool HasCommonTag(const List<Tag>& tags1, const List<Tag>& tags2) {
  const auto match = [](const Tag& tag, const Tag& other) {
    if (tag.tagSetType != other.tagSetType) return false;
    // Including 6 matches 7, since 6 & ~7 is 0, but not 4, where bit 1 is left over. The other
    // tag's maskType plays no part.
    return tag.maskType == "Include" ? (tag.mask & ~other.mask) == 0 : (tag.mask & other.mask) == 0;
  };
  return std::ranges::any_of(tags1, [&](auto& tag) {
    return std::ranges::any_of(tags2, [&](auto& other) { return match(tag, other); });
  });
}

}  // namespace Tessarin
