/*
 * Runs a scripted escape as a chain of routines. StartSequence() stores the hero and the boss and
 * starts Play(), which takes over the hero, sends him running, lets the helicopter catch up,
 * attaches him to it and flies both away. Play() waits for ApproachHero() and FlyOff(), while
 * SynchronizeJump() runs beside it. At the end it either raises OnSequenceCompleted or, in a test,
 * undoes its changes through PutHeroBack().
 */
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"

#include <numbers>

#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/animation/Animator.h"
#include "engine/animation/NameHash.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Scenes.h"

template struct reflect::Class<Tessarin::EvacuationByHelicopterSequence, engine::Component,
                               Tessarin::EvacuationByHelicopterSequenceFields>;

namespace Tessarin {
namespace {

constexpr std::int32_t kJumpTrigger = nameHash("JumpTrigger"), kJumpState = nameHash("Jump");
constexpr float kJumpBlendDuration = 0.25f;  // Seconds.
constexpr Vec3 kHelicopterHeading{-1, 0, 0};

}  // namespace

void EvacuationByHelicopterSequence::validate() {
  if (!_helicopter) ThrowMissingPart(*this, "_helicopter");
  if (!_helicopterAnimator) _helicopterAnimator = _helicopter->findBelow<Animator>(Search::All);
  if (!_helicopterAnimator) ThrowMissingPart(*this, "_helicopterAnimator");
}

void EvacuationByHelicopterSequence::onCreated() {
  if (_helicopter) _helicopter->setActive(false);
}

void EvacuationByHelicopterSequence::StartSequence(Hero& hero, BossCharacter* boss, bool isHeroVictorious) {
  // The old Play() has to end before `_hero` changes, or it would carry on with the new one.
  stopRoutines();
  // A hero who is aboard already would be carried along with the helicopter that is to catch up with him.
  if (_hero && _hero->object().parent() == _helicopter.get()) _hero->object().setParent(nullptr, Keep::World);
  _isTestingSequence = false;
  _hero = &hero;
  _boss = boss;
  startRoutine(Play(isHeroVictorious));
}

void EvacuationByHelicopterSequence::StopSequence() {
  stopRoutines();
  _isPlaying = false;
}

void EvacuationByHelicopterSequence::TestSequence() {
  const auto heroes = Scenes::findAll<Hero>();
  const auto bosses = Scenes::findAll<BossCharacter>();
  if (heroes.empty()) throw NotFoundError("the scene has no hero to evacuate");
  StartSequence(*heroes.front(), bosses.empty() ? nullptr : &*bosses.front(), /*isHeroVictorious=*/false);
  // Set afterwards because StartSequence() clears it. Play() reads it only after its waits.
  _isTestingSequence = true;
}

Steps EvacuationByHelicopterSequence::Play(bool isHeroVictorious) {
  _isPlaying = true;
  TakeControlOfHero();
  MoveHeroToNewDestination();
  _hero->PlayBark(isHeroVictorious ? _heroVictoriousPlayBarkData : _heroDefeatedPlayBarkData);
  co_yield seconds(_secondsBeforeHelicopterSpawning);

  // Taken before he is carried off, because a test returns him to this place, at height 0.
  const Vec3 heroPosition = MathUtils::X0Z(_hero->transform().position());
  EnterHelicopter();
  co_yield ApproachHero();
  BoardHelicopter();
  co_yield FlyOff();

  PlayAtHelicopter(_onHelicopterExitFX);
  // `_isPlaying` is cleared afterwards, so listeners of OnSequenceCompleted still find IsPlaying()
  // true.
  _isTestingSequence ? PutHeroBack(heroPosition) : OnSequenceCompleted();
  _isPlaying = false;
}

void EvacuationByHelicopterSequence::TakeControlOfHero() {
  _hero->GetOrientationBehaviour()->SetLookAtMode(LookAtMode::MovementInputs);
  _hero->SetIsControlledByScriptedSequence(true);
  _hero->GetTargetWidgets().SetActive(false);
  // Removes the effects he already has; the immunity raised next is there to keep new ones off
  // during the sequence.
  _hero->GetEffectsController()->ClearEffects();
  ChangeHeroImmunities(+1);
  _hero->GetMovementBehaviour()->setEnabled(true);
  // A boss who leaves quickly ends the fight while the hero is still held between two areas.
  _hero->GetMovementBehaviour()->GetAgent()->setEnabled(true);
}

// Takes the longest complete path, or the first incomplete one if there is none.
void EvacuationByHelicopterSequence::MoveHeroToNewDestination() {
  NavAgent& agent = *_hero->GetMovementBehaviour()->GetAgent();
  // The keys only order the paths. An incomplete one counts as 0, and try_emplace() keeps the
  // first of equal keys: of the keys 900, 0 and 400, the path with 900 comes last and is taken.
  std::map<float, NavPath> pathsByLength;
  for (int i = 0; i < _numberOfPathsCalculated; ++i) {
    // Three paths give 0, 120 and 240 degrees; at a radius of 30 the second point lies at about x
    // - 15, z + 26. A count of 0 skips the loop and so the division.
    const float angle =
        2 * std::numbers::pi_v<float> / static_cast<float>(_numberOfPathsCalculated) * static_cast<float>(i);
    const Vec3 point =
        _hero->transform().position() + Vec3{std::cos(angle), 0, std::sin(angle)} * _pathDistance;
    const std::optional<Vec3> goal =
        Navigation::nearestPoint(point, _pathDistance, {agent.agentKind, NavMeshAreas::kReachable});
    if (NavPath path; goal && agent.findPath(*goal, path))
      pathsByLength.try_emplace(path.complete() ? NavMeshUtils::GetPathSqrDistance(path) : 0, path);
  }
  if (!pathsByLength.empty()) agent.setPath(pathsByLength.rbegin()->second);
}

void EvacuationByHelicopterSequence::EnterHelicopter() {
  _helicopterAnimator->restart();
  _helicopter->transform().setPosition(
      CameraUtils::GetWorldPositionOnScreenBorder(*_hero->GetMainCamera(), 0, -_spawnOffscreenDistance));
  PlayAtHelicopter(_onHelicopterEnterFX);
  _helicopter->transform().lookAlong(kHelicopterHeading);
  // Shown last, so that it doesn't appear for a moment where an earlier run left it.
  _helicopter->setActive(true);
}

Steps EvacuationByHelicopterSequence::ApproachHero() {
  const float startTime = Loop::gameTime();
  while (true) {
    // Both points lose their height, so the distance is horizontal and the helicopter moves at
    // height 0.
    const Vec3 from = MathUtils::X0Z(_helicopter->transform().position());
    const Vec3 to = MathUtils::X0Z(_hero->transform().position());
    const float distance = distanceBetween(from, to);
    if (distance <= _maxDistanceBetweenHelicopterAndHeroForJump) co_return;

    // The check of the mode makes him turn only once. The rotation distance has to be greater than
    // the jump distance, because the loop returns above as soon as the latter is reached.
    if (const Ref<OrientationBehaviour> orientation = _hero->GetOrientationBehaviour();
        orientation->GetLookAtMode() != LookAtMode::Direction &&
        distance <= _maxDistanceBetweenHelicopterAndHeroForHeroRotation) {
      orientation->SetLookAtMode(LookAtMode::Direction);
      orientation->SetLookAtDirection(MathUtils::XZ(kHelicopterHeading));
    }
    // With a base speed of 5 and the default curve, it starts at 9 and has slowed to 6.5 after 3
    // seconds. The loop has no time limit, so the added speed must stay above 0 to gain on a hero
    // who runs away at his base speed.
    const float speed = _hero->GetMovementBehaviour()->GetBaseSpeed() +
                        _helicopterRelativeSpeed.at(Loop::gameTime() - startTime);
    _helicopter->transform().setPosition(moveTowards(from, to, speed * Loop::delta()));
    co_yield frame;
  }
}

void EvacuationByHelicopterSequence::BoardHelicopter() {
  _hero->SetOwnTargetValidity(false);
  // Switched off before he is attached, so that his own movement doesn't work against the
  // helicopter's.
  _hero->GetMovementBehaviour()->setEnabled(false);
  _hero->object().setParent(_helicopter.get(), Keep::World);
  _hero->transform().setLocalPosition({});
  _hero->GetAnimationBehaviour()->TriggerOptionalAction(AnimationClipSelector::JumpFromCover);
  _helicopterAnimator->setTrigger(kJumpTrigger);
  // Started beside Play() and not awaited, so that the flight begins without waiting for the
  // blend.
  startRoutine(SynchronizeJump());
  if (_boss) _boss->GetAnimationBehaviour()->TriggerAbility(AnimationClipSelector::Victory);
}

// Sets the helicopter's animation to the hero's time, one frame ahead, because both animators show it in
// their next step.
Steps EvacuationByHelicopterSequence::SynchronizeJump() {
  co_yield seconds(kJumpBlendDuration);
  Animator& heroAnimator = *_hero->GetAnimationBehaviour()->GetAnimator();
  const StateInfo state = heroAnimator.current(0);
  if (state.length <= 0) co_return;
  // Only the fraction counts, since whole numbers stand for finished loops. A time of 1.25 with a
  // frame of 0.02 s and a length of 2 s gives 0.25 + 0.01 = 0.26. The return above keeps a length
  // of 0 out of the division.
  const float time = state.normalizedTime - std::floor(state.normalizedTime) + Loop::delta() / state.length;
  _helicopterAnimator->play(kJumpState, 0, time);
  heroAnimator.play(state.nameHash, 0, time);
}

Steps EvacuationByHelicopterSequence::FlyOff() {
  // The curve's extra speed no longer applies: a base speed of 5 covers about 15 units in the
  // default 3 seconds.
  for (const float end = Loop::gameTime() + _durationOfHelicopterFlightPostJump; Loop::gameTime() < end;) {
    _helicopter->transform().move(Vec3::forward *
                                  (_hero->GetMovementBehaviour()->GetBaseSpeed() * Loop::delta()));
    co_yield frame;
  }
}

void EvacuationByHelicopterSequence::PutHeroBack(Vec3 position) {
  // Detached first, because deactivating the helicopter below would deactivate a child along with
  // it.
  _hero->object().setParent(nullptr, Keep::World);
  _hero->SetIsControlledByScriptedSequence(false);
  ChangeHeroImmunities(-1);
  _hero->SetOwnTargetValidity(true);
  _hero->GetTargetWidgets().SetActive(true);
  _hero->transform().setPosition(position);  // His agent takes this place when it is enabled.
  _hero->GetMovementBehaviour()->setEnabled(true);
  _hero->GetOrientationBehaviour()->SetLookAtMode(LookAtMode::MovementInputs);
  _helicopter->setActive(false);
}

// Counters let the sequence overlap with other sources of immunity: 1 becomes 2 in
// TakeControlOfHero() and 1 again in PutHeroBack(), so the other source still holds.
void EvacuationByHelicopterSequence::ChangeHeroImmunities(int change) const {
  ActionModeCharacterData& data = *_hero->GetCharacterData();
  data.SetIsImmuneToEffectsCounter(data.GetIsImmuneToEffectsCounter() + change);
  data.SetIsImmuneToCrowdControlsCounter(data.GetIsImmuneToCrowdControlsCounter() + change);
}

void EvacuationByHelicopterSequence::PlayAtHelicopter(const Ref<FXEventData>& fx) const {
  if (fx) FxHelper::TriggerFX(fx->Data, &_helicopter->transform(), _helicopter->transform().position());
}

}  // namespace Tessarin
