#pragma once
#include <limits>

#include "Game/Combat/Attacks/ProjectileAttackBase.h"

namespace Tessarin {

// Marks the template of the sign on the ground that shows where a shell will land.
class AimedBallisticProjectileIndicator : public Component {};

struct AimedBallisticProjectileFields {
  Ref<AimedBallisticProjectileIndicator> _attackIndicatorPrefab;
  float _angle = 60;  // Degrees above the horizontal at which it is launched.
  bool _isDestroyedWhenReachingTargetHeight = true;
  // At the time of arrival that was worked out at the launch.
  bool _isDestroyedWhenReachingTimedCalculation = false;
  bool _isLaunchedOnSpawn = true;  // Otherwise it waits for Launch.
};

// A lobbed shell. It touches nothing in flight, and detonates in the frame after it has come down to its target's
// height; the blast is usually a sub-projectile. It hangs in the air while a scripted sequence controls the hero.
class AimedBallisticProjectile : public ProjectileAttackBase, AimedBallisticProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  void SetIsFollowingTransform(bool isFollowing) override;  // One that is let go falls from rest.
  void Clear() override;

  // Throws it at the point that lies so far from where it is. When that is too high to reach, it is cleared instead.
  void Launch(Vec3 direction, std::optional<Vec3> torque = {});
  std::optional<Vec3> CalculateBallisticVelocity(Vec3 direction) const;  // Empty when the point is too high.
  bool TryPauseBallisticMovement();  // Freezes or resumes the flight, and returns whether it is frozen.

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
