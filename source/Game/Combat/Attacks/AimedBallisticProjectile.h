#pragma once
#include <limits>

#include "Game/Combat/Attacks/ProjectileAttackBase.h"

namespace Tessarin {

// Marks the template of the sign that shows where a projectile will land.
class AimedBallisticProjectileIndicator : public Component {};

struct AimedBallisticProjectileFields {
  Ref<AimedBallisticProjectileIndicator> _attackIndicatorPrefab;
  float _angle = 60;  // Degrees above the ground at the launch.
  bool _isDestroyedWhenReachingTargetHeight = true;
  // Ends the flight at the arrival time that was calculated at the launch.
  bool _isDestroyedWhenReachingTimedCalculation = false;
  bool _isLaunchedOnSpawn = true;  // If false, call Launch().
};

// A projectile that flies in an arc. It hits nothing in flight. It explodes in the frame after it has come
// down to its target's height; the explosion is usually a sub-projectile. It stops in the air while a
// scripted sequence controls the hero.
class AimedBallisticProjectile : public ProjectileAttackBase, AimedBallisticProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  // When it is released, it falls without an initial speed.
  void SetIsFollowingTransform(bool isFollowing) override;
  void Clear() override;

  // Throws it to the point at that offset from its position. If that is too high to reach, the projectile is
  // removed.
  void Launch(Vec3 direction, std::optional<Vec3> torque = {});
  // Returns nullopt if the point is too high.
  std::optional<Vec3> CalculateBallisticVelocity(Vec3 direction) const;
  bool TryPauseBallisticMovement();  // Pauses or resumes the flight. Returns whether it is now paused.

 protected:
  void onCreated() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  static constexpr float kNever = std::numeric_limits<float>::infinity();
  struct FrozenFlight {
    Vec3 Velocity, AngularVelocity;
    float RemainingTimeToReach = 0;
  };

  Vec3 ChooseAimPoint() const;
  void Land();
  void Detonate();
  void SetIndicatorShown(bool isShown);

  Ref<SceneObject> _attackIndicatorInstance;
  bool _hasReachedTargetHeight = false;
  float _timeToReachTimestamp = kNever;
  std::optional<FrozenFlight> _frozenFlight;
};

}  // namespace Tessarin
