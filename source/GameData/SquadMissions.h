#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct ActionDefinition;
struct Character;
struct SquadMissionSet;

struct DinoRequirement {
  Id<Character> characterId;
  List<Requirement> requirements;  // What the chosen creature must meet.
};

// Creatures that are sent away for some time.
struct SquadMission {
  Text id;
  Id<SquadMissionSet> setId;
  Id<ActionDefinition> actionId;  // how long it takes and what it gives
  List<DinoRequirement> dinoRequirements;
  Text titleLocalizationKey;
  List<Requirement> visibilityRequirements;
};

struct SquadMissionSet {
  Text id;
  std::int32_t selectAmount = 0;
  List<Requirement> requirements;
};

}  // namespace DataModels
