#pragma once
#include "Data/Templates/Template.h"

namespace Tessarin {

struct TagTypeSetFields {
  List<Text> TagArrayForType;  // The name of tag i, which is bit i of a mask. There are at most 32.
};

// A set of tags, such as the biomes or the factions. It is used by its id.
struct TagTypeSet : Template, TagTypeSetFields {
  // Returns the names of the tags in a mask, from bit 0 on.
  std::vector<Text> MaskToStringList(std::int32_t mask) const;

 protected:
  void validate() override;
};

}  // namespace Tessarin
