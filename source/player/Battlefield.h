#pragma once
#include "engine/maths/Vec2.h"

namespace player {

// What a person makes out in the picture of a fight. What is outside the picture, invisible or switched off isn't told.
//
// He judges by the bodies that he sees how far away things are: places are metres from the hero, x to the right and y up
// the screen. The left stick leans the same way. Each question walks through the whole scene, so don't ask in every
// frame. The buttons of the fight have no label; Screen::findWidgets() finds them.
class Battlefield {
 public:
  // From 0 to 1, as the bar above him shows it; none while he isn't seen.
  static std::optional<float> heroHealth();

  struct Enemy {
    engine::Vec2 place;
    float health = 1;  // From 0 to 1.
  };
  static std::vector<Enemy> enemies();  // The nearest comes first.

  // A marked area in which an attack is about to strike.
  struct Warning {
    engine::Vec2 place;     // Its middle.
    engine::Vec2 along;     // The direction of its length; 1 long.
    engine::Vec2 halfSize;  // Half its width and half its length.

    // The shortest way out of it, for somebody who keeps this distance; none when he stands outside.
    std::optional<engine::Vec2> wayOut(float distance) const;
  };
  static std::vector<Warning> warnings();

  // Directions, 1 long, in which a goal or an enemy lies that can't be seen. The first ones lead around walls.
  static std::vector<engine::Vec2> arrows();
  // What he can use: search, open, light, take. The nearest comes first.
  static std::vector<engine::Vec2> objects();
  // What he takes by walking over it. The nearest comes first, as below.
  static std::vector<engine::Vec2> pickUps();
  static std::vector<engine::Vec2> crates();  // What breaks under fire, and holds pick-ups.
  static std::optional<engine::Vec2> exit();  // The way out of the room, once it is open.

  // The direction, 1 long, in which he sets out for a place, around walls and water; none when no way is seen.
  static std::optional<engine::Vec2> wayTo(engine::Vec2 place);
  // Whether he can walk straight there.
  static bool isFree(engine::Vec2 place);

  // Where to touch the screen to use the object at which the hero stands.
  static std::vector<engine::Vec2> prompts();
};

}  // namespace player
