#pragma once
#include "GameData/Id.h"

// Small records that many others hold.
namespace DataModels {

struct Currency;

// Where a button leads. A location that the game doesn't know leads nowhere.
struct GoToData {
  Text location = "";       // a place of the game in any letter case, or a web address
  Text focus = "";          // what to show there: a mission, an event, an offer, "Achievements" …
  bool isExternal = false;  // the location is a web address
};

// A point on the world map.
struct Location {
  float x = 0;
  float y = 0;
};

// Tags that a mission requires or forbids in one of the tag sets: they select its level, waves and objectives.
// With an override, it takes the place of the mission's tags in another set when those are exactly as given.
struct Tag {
  Text id;
  Text overrideTargetTagSet = "";
  Text overrideTargetMaskType = "";  // "Include" or "Exclude"
  std::int32_t overrideTargetMask = 0;
  Text tagSetType;        // "FactionsTags", "BossType", "ThematicShellTags" …
  Text maskType;          // "Include" or "Exclude"
  std::int32_t mask = 0;  // bit n is tag n of the set
};

// The currencies that its owner is shown as a place to find.
struct FindData {
  Text id;
  List<Id<Currency>> currencyIds;
};

// Turns a scaling value x into a number. What the parameters mean depends on the type.
struct Formula {
  Text id;
  Text type;  // "Linear", "Exponential", "Polynomial", "Sigmoid", "Floor", "Ceil"; "Linear10" … cut to tens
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

// Rules by which the backend offers something to a player. The game only passes them on.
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
