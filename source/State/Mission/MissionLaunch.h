#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Game/Missions/MissionController.h"

namespace Tessarin {

// The mission and the squad that the player has chosen. The characters are copies, because the player's data
// may change meanwhile.
struct MissionLaunch {
  MissionChoice Mission;
  bool ShouldUseFreeAttempt = false;
  CharacterSplinteredState Hero;
  // One entry for each slot; nullopt for an empty one.
  std::vector<std::optional<CharacterSplinteredState>> Companions;
};

}  // namespace Tessarin
