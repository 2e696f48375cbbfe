#pragma once

namespace Tessarin {

class Hero;

// The side of the screen from which a character comes.
enum class OutsideScreenSpawnMode : std::int32_t { Right, Left, Top, Bottom, BehindHero, InFrontOfHero };

namespace OutsideScreenSpawnUtils {
// In radians, seen from the middle of the screen: 0 is its right, pi / 2 its top.
float GetSpawnRadAngle(OutsideScreenSpawnMode spawnMode, const Hero& hero);
}  // namespace OutsideScreenSpawnUtils

}  // namespace Tessarin
