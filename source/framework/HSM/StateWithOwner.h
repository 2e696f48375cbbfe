#pragma once
#include "framework/HSM/State.h"

namespace Aldoran::HSM {

// A state that knows the type of its machine's owner.
template <class OwnerType>
class StateWithOwner : public State {
 public:
  // Returns null while the machine has no owner. Throws when the owner has another type.
  OwnerType* GetOwner() {
    Tracked* owner = mOwner ? nullptr : GetStateMachine()->GetOwner();
    if (owner) mOwner = &dynamic_cast<OwnerType&>(*owner);
    return mOwner.get();
  }

 private:
  Ref<OwnerType> mOwner;
};

}  // namespace Aldoran::HSM
