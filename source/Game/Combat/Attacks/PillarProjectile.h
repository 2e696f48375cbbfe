#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct PillarFields {
  Ref<SceneObject> _intactModel, _destroyedModel;
  std::optional<FXData> _onDestroyFX;
};

// One of the models of a PillarProjectile.
class Pillar : public Component, PillarFields {
 public:
  void SetIsDestroyed(bool isDestroyed);
};

// Durations are in seconds. The curves contain the height over the time since their start.
struct PillarProjectileFields {
  List<Ref<Pillar>> _pillars;
  Ref<SceneObject> _groundRuptureVisualPrefab;  // The crack in the ground that warns of the pillar.
  float _minLifetime = 3, _maxLifetime = 5;
  float _fractureBufferTime = 0.5f;  // The time from breaking it until it starts to sink.
  Curve _introCurve{{{1, 1}}}, _outroCurve{{{1, 1}}};
  std::uint32_t _hitters = 0;  // The layers whose medium and heavy projectiles break it.
  // Active while the pillar erupts, to break objects in its place.
  Ref<SceneObject> _breakableColliderOverride;
  std::optional<FXData> _onEruptionStartFX;
};

// A rock that erupts from the ground, damages the first character that it touches, blocks the way for a
// while, and sinks. The component that creates it calls SetAttackData(), shows the crack, calls Spawn(), and
// removes it at the end of its duration.
class PillarProjectile : public AttackBase, PillarProjectileFields {
 public:
  Event<PillarProjectile&> OnLifetimeExpired;  // Raised in each frame until the pillar is removed.
  Ref<Transform> Anchor;                       // The place that it occupies.

  void Spawn(Vec3 spawnPosition, Vec3 direction, Ref<Transform> anchor);
  void Fracture();  // Breaks it at once and lets it sink soon afterwards.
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
  float _introEndTime = 0, _outroStartTime = 0, _lifetime = 0;  // In game time.
  float _introCurveTimer = 0, _outroCurveTimer = 0;
};

}  // namespace Tessarin
