#pragma once
#include "engine/maths/Random.h"
#include "engine/maths/Vec2.h"

namespace player {

// Plays like a child with the phone: it touches anything on the screen, swipes, types, presses the back key,
// follows links, and puts the phone away for a moment or for days. It prefers buttons that it has rarely
// pressed. No sequence of these actions may lead into a dead end.
class RestlessPlayer {
 public:
  explicit RestlessPlayer(int seed) : random_(seed) {}

  void act();   // Call it before each frame.
  void lift();  // Call it at the end.

  engine::Event<const std::string&> onPress;  // Passes a description of the action.

  // Links that lead into the game, as its messages or a friend's chat contain them.
  std::vector<std::string> links;

 private:
  void begin();
  engine::Vec2 choose(const std::vector<engine::Vec2>& buttons);
  void touch(engine::Vec2 point);
  void swipe();
  void type();
  void putAway();
  void takeUpAgain();
  void followLink();
  engine::Vec2 anywhere();

  engine::Random random_;
  std::map<std::string, int> timesPressed_;  // By the names of a button and of its parent objects.
  double rest_ = 0;                          // Seconds until the next action.
  engine::Vec2 from_, to_;
  int framesLeft_ = 0;  // The remaining frames of the present touch.
  int framesOfTouch_ = 1;
  double secondsAway_ = 0;  // Seconds for which the phone is put away before the next frame.
};

}  // namespace player
