#pragma once
#include "Data/Templates/Template.h"

namespace Tessarin {

struct TagTypeSetFields {
  List<Text> TagArrayForType;  // The name of tag i, which is bit i of a mask: 32 at most.
};

// A vocabulary of tags, such as the biomes or the factions. Others name it by its id.
struct TagTypeSet : Template, TagTypeSetFields {
  std::vector<Text> MaskToStringList(std::int32_t mask) const;  // The names of its tags, from bit 0 on.

 protected:
  void validate() override;
};

}  // namespace Tessarin
