#pragma once

namespace player {

// What keeps a person from fighting perfectly. By default nothing does.
struct Skill {
  double secondsToReact = 0;   // To what is new: a marked area, enemies, a creature that can be called.
  double secondsToDecide = 0;  // For which he keeps to the way that he has chosen in a fight.
  float degreesOff = 0;        // By which his thumb leans past that way, at most.
  // From 0 to 1:
  float lapses = 0;  // How often something new escapes him for a few seconds.
  float pauses = 0;  // How often he neither moves nor shoots, in place of a decision.
};

// People react to what they see after 0.25 to 0.4 seconds, of which 0.1 pass between two looks of the player.
constexpr Skill beginner{0.3, 0.7, 30, 0.4f, 0.3f}, averagePlayer{0.22, 0.4, 20, 0.2f, 0.15f},
    skilledPlayer{0.15, 0.2, 10, 0.05f, 0.05f};

}  // namespace player
