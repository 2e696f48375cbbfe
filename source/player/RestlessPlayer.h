#pragma once
#include "engine/maths/Random.h"
#include "engine/maths/Vec2.h"

namespace player {

// Plays in place of a child that was given the phone: it touches whatever is on the screen, swipes, types, presses the back
// key, follows links, and puts the phone away, for a moment or for days. It is curious: what it hasn't pressed often is
// pressed sooner. No order of that may lead into a dead end.
class RestlessPlayer {
 public:
  explicit RestlessPlayer(int seed) : random_(seed) {}

  void act();   // Before each frame.
  void lift();  // When it is done.

  engine::Event<const std::string&> onPress;  // with what it has done

  // Those that lead into the game, from its messages or a friend's chat.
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
  std::map<std::string, int> timesPressed_;  // By the names of a button and of what it stands in.
  double rest_ = 0;                          // Seconds until it does something again.
  engine::Vec2 from_, to_;
  int framesLeft_ = 0;  // of the touch under way
  int framesOfTouch_ = 1;
  double secondsAway_ = 0;  // of the phone, until the next frame
};

}  // namespace player
