#pragma once
#include "player/Battlefield.h"
#include "player/Skill.h"

namespace player {

class Thumbs;

// Plays a mission with only what is visible on the screen. The player follows the arrow, circles and shoots
// the nearest enemy, leaves marked areas, calls his creatures, and uses the objects that he finds.
class Fighter {
 public:
  Fighter(Thumbs& thumbs, const Skill& skill) : thumbs_(thumbs), skill_(skill) {}

  void act();  // Call it before each frame.

 private:
  using Vec2 = engine::Vec2;
  class Attempt {
   public:
    bool isWorthIt(double now);  // Call it while he stands at the object.
    bool isGivenUp(double now) const { return now < givenUpUntil_; }

   private:
    double start_ = 0, lastTry_ = 0, givenUpUntil_ = 0;
  };

  // The time at which he has noticed something; nullopt while it isn't there.
  using Notice = std::optional<double>;

  void look(double now);
  bool heeds(Notice& notice, bool isThere, double now, float lapses) const;
  void decide(double now);
  Vec2 chooseWay(double now);
  std::optional<Vec2> dodge(double now);
  std::optional<Vec2> gather(double now);
  Vec2 move();
  Vec2 circle();
  std::optional<Vec2> approachObject(double now);
  std::optional<Vec2> roam();
  std::optional<Vec2> chooseTap(double now);

  Thumbs& thumbs_;
  const Skill skill_;
  double lastLook_ = 0;  // All times are seconds of real time.
  std::vector<Battlefield::Enemy> enemies_;
  bool isHurt_ = false, isGathering_ = false, mustDash_ = false, mustShoot_ = false;
  Notice fight_, danger_, dash_, pickUps_, calls_;
  double nextDecision_ = 0;
  std::optional<Vec2> way_;  // The direction in which he moves until the next decision.
  float slip_ = 0;           // Radians by which his thumb misses that direction.
  bool isPausing_ = false;
  Vec2 lastWay_{1, 0};  // The last direction in which he has circled an enemy.
  double lastDash_ = 0, lastUse_ = 0;
  Attempt object_, crate_;
  bool roamsUp_ = true;
};

}  // namespace player
