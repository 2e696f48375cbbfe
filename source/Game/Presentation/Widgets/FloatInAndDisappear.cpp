/*
 * Slides an object to its place along a curve, lets it wait there and then deactivates it.
 * onUpdate() drives the slide through the phases, and a routine times the wait. onDisabled() puts
 * everything back to the start, so the next activation runs the same way.
 */
#include "Game/Presentation/Widgets/FloatInAndDisappear.h"

#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::FloatInAndDisappear, engine::Component,
                               Tessarin::FloatInAndDisappearFields>;
template struct reflect::Class<Tessarin::DisappearingTooltip, Tessarin::FloatInAndDisappear,
                               Tessarin::DisappearingTooltipFields>;
template struct engine::Callable<&Tessarin::FloatInAndDisappear::Appear>;
template struct engine::Callable<&Tessarin::FloatInAndDisappear::Disappear>;

namespace Tessarin {

void FloatInAndDisappear::onCreated() {
  _target = transform().localPosition();
  _startPoint = _target + _relativeStartPoint;
  transform().setLocalPosition(_startPoint);
}

void FloatInAndDisappear::onUpdate() {
  if (_phase == Phase::Sliding) {
    Slide();
  } else if (_phase == Phase::AtStart) {
    _phase = Phase::Sliding;
    _animationTimePosition = 0;
  }
}

void FloatInAndDisappear::Slide() {
  // Slide() sets exactly `_target` on arrival, so an exact comparison works, in the update after
  // it.
  if (transform().localPosition() == _target) {
    _phase = Phase::Waiting;
    startRoutine(DisappearAfterDisplay());
    return;
  }
  _animationTimePosition += Loop::delta();
  // A duration of 0 jumps to the end of the curve instead of dividing by zero.
  const float way = _motionCurve.at(_animationDuration > 0 ? _animationTimePosition / _animationDuration : 1);
  // Far from the origin, rounding could leave it beside the target for ever.
  transform().setLocalPosition(way >= 1 ? _target : lerp(_startPoint, _target, way));
}

Steps FloatInAndDisappear::DisappearAfterDisplay() {
  co_yield seconds(_displayDuration);
  Disappear();
}

void FloatInAndDisappear::onDisabled() {
  // A wait left over from this showing would otherwise hide the next one too early.
  stopRoutines();
  _phase = Phase::AtStart;
  transform().setLocalPosition(_startPoint);
}

}  // namespace Tessarin
