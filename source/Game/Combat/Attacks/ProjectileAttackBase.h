#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"

namespace Tessarin {

struct ProjectileAttackBaseFields {
  ProjectileWeight _projectileWeight = ProjectileWeight::Light;
};

// Base of the attacks that travel. When one is armed, it takes the physics layer that decides whom it can touch.
class ProjectileAttackBase : public AttackBase, public IProjectileWeightProvider, ProjectileAttackBaseFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  void Clear() override;
  // Attacks hit the attacker's enemies; with friendly fire, in panic or without an attacker, they hit anybody.
  void SetProjectileLayer(bool isFriendlyFireEnabled);

  SceneObject* GetProjectileOwner() const override { return _projectileOwner.get(); }
  void SetProjectileOwner(Ref<SceneObject> owner) { _projectileOwner = std::move(owner); }
  ProjectileWeight GetProjectileWeight() const override { return _projectileWeight; }
  SceneObject& GetGameObject() const override { return object(); }

  // Holds it at the first transform, facing as the second does, until IsFollowingTransform is set to false or one of
  // the two is gone. The caller starts the routine.
  Steps FollowAsync(Ref<Transform> transPosition, Ref<Transform> transForward);
  bool IsFollowingTransform() const { return _isFollowingTransform; }
  virtual void SetIsFollowingTransform(bool isFollowing) { _isFollowingTransform = isFollowing; }

 private:
  Ref<SceneObject> _projectileOwner;
  bool _isFollowingTransform = false;
};

}  // namespace Tessarin
