#pragma once
#include "engine/frame/Static.h"
#include "engine/maths/Color.h"

namespace Tessarin {

struct CompanionSpawnOverrideFields {
  bool _isEnabledOnAwake = false;
  Vec2 _spawnOrientation{0, 1};    // On the ground; zero counts as (0, 1).
  Color _gizmosColor{1, 1, 1, 1};  // For tools that draw it.
};

// While it is enabled, every companion is summoned at this place; scripted rooms use it. One that is enabled while
// another counts is ignored until it is enabled again.
class CompanionSpawnOverride : public Component, CompanionSpawnOverrideFields {
 public:
  static const CompanionSpawnOverride* GetInstance() { return _instance->get(); }  // Null when none counts.

  // Both lie on the ground, and are taken when it is enabled.
  Vec3 GetPosition() const { return _position; }
  Vec3 GetDirection() const { return _direction; }

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  static inline Static<Ref<CompanionSpawnOverride>> _instance;
  Vec3 _position, _direction;
};

}  // namespace Tessarin
