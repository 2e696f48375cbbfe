#pragma once
#include "engine/core/Ref.h"

namespace Aldoran::HSM {

// A value that states change while they are on the stack (State::SetStateValue). When such a state exits, the
// value from before its first change is restored.
template <class T>
class StateValue : public Tracked {
 public:
  explicit StateValue(T initialValue = T()) : mValue(std::move(initialValue)) {}

  const T& GetValue() const { return mValue; }
  operator const T&() const { return mValue; }

 private:
  friend class State;
  T mValue;
};

}  // namespace Aldoran::HSM
