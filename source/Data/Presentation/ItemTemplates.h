#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"

// The looks of things that the content names.
namespace Tessarin {

// A crate that players open for its content. The template's id is the crate type.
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

// An object that is collected in a mission.
struct PickUpItemTemplateFields {
  engine::AssetReference AssetReference;
};
struct PickUpItemTemplate : Template, PickUpItemTemplateFields {};
struct PickUpItemDatabase : Database<PickUpItemTemplate> {};

// The prompt in front of an object that the player can use.
struct InteractPromptTemplateFields {
  Text TitleKey = "InteractPromptTitleKey";
};
struct InteractPromptTemplate : Template, InteractPromptTemplateFields {};

}  // namespace Tessarin
