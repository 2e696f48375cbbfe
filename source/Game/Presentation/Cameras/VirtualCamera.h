#pragma once
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
class RigCamera;
}  // namespace engine

namespace Tessarin {

class AngledViewPlaneConfiner;
class CameraShakePlayer;
class Hero;

// If one of these three is null, the one on the same object is used.
struct VirtualCameraFields {
  bool _isFollowingHero = true;
  bool _isRestrictedByCameraConfiner = true;
  Ref<CameraShakePlayer> _cameraShakePlayer;
  Ref<AngledViewPlaneConfiner> _angledViewPlaneConfiner;
  Ref<RigCamera> _rigCamera;
};

// One of a room's cameras. While it is enabled, the CamerasManager can activate it.
class VirtualCamera : public Component, VirtualCameraFields {
 public:
  static inline Event<VirtualCamera&> OnEnabled, OnDisabled;

  // Lets the camera follow the hero and stay within the box, as far as its template provides for that.
  void Initialize(Hero& hero, const Ref<BoxCollider>& viewPlaneConfiner);
  void SetTargetToFollow(const Ref<Transform>& target);
  void SetCameraConfinerCollider(const Ref<BoxCollider>& box);
  void SetPriority(int priority);

  const Ref<CameraShakePlayer>& GetCameraShakePlayer() const { return _cameraShakePlayer; }
  bool IsFollowingHero() const { return _isFollowingHero; }
  bool IsRestrictedByCameraConfiner() const { return _isRestrictedByCameraConfiner; }
  const Ref<Transform>& GetFollowedTarget() const;
  int GetPriority() const;

 protected:
  void validate() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  void Announce() { OnEnabled(*this); }
};

}  // namespace Tessarin
