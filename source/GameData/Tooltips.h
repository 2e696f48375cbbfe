#pragma once
#include "GameData/Common.h"
#include "GameData/Requirements.h"

namespace DataModels {

// A tip for the player who has failed a mission.
struct Tooltip {
  Text id;
  Text localizationId;
  std::int32_t weight = 0;
  // The mission must have at least one of them. When there are none, the tip is for all missions.
  List<Tag> missionTags;
  List<Requirement> requirements;
};

}  // namespace DataModels
