#pragma once
#include <chrono>

namespace Tessarin {
class TessarinStateMachine;
}

namespace player {

// The game from outside: what the program and the tests do to start it, run it and see how far it has come.
class RunningGame {
 public:
  // Boots, and opens the first scene; everything else comes with the frames. Any other scene than this one stands alone,
  // without the game.
  static void launch(const std::string& scene = "application/Start");
  static void quit();  // the last frame, and the end of the loop

  // One frame at the game's rate, without waiting for its time to pass. It does wait for the network, as long as
  // a request is younger than the patience. False when one is still unanswered.
  static bool fastFrame(std::chrono::milliseconds patience);

  static Tessarin::TessarinStateMachine* machine();  // null between two sessions
  static bool hasFailedToStart();  // After launch(): the game will never come up. The log has the reason.
  // Of the start-up: the player stands on the world map and can choose a mission.
  static bool hasReachedTheEnd();
};

}  // namespace player
