#include "engine/tasks/CoroutineOwner.h"

#include <cassert>

namespace engine {

void CoroutineOwner::join(CoroutineFrames& frames) noexcept {
  // When the list is closed, Start suspends the coroutine and it doesn't go on.
  allowed_ = frames.open();
  frames.add(*this);
}

void CoroutineOwner::hold(const Service& service) noexcept {
  service_ = service.weak_from_this().lock();
  assert(service_ && "a service is held by std::shared_ptr before its first coroutine starts");
}

}  // namespace engine
