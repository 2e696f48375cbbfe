#pragma once
#include "engine/maths/Vec2.h"
#include "player/Glances.h"

namespace player {

// Plays in place of a person who wants to get on: he reads the screen for a moment, then presses "Retry",
// "Continue" or the like. He only touches points of the screen, so whatever lies on top of a button or blocks
// the input stops him, too. He doesn't fight: he gives a mission up.
class ScriptedPlayer {
 public:
  void act();  // before each frame

  engine::Event<const std::string&> onPress;  // with the button's label

 private:
  void walk();
  void touch(engine::Vec2 point);

  Glances glances_;
  std::string wanted_;      // the label of the button that he is about to press
  double wantedSince_ = 0;  // seconds of real time
  bool touching_ = false;
  int framesToWalk_ = 0;
};

}  // namespace player
