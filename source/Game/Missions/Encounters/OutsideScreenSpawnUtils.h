#pragma once

namespace Tessarin {

class Hero;

// The edge of the screen at which a character appears.
enum class OutsideScreenSpawnMode : std::int32_t { Right, Left, Top, Bottom, BehindHero, InFrontOfHero };

namespace OutsideScreenSpawnUtils {
// Returns radians, as seen from the middle of the screen: 0 is right and pi / 2 is up.
float GetSpawnRadAngle(OutsideScreenSpawnMode spawnMode, const Hero& hero);
}  // namespace OutsideScreenSpawnUtils

}  // namespace Tessarin
