/*
 * Announces changes of an ability's reload start, and finds its longest burst.
 */
#include "Game/Combat/ActionModeAbilityData.h"

#include "Game/Combat/ActionModeProjectileData.h"

namespace Tessarin {

void ActionModeAbilityData::SetInterruptableCooldownStartTimestamp(std::optional<float> timestamp) {
  _interruptableCooldownStartTimestamp = timestamp;
  OnInterruptableCooldownUpdated();
}

float ActionModeAbilityData::GetMaxAbilityDurationTime() const {
  // The result is kept, so later changes to ProjectilesData have no effect on it. Without
  // projectiles it is 0.
  if (!_maxDurationTime) {
    float longest = 0;
    for (const ProjectileDataPtr& projectile : ProjectilesData)
      longest = std::max(longest, projectile->TimeToShootAllAmmo);
    _maxDurationTime = longest;
  }
  return *_maxDurationTime;
}

}  // namespace Tessarin
