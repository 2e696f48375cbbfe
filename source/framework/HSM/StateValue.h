#pragma once
#include "engine/core/Ref.h"

namespace Aldoran::HSM {

// A value that states change for as long as they are on the stack (State::SetStateValue). When such a state
// exits, the value is again what it was before that state first changed it.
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
