#pragma once
#include "GameData/Common.h"
#include "GameData/Requirements.h"

namespace DataModels {

// A tip for the player who has failed a mission.
struct Tooltip {
  Text id;
  Text localizationId;
  std::int32_t weight = 0;
  List<Tag> missionTags;  // the mission has at least one of them; none: any mission
  List<Requirement> requirements;
};

}  // namespace DataModels
