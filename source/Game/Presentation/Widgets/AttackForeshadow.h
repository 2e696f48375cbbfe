#pragma once
#include "Data/Combat/AttackForeshadowConfiguration.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {
class Renderer;
}

namespace Tessarin {

class AttackForeshadow;
class ForeshadowVisual;

// Refers to one use of a foreshadow. Attackers keep this instead of the foreshadow itself: that may have
// ended and returned to its pool, and may belong to another attack when they want to hide it.
class ShownForeshadow {
 public:
  ShownForeshadow(AttackForeshadow& foreshadow, int showing);
  void Hide() const;  // Does nothing if the foreshadow is already used for another attack.

 private:
  Ref<AttackForeshadow> _foreshadow;
  int _showing;
};

struct AttackForeshadowFields {
  Ref<Renderer> _meshFilter;      // Shows the configuration's mesh.
  Ref<ForeshadowVisual> _visual;  // On the same child object, which must be inactive in the template.
};

// A foreshadow: the area on the ground that warns of an attack. Its configuration determines its position,
// rotation and size in each frame. When it has faded out, it returns to its pool.
//
// It is hidden when its duration is over, when its start transform is destroyed, or on request.
class AttackForeshadow : public Component, AttackForeshadowFields {
 public:
  static constexpr float kUntimed = -1;  // A duration that lasts until it is hidden on request.

  // The end may be null. The length is used only if the configuration uses the projectile's range.
  ShownForeshadow ShowForeshadow(Ref<Transform> startTransform, Ref<Transform> endTransform,
                                 Ref<const AttackForeshadowConfiguration> config, float duration,
                                 float length);
  // Shows it in a direction. Its length is the distance of the target. Without a target, or if the
  // configuration uses the projectile's range, it is `length`.
  ShownForeshadow ShowForeshadow(Ref<Transform> startTransform, Ref<Transform> targetTransform,
                                 Vec3 direction, Ref<const AttackForeshadowConfiguration> config,
                                 float duration, float length);
  void Hide();

  // Adapts its length to obstacles in front of the start transform.
  void Follow();

 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  friend class ShownForeshadow;

  ShownForeshadow SetupForeshadow(float duration, float length);
  void SetPosition();
  void CenterAt(Vec3 point);
  void PlaceBetween(Vec3 start, Vec3 end);
  void Place(Vec3 position, float length);
  void SetScale(float length);
  float GetLength(Vec3 origin, Vec3 direction) const;
  void ReturnToPool();

  Ref<const AttackForeshadowConfiguration> _configuration;
  Ref<Transform> _startTransform, _endTransform;
  Vec3 _initialStartPosition, _initialEndPosition;
  std::optional<float> _timer;  // The remaining seconds, or nullopt without a limit.
  float _length = 0;
  std::uint32_t _collisionLayerMask = 0;
  int _showings = 0;
};

}  // namespace Tessarin
