#pragma once

namespace player {

// The weaknesses that keep a person from playing perfectly. The default values have none.
struct Skill {
  // The time until he reacts to something new: a marked area, enemies, a creature that can be called.
  double secondsToReact = 0;
  double secondsToDecide = 0;  // How long he keeps a direction in a fight before he decides again.
  float degreesOff = 0;        // The greatest error of his thumb's direction.
  // Both are from 0 to 1.
  float lapses = 0;  // How often he misses something new for a few seconds.
  float pauses = 0;  // How often he does nothing for a moment instead of deciding.
};

// People react to what they see after 0.25 to 0.4 seconds. 0.1 of that is the time between two looks of this
// player.
constexpr Skill beginner{0.3, 0.7, 30, 0.4f, 0.3f}, averagePlayer{0.22, 0.4, 20, 0.2f, 0.15f},
    skilledPlayer{0.15, 0.2, 10, 0.05f, 0.05f};

}  // namespace player
