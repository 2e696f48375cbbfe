/*
 * Picks the layout for a mission, either from those it names or from those that fit its theme.
 * Both ways collect pointers into the shell's own list, draw one, and return a reference that
 * belongs to the shell.
 */
#include "Game/Missions/Room/Shell.h"

#include "Data/Tags/TagMasks.h"
#include "Utilities/Collections/RandomUtils.h"

template struct reflect::Class<Tessarin::Shell, Tessarin::BridgedComponent, Tessarin::ShellFields>;

namespace Tessarin {

const AssetReference& Shell::PickLayout(Random& random, const List<LayoutOverride>& overrideList,
                                        const List<Tag>& thematicTags) const {
  if (_layoutsWithIds.empty()) throw NotFoundError("the shell " + object().name() + " has no layout");
  return overrideList.empty() ? PickByTheme(random, thematicTags) : PickOverride(random, overrideList);
}

// Relies on PickLayout() having checked that the list isn't empty. Ids that the shell doesn't know
// are skipped, and the first layout is used if none is left.
const AssetReference& Shell::PickOverride(Random& random, const List<LayoutOverride>& overrideList) const {
  Layouts named;
  for (const LayoutOverride& each : overrideList) {
    const auto layout = std::ranges::find_if(
        _layoutsWithIds, [&](const auto& entry) { return entry.Value.Id == each.layoutId; });
    if (layout != _layoutsWithIds.end()) named.push_back(&*layout);
  }
  return (named.empty() ? &_layoutsWithIds.front() : RandomUtils::Pick(named, &random))->Value.AssetReference;
}

const AssetReference& Shell::PickByTheme(Random& random, const List<Tag>& thematicTags) const {
  Layouts candidates;
  for (const WeightedLayoutReference& each : _layoutsWithIds)
    if (!each.Value.IsOverrideOnly) candidates.push_back(&each);
  if (candidates.empty())
    throw NotFoundError("the shell " + object().name() + " has only layouts that a mission must name");

  // Remembered before the filter, which may remove it. If B and C are allowed but neither fits the
  // theme, the result is B.
  const WeightedLayoutReference* first = candidates.front();
  std::erase_if(candidates, [&](const auto* each) { return !TagsMatch(each->Value, thematicTags); });
  return (candidates.empty() ? first : RandomUtils::Pick(candidates, &random))->Value.AssetReference;
}

// Each tag must accept the layout's mask, so an empty list of tags matches any layout.
bool Shell::TagsMatch(const LayoutReference& layoutReference, const List<Tag>& thematicTags) {
  return !layoutReference.ThematicTagSet || std::ranges::all_of(thematicTags, [&](const Tag& tag) {
    return MaskTuple::Of(tag).Accepts(layoutReference.TagMask);
  });
}

}  // namespace Tessarin
