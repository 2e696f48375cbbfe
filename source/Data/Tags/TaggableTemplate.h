#pragma once
#include "Data/Tags/TagMasks.h"

namespace Tessarin {

struct TaggableTemplateFields {
  List<Ref<TagTypeSet>> TagSetList;
  List<std::int32_t> MaskList;  // The tags that it has in each of these sets.
};

// Base of templates that are chosen by their tags.
struct TaggableTemplate : Template, TaggableTemplateFields {
  // By the id of the tag set. A set that is listed twice throws ArgumentError.
  const Map<std::int32_t>& GetTagSetToMaskDict() const;

  // Whether it has all the tags that it must have and none that it must not have. A template outside a tag
  // set has none of its tags.
  bool Matches(std::string_view tagSetId, MaskTuple required) const;
  bool Matches(const Map<MaskTuple>& requiredBySet) const;
  bool Matches(const List<Tag>& required) const;  // Ignores the tags' overrides.

 protected:
  TaggableTemplate() = default;
  void validate() override;

 private:
  mutable std::optional<Map<std::int32_t>> _tagSetToMaskDict;
};

}  // namespace Tessarin
