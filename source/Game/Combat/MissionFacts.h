#pragma once
#include "GameData/FactionTag.h"
#include "GameData/Id.h"

namespace DataModels {
struct MissionDifficulty;
}

namespace Tessarin {

// Data about the running mission that the rules of a fight need. Functions that take a pointer to it accept
// null, which means that there is no mission.
struct MissionFacts {
  const MissionDifficulty* Difficulty = nullptr;  // Null if the mission doesn't have the chosen difficulty.
  FactionTag MissionFaction = FactionTag::None;
};

}  // namespace Tessarin
