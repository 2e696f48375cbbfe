#pragma once
#include "Data/Combat/PlayBarkData.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}

namespace Tessarin {

class BossCharacter;
class Hero;
struct FXEventData;

struct EvacuationByHelicopterSequenceFields {
  std::int32_t HeroLowestReachableHealth = 1;  // Down to this health, the hero is flown out defeated.
  PlayBarkData _heroDefeatedPlayBarkData, _heroVictoriousPlayBarkData;

  // The hero runs to one of so many points, which lie evenly on a circle of this radius around him.
  float _pathDistance = 30;
  std::int32_t _numberOfPathsCalculated = 3;

  float _secondsBeforeHelicopterSpawning = 1;
  Ref<SceneObject> _helicopter;
  // Looked for below the helicopter. Its graph needs the parameter "JumpTrigger" and the state "Jump".
  Ref<Animator> _helicopterAnimator;
  float _spawnOffscreenDistance = 1;  // Beyond the screen's right border, as a fraction of the screen.
  Curve _helicopterRelativeSpeed{
      {{0, 4}, {3, 1.5f}}};  // Added to the hero's, over the seconds since it appeared.
  float _maxDistanceBetweenHelicopterAndHeroForHeroRotation = 1;
  float _maxDistanceBetweenHelicopterAndHeroForJump = 0.5f;
  float _durationOfHelicopterFlightPostJump = 3;               // Seconds.
  Ref<FXEventData> _onHelicopterEnterFX, _onHelicopterExitFX;  // May be null.
};

// How a boss mission ends, won or lost: the hero runs from the fight, a helicopter catches up with him from the right,
// and he jumps aboard and is flown off. Afterwards he stays attached to it, immune and out of the player's control.
//
// The helicopter's own object stays at the height of the ground, and the hero hangs at its origin.
class EvacuationByHelicopterSequence : public Component, EvacuationByHelicopterSequenceFields {
 public:
  using EvacuationByHelicopterSequenceFields::HeroLowestReachableHealth;

  Event<> OnSequenceCompleted;

  // The boss may be null. A sequence that is playing begins anew.
  void StartSequence(Hero& hero, BossCharacter* boss, bool isHeroVictorious);
  void StopSequence();  // Where it is. The mission releases what it needs soon after play has ended.
  bool IsPlaying() const { return _isPlaying; }
  // For designers: plays a defeat with the scene's hero and boss, and then puts the hero back instead of completing.
  void TestSequence();

 protected:
  void validate() override;
  void onCreated() override;

 private:
  Steps Play(bool isHeroVictorious);
  void TakeControlOfHero();
  void MoveHeroToNewDestination();
  void EnterHelicopter();
  Steps ApproachHero();
  void BoardHelicopter();
  Steps SynchronizeJump();
  Steps FlyOff();
  void PutHeroBack(Vec3 position);

  void ChangeHeroImmunities(int change) const;
  void PlayAtHelicopter(const Ref<FXEventData>& fx) const;

  Ref<Hero> _hero;
  Ref<BossCharacter> _boss;
  bool _isPlaying = false, _isTestingSequence = false;
};

}  // namespace Tessarin
