#pragma once
#include "engine/reflection/NamedObject.h"

namespace Aldoran::UserExperience {

class SequencePlayer;

// A question that decides on the way of a sequence. Files spell it by its class's name without "Condition":
// {"IsSequenceCompleted": "FTUE_Landing"}. Its fields never change; what it asks about it finds through the player.
class BaseCondition : public Tracked {
 public:
  virtual bool Evaluate(SequencePlayer& sequencePlayer) const = 0;
  virtual std::string ToString() const;  // For log lines; the name of the class, unless it has more to say.

  static const reflect::Family family;
};
inline constexpr reflect::Family BaseCondition::family{typeid(BaseCondition), "condition", "Condition"};

// How files hold a condition.
using Condition = reflect::Embedded<BaseCondition>;

}  // namespace Aldoran::UserExperience
