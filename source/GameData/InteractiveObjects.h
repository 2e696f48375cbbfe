#pragma once
#include "GameData/Rewards.h"

namespace DataModels {

// A crate or something to pick up in a mission.
struct InteractiveObject {
  Text id;
  List<Reward> rewards;
  Text unlockCondition;  // The name of a RoomEventCondition, which decides when the object appears.
};
struct InteractiveObjectList {
  List<InteractiveObject> interactiveObjects;
};

}  // namespace DataModels
