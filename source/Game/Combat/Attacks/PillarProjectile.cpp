/*
 * Runs the life of a pillar that rises, stands and sinks, on an object that can be spawned again.
 * onCreated() hides all models; Spawn() picks one, sets the times of the phases and starts the
 * damaging state. onUpdate() then moves the object along the intro and outro curves, and changes
 * its layer once the intro is over. The first accepted contact ends the damaging state, after
 * which onContactEnter() looks for projectiles that break the pillar.
 */
#include "Game/Combat/Attacks/PillarProjectile.h"

#include "Game/Combat/Attacks/IProjectileWeightProvider.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "Utilities/Scene/Layers.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::Pillar, engine::Component, Tessarin::PillarFields>;
template struct reflect::Class<Tessarin::PillarProjectile, Tessarin::AttackBase,
                               Tessarin::PillarProjectileFields>;

namespace Tessarin {
namespace {

float GetEndTime(const Curve& curve) { return curve.keys.empty() ? 0 : curve.keys.back().time; }

}  // namespace

void Pillar::SetIsDestroyed(bool isDestroyed) {
  // The effect plays only on breaking, so Spawn() can reset the models without it.
  if (isDestroyed && _onDestroyFX) FxHelper::TriggerFX(*_onDestroyFX, &transform(), transform().position());
  GameObjectExtensions::SetActiveIfNotNull(_intactModel, !isDestroyed);
  GameObjectExtensions::SetActiveIfNotNull(_destroyedModel, isDestroyed);
}

void PillarProjectile::onCreated() {
  AttackBase::onCreated();
  if (_groundRuptureVisualPrefab) _groundRuptureVisualInstance = &instantiate(*_groundRuptureVisualPrefab);
  HideGroundRupture();
  for (const Ref<Pillar>& pillar : _pillars) pillar->object().setActive(false);
}

void PillarProjectile::onDestroyed() {
  // The crack is a separate instance made in onCreated(), so it has to be destroyed along with its
  // owner here.
  if (_groundRuptureVisualInstance) _groundRuptureVisualInstance->destroy();
}

void PillarProjectile::Spawn(Vec3 spawnPosition, Vec3 direction, Ref<Transform> anchor) {
  Anchor = std::move(anchor);
  object().setParent(nullptr, Keep::World);
  transform().setPosition(
      MathUtils::WithY(spawnPosition, _introCurve.keys.empty() ? 0 : _introCurve.keys.front().value));

  // One that was cleared before its time still shows the model of its last life.
  if (_activePillar) _activePillar->object().setActive(false);
  // _pillars needs at least one entry, since the chosen one is used without a test.
  _activePillar = GetRandomElement(_pillars);
  _activePillar->object().setActive(true);
  _activePillar->transform().lookAlong(direction);
  _activePillar->SetIsDestroyed(false);

  _introCurveTimer = _outroCurveTimer = 0;
  // _lifetime holds the end of the life in game time, not its length. A spawn at 10 that draws 4
  // seconds gives 14; with an intro of 0.5 and an outro of 1.5 seconds the pillar rises until 10.5
  // and sinks from 12.5.
  _lifetime = Loop::gameTime() + Random::global().floatIn(_minLifetime, _maxLifetime);
  _introEndTime = Loop::gameTime() + GetEndTime(_introCurve);
  _outroStartTime = _lifetime - GetEndTime(_outroCurve);

  if (_onEruptionStartFX) FxHelper::TriggerFX(*_onEruptionStartFX, &transform(), transform().position());
  GetCollider()->setEnabled(true);
  SetIsErupting(true);
  object().setActive(true);
}

void PillarProjectile::SetIsErupting(bool isErupting) {
  _state = isErupting ? PillarProjectileState::Damaging : PillarProjectileState::Blocking;
  object().setLayer(isErupting ? LayerIds::ProjectileNeutral : LayerIds::HeavyDestructible);
  GameObjectExtensions::SetActiveIfNotNull(_breakableColliderOverride, isErupting);
}

void PillarProjectile::onUpdate() {
  if (!_activePillar) return;
  const float now = Loop::gameTime();
  if (now >= _lifetime) {
    _activePillar->object().setActive(false);
    OnLifetimeExpired(*this);
  }
  if (now <= _introEndTime) FollowCurve(_introCurve, _introCurveTimer);
  if (now >= _outroStartTime) FollowCurve(_outroCurve, _outroCurveTimer);
  // A pillar that has hit something on its way up is blocking already, but takes the layer of obstacles only now.
  if (now > _introEndTime && object().layer() != LayerIds::HeavyDestructible) SetIsErupting(false);
}

// The timer advances after its use, so each curve is read from time 0 on.
void PillarProjectile::FollowCurve(const Curve& curve, float& timer) {
  transform().setPosition(MathUtils::WithY(transform().position(), curve.at(timer)));
  timer += Loop::delta();
}

void PillarProjectile::onContactEnter(Collider& other) {
  if (_state == PillarProjectileState::Damaging) {
    if (GameObjectExtensions::IsPartOf(other.object(), GetLayersToIgnore())) return;  // The floor, for one.
    AttackBase::onContactEnter(other);
    // Any contact that gets here ends the damaging state, whatever the base class did with it.
    _state = PillarProjectileState::Blocking;
  } else if (_activePillar && IsBrokenBy(other)) {
    // The broken model stays until the end that was already set, but the collider is off until the
    // next Spawn(), so it no longer blocks the way.
    GetCollider()->setEnabled(false);
    _activePillar->SetIsDestroyed(true);
  }
}

bool PillarProjectile::IsBrokenBy(const Collider& other) const {
  if (!GameObjectExtensions::IsPartOf(other.object(), _hitters)) return false;
  const auto* projectile = other.object().find<IProjectileWeightProvider>();
  return projectile && (projectile->GetProjectileWeight() == ProjectileWeight::Medium ||
                        projectile->GetProjectileWeight() == ProjectileWeight::Heavy);
}

void PillarProjectile::Fracture() {
  if (!_activePillar) return;
  _activePillar->SetIsDestroyed(true);
  // Breaking it at game time 11 with a buffer of 0.5 and an outro of 1.5 seconds makes it sink
  // from 11.5 and end at 13, whatever end Spawn() had set.
  _outroStartTime = Loop::gameTime() + _fractureBufferTime;
  _lifetime = _outroStartTime + GetEndTime(_outroCurve);
}

void PillarProjectile::ShowGroundRupture(Vec3 position, Vec3 direction) {
  if (!_groundRuptureVisualInstance) return;
  _groundRuptureVisualInstance->transform().setPosition(position);
  _groundRuptureVisualInstance->transform().lookAlong(direction);
  _groundRuptureVisualInstance->setActive(true);
}

void PillarProjectile::HideGroundRupture() {
  GameObjectExtensions::SetActiveIfNotNull(_groundRuptureVisualInstance, false);
}

}  // namespace Tessarin
