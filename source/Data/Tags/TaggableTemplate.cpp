/*
 * Decides whether a template fits the required tags. The two parallel lists of the designers
 * become a map from tag set to mask at the first query, and the overloads of Matches() all end in
 * one test for each set.
 */
#include "Data/Tags/TaggableTemplate.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::TaggableTemplate, Tessarin::Template,
                               Tessarin::TaggableTemplateFields>;

namespace Tessarin {

const Map<std::int32_t>& TaggableTemplate::GetTagSetToMaskDict() const {
  // The map is kept for good, so later changes to the two lists have no effect on matching.
  if (_tagSetToMaskDict) return *_tagSetToMaskDict;
  Map<std::int32_t> masks;
  for (std::size_t i = 0; i < std::min(TagSetList.size(), MaskList.size()); ++i) {
    if (!TagSetList[i]) continue;
    const Text& id = TagSetList[i]->Id;
    if (masks.contains(id)) throw ArgumentError("\"" + name() + "\" lists the tag set " + id + " twice");
    masks[id] = MaskList[i];
  }
  return _tagSetToMaskDict.emplace(std::move(masks));
}

bool TaggableTemplate::Matches(std::string_view tagSetId, MaskTuple required) const {
  const std::int32_t* mask = GetTagSetToMaskDict().find(tagSetId);
  // With mask 0, a set that isn't listed fails any required bit and passes any forbidden one.
  return required.Accepts(mask ? *mask : 0);
}

bool TaggableTemplate::Matches(const Map<MaskTuple>& requiredBySet) const {
  // An empty map of requirements accepts every template.
  return std::ranges::all_of(requiredBySet, [&](auto& set) { return Matches(set.key, set.value); });
}

bool TaggableTemplate::Matches(const List<Tag>& required) const {
  return std::ranges::all_of(required,
                             [&](auto& tag) { return Matches(tag.tagSetType, MaskTuple::Of(tag)); });
}

void TaggableTemplate::validate() {
  // Surplus masks discard the whole list: three masks for two sets become 0, 0. A list that is too
  // short keeps its masks and gets zeros at the end.
  if (MaskList.size() > TagSetList.size()) MaskList.clear();
  while (MaskList.size() < TagSetList.size()) MaskList.push_back(0);
}

}  // namespace Tessarin
