#pragma once
#include "engine/maths/Vec2.h"

namespace player {

// What a person makes out in the picture of a fight, as points of the screen in pixels. What is outside the picture,
// invisible or switched off isn't told. Each question walks through the whole scene, so don't ask in every frame.
//
// The buttons of the fight have no label; Screen::findWidgets() finds them.
class Battlefield {
 public:
  struct Fighter {
    engine::Vec2 point;  // The middle of the body.
    float health = 1;    // From 0 to 1, as the bar above it shows.
  };
  static std::optional<Fighter> hero();
  static std::vector<Fighter> enemies();  // The nearest to the hero comes first.

  struct Warning {
    engine::Vec2 point;
    float radius = 0;  // Pixels.
  };
  static std::vector<Warning> warnings();  // The marked areas in which an attack is about to strike.

  // Each lies, seen from the hero, where a goal or an enemy is that can't be seen. The first ones lead around walls.
  static std::vector<engine::Vec2> arrows();
  static std::vector<engine::Vec2> objects();  // What can be searched, broken, lit or taken.
  static std::vector<engine::Vec2> prompts();  // Where to tap to use the object at which the hero stands.
};

}  // namespace player
