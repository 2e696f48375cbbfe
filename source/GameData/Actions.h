#pragma once
#include "GameData/Rewards.h"

namespace DataModels {

struct ActionDefinitionCustomData {
  List<Cost> adSkipCosts;  // These costs have the type "ad".
  List<Text> perkSources;  // A subscription with a perk for one of these sources changes the rewards.
};

// Something that takes real time, such as a squad mission. The backend runs it.
struct ActionDefinition {
  Text id;
  Text actionType;            // "Squad_Mission" …
  std::int32_t duration = 0;  // Seconds.
  List<Cost> costs;
  ActionDefinitionCustomData customData;
  List<Reward> rewards;
};
struct ActionList {  // No content document contains these yet.
  Map<ActionDefinition> actions;
};

struct ActionQueueSize {
  std::int32_t maxTime = 0;
  std::int32_t maxActions = 0;
  std::int32_t threads = 0;
};
struct ActionQueueDefinition {
  Text id;
  Text actionQueueType;
  ActionQueueSize size;
  List<Text> actionAccepted;
  bool isPersistent = false;
  float actionTimeMultiplier = 0;
};
struct ActionQueueList {  // No content document contains these yet.
  Map<ActionQueueDefinition> actionQueues;
};

}  // namespace DataModels
