#pragma once
#include "Game/Combat/CombatTypes.h"
#include "engine/maths/Vec3.h"

namespace Tessarin {

class AttackForeshadow;
class CharacterBase;
class Hero;

// Measures how long before each heavy blow on the hero the player could see it coming: by a mark on the ground
// where it lands, by its attacker's wind-up, or by what flies towards the hero.
class HeavyBlows : public Tracked {
 public:
  static constexpr float kHeavy = 0.2f;  // Of all the hero's health.

  void startFight();
  void look();  // In each frame.

  // By the blow's effect: the shortest warning, in seconds.
  const std::map<Text, float>& shortestWarnings() const { return shortestWarnings_; }

 private:
  struct Span {
    float start = 0, end = 0;
  };
  struct Mark : Span {
    Vec3 middle;
    float radius = 0;
  };

  template <class T>
  void noteMarks();
  void noteWindUps();
  void noteBlow(const EffectDataPtr& effect);
  float findWarning(const ActionModeCharacterData* attacker) const;

  Ref<Hero> hero_;
  float maxHealth_ = 0;
  std::map<const Component*, Mark> marks_;
  std::map<const Component*, Span> attacks_;  // That fly or lie there.
  std::map<const ActionModeCharacterData*, std::vector<Span>> windUps_;
  std::map<Text, float> shortestWarnings_;
};

}  // namespace Tessarin
