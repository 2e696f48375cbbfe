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

// One showing of a telegraph. Attackers keep this in place of the telegraph itself, which may have ended, gone back
// to its pool, and be warning of somebody else's attack by the time they want to hide it.
class ShownForeshadow {
 public:
  ShownForeshadow(AttackForeshadow& foreshadow, int showing);
  void Hide() const;  // Does nothing once the telegraph was shown again.

 private:
  Ref<AttackForeshadow> _foreshadow;
  int _showing;
};

struct AttackForeshadowFields {
  Ref<Renderer> _meshFilter;      // Shows the configuration's mesh.
  Ref<ForeshadowVisual> _visual;  // On the same child object, which is authored inactive.
};

// A telegraph: the area on the ground that warns of an attack. It places, turns and scales itself in every frame as
// its configuration says, and goes back to its pool when it has faded out.
//
// It hides when its duration is over, when its start transform is destroyed, or when it is told to.
class AttackForeshadow : public Component, AttackForeshadowFields {
 public:
  static constexpr float kUntimed = -1;  // As a duration: it stays until it is hidden.

  // The end may be null. The length counts only where the configuration uses the projectile's range.
  ShownForeshadow ShowForeshadow(Ref<Transform> startTransform, Ref<Transform> endTransform,
                                 Ref<const AttackForeshadowConfiguration> config, float duration,
                                 float length);
  // Along a direction: as far as the target is away, or `length` without a target or with the projectile's range.
  ShownForeshadow ShowForeshadow(Ref<Transform> startTransform, Ref<Transform> targetTransform,
                                 Vec3 direction, Ref<const AttackForeshadowConfiguration> config,
                                 float duration, float length);
  void Hide();

  // Scales it to what obstacles leave of its length, from the start transform along its own forward direction.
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
  std::optional<float> _timer;  // Seconds left; none while it is untimed.
  float _length = 0;
  std::uint32_t _collisionLayerMask = 0;
  int _showings = 0;
};

}  // namespace Tessarin
