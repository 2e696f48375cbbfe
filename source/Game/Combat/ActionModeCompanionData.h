#pragma once
#include "Data/Missions/OffscreenBufferRatios.h"
#include "engine/reflection/Text.h"

namespace Tessarin {

// The data for summoning a companion. Durations are in seconds and angles in degrees.
struct ActionModeCompanionData {
  std::int32_t Cost = 0;  // In ability points.
  float Cooldown = 0;
  std::int32_t TargetCount = 0;
  float MinLifetime = 0, MaxLifetime = 0;
  Text SpawnType;
  float SpawnAngle = 0, SpawnDeadAngle = 0;
  Tessarin::OffscreenBufferRatios OffscreenBufferRatios;
};

}  // namespace Tessarin
