/*
 * Places an attack at a spot on the ground and lets it take effect there after a delay.
 * SetAttackData() fixes the spot and the delay, with contacts switched off. onFixedStep() then
 * counts _age, switches contacts on, and calls Clear() at the end.
 */
#include "Game/Combat/Attacks/GroundProjectile.h"

#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/Layers.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::GroundProjectile, Tessarin::ProjectileAttackBase,
                               Tessarin::GroundProjectileFields>;

namespace Tessarin {

void GroundProjectile::onCreated() {
  ProjectileAttackBase::onCreated();
  if (_groundPhaseFX) forget(FxHelper::PreloadFXAsync(*_groundPhaseFX));
}

void GroundProjectile::SetAttackData(const AttackData& attackData) {
  ProjectileAttackBase::SetAttackData(attackData);
  const Vec3 attackPosition = FindAttackPosition();
  const float speed = GetProjectileData().Speed;
  // The delay is the flight time from the old position, so it is computed before the move: 6 units
  // at speed 12 give 0.5 seconds. Without speed it is 0.
  _delay = speed > 0 ? distanceBetween(transform().position(), attackPosition) / speed : 0;
  _age = 0;
  _appeared = false;

  GetRigidbody()->reportsContacts = false;
  transform().setPosition(attackPosition);
  transform().setRotation({});
}

Vec3 GroundProjectile::FindAttackPosition() const {
  constexpr float kGroundSearchDistance = 10;
  const ActionModeProjectileData& data = GetProjectileData();
  const Vec3 start = transform().position();
  // The target only sets the distance, while forward() sets the direction. The random part is
  // added after the limit: a target 12 away, a range of 8 and a modifier of 1 give a reach from 7
  // to 9.
  const float reach = std::min(distanceBetween(start, GetTargetPosition()), data.Range) +
                      Random::global().floatIn(-1, 1) * data.RangeRandomModifier;
  const Vec3 candidate = start + transform().forward() * reach;

  for (const Vec3 direction : {-Vec3::up, Vec3::up})
    if (const auto ground = Physics::castNearest(Ray{candidate, direction}, kGroundSearchDistance,
                                                 ShiftedLayerIds::NavMeshGroundAndAir))
      return ground->point;
  return candidate;
}

void GroundProjectile::onFixedStep() {
  if (!IsArmed()) return;
  _age += Loop::delta();
  if (_appeared) {
    if (_age > _delay + GetProjectileData().Lifetime) Clear();
  } else if (_age > _delay) {
    _appeared = true;
    GetRigidbody()->reportsContacts = true;
    if (_groundPhaseFX) FxHelper::TriggerFX(*_groundPhaseFX, &transform(), transform().position());
  }
}

}  // namespace Tessarin
