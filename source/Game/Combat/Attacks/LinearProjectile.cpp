/*
 * Moves a projectile forward in fixed steps and ends it by distance or time, whichever comes
 * first. SetAttackData() resets both counters through RenewProjectile(). The growing variant runs
 * the same step and then sets its scale from three curves.
 */
#include "Game/Combat/Attacks/LinearProjectile.h"

#include "Game/Combat/ActionModeProjectileData.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::LinearProjectile, Tessarin::ProjectileAttackBase,
                               Tessarin::LinearProjectileFields>;
template struct reflect::Class<Tessarin::GrowingLinearProjectile, Tessarin::LinearProjectile,
                               Tessarin::GrowingLinearProjectileFields>;

namespace Tessarin {

void LinearProjectile::SetAttackData(const AttackData& attackData) {
  ProjectileAttackBase::SetAttackData(attackData);
  RenewProjectile();
}

void LinearProjectile::RenewProjectile() {
  _distanceTraveled = 0;
  _lifetimeTimer = IsArmed() ? GetProjectileData().Lifetime : 0;
}

void LinearProjectile::onFixedStep() {
  if (IsArmed() && GetProjectileData().Speed > 0) Fly();
  // IsArmed() is asked again because Fly() may just have called Clear(). A timer that starts at 0
  // is not counted down and sets no limit.
  if (IsArmed() && _lifetimeTimer > 0) Age();
}

void LinearProjectile::Fly() {
  const float step = GetProjectileData().Speed * Loop::delta();
  _distanceTraveled += step;
  // The step is counted before the move, so the range isn't passed: with steps of 0.2 and a range
  // of 0.9 it moves four times and ends at 0.8.
  if (_distanceTraveled <= GetProjectileData().Range)
    return GetRigidbody()->sweepTo(transform().position() + transform().forward() * step);

  if (_spawnSubprojectilesOnRangeExceeded) FinalizeEffectProcessing({transform().position()}, nullptr);
  Clear();
}

void LinearProjectile::Age() {
  _lifetimeTimer -= Loop::delta();
  if (_lifetimeTimer <= 0) Clear();
}

void GrowingLinearProjectile::SetAttackData(const AttackData& attackData) {
  LinearProjectile::SetAttackData(attackData);
  _scaleTime = 0;
}

void GrowingLinearProjectile::onFixedStep() {
  LinearProjectile::onFixedStep();
  transform().setLocalScale(
      {_scaleXCurve.at(_scaleTime), _scaleYCurve.at(_scaleTime), _scaleZCurve.at(_scaleTime)});
  _scaleTime += Loop::delta();
}

}  // namespace Tessarin
