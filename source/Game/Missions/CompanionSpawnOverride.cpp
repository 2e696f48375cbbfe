/*
 * Keeps one enabled component as the shared override, with a position and direction taken at that
 * moment, so that moving the object afterwards doesn't change them.
 */
#include "Game/Missions/CompanionSpawnOverride.h"

#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::CompanionSpawnOverride, engine::Component,
                               Tessarin::CompanionSpawnOverrideFields>;

namespace Tessarin {

void CompanionSpawnOverride::onCreated() { object().setActive(_isEnabledOnAwake); }

void CompanionSpawnOverride::onEnabled() {
  if (GetInstance()) return;
  *_instance = this;
  _position = MathUtils::X0Z(transform().position());
  // Zero is replaced first because it can't be normalized. (3, 4) becomes (0.6, 0.8), and thus the
  // direction (0.6, 0, 0.8).
  _spawnOrientation = _spawnOrientation == Vec2{} ? Vec2{0, 1} : _spawnOrientation.normalized();
  _direction = {_spawnOrientation.x, 0, _spawnOrientation.y};
}

void CompanionSpawnOverride::onDisabled() {
  // Disabling a component that isn't in effect must leave the current one in place.
  if (GetInstance() == this) *_instance = nullptr;
}

}  // namespace Tessarin
