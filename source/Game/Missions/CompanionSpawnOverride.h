#pragma once
#include "engine/frame/Static.h"
#include "engine/maths/Color.h"

namespace Tessarin {

struct CompanionSpawnOverrideFields {
  bool _isEnabledOnAwake = false;
  Vec2 _spawnOrientation{0, 1};    // On the ground. Zero means (0, 1).
  Color _gizmosColor{1, 1, 1, 1};  // For tools that draw it.
};

// While it is enabled, all companions are summoned at its position. For rooms with scripted sequences. If
// another one is enabled already, it has no effect until it is enabled again.
class CompanionSpawnOverride : public Component, CompanionSpawnOverrideFields {
 public:
  // Returns null if none is in effect.
  static const CompanionSpawnOverride* GetInstance() { return _instance->get(); }

  // Both are on the ground, and are stored when it is enabled.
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
