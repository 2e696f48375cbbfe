#pragma once
#include "engine/reflection/NamedObject.h"

namespace Aldoran::UserExperience {

class SequencePlayer;

// A condition that decides how a sequence continues. Files write it as its class's name without "Condition":
// {"IsSequenceCompleted": "FTUE_Landing"}. Its fields never change; it gets the state of the game through the
// sequence player.
class BaseCondition : public Tracked {
 public:
  virtual bool Evaluate(SequencePlayer& sequencePlayer) const = 0;
  virtual std::string ToString() const;  // For log lines. Returns the name of the class by default.

  static const reflect::Family family;
};
inline constexpr reflect::Family BaseCondition::family{typeid(BaseCondition), "condition", "Condition"};

// The type of a statement's field that holds a condition.
using Condition = reflect::Embedded<BaseCondition>;

}  // namespace Aldoran::UserExperience
