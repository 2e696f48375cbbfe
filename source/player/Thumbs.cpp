#include "player/Thumbs.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"

namespace player {

using namespace engine;

constexpr int rightThumb = 0, leftThumb = 1;
// He presses again after this time, because the finger may have been lifted, or the button wasn't ready when
// he pressed it.
constexpr double secondsOfAGrip = 3;

void Thumbs::lean(Vec2 direction) { lean_ = direction; }

void Thumbs::hold(Vec2 point) { held_ = point; }

void Thumbs::lift() {
  lean_ = {};
  held_.reset();
}

void Thumbs::move() {
  moveLeft();
  moveRight();
}

void Thumbs::moveLeft() {
  constexpr float pixelsOfAStick = 90;
  const Vec2 middle = scaled(Canvas::pixelSize(), {0.2f, 0.3f});
  const double now = Loop::exactRealTime();
  if (isLeaning_ && (lean_ == Vec2{} || now - leaningSince_ > secondsOfAGrip)) {
    Input::touchUp(leftThumb);
    isLeaning_ = false;
    return;
  }
  if (lean_ == Vec2{}) return;
  if (!isLeaning_) {
    Input::touchDown(leftThumb, middle);
    isLeaning_ = true;
    leaningSince_ = now;
  }
  Input::touchMove(leftThumb, middle + lean_ * pixelsOfAStick);
}

void Thumbs::moveRight() {
  const double now = Loop::exactRealTime();
  const bool mustLift = isTapping_ || tapped_ || !held_ || now - holdingSince_ > secondsOfAGrip;
  if (isRightDown_ && mustLift) {
    Input::touchUp(rightThumb);
    isRightDown_ = isTapping_ = false;
    return;
  }
  if (isRightDown_ || (!tapped_ && !held_)) return;
  isTapping_ = tapped_.has_value();
  Input::touchDown(rightThumb, isTapping_ ? *tapped_ : *held_);
  tapped_.reset();
  isRightDown_ = true;
  holdingSince_ = now;
}

}  // namespace player
