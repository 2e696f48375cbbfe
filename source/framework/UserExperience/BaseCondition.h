#pragma once
#include "engine/assets/Asset.h"

namespace Aldoran::UserExperience {

class SequencePlayer;

// Base of what sequences ask to find their way.
class BaseCondition : public Asset {
 public:
  virtual bool Evaluate(SequencePlayer& sequencePlayer) const = 0;
};

}  // namespace Aldoran::UserExperience
