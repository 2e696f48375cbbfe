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

  static std::vector<engine::Vec2> arrows();  // At the border: towards goals and enemies outside the picture.
  static std::vector<engine::Vec2> objects();  // What can be searched, broken, lit or taken.
  static std::vector<engine::Vec2> prompts();  // Where to tap to use the object at which the hero stands.
};

}  // namespace player
