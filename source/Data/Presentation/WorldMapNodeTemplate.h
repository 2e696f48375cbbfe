#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

struct WorldMapNodeTemplateFields {
  engine::AssetReference AssetReference;
};

// The look of a mission on the world map. So far nobody reads this database, because the map's own objects
// have their looks.
struct WorldMapNodeTemplate : Template, WorldMapNodeTemplateFields {};
struct WorldMapNodeDatabase : Database<WorldMapNodeTemplate> {};

}  // namespace Tessarin
