#pragma once
#include "engine/maths/Vec2.h"

namespace player {

// The two thumbs of somebody who holds a phone. The left one leans a stick, the right one holds or taps buttons.
class Thumbs {
 public:
  void move();  // Before each frame, after all other calls.

  void lean(engine::Vec2 direction);  // 1 long; zero lifts the left thumb.
  void hold(engine::Vec2 point);      // Also after each tap, until it is let go.
  void letGo() { held_.reset(); }
  void tap(engine::Vec2 point) { tapped_ = point; }
  void lift();

  bool isTapping() const { return tapped_ || isTapping_; }

 private:
  void moveLeft();
  void moveRight();

  engine::Vec2 lean_;
  bool isLeaning_ = false;
  double leaningSince_ = 0, holdingSince_ = 0;  // Seconds of real time.
  std::optional<engine::Vec2> held_, tapped_;
  bool isRightDown_ = false, isTapping_ = false;
};

}  // namespace player
