#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct ActionDefinition;
struct Character;
struct SquadMissionSet;

struct DinoRequirement {
  Id<Character> characterId;
  List<Requirement> requirements;  // Conditions for the chosen creature.
};

// A mission on which creatures are sent for some time.
struct SquadMission {
  Text id;
  Id<SquadMissionSet> setId;
  Id<ActionDefinition> actionId;  // The action with its duration and rewards.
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
