#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"

// How the things look that the content names.
namespace Tessarin {

// A crate that is opened for its contents. The id is the crate type.
struct CrateTemplateFields {
  Text IconSpriteName;
  List<AssetReference> MaterialAssets;
};
struct CrateTemplate : Template, CrateTemplateFields {};
struct CrateDatabase : Database<CrateTemplate> {};

struct EquipmentTemplateFields {
  Text IconSpriteName;
};
struct EquipmentTemplate : Template, EquipmentTemplateFields {};
struct EquipmentDatabase : Database<EquipmentTemplate> {};

// A league of a leaderboard.
struct LeagueTemplateFields {
  Text IconSpriteName;
};
struct LeagueTemplate : Template, LeagueTemplateFields {};
struct LeagueDatabase : Database<LeagueTemplate> {};

// Something to pick up in a mission.
struct PickUpItemTemplateFields {
  engine::AssetReference AssetReference;
};
struct PickUpItemTemplate : Template, PickUpItemTemplateFields {};
struct PickUpItemDatabase : Database<PickUpItemTemplate> {};

// What the player is asked before something that he can interact with.
struct InteractPromptTemplateFields {
  Text TitleKey = "InteractPromptTitleKey";
};
struct InteractPromptTemplate : Template, InteractPromptTemplateFields {};

}  // namespace Tessarin
