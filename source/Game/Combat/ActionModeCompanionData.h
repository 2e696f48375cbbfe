#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"
#include "engine/reflection/Text.h"

namespace Tessarin {

// How a companion is summoned. Durations are seconds, angles degrees.
struct ActionModeCompanionData {
  std::int32_t Cost = 0;  // Ability points.
  float Cooldown = 0;
  std::int32_t TargetCount = 0;
  float MinLifetime = 0, MaxLifetime = 0;
  Text SpawnType;
  float SpawnAngle = 0, SpawnDeadAngle = 0;
  Tessarin::OffscreenBufferRatios OffscreenBufferRatios;
};

}  // namespace Tessarin
