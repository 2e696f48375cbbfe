/*
 * Keeps a component's callbacks in step with its own switch and its object's state. Changes only
 * set flags; settle() then compares them with what was last reported and makes the callbacks that
 * are due, so calling it again without a change does nothing.
 */
#include "engine/scene/Component.h"

#include "engine/core/TypeName.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/FrameCalls.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Transform& Component::transform() const noexcept { return object_->transform(); }

void Component::setEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  // Before onCreated the flag is only stored; settle() reads it when the object becomes active.
  if (created_) settle();
}

bool Component::activeAndEnabled() const noexcept { return enabled_ && object_->active(); }

bool Component::canRunRoutines() const { return object_ && object_->active(); }

void Component::destroy() {
  condemned_ = true;
  Destruction::add(*this);
}

bool Component::beingDestroyed() const noexcept { return condemned_ || object_->beingDestroyed(); }

void Component::settle() {
  if (creating_) return;  // goes on below, when onCreated is over
  // Asked anew at each step, because a callback may switch the object off or begin its
  // destruction.
  const auto active = [this] { return object_->active() && !ending_; };
  if (active() && !created_) {
    created_ = creating_ = true;
    call("onCreated", &Component::onCreated);
    creating_ = false;
  }
  const bool awake = active() && enabled_;
  if (awake != awake_) {
    // Set before the callback, so that a nested settle() doesn't repeat it.
    awake_ = awake;
    if (awake) FrameCalls::join(*this);
    awake ? call("onEnabled", &Component::onEnabled) : call("onDisabled", &Component::onDisabled);
  }
  if (!active()) stopRoutines();
  const bool wasActive = std::exchange(objectActive_, active());
  if (wasActive && !objectActive_) call("onDeactivated", &Component::onDeactivated);
}

void Component::logCallbackError(const char* callback) const noexcept {
  logError(std::current_exception(),
           typeName(typeid(*this)) + "::" + callback + " of \"" + object_->name() + "\" failed", this);
}

}  // namespace engine
