#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Game/Missions/MissionController.h"

namespace Tessarin {

// What the player takes into a mission. The characters are copies, because his data may change meanwhile.
struct MissionLaunch {
  MissionChoice Mission;
  bool ShouldUseFreeAttempt = false;
  CharacterSplinteredState Hero;
  // One for each slot; an empty slot is none.
  std::vector<std::optional<CharacterSplinteredState>> Companions;
};

}  // namespace Tessarin
