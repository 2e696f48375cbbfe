#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The prompt with which the phone's store asks for a review of the game. The store tells nobody whether the
// prompt really appears, or what the player does.
class ReviewPrompt {
 public:
  Task<std::string> requestTicket();  // A ticket is valid for one launch.
  Task<> launch(std::string ticket);  // Ends when the player is back in the game.

  std::string error;  // When not empty, both calls fail with this error.
  int timesLaunched = 0;

 private:
  std::string ticket_;
};

}  // namespace engine
