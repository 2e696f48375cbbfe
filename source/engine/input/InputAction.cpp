/*
 * Turns the readings of an action's sources into started, performed and cancelled events. While no
 * source drives the action, look() compares each reading with the one seen before and lets the
 * first that changed to a nonzero value start it. From then on followDriver() watches that source
 * alone until it is back at zero or hands over. Listeners run in the middle of these steps and may
 * change driver_ and enabled_.
 */
#include "engine/input/InputAction.h"

namespace engine {

Vec2 InputAction::Source::read(const DeviceState& state) const {
  if (!allowed) return {};
  if (controls.size() == 1) return controls.front()->read(state);
  const auto held = [&](std::size_t part) { return controls[part]->read(state).x; };
  // The four controls are up, down, left and right. Up and right together give (1, 1), shortened
  // to about (0.71, 0.71); opposite keys cancel out.
  return Vec2{held(3) - held(2), held(0) - held(1)}.normalized();
}

// Without the initial check, a control that is held now counts only when it changes.
void InputAction::enable(const DeviceState& state) {
  enabled_ = true;
  for (Source& source : sources_) source.seen = checksInitialState_ ? Vec2{} : source.read(state);
}

void InputAction::disable() {
  // Cleared before the listeners of onCanceled run, so that they and a running look() find the
  // action disabled.
  enabled_ = false;
  cancel();
}

// A listener may disable the map, so every step after a call checks again.
void InputAction::look(const DeviceState& state) {
  if (driver_) followDriver(state);
  for (std::size_t i = 0; i < sources_.size() && enabled_ && !driver_; ++i) {
    const Vec2 now = sources_[i].read(state);
    if (std::exchange(sources_[i].seen, now) != now && now != Vec2{}) start(i, now);
  }
}

void InputAction::followDriver(const DeviceState& state) {
  const std::size_t driver = *driver_;
  Source& source = sources_[driver];
  const Vec2 now = source.seen = source.read(state);
  if (now == value_) return;
  // For a position, zero is a point like any other and doesn't end the action.
  if (now != Vec2{} || source.isPosition()) {
    value_ = now;
    return tell(onPerformed, driver, now);
  }
  if (kind_ == Kind::Button) {
    // The driver itself reads zero here, so a match is another held control. It takes over
    // silently, without a cancel and a new start.
    const auto other =
        std::ranges::find_if(sources_, [&](const Source& each) { return each.read(state) != Vec2{}; });
    if (other != sources_.end()) {
      driver_ = static_cast<std::size_t>(other - sources_.begin());
      return;
    }
  }
  if (source.performsOnRelease) tell(onPerformed, driver, {});
  cancel();
  for (Source& each : sources_) each.seen = {};  // Another control that is held meanwhile takes over.
}

void InputAction::start(std::size_t source, Vec2 value) {
  driver_ = source;
  value_ = value;
  tell(onStarted, source, value);
  // A listener of onStarted may have cancelled the action by disabling its map.
  if (driver_) tell(onPerformed, source, value);
}

void InputAction::cancel() {
  value_ = {};
  // The driver is cleared before the call, so a nested cancel() tells nobody a second time.
  if (const auto driver = std::exchange(driver_, std::nullopt)) tell(onCanceled, *driver, {});
}

void InputAction::tell(const Event<const ActionEvent&>& event, std::size_t source, Vec2 value) const {
  event.callAll({*this, value, sources_[source].controls.front()->device, Loop::exactRealTime()});
}

}  // namespace engine
