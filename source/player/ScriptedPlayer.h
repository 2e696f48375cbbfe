#pragma once
#include "player/Fighter.h"
#include "player/Glances.h"
#include "player/Thumbs.h"

namespace player {

// Plays in place of a person who wants to get on: he reads the screen for a moment, then presses "Retry",
// "Continue" or the like, and fights to win. He only touches points of the screen, so whatever lies on top of a button
// or blocks the input stops him, too.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(const Skill& skill = {}) : fighter_(thumbs_, skill) {}

  void act();   // before each frame
  void rest();  // In its place, when he is to leave the screen alone.

  engine::Event<const std::string&> onPress;  // with the button's label

 private:
  void read();

  Thumbs thumbs_;
  Fighter fighter_;
  Glances glances_;
  std::string wanted_;      // the label of the button that he is about to press
  double wantedSince_ = 0;  // seconds of real time
  bool wasLed_ = false;     // The tutorial has led him into a menu, from which he goes back by himself.
};

}  // namespace player
