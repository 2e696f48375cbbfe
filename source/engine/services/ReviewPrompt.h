#pragma once
#include "engine/tasks/Task.h"

namespace engine {

// The prompt in which the phone's shop asks for a review of the game. The shop tells nobody whether it really
// appears, nor what the player does.
class ReviewPrompt {
 public:
  Task<std::string> requestTicket();  // Good for one launch.
  Task<> launch(std::string ticket);  // Ends when the player is back in the game.

  std::string error;  // When not empty, both calls fail with this error.
  int timesLaunched = 0;

 private:
  std::string ticket_;
};

}  // namespace engine
