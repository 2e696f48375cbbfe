#pragma once
#include "engine/maths/Vec2.h"

namespace player {

// What a person can see in a fight. Things that are outside the picture, invisible or switched off are left
// out.
//
// Places are estimated from the visible bodies: metres from the hero, x to the right and y up the screen,
// like the directions of the left stick. Each function searches the whole scene, so don't call them in every
// frame. The buttons of the fight have no label; Screen::findWidgets() finds them.
class Battlefield {
 public:
  // From 0 to 1, as the bar above the hero shows it. Nullopt while he isn't visible.
  static std::optional<float> heroHealth();

  struct Enemy {
    engine::Vec2 place;
    float health = 1;  // From 0 to 1.
  };
  static std::vector<Enemy> enemies();  // The nearest enemy comes first.

  // A marked area that an attack is about to hit.
  struct Warning {
    engine::Vec2 place;     // The middle of the area.
    engine::Vec2 along;     // The direction of its length, with length 1.
    engine::Vec2 halfSize;  // Half its width and half its length.

    // Returns the shortest way out for somebody who keeps this distance from the area, or nullopt when he is
    // outside.
    std::optional<engine::Vec2> wayOut(float distance) const;
  };
  static std::vector<Warning> warnings();

  // Returns the directions, with length 1, to goals and enemies outside the picture. The first ones lead
  // around walls.
  static std::vector<engine::Vec2> arrows();
  // Returns what the hero can use: search, open, light, take. The nearest object comes first.
  static std::vector<engine::Vec2> objects();
  // Returns what the hero collects by walking over it. The nearest comes first, as in the next functions.
  static std::vector<engine::Vec2> pickUps();
  static std::vector<engine::Vec2> crates();  // Objects that break under fire and may contain pick-ups.
  static std::optional<engine::Vec2> exit();  // The exit of the room, when it is open.

  // Returns the direction, with length 1, in which the hero has to start to reach a place around walls and
  // water. Nullopt when there is no visible way.
  static std::optional<engine::Vec2> wayTo(engine::Vec2 place);
  // Whether the hero can walk there in a straight line.
  static bool isFree(engine::Vec2 place);

  // Returns where to touch the screen to use the objects at which the hero stands. First comes the one that a key
  // uses. The mission's goal is left out until a key would use it, too.
  static std::vector<engine::Vec2> prompts();
};

}  // namespace player
