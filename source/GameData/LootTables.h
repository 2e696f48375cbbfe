#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct LootItemRequirement {
  Text name;       // Either "triggerChance", the chance that the item is drawn at all, or "limit".
  Text operator_;  // "lower", "lower_equal", "greater", "greater_equal", "equal" or "range".
  Text value;      // A percentage for "triggerChance".
};

struct LootItem {
  Text id;          // Like the id of a Cost, or the id of another loot table.
  Text type;        // Like the type of a Cost.
  float value = 0;  // The weight among the other items.
  float amount = 0;
  List<LootItemRequirement> requirements;
  Text rarity;
};

// A table from which the backend draws rewards.
struct LootTable {
  Text id;
  Text pickType;
  List<LootItem> lootItems;
};

}  // namespace DataModels
