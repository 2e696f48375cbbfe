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
  class Attempt {
   public:
    bool isWorthIt(double now);  // While he stands there.
    bool isGivenUp(double now) const { return now < givenUpUntil_; }

   private:
    double start_ = 0, lastTry_ = 0, givenUpUntil_ = 0;
  };

  void look(double now);
  Vec2 chooseWay(double now);
  std::optional<Vec2> dodge();
  std::optional<Vec2> gather(double now);
  Vec2 circle();
  std::optional<Vec2> approachObject(double now);
  std::optional<Vec2> roam();
  std::optional<Vec2> chooseTap(double now);

  Thumbs& thumbs_;
  double lastLook_ = 0;  // All times are seconds of real time.
  std::vector<Battlefield::Enemy> enemies_;
  bool isHurt_ = false, mustDash_ = false, mustShoot_ = false;
  Vec2 lastWay_{1, 0};  // On which he has circled.
  double lastDash_ = 0, lastUse_ = 0;
  Attempt object_, crate_;
  bool roamsUp_ = true;
};

}  // namespace player
