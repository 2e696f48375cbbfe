#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct PillarFields {
  Ref<SceneObject> _intactModel, _destroyedModel;
  std::optional<FXData> _onDestroyFX;
};

// One of the looks of a PillarProjectile.
class Pillar : public Component, PillarFields {
 public:
  void SetIsDestroyed(bool isDestroyed);
};

// Durations are seconds. The curves give the height by the time since they began.
struct PillarProjectileFields {
  List<Ref<Pillar>> _pillars;
  Ref<SceneObject> _groundRuptureVisualPrefab;  // The crack that warns of it.
  float _minLifetime = 3, _maxLifetime = 5;
  float _fractureBufferTime = 0.5f;  // From a fracture until it begins to sink.
  Curve _introCurve{{{1, 1}}}, _outroCurve{{{1, 1}}};
  std::uint32_t _hitters = 0;                   // The layers whose medium and heavy projectiles break it.
  Ref<SceneObject> _breakableColliderOverride;  // Is on while the pillar erupts, to break what stands there.
  std::optional<FXData> _onEruptionStartFX;
};

// A rock that erupts from the ground, damages the first thing that it touches, stands in the way for a while, and
// sinks. Its spawner arms it, shows the crack, calls Spawn, and clears it when its lifetime has expired.
class PillarProjectile : public AttackBase, PillarProjectileFields {
 public:
  Event<PillarProjectile&> OnLifetimeExpired;  // In every frame, until it is cleared.
  Ref<Transform> Anchor;                       // The place that it takes up, for the spawner to take back.

  void Spawn(Vec3 spawnPosition, Vec3 direction, Ref<Transform> anchor);
  void Fracture();  // Breaks it at once, and lets it sink soon after.
  void ShowGroundRupture(Vec3 position, Vec3 direction);
  void HideGroundRupture();

 protected:
  void onCreated() override;
  void onUpdate() override;
  void onDestroyed() override;
  void onContactEnter(Collider& other) override;

 private:
  enum class PillarProjectileState { Damaging, Blocking };

  void FollowCurve(const Curve& curve, float& timer);
  void SetIsErupting(bool isErupting);
  bool IsBrokenBy(const Collider& other) const;

  Ref<Pillar> _activePillar;
  Ref<SceneObject> _groundRuptureVisualInstance;
  PillarProjectileState _state = PillarProjectileState::Damaging;
  float _introEndTime = 0, _outroStartTime = 0, _lifetime = 0;  // Game times.
  float _introCurveTimer = 0, _outroCurveTimer = 0;
};

}  // namespace Tessarin
