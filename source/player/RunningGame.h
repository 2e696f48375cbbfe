#pragma once
#include <chrono>

#include "engine/maths/Random.h"

namespace Tessarin {
class TessarinStateMachine;
}

namespace player {

// Starts the game, runs it, and tells how far it has got. The program and the tests use it from outside the
// game.
class RunningGame {
 public:
  // Boots the game and opens the first scene; the following frames do everything else. Any other scene is
  // opened alone, without the game.
  static void launch(const std::string& scene = "application/Start");
  static void quit();  // Runs the last frame and ends the loop.

  // Runs one frame at the game's rate without waiting for real time to pass. It does wait for the network, as
  // long as a request is younger than `patience`. Returns false when a request is still unanswered.
  static bool fastFrame(std::chrono::milliseconds patience);
  // While it is set, the fast frames are as uneven as those of a busy phone: most of them come early, some late.
  static inline std::optional<engine::Random> unevenFrames;

  static Tessarin::TessarinStateMachine* machine();  // Null between two sessions.
  static bool hasFailedToStart();  // Whether the launch has failed for good. The log has the reason.
  // Whether the start-up is complete: the player is on the world map and can choose a mission.
  static bool hasReachedTheEnd();
};

}  // namespace player
