#pragma once
#include "engine/maths/Random.h"
#include "engine/maths/Vec2.h"

namespace player {

// Plays in place of a child that was given the phone: it touches whatever is on the screen, swipes, presses the back key,
// and puts the phone away, for a moment or for a day. No order of that may lead into a dead end.
class RestlessPlayer {
 public:
  explicit RestlessPlayer(int seed) : random_(seed) {}

  void act();   // before each frame
  void lift();  // when it is done

  engine::Event<const std::string&> onPress;  // with what it has done

 private:
  void begin();
  void touch(engine::Vec2 point);
  void swipe();
  void putAway();
  engine::Vec2 anywhere();

  engine::Random random_;
  double next_ = 0;  // seconds of real time
  engine::Vec2 from_, to_;
  int framesLeft_ = 0;  // of the touch under way
  int framesOfTouch_ = 1;
};

}  // namespace player
