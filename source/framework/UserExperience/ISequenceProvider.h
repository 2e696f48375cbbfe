#pragma once
#include "framework/Names.h"

namespace Aldoran::UserExperience {

class Sequence;

class ISequenceProvider {
 public:
  virtual ~ISequenceProvider() = default;
  virtual Ref<Sequence> GetSequence(const std::string& id) = 0;  // Returns null for an unknown id.
};

}  // namespace Aldoran::UserExperience
