#pragma once
#include "engine/maths/Vec2.h"

namespace player {

// The two thumbs of a player with a phone. The left one moves a stick, the right one holds or taps buttons.
class Thumbs {
 public:
  void move();  // Call it before each frame, after all other functions.

  void lean(engine::Vec2 direction);  // The direction has length 1; zero lifts the left thumb.
  void hold(engine::Vec2 point);      // Holds the point until it is released, also again after each tap.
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
