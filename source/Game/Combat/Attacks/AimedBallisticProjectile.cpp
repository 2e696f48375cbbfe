/*
 * Moves an attack along an arc and sets it off once it has come down. SetAttackData() resets the
 * state of an earlier use, picks an aim point and, if so configured, launches at once; Launch()
 * derives the velocity and the arrival time. From then on physics moves the body, while onUpdate()
 * watches height and time and ends the flight through Land() and Detonate(). A scripted sequence
 * suspends all this, with the motion kept in _frozenFlight. Clear() is also reached when the aim
 * point is out of reach.
 */
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"

#include "Game/AI/Behaviours/GrenadierBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"
#include "Game/Missions/CharactersController.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::AimedBallisticProjectile, Tessarin::ProjectileAttackBase,
                               Tessarin::AimedBallisticProjectileFields>;
template struct reflect::Class<Tessarin::AimedBallisticProjectileIndicator, engine::Component>;

namespace Tessarin {

// The indicator is created once and stays hidden until a launch, because the projectile is reused
// from a pool.
void AimedBallisticProjectile::onCreated() {
  ProjectileAttackBase::onCreated();
  if (_attackIndicatorPrefab) _attackIndicatorInstance = &instantiate(_attackIndicatorPrefab->object());
  SetIndicatorShown(false);
}

void AimedBallisticProjectile::onDestroyed() {
  if (_attackIndicatorInstance) _attackIndicatorInstance->destroy();
}

void AimedBallisticProjectile::SetIndicatorShown(bool isShown) {
  if (_attackIndicatorInstance) _attackIndicatorInstance->setActive(isShown);
}

// The base class goes first, because ChooseAimPoint() reads the attack data that it stores. The
// rest undoes what an earlier flight may have left: Land() turns contact reports on, and a pause
// makes the body kinematic. If Launch() can't reach the point, the attack has already ended when
// this returns.
void AimedBallisticProjectile::SetAttackData(const AttackData& attackData) {
  ProjectileAttackBase::SetAttackData(attackData);
  _hasReachedTargetHeight = false;
  _timeToReachTimestamp = kNever;
  _frozenFlight.reset();

  Body& body = *GetRigidbody();
  body.reportsContacts = false;
  body.kinematic = false;
  body.gravity = true;
  body.velocity = body.angularVelocity = {};

  const Vec3 aimPoint = ChooseAimPoint();
  if (_isLaunchedOnSpawn) Launch(aimPoint - transform().position());
}

Vec3 AimedBallisticProjectile::ChooseAimPoint() const {
  const Ref<AbilityBehaviourBase>& firer = GetAttackData().AbilityBehaviour;
  const GrenadierBehaviour* grenadier = firer ? firer->object().find<GrenadierBehaviour>() : nullptr;
  if (!grenadier || grenadier->UseExactTarget) return GetTargetPosition();
  // The offset is horizontal and no longer than TargetingRadius, so the aim point keeps the
  // target's height, with which onUpdate() detects the landing.
  return GetTargetPosition() + MathUtils::X0Y(Random::global().inUnitDisc()) * grenadier->TargetingRadius;
}

void AimedBallisticProjectile::Clear() {
  SetIndicatorShown(false);
  ProjectileAttackBase::Clear();
}

void AimedBallisticProjectile::SetIsFollowingTransform(bool isFollowing) {
  ProjectileAttackBase::SetIsFollowingTransform(isFollowing);
  // A kinematic body isn't pulled away by gravity while it follows.
  GetRigidbody()->kinematic = isFollowing;
  if (!isFollowing) GetRigidbody()->velocity = {};
}

// ---- Flight

std::optional<Vec3> AimedBallisticProjectile::CalculateBallisticVelocity(Vec3 direction) const {
  const float angle = toRadians(_angle);
  const float distance = MathUtils::XZ(direction).length();
  // The horizontal part of the offset, raised to the launch angle: a distance of 10 at 60 degrees
  // gets the height 10 * 1.732 = 17.3. A purely vertical offset gives a zero axis and so no speed,
  // and the projectile just falls.
  const Vec3 axis = MathUtils::WithY(direction, distance * std::tan(angle)).normalized();
  if (axis == Vec3{}) return Vec3{};

  // This is positive as long as the point lies below the line along which the shell starts.
  const float drop = distance * std::sin(2 * angle) - 2 * direction.y * std::cos(angle) * std::cos(angle);
  // At 60 degrees, a distance of 10 and equal height, drop is 8.66, and with a gravity of 9.81 the
  // speed is sqrt(981 / 8.66) = 10.6. For a point 18 higher, drop is 8.66 - 9 = -0.34, and no
  // speed is enough.
  if (drop <= 0) return std::nullopt;
  return axis * std::sqrt(distance * distance * Physics::gravity.length() / drop);
}

void AimedBallisticProjectile::Launch(Vec3 direction, std::optional<Vec3> torque) {
  const std::optional<Vec3> velocity = CalculateBallisticVelocity(direction);
  if (!velocity) return Clear();
  GetRigidbody()->velocity = *velocity;
  if (torque) GetRigidbody()->angularVelocity = *torque;

  if (_isDestroyedWhenReachingTimedCalculation) {
    const float gravity = Physics::gravity.length();
    const float rise = velocity->length() * std::sin(toRadians(_angle));
    // The time up to the peak plus the time down from it. For a level throw with a speed of 10.6
    // at 60 degrees, rise is 9.2 and the time 2 * 9.2 / 9.81 = 1.9 seconds.
    const float flightTime = (rise + std::sqrt(rise * rise + 2 * gravity * std::abs(direction.y))) / gravity;
    _timeToReachTimestamp = Loop::gameTime() + flightTime;
  }
  if (_attackIndicatorInstance) {
    const Transform& source = GetSourceTransform() ? *GetSourceTransform() : transform();
    _attackIndicatorInstance->transform().setPosition(MathUtils::X0Z(source.position() + direction));
    SetIndicatorShown(true);
  }
}

void AimedBallisticProjectile::onUpdate() {
  if (!IsArmed() || TryPauseBallisticMovement()) return;
  if (!IsFollowingTransform()) {
    // Tested before the height, so that a frame passes between landing and explosion in which the
    // body reports contacts.
    if (_hasReachedTargetHeight && _isDestroyedWhenReachingTargetHeight) return Detonate();
    // If the projectile isn't destroyed at this height, this holds again in later frames, and
    // Land() keeps cancelling the fall that gravity starts.
    if (transform().position().y <= GetTargetPosition().y) Land();
  }
  // Without a calculated arrival the timestamp is infinite, and this is never true.
  if (Loop::gameTime() >= _timeToReachTimestamp) Detonate();
}

void AimedBallisticProjectile::Land() {
  _hasReachedTargetHeight = true;
  transform().setPosition(MathUtils::WithY(transform().position(), GetTargetPosition().y));
  GetRigidbody()->reportsContacts = true;
  GetRigidbody()->velocity = {};
}

void AimedBallisticProjectile::Detonate() {
  // Must come before Clear(), which drops the projectile data that lists the sub-projectiles. As
  // no character is passed, those that spawn on a target are left out.
  FinalizeEffectProcessing({MathUtils::WithY(transform().position(), GetTargetPosition().y)}, nullptr);
  Clear();
}

bool AimedBallisticProjectile::TryPauseBallisticMovement() {
  const Ref<CharactersController>& characters = GetAttackData().CharactersController;
  const Hero* hero = characters ? characters->GetHero().get() : nullptr;
  if (!hero) return false;

  const bool shouldFreeze = hero->IsControlledByScriptedSequence();
  Body& body = *GetRigidbody();
  if (shouldFreeze && !_frozenFlight) {
    // The remaining time is stored instead of the timestamp, because game time may go on during
    // the pause. An arrival at 12.0 that is paused at 10.5 has 1.5 seconds left; resumed at 20.0,
    // it is due at 21.5. An infinite timestamp stays infinite.
    _frozenFlight = {body.velocity, body.angularVelocity, _timeToReachTimestamp - Loop::gameTime()};
    body.kinematic = true;
  } else if (!shouldFreeze && _frozenFlight) {
    body.velocity = _frozenFlight->Velocity;
    body.angularVelocity = _frozenFlight->AngularVelocity;
    // A projectile that still follows a transform has to stay kinematic after the pause.
    body.kinematic = IsFollowingTransform();
    _timeToReachTimestamp = Loop::gameTime() + _frozenFlight->RemainingTimeToReach;
    _frozenFlight.reset();
  }
  return shouldFreeze;
}

}  // namespace Tessarin
