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
  // When the hero's health falls to this value, he is defeated and evacuated.
  std::int32_t HeroLowestReachableHealth = 1;
  PlayBarkData _heroDefeatedPlayBarkData, _heroVictoriousPlayBarkData;

  // The hero runs to one of several points, which are spread evenly on a circle around him. This is its
  // radius.
  float _pathDistance = 30;
  std::int32_t _numberOfPathsCalculated = 3;

  float _secondsBeforeHelicopterSpawning = 1;
  Ref<SceneObject> _helicopter;
  // If null, the one on a child of the helicopter. Its graph needs the parameter "JumpTrigger" and the state
  // "Jump".
  Ref<Animator> _helicopterAnimator;
  float _spawnOffscreenDistance = 1;  // The distance to the screen's right edge, as a share of the screen.
  Curve _helicopterRelativeSpeed{
      {{0, 4}, {3, 1.5f}}};  // Added to the hero's speed, over the seconds since the helicopter appeared.
  float _maxDistanceBetweenHelicopterAndHeroForHeroRotation = 1;
  float _maxDistanceBetweenHelicopterAndHeroForJump = 0.5f;
  float _durationOfHelicopterFlightPostJump = 3;               // Seconds.
  Ref<FXEventData> _onHelicopterEnterFX, _onHelicopterExitFX;  // May be null.
};

// Shows the end of a boss mission after a victory or a defeat: the hero runs away from the fight, a
// helicopter reaches him from the right, and he jumps aboard and is flown away. Afterwards he stays attached
// to it, and is immune and can't be controlled.
//
// The helicopter's own object stays on the ground; the hero is attached to its origin.
class EvacuationByHelicopterSequence : public Component, EvacuationByHelicopterSequenceFields {
 public:
  using EvacuationByHelicopterSequenceFields::HeroLowestReachableHealth;

  Event<> OnSequenceCompleted;

  // The boss may be null. A running sequence is restarted.
  void StartSequence(Hero& hero, BossCharacter* boss, bool isHeroVictorious);
  // Stops at the current position. The mission releases the assets soon after the end of the fight.
  void StopSequence();
  bool IsPlaying() const { return _isPlaying; }
  // For designers: plays a defeat with the hero and the boss of the scene, and then resets the hero instead
  // of ending the mission.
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
