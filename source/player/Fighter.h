#pragma once
#include "player/Battlefield.h"
#include "player/Skill.h"

namespace player {

class Thumbs;

// Plays a mission by what he sees of it: he follows the arrow, shoots while he circles whoever is nearest, steps out of
// marked areas, calls his creatures, and uses what there is to use.
class Fighter {
 public:
  Fighter(Thumbs& thumbs, const Skill& skill) : thumbs_(thumbs), skill_(skill) {}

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

  // Since when he acts on something; none while it isn't there.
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
  bool isHurt_ = false, mustDash_ = false, mustShoot_ = false;
  Notice fight_, danger_, dash_, pickUps_, calls_;
  double nextDecision_ = 0;
  std::optional<Vec2> way_;  // On which he fights until then.
  float slip_ = 0;           // In radians.
  bool isPausing_ = false;
  Vec2 lastWay_{1, 0};  // On which he has circled.
  double lastDash_ = 0, lastUse_ = 0;
  Attempt object_, crate_;
  bool roamsUp_ = true;
};

}  // namespace player
