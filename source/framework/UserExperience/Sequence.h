#pragma once
#include "engine/assets/Asset.h"

namespace Aldoran::UserExperience {

struct SequenceFields {
  Text _id = "";
};

// Steps that guide the player, such as a part of the tutorial.
class Sequence : public Asset, SequenceFields {
 public:
  const Text& GetId() const { return _id; }
};

}  // namespace Aldoran::UserExperience
