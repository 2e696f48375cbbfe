#pragma once
#include "Data/Tags/TagMasks.h"

namespace Tessarin {

struct TaggableTemplateFields {
  List<Ref<TagTypeSet>> TagSetList;
  List<std::int32_t> MaskList;  // The template's tags in each of these sets.
};

// Base of templates that are chosen by their tags.
struct TaggableTemplate : Template, TaggableTemplateFields {
  // By the id of the tag set. Throws ArgumentError when a set is listed twice.
  const Map<std::int32_t>& GetTagSetToMaskDict() const;

  // Whether the template has all required tags and none that is forbidden. For a set that it doesn't list, it
  // has no tags.
  bool Matches(std::string_view tagSetId, MaskTuple required) const;
  bool Matches(const Map<MaskTuple>& requiredBySet) const;
  bool Matches(const List<Tag>& required) const;  // The overrides of the tags are ignored.

 protected:
  TaggableTemplate() = default;
  void validate() override;

 private:
  mutable std::optional<Map<std::int32_t>> _tagSetToMaskDict;
};

}  // namespace Tessarin
