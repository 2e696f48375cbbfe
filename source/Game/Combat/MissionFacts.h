#pragma once
#include "GameData/FactionTag.h"
#include "GameData/Id.h"

namespace DataModels {
struct MissionDifficulty;
}

namespace Tessarin {

// All that the rules of a fight need to know of the running mission. Where a pointer to it is taken, null means
// that there is no mission.
struct MissionFacts {
  const MissionDifficulty* Difficulty = nullptr;  // Null when the mission lacks the chosen one.
  FactionTag MissionFaction = FactionTag::None;
};

}  // namespace Tessarin
