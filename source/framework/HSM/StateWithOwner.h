#pragma once
#include "framework/HSM/State.h"

namespace Aldoran::HSM {

// A state that knows its machine's owner by its type.
template <class OwnerType>
class StateWithOwner : public State {
 public:
  // Null as long as the machine has none. An owner of another type throws.
  OwnerType* GetOwner() {
    Tracked* owner = mOwner ? nullptr : GetStateMachine()->GetOwner();
    if (owner) mOwner = &dynamic_cast<OwnerType&>(*owner);
    return mOwner.get();
  }

 private:
  Ref<OwnerType> mOwner;
};

}  // namespace Aldoran::HSM
