#pragma once
#include "player/Fighter.h"
#include "player/Glances.h"
#include "player/Thumbs.h"

namespace player {

// Plays in place of a person who wants to make progress. He reads the screen for a moment, then presses
// "Retry", "Continue" or the like, and fights to win. He only touches points of the screen, so anything that
// covers a button or blocks the input stops him, too.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(const Skill& skill = {}) : fighter_(thumbs_, skill) {}

  void act();   // Call it before each frame.
  void rest();  // Call it instead of act() when he has to leave the screen alone.

  engine::Event<const std::string&> onPress;  // Passes the button's label.

 private:
  void read();

  Thumbs thumbs_;
  Fighter fighter_;
  Glances glances_;
  std::string wanted_;      // The label of the button that he is about to press.
  double wantedSince_ = 0;  // Seconds of real time.
  bool wasLed_ = false;     // The tutorial has led him into a menu, and he has to go back by himself.
};

}  // namespace player
