#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

struct WorldMapNodeTemplateFields {
  engine::AssetReference AssetReference;
};

// How a mission stands on the world map. The map has its nodes built in so far and asks no database for them.
struct WorldMapNodeTemplate : Template, WorldMapNodeTemplateFields {};
struct WorldMapNodeDatabase : Database<WorldMapNodeTemplate> {};

}  // namespace Tessarin
