#include "Data/Missions/OffscreenBufferRatios.h"

namespace Tessarin {

float OffscreenBufferRatios::GetOffscreenBufferRatioClosestToAngle(float degreesAngle) const {
  // An angle below -360 stays negative here, and counts as the right.
  const float angle = std::fmod(degreesAngle + 360, 360.0f);
  if (angle > 315 || angle <= 45) return Right;
  if (angle > 225) return Down;
  if (angle > 135) return Left;
  return Up;
}

}  // namespace Tessarin
