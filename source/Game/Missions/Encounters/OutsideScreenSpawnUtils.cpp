/*
 * Turns a side of the screen, or the hero's direction on the ground, into an angle.
 */
#include "Game/Missions/Encounters/OutsideScreenSpawnUtils.h"

#include <numbers>

#include "Game/Characters/Hero.h"

namespace Tessarin {

float OutsideScreenSpawnUtils::GetSpawnRadAngle(OutsideScreenSpawnMode spawnMode, const Hero& hero) {
  constexpr float kHalfTurn = std::numbers::pi_v<float>;
  const Vec3 forward = hero.transform().forward();
  using enum OutsideScreenSpawnMode;
  switch (spawnMode) {
    case Right: return 0;
    case Top: return kHalfTurn / 2;
    case Left: return kHalfTurn;
    // Negating both parts reverses the direction: x = 0 and z = 1 give -pi / 2, which is the same
    // direction as Bottom.
    case BehindHero: return std::atan2(-forward.z, -forward.x);
    case InFrontOfHero: return std::atan2(forward.z, forward.x);
    default: return kHalfTurn * 1.5f;
  }
}

}  // namespace Tessarin
