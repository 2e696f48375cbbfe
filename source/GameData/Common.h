#pragma once
#include "GameData/Id.h"

// Small records that are parts of many others.
namespace DataModels {

struct Currency;

// The target of a button. An unknown location leads nowhere.
struct GoToData {
  Text location = "";       // A place in the game, in any letter case, or a web address.
  Text focus = "";          // what to show there: a mission, an event, an offer, "Achievements" …
  bool isExternal = false;  // The location is a web address.
};

// A point on the world map.
struct Location {
  float x = 0;
  float y = 0;
};

// Tags of one set that a mission requires or forbids. They select its level, waves and objectives. An
// override replaces the mission's tags in another set when those are exactly as given.
struct Tag {
  Text id;
  Text overrideTargetTagSet = "";
  Text overrideTargetMaskType = "";  // "Include" or "Exclude"
  std::int32_t overrideTargetMask = 0;
  Text tagSetType;        // "FactionsTags", "BossType", "ThematicShellTags" …
  Text maskType;          // "Include" or "Exclude".
  std::int32_t mask = 0;  // Bit n stands for tag n of the set.
};

// The currencies for which its owner is shown as a place to find them.
struct FindData {
  Text id;
  List<Id<Currency>> currencyIds;
};

// Turns a scaling value x into a number. The type decides what the parameters mean.
struct Formula {
  Text id;
  // One of "Linear", "Exponential", "Polynomial", "Sigmoid", "Floor" and "Ceil", or "Linear10" and so on,
  // which round down to tens.
  Text type;
  bool hasMinX = false;
  float minX = 0;
  bool hasMaxX = false;
  float maxX = 0;
  float param1 = 0;
  float param2 = 0;
  float param3 = 0;
  float param4 = 0;
  float param5 = 0;
  float param6 = 0;
  float param7 = 0;
};

// Rules with which the backend decides what to offer to a player. The game only passes them on.
struct RulesLogic {
  Text operator_;
  Text value;
  List<RulesLogic> rules;
};
struct RootRulesLogic {
  List<RulesLogic> and_;
};
struct RuleInfo {
  Text id;
  Text eventType;
  std::int32_t eventTypeVersion = 0;
  RootRulesLogic rule;
};
struct EventTriggers {
  bool enabled = false;
  List<RuleInfo> rules;
};

}  // namespace DataModels
