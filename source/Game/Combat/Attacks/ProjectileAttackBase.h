#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Combat/Attacks/IProjectileWeightProvider.h"

namespace Tessarin {

struct ProjectileAttackBaseFields {
  ProjectileWeight _projectileWeight = ProjectileWeight::Light;
};

// Base of the attacks that move. SetAttackData() also sets the physics layer, which decides whom the attack
// can hit.
class ProjectileAttackBase : public AttackBase, public IProjectileWeightProvider, ProjectileAttackBaseFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  void Clear() override;
  // Attacks hit the attacker's enemies. With friendly fire, during a fear or without an attacker, they hit
  // everybody.
  void SetProjectileLayer(bool isFriendlyFireEnabled);

  SceneObject* GetProjectileOwner() const override { return _projectileOwner.get(); }
  void SetProjectileOwner(Ref<SceneObject> owner) { _projectileOwner = std::move(owner); }
  ProjectileWeight GetProjectileWeight() const override { return _projectileWeight; }
  SceneObject& GetGameObject() const override { return object(); }

  // Keeps the attack at the position of the first transform and in the direction of the second, until
  // IsFollowingTransform is set to false or one of the two is destroyed. The caller has to start the routine.
  Steps FollowAsync(Ref<Transform> transPosition, Ref<Transform> transForward);
  bool IsFollowingTransform() const { return _isFollowingTransform; }
  virtual void SetIsFollowingTransform(bool isFollowing) { _isFollowingTransform = isFollowing; }

 private:
  Ref<SceneObject> _projectileOwner;
  bool _isFollowingTransform = false;
};

}  // namespace Tessarin
