#pragma once
#include "player/Battlefield.h"

namespace player {

class Thumbs;

// Plays a mission by what he sees of it: he follows the arrow, shoots while he circles whoever is nearest, steps out of
// marked areas, calls his creatures, and uses what there is to use.
class Fighter {
 public:
  explicit Fighter(Thumbs& thumbs) : thumbs_(thumbs) {}

  void act();  // Before each frame.

 private:
  using Vec2 = engine::Vec2;

  void look(double now);
  Vec2 chooseWay(double now);
  std::optional<Vec2> dodge();
  Vec2 circle(const Battlefield::Enemy& enemy);
  std::optional<Vec2> approachObject(double now);
  std::optional<Vec2> roam();
  std::optional<Vec2> chooseTap(double now);

  Thumbs& thumbs_;
  double lastLook_ = 0;  // All times are seconds of real time.
  std::vector<Battlefield::Enemy> enemies_;
  bool mustDash_ = false;
  float side_ = 1;  // He circles to the left or to the right.
  double lastDash_ = 0, lastUse_ = 0;
  std::optional<double> atObjectSince_;
  double ignoresObjectsUntil_ = 0;
  bool roamsUp_ = true;
};

}  // namespace player
